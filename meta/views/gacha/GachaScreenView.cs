using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Carousel;
using Ambervale.Lodestar.MVVM.Views.GachasViews.OpenGachaButtons;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService.Components;
using Ambervale.Lodestar.Services.UISwitchServices;
using Quarry.Engine;
using Quarry.Engine.Timelines;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Where chests are chosen, looked at from all sides, and bought. What comes out is shown by the next screen.</summary>
public sealed partial class GachaScreenView : Component
{
    private const string LOGGER_HEADER = nameof(GachaScreenView);

    [Authored] private TimelineUIWindow m_window = null!;
    [Authored] private CarouselView m_carouselView = null!;
    [Authored] private NewCollectionsHandler m_newCollectionsHandler = null!;
    [Authored] private string m_tutorialId = TutorialConstants.GACHA_TUTORIAL_ID;
    [Authored] private BaseOpenGachaButton m_open1ChestButton = null!;
    [Authored] private BaseOpenGachaButton m_open10ChestsButton = null!;
    [Authored] private BaseOpenGachaButton m_openFreeButton = null!;
    [Authored] private BaseOpenGachaButton m_openAdvButton = null!;
    [Authored(Meaning = "Tells the chances")] private Button m_openInfoButton = null!;
    [Authored] private TimelinePlayer m_playableDirector = null!;
    [Authored(Meaning = "When the player goes elsewhere")] private Timeline? m_closeAnimation;
    [Authored(Meaning = "Clears the stage for what comes out of a chest")] private Timeline? m_closeAnimationForGacha;
    [Authored] private AudioMeta? m_openGachaButtonSound;

    private static GachaViewModel m_gachaViewModel => ServiceLocator.Get<GachaViewModel>();
    private static PopupViewModel m_popupViewModel => ServiceLocator.Get<PopupViewModel>();
    private static EventViewModel m_eventViewModel => ServiceLocator.Get<EventViewModel>();
    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();
    private static ISceneObjectViewService m_sceneObjectViewService => ServiceLocator.Get<ISceneObjectViewService>();
    private static IUIService m_uiService => ServiceLocator.Get<IUIService>();
    private static ICombineSubscriptionService m_combineSubscriptionService => ServiceLocator.Get<ICombineSubscriptionService>();

    private readonly List<string> m_availebleGachas = [];

    /// <summary>New collections are announced after the reveal.</summary>
    private IDisposable? m_heldCollections;
    private GachaChoice m_choice = null!;
    private UiGroup? m_canvasGroup;

    /// <summary>Off from the arrival of rewards until the player is back: the chest stays for the reveal.</summary>
    private bool m_isNeedDisableChestView;

    private FullGachaData? currentGacha => m_gachaViewModel.currentGacha.CurrentValue;

    protected override void OnWake()
    {
        m_canvasGroup = GetComponent<UiGroup>();
        m_choice = new GachaChoice(
            ServiceLocator.Get<IConfigService>(), m_gachaViewModel, m_eventViewModel, m_tutorialViewModel,
                ServiceLocator.Get<CurrenciesViewModel>(), m_tutorialId);

        foreach (var button in (BaseOpenGachaButton[])[m_open1ChestButton, m_open10ChestsButton, m_openFreeButton, m_openAdvButton])
            button.SetupAction(OpenChests);
        m_openInfoButton.Clicked.Add(() => m_popupViewModel.showGachaInfoPopupCommand.Execute(currentGacha!));
        m_scrollRect.Changed += _ => RotateChest();
        Hold(m_gachaViewModel.onChestsOpened.Subscribe(OnChestsOpened));
        Hold(m_gachaViewModel.onChestsOpenError.Subscribe(_ => OnChestsOpenError()));
        Hold(m_gachaViewModel.currentGacha.Skip(1).Subscribe(_ => OnGachaChanged()));
        Hold(m_eventViewModel.readyEvents.ObserveAdd().Subscribe(added => AddEvent(added.Value)));
        Hold(m_eventViewModel.readyEvents.ObserveRemove().Subscribe(removed => RemoveEvent(removed.Value)));
        m_window.openStarted.Add(() => SwitchFrame(true));
        RegistrationOffer.MakeIfDue(m_tutorialViewModel.IsFinished(m_tutorialId), LOGGER_HEADER);

        m_isNeedDisableChestView = true;
        foreach (var type in (GachaType[])[GachaType.REGULAR, GachaType.ADV, GachaType.RARE, GachaType.EPIC, GachaType.AVATAR_REGULAR])
        {
            m_availebleGachas.Add(type.GetGachaKey());
        }
        m_availebleGachas.AddRange(m_eventViewModel.readyEvents.Where(e => e.gachaId != "").Select(GetKey));
        m_choice.Choose(isBrowsing: true);
        m_carouselView.Init(m_availebleGachas, m_availebleGachas.IndexOf(currentGacha?.m_key ?? ""));
        Hold(m_carouselView.onIndexChangeAnimationStart.Subscribe(m_choice.Browse));
    }

    protected override void OnEnable()
    {
        SwitchInput(true);
        m_choice.Choose(m_isNeedDisableChestView);
        // Whoever has left the hub and is back before the answer is still to see the chest open, and new collections after that.
        var isOpening = m_gachaViewModel.isGachaOpening.CurrentValue;
        m_window.closeStarted.Remove(HideChest);
        if (!isOpening) m_window.closeStarted.Add(HideChest);
        m_window.SetTimeline(false, m_closeAnimation);
        ShowChest();
        SetupButtons();
        if (!isOpening) m_heldCollections?.Dispose();
        ShowWhatCame();
        m_isNeedDisableChestView = true;
        CentreCarousel();
    }

    protected override void OnDisable()
    {
        ForgetChest();
        if (m_isNeedDisableChestView) m_sceneObjectViewService.DisableAllChests();
    }

    private void CentreCarousel()
    {
        var key = currentGacha?.m_key == GachaType.FREE.GetGachaKey() ? GachaType.REGULAR.GetGachaKey() : currentGacha?.m_key;
        m_carouselView.MoveWithoutAnimation(m_availebleGachas.IndexOf(key ?? ""));
    }

    private void ShowWhatCame()
    {
        if (m_gachaViewModel.newReceivedSpecialItem.CurrentValue is { Length: > 0 } item)
        {
            m_popupViewModel.showSpecialItemReceivedPopup.Execute(item);
            m_gachaViewModel.clearSpecialItemCommand.Execute();
        }
        else if (m_tutorialViewModel.IsAt(m_tutorialId, TutorialConstants.CLOSE_GACHA_POPUPS) && m_newCollectionsHandler.newCollectionsCount == 0)
        {
            m_tutorialViewModel.executeTutorialAction.Execute((m_tutorialId, TutorialConstants.DEFAULT_CLIENT_STEP));
        }
    }

    private void SetupButtons()
    {
        var type = currentGacha?.m_key.GetGachaType() ?? GachaType.NONE;
        m_openFreeButton.Object.SetActive(type == GachaType.FREE);
        m_openAdvButton.Object.SetActive(type == GachaType.ADV);
        if (type == GachaType.NONE)
        {
            LogService.LogError($"Unknown gacha key {currentGacha?.m_key} of gachaId {currentGacha?.m_id}", LOGGER_HEADER);
            return;
        }
        var ui = currentGacha!.m_uiConfig;
        m_open1ChestButton.Object.SetActive(ui?.available1 == true);
        m_open10ChestsButton.Object.SetActive(ui?.available10 == true);
        m_openInfoButton.Object.SetActive(ui?.showInfo == true);
    }

    private void OpenChests(int count)
    {
        m_gachaViewModel.openChests.Execute(count);
        // Refused, for its price or because another one is being opened.
        if (!m_gachaViewModel.isGachaOpening.CurrentValue) return;
        m_heldCollections?.Dispose();
        m_heldCollections = m_combineSubscriptionService.Close(ReactiveFlagConstants.CAN_SHOW_NEW_COLLECTION_POPUP);
        m_window.closeStarted.Remove(HideChest);
        m_openGachaButtonSound?.Play();
    }

    private void OnChestsOpenError()
    {
        m_isNeedDisableChestView = true;
        m_heldCollections?.Dispose();
    }

    private void OnChestsOpened(List<RewardEntity> rewards)
    {
        foreach (var reward in rewards)
            LogService.LogMessage($"Received new reward of type {reward.type} with id {reward.id} in amount of {reward.amount}", LOGGER_HEADER);
        if (!IsActiveAndEnabled)
        {
            // He didn't wait for the answer, and hears of it when he is back.
            OnChestsOpenError();
            m_gachaViewModel.setOpeningGachaState.Execute(false);
            // The lesson's crate is open, too, and he needn't pay for another one.
            if (m_tutorialViewModel.IsAt(m_tutorialId, TutorialConstants.OPEN_GACHA))
                m_tutorialViewModel.executeTutorialAction.Execute((m_tutorialId, TutorialConstants.DEFAULT_CLIENT_STEP));
            m_popupViewModel.showRewardPopupCommand.Execute(new RewardPopupData { m_rewardEntities = rewards });
            return;
        }
        m_isNeedDisableChestView = false;
        SwitchInput(false);
        SwitchFrame(false);
        m_playableDirector.Stop();
        m_playableDirector.Asset = m_closeAnimationForGacha;
        m_playableDirector.Stopped += OpenReveal;
        m_playableDirector.Play();
    }

    private void OpenReveal(TimelinePlayer director)
    {
        director.Stopped -= OpenReveal;
        ServiceLocator.Get<IUISwitchService>().DisableElements(UIElement.MENU_PANELS);
        m_window.SetTimeline(false, null);
        m_uiService.Open(Controllers.GACHA_CONTROLLER, Windows.GACHA_REWARD_SCREEN);
        m_uiService.Close(Controllers.GACHA_CONTROLLER, Windows.GACHA_SCREEN);
    }

    private void AddEvent(GameEventConfig config)
    {
        m_availebleGachas.Add(GetKey(config));
        m_carouselView.UpdateData(m_availebleGachas);
    }

    private void RemoveEvent(GameEventConfig config)
    {
        if (m_availebleGachas.Remove(GetKey(config))) m_carouselView.UpdateData(m_availebleGachas);
    }

    private void SwitchInput(bool isOn)
    {
        m_canvasGroup?.Interactable = isOn;
        m_canvasGroup?.TakesHits = isOn;
    }

    /// <summary>During the reveal there is no way but on.</summary>
    private static void SwitchFrame(bool isOn)
    {
        (isOn ? ButtonsContainerController.m_openEvent : ButtonsContainerController.m_closeEvent).Execute();
        (isOn ? HeaderView.openEvent : HeaderView.closeEvent).Execute();
    }

    private static string GetKey(GameEventConfig config) => GachaType.EVENT.GetGachaKey() + config.id;
}
