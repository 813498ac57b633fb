/*
 * Locks or unlocks a hub tile and draws it to match. The config blocker, the level blocker and the
 * tutorials each trigger UpdateButtonState, which doesn't look at who called but computes the
 * whole look anew from their present values. OnWake has to initialise both blockers with the
 * tile's id before their state is read, and m_isReady holds back updates until that is done.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>A tile of the hub screen. Configs, the player's level and tutorials can lock it.</summary>
public sealed class HubButton : Component
{
    [Authored(Meaning = "Its name in the game settings")] private string m_id = "";
    [Authored] private Button m_button = null!;
    [Authored] private LevelBlockedButton m_levelBlockedButton = null!;
    [Authored] private ConfigBlockedButton m_configBlockedButton = null!;
    [Authored(Meaning = "The badge on it")] private IndicatorView? m_indicatorView;
    [Authored(Meaning = "The tutorial that closes it, but for the steps below")] private string m_affectedTutorialId = "";
    [Authored] private List<string> m_tutorialAvailableSteps = [];
    [Authored(Meaning = "Closed until these are finished")] private List<string> m_requiredFinishedTutorials = [];
    [Authored(Meaning = "No: never shows its badge")] private bool m_hideIndicatorWhileAffected = true;
    [Authored(Meaning = "Hidden again when the screen closes")] private SceneObject? m_tooltipObject;
    [Authored(Meaning = "Pictures that turn grey")] private List<Image> m_pictures = [];
    [Authored(Meaning = "Shown on a locked tile")] private SceneObject? m_lock;
    [Authored] private SceneObject m_textContainer = null!;
    [Authored] private AVLocalisedRichText m_nameLocale = null!;
    [Authored(Meaning = "Key of its name")] private string m_defaultLocaleId = "";
    [Authored] private Image m_backgroundImage = null!;
    [Authored] private Color m_backgroundNormalColor = Theme.Panel;
    [Authored] private Color m_backgroundBlockColor = Theme.Sunken;
    [Authored] private Material? m_blockedMaterial;

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    /// <summary>
    /// False until OnWake has set up the blockers and subscriptions; until then UpdateButtonState
    /// does nothing.
    /// </summary>
    private bool m_isReady;

    protected override void OnWake()
    {
        m_levelBlockedButton.Init(m_id);
        m_configBlockedButton.Init(m_id);
        Hold(m_configBlockedButton.isBlocked.Subscribe(_ => UpdateButtonState()));
        Hold(m_levelBlockedButton.isLocked.Subscribe(_ => UpdateButtonState()));
        // The affected tutorial joins the required ones, since progress in any of them can change
        // the lock. Empty ids mean that none is set and are left out.
        foreach (var id in m_requiredFinishedTutorials.Append(m_affectedTutorialId).Where(id => id != ""))
            Hold(m_tutorialViewModel.ObserveChanges(id).Subscribe(_ => UpdateButtonState()));
        // Subscriptions that report at once have been ignored so far, so the single call below
        // draws the first state.
        m_isReady = true;
        UpdateButtonState();
    }

    protected override void OnEnable() => UpdateButtonState();

    protected override void OnDisable() => m_tooltipObject.OrNull()?.SetActive(false);

    private void UpdateButtonState()
    {
        if (!m_isReady) return;
        var (closed, locked) = (m_configBlockedButton.isBlocked.CurrentValue, m_levelBlockedButton.isLocked.CurrentValue);
        // Any one reason is enough. A tile without a SimpleUIButton gives null here, not false,
        // and isn't blocked by this test.
        var blocked = closed || locked || NeedForceBlockByTutor() || GetComponent<SimpleUIButton>()?.hasWindow == false;
        foreach (var picture in m_pictures) picture.Material = blocked ? m_blockedMaterial : null;
        m_backgroundImage.Color = blocked ? m_backgroundBlockColor : m_backgroundNormalColor;
        m_lock.OrNull()?.SetActive(blocked);
        // Only the config hides the text. A tile locked by level keeps it, because the next line
        // puts the level message there in place of the name.
        m_textContainer.SetActive(!closed);
        m_nameLocale.SetKey(locked ? "ui_levelUp" : m_defaultLocaleId, m_levelBlockedButton.level);
        // A blocked tile hides its badge; an open one shows it only if the flag is true.
        m_indicatorView.OrNull()?.Object.SetActive(!blocked && m_hideIndicatorWhileAffected);
        m_button.Interactable = !blocked;
    }

    private bool NeedForceBlockByTutor()
    {
        // One unfinished tutorial from the list blocks the tile, whatever the affected tutorial
        // says. An empty list blocks nothing.
        if (m_requiredFinishedTutorials.Exists(id => !m_tutorialViewModel.IsFinished(id))) return true;
        return !m_tutorialViewModel.Allows(m_affectedTutorialId, m_tutorialAvailableSteps);
    }
}
