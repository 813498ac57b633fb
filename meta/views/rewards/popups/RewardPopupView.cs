/*
 * Fills a popup with one cell for each merged reward and lets the player collect them plainly or
 * doubled. Init stores the data, sets up the buttons, holds the counters for granted rewards and
 * draws the cells. Later data for the same owner comes through changeRewardPopupData and redraws
 * only the cells. Both buttons close the window first and then call the caller's action.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward;

/// <summary>Shows rewards: those that the server granted, or those that a config promises. Where the caller allows it, a film doubles them.</summary>
public sealed class RewardPopupView : BaseRewardPopupView, IPopup<RewardPopupData>
{
    [Authored(Meaning = "Cloned for each reward")] private RewardItem m_rewardItemPrefab = null!;
    [Authored(Meaning = "Twice the reward, for a film that the caller shows")] private Button m_x2CollectRewardButton = null!;

    [Authored] private Color m_defaultClaimButtonColor = Color.White;
    [Authored] private Color m_defaultClaimButtonColorPressed = new(0.8f, 0.8f, 0.8f);
    [Authored(Meaning = "While a film can double the reward, the plain button steps back")] private Color m_alternativeClaimButtonColor = Color.White;
    [Authored] private Color m_alternativeClaimButtonColorPressed = new(0.8f, 0.8f, 0.8f);

    /// <summary>
    /// Stays what Init was given. Data that comes later is drawn but not stored, so the buttons go
    /// on calling the actions from Init.
    /// </summary>
    private RewardPopupData? m_data;
    private IDisposable? m_heldCounters;

    private static ICombineSubscriptionService Counters => ServiceLocator.Get<ICombineSubscriptionService>();

    public void Init(RewardPopupData? data)
    {
        if (data == null) return;
        m_data = data;
        BaseInit(closeAction: data.m_closeAction);
        m_x2CollectRewardButton.Object.SetActive(data.HasX2Support);
        if (data.HasX2Support) ColorCollectButton(m_alternativeClaimButtonColor, m_alternativeClaimButtonColorPressed);
        else ColorCollectButton(m_defaultClaimButtonColor, m_defaultClaimButtonColorPressed);
        // Init may run again before the popup was disabled, and the hold from last time would then
        // stay without anyone to release it.
        m_heldCounters?.Dispose();
        // Rewards that were granted already fly to the counters when the popup closes, so these must show the old numbers until then.
        m_heldCounters = data.m_rewardEntities == null ? null : Counters.HoldCounters();
        Draw(data);
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_x2CollectRewardButton.Clicked.Add(OnX2CollectClicked);
        Hold(ServiceLocator.Get<AdViewModel>().isRewardedAdLoaded.Subscribe(isLoaded => m_x2CollectRewardButton.Interactable = isLoaded));
        // Data without an owner is dropped, or it would match a popup that has no owner either.
        Hold(ServiceLocator.Get<PopupViewModel>().changeRewardPopupData.Where(data => data.m_owner != null
            && data.m_owner == m_data?.m_owner).Subscribe(Draw));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        m_heldCounters?.Dispose();
    }

    protected override void OnCollectClicked()
    {
        // Closing can disable the popup, which releases m_heldCounters. This second hold keeps the
        // counters still until the caller's action has run.
        using var held = Counters.HoldCounters();
        ClosePopupWindow();
        m_data?.m_onCollectButtonAction?.Invoke();
        if (m_data?.m_playGetRewardSound == true) PlayRewardSound();
    }

    private void ColorCollectButton(Color normal, Color pressed)
    {
        var colors = collectButton!.Colors;
        // The colours are replaced as a whole, so multiplier and fade time are carried over. Only
        // Pressed looks different; a disabled button looks like a normal one.
        collectButton.Colors = new StateColors
        {
            Normal = normal,
            Highlighted = normal,
            Selected = normal,
            Disabled = normal,
            Pressed = pressed,
            Multiplier = colors.Multiplier,
            FadeTime = colors.FadeTime,
        };
    }

    private void OnX2CollectClicked()
    {
        ClosePopupWindow();
        m_data?.m_onX2CollectButtonAction?.Invoke();
    }

    private void Draw(RewardPopupData? data)
    {
        if (data == null) return;
        // Works on a copy, since destroying cells can change the children. The prefab may lie
        // among them and is spared, because AddCell clones it.
        foreach (var cell in rewardsHolder!.Children.Select(c => c.Object).ToArray())
        {
            if (cell != m_rewardItemPrefab.Object) cell.Destroy();
        }
        // Granted rewards go before promised ones. If both lists are missing or empty, no cells
        // are drawn.
        if (data.m_rewardEntities is { Count: > 0 } entities)
        {
            var rewards = entities.MergeRewards();
            AskForRegistration(rewards.Select(r => r.id));
            foreach (var reward in rewards) AddCell().Init(reward);
        }
        else if (data.m_rewardPositions is { Count: > 0 } positions)
        {
            var rewards = positions.MergeRewards();
            AskForRegistration(rewards.Select(r => r.@params?.id ?? ""));
            foreach (var reward in rewards) AddCell().Init(reward);
        }
    }

    private RewardItem AddCell()
    {
        var cell = m_rewardItemPrefab.Object.Clone(rewardsHolder!.Transform);
        // The prefab may be switched off, and its clone would then be too.
        cell.SetActive(true);
        return cell.GetComponent<RewardItem>()!;
    }
}
