/*
 * Draws a menu button from three things: whether it is available, whether a tutorial shades it,
 * and whether one of its windows is open. OnWake connects the sources of each, and their handlers
 * end in Refresh, which computes availability and look together. Window events go through Select
 * first, which updates m_opened.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.TutorialViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>A section in the menu strip. It shines while one of its windows is open, and is pale while it can't be used.</summary>
public sealed class MenuButton : Component
{
    [Authored(Meaning = "The windows that it stands for")] private List<BaseWindow> m_windows = [];
    [Authored] private Image? m_icon;
    [Authored] private Label? m_textField;
    [Authored(Meaning = "Shown while one of its windows is open")] private SceneObject? m_mark;
    [Authored(Meaning = "Says that something waits; not while it can't be used")] private SceneObject? m_badge;
    [Authored(Meaning = "No: can never be used")] private bool m_available = true;
    [Authored(Meaning = "Only for players with an account")] private bool m_requiredRegistration;
    [Authored] private Button m_button = null!;
    [Authored(Meaning = "Explains the lock")] private Button? m_tooltipButton;
    [Authored] private Color m_selectedColor = Theme.Accent;
    [Authored] private Color m_defaultColor = Theme.Text;
    [Authored] private Color m_disableColor = Theme.Faint;
    [Authored(Meaning = "Tutorials that close it")] private List<AffectedTutorial> m_affectedTutorials = [];
    [Authored(Meaning = "Closed until these are finished")] private List<string> m_requiredFinishedTutorials = [];

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();
    private static ProfileViewModel m_profileViewModel => ServiceLocator.Get<ProfileViewModel>();

    /// <summary>
    /// The lasting part of the lock, fixed in OnWake.
    /// </summary>
    private bool m_isBlockedByInspector;

    /// <summary>The lesson wants something else touched.</summary>
    private bool m_isInShade;

    /// <summary>
    /// Kept up to date even while the button can't be used, so that the mark is right once the lock
    /// ends.
    /// </summary>
    private bool m_opened;

    protected override void OnWake()
    {
        // Has to be read before the first Refresh, which overwrites m_available. Read later, a
        // passing tutorial lock would become permanent.
        m_isBlockedByInspector = !m_available || GetComponent<SimpleUIButton>()?.hasWindow == false;
        foreach (var window in m_windows)
        {
            window.openStarted.Add(() => Select(true));
            window.closeFinished.Add(() => Select(false));
        }
        foreach (var tutorial in m_affectedTutorials) Hold(m_tutorialViewModel.ObserveChanges(tutorial.TutorId).Subscribe(_ => Refresh()));
        // Closes looks only at the current tutorial, so a change of tutorial can lock or free the
        // button without a new step.
        if (m_affectedTutorials.Count > 0) Hold(m_tutorialViewModel.currentTutor.Subscribe(_ => Refresh()));
        foreach (var id in m_requiredFinishedTutorials) Hold(m_tutorialViewModel.ObserveFinished(id).Subscribe(_ => Refresh()));
        // Without a marker the constant false stays the latest value, so any shade covers the
        // button. With one, the shade spares it while it is wanted.
        Hold(m_tutorialViewModel.isShaded
            .CombineLatest(GetComponent<TutorialMaskMarker>()?.isWanted ?? Observable.Return(false), (isShaded, isWanted) => isShaded && !isWanted)
            .Subscribe(isInShade =>
            {
                m_isInShade = isInShade;
                Refresh();
            }));
        if (m_requiredRegistration) Hold(m_profileViewModel.registrationStatus.Subscribe(_ => Refresh()));
        Refresh();
    }

    /// <summary>
    /// Catches windows that were already open before OnWake added its handlers.
    /// </summary>
    protected override void OnStart() => Select(m_windows.Exists(w => w.state == WindowState.OPEN));

    private void Select(bool isOpen)
    {
        // Another window of the same button may have opened.
        m_opened = isOpen || m_windows.Exists(w => w.state == WindowState.OPEN);
        Refresh();
    }

    private void Refresh()
    {
        // All conditions must hold; empty tutorial lists don't lock, and registration matters only
        // where it is required.
        m_available = !m_isBlockedByInspector && !m_tutorialViewModel.Closes(m_affectedTutorials)
            && m_requiredFinishedTutorials.TrueForAll(m_tutorialViewModel.IsFinished)
            && !(m_requiredRegistration && m_profileViewModel.registrationStatus.CurrentValue == RegistrationStatus.NOT_REGISTERED);
        // The tooltip explains a lock, so it depends on m_available alone: a button that is merely
        // in the shade is disabled without it.
        m_tooltipButton.OrNull()?.Object.SetActive(!m_available);
        var answers = m_available && !m_isInShade;
        m_button.Interactable = answers;
        m_badge.OrNull()?.SetActive(answers);
        m_mark.OrNull()?.SetActive(m_opened && answers);
        // Being unusable outweighs being selected: an open section in the shade is pale and has no
        // mark.
        var color = !answers ? m_disableColor : m_opened ? m_selectedColor : m_defaultColor;
        m_icon.OrNull()?.Color = color;
        m_textField.OrNull()?.Color = color;
    }
}
