/*
 * Drives a shortcut button that asks the gacha view model for one chest and marks itself while
 * that chest, or one linked to it, is current. Init fixes the chest and the event id, then
 * subscribes to the current chest and to the end of the tutorial. OnWake calls Init itself unless
 * m_needCustomInit is set; then whoever makes the button has to. A press only executes a command,
 * and the mark moves when the view model reports its current chest back to Select.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>The short way to one kind of chest, past all others in the carousel.</summary>
public sealed class SwitchGachaButton : Component
{
    private const string EVENT_NODE = "EVENT";

    [Authored] private Button m_button = null!;
    [Authored(Meaning = "The chest that it brings")] private GachaType m_gachaId;
    [Authored(Meaning = "Chests that lie in the same place")] private List<GachaType> m_linkedGachiesIds = [];
    [Authored] private Image m_iconImage = null!;
    [Authored(Meaning = "Shown while its chest stands there")] private SceneObject m_selectedMark = null!;
    [Authored] private List<IndicatorView> m_indicators = [];
    [Authored(Meaning = "Whoever makes it says which chest")] private bool m_needCustomInit;
    [Authored] private string m_tutorialId = TutorialConstants.GACHA_TUTORIAL_ID;

    private static GachaViewModel m_gachaViewModel => ServiceLocator.Get<GachaViewModel>();
    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    private string m_eventId = "";
    private bool m_isButtonActive;

    /// <summary>
    /// The type's key with the event id put straight behind it. GachaCarouselItem takes ids of
    /// events apart by the same rule, so both must change together.
    /// </summary>
    private string key => m_gachaId.GetGachaKey() + m_eventId;

    public void Init(GachaType gacha, List<GachaType> linkedGachies, string eventId)
    {
        (m_gachaId, m_linkedGachiesIds, m_eventId) = (gacha, linkedGachies, eventId);
        if (gacha == GachaType.EVENT) ShowEvent();
        // The fields must be set before this, because a reactive property hands over its current
        // value on subscribing and Select then compares it with key at once.
        Hold(m_gachaViewModel.currentGacha.Subscribe(current => Select(current?.m_key)));
        Hold(m_tutorialViewModel.ObserveFinished(m_tutorialId).Subscribe(isFinished => m_button.Interactable = isFinished));
    }

    protected override void OnWake()
    {
        m_button.Clicked.Add(SwitchGacha);
        if (!m_needCustomInit) Init(m_gachaId, m_linkedGachiesIds, "");
    }

    protected override void OnEnable() => ClearBadges();

    protected override void OnDisable() => ClearBadges();

    private void ShowEvent()
    {
        // An event has one node, so only the first badge is used, and a button without badges is
        // allowed.
        if (m_indicators is [var badge, ..]) badge.Init([EVENT_NODE, m_eventId]);
        if (ServiceLocator.Get<IConfigService>()
            .GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi.Find(e => e.id == m_eventId) is { } ui)
            CdnSpriteLoader.LoadSprite(ui.gachaFilterIcon, m_iconImage, ServiceLocator.Get<ISpriteLoaderService>()).Forget(this);
        else LogService.LogError("Cant find eventUI with id " + m_eventId, nameof(SwitchGachaButton));
    }

    private void Select(string? current)
    {
        // Linked chests are matched by the key of their type alone, while the button's own key
        // includes the event id.
        m_isButtonActive = current == key || m_linkedGachiesIds.Exists(linked => linked.GetGachaKey() == current);
        m_selectedMark.SetActive(m_isButtonActive);
        // A hidden button leaves its badges alone here; OnEnable clears them once it is seen, if
        // it is still the selected one.
        if (Object.ActiveInHierarchy) ClearBadges();
    }

    /// <summary>The player looks at what they speak of.</summary>
    private void ClearBadges()
    {
        if (!m_isButtonActive) return;
        foreach (var badge in m_indicators) badge.indicator?.SetSelfIndicatorStatus(false);
    }

    private void SwitchGacha()
    {
        if (m_isButtonActive || !m_tutorialViewModel.IsFinished(m_tutorialId)) return;
        m_gachaViewModel.changeGacha.Execute(GachaChoice.PreferFree(key, ServiceLocator.Get<IConfigService>(),
            ServiceLocator.Get<CurrenciesViewModel>()));
    }
}
