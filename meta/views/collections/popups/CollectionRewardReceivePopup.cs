/*
 * Lets the player claim a level's reward, or leads to registration when the reward needs an
 * account. Init decides which of the two buttons shows. Collect sends the claim and leaves the
 * popup open until ItemsViewModel reports back; success and failure both close it, and success
 * also opens the window that belongs to the reward.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ItemsViews;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Hands out what a level of a collection brings. Some rewards are only for players with an account.</summary>
public sealed class CollectionRewardReceivePopup : CollectionRewardPopup
{
    [Authored] private Button m_collectButton = null!;
    [Authored] private Button m_registerButton = null!;
    [Authored(Meaning = "Says that an account is needed")] private SceneObject m_emailWarning = null!;
    [Authored] private string m_getRewardSound = "RewardReceived";

    private static ItemsViewModel Items => ServiceLocator.Get<ItemsViewModel>();

    public override Task Init(CollectionRewardData data)
    {
        var settings = ServiceLocator.Get<IConfigService>().GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS);
        // Both must hold: the settings list the reward, and the player's email isn't confirmed.
        // Without settings no account is asked for.
        var needsAccount = settings?.registerOnlyRewards.Contains(data.m_rewardId) == true
            && !Items.model.emailConfirmed.Value;
        // Collect switches the button off, and the popup may be used again for another reward.
        m_collectButton.Interactable = true;
        m_collectButton.Object.SetActive(!needsAccount);
        m_registerButton.Object.SetActive(needsAccount);
        // While the gacha tutorial is unfinished, the button can be seen but not tapped.
        m_registerButton.Interactable = ServiceLocator.Get<TutorialViewModel>().IsFinished(TutorialConstants.GACHA_TUTORIAL_ID);
        m_emailWarning.SetActive(needsAccount);
        return base.Init(data);
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_collectButton.Clicked.Add(Collect);
        m_registerButton.Clicked.Add(() =>
        {
            ClosePopupWindow();
            RegistrationDoor.Open();
        });
        Hold(Items.onSuccessCollectionRewardClaimed.Subscribe(OnClaimed));
        Hold(Items.onErrorCollectionRewardClaimed.Subscribe(_ => CloseIfOpen()));
    }

    /// <summary>A tap beside the popup also takes the reward.</summary>
    protected override void OnBackgroundClicked()
    {
        // The collect button is hidden when an account is needed; the tap is then left to the base
        // class.
        if (m_collectButton.Object.ActiveSelf) Collect();
        else base.OnBackgroundClicked();
    }

    private void Collect()
    {
        // Stops a second claim while the first is under way. The button's state has to be checked
        // here, because a tap on the background calls this method without going through the
        // button.
        if (Data?.m_collectionReward is not { } reward || !m_collectButton.Interactable) return;
        m_collectButton.Interactable = false;
        Items.collectCollectionReward.Execute(reward);
        // The parts lead from the hub down to one level of one collection. The badge goes off as
        // the claim is sent, without waiting for the answer.
        CollectionBadges.TurnOff(
            IndicatorNodesEnum.HUB_NODE.GetStringPath(), IndicatorNodesEnum.COLLECTION_NODE.GetStringPath(), reward.m_collectionId,
            IndicatorNodesEnum.COLLECTION_REWARDS_BASE_NODE.GetStringPath(), reward.m_level.ToString());
        // Without an audio service the claim goes on in silence.
        ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent(m_getRewardSound);
    }

    /// <summary>The answer may come when the popup has long been closed; the reward's window opens all the same.</summary>
    private void OnClaimed(CollectionLevelRewardData claimed)
    {
        CloseIfOpen();
        // Looks the reward up by what the answer carries. Data may be null by now, or belong to
        // another reward.
        var preview = ServiceLocator.Get<IConfigService>().FindCollectionUi(claimed.collectionId)?.rewards.GetValueOrDefault(claimed.level);
        if (preview.GetWindow() is { } window) uiService.Open(window.controllerKey, window.windowKey);
    }

    private void CloseIfOpen()
    {
        // A closed popup mustn't go through its closing again when a late answer arrives.
        if (IsActiveAndEnabled) ClosePopupWindow();
    }
}
