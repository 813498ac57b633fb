using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Press a button in a window.</summary>
public class PressButtonStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "Name of the window's object")] private string m_window = "";
    [Authored(Meaning = "Name of the button within it")] private string m_button = "";
    [Authored(Meaning = "Name of what shows why the button can't be pressed, such as materials that are missing")] private string m_reason = "";
    [Authored(Meaning = "What the player reads meanwhile")] private LocalizedString m_reasonText = new();
    [Authored(Meaning = "The lesson that leads to this one, and comes again when the player has gone elsewhere")]
    private TutorialStepType? m_openStep;
    [Authored(Meaning = "Meanwhile nothing else can be touched but the way out of the window")] private bool m_requiredMaskInteraction = true;

    private Button? m_found;
    private RectTransform? m_framed;
    private LocalizedString? m_told;

    public override TutorialStepType type => m_stepType;

    public override TutorialStepType? wayBack => isShown ? null : m_openStep;

    protected TutorialStepType? openStep => m_openStep;

    [Dependency] protected IWindowManager windowManager { get; private set; } = null!;

    public override void Enter()
    {
        base.Enter();
        m_told = null;
        Tell(text);
    }

    public override void Update()
    {
        // The window may open later, and tabs make their buttons when they are shown.
        var button = isShown ? FindButton() : null;
        if (button is { IsActiveAndEnabled: false }) button = null;
        if (button != m_found)
        {
            Release();
            m_found = button;
            if (button == null) return;
            button.Clicked.Add(OnPressButton);
            m_framed = null;
        }
        var isBlocked = button is { IsInteractable: false };
        var canDoIt = isPossible && !isBlocked;
        Tell(canDoIt || reasonText.IsEmpty ? text : reasonText);
        if (button == null) return;
        Frame(FindReason(isBlocked) ?? button.Rect);
        // Whoever can't do it yet may touch everything, so that he can get what he lacks, or do something else meanwhile.
        if (m_requiredMaskInteraction) visuals.SetMask(canDoIt, button.Rect, FindCloseButton(window));
    }

    public override void Exit()
    {
        Release();
        HideHint();
    }

    /// <summary>The window is open, and shows what this lesson is about.</summary>
    protected virtual bool isShown => window?.IsOpened() == true;

    /// <summary>False while something else has to come first, also if the player looks at another page, where his button isn't.</summary>
    protected virtual bool isPossible => true;

    protected virtual LocalizedString reasonText => m_reasonText;

    protected IWindow? window => windowManager.FindWindowByName(m_window);

    protected virtual RectTransform? FindReason(bool isBlocked) => isBlocked ? Find(m_reason) : null;

    protected virtual Button? FindButton() => Find(m_button)?.GetComponent<Button>();

    protected virtual void OnPressButton()
    {
        visuals.highlight.Hide();
        HideHint();
        CompleteStep();
    }

    protected RectTransform? Find(string name) =>
        name.Length == 0 ? null : (window as Component)?.Object.FindDescendant(name)?.Transform as RectTransform;

    private void Tell(LocalizedString words)
    {
        if (words == m_told) return;
        ShowHint(m_told = words);
    }

    private void Frame(RectTransform place)
    {
        if (place == m_framed) return;
        m_framed = place;
        visuals.highlight.Show(m_highlightSettings, place, Vector3.Zero);
    }

    private void Release()
    {
        if (m_found.IsAlive()) m_found.Clicked.Remove(OnPressButton);
        m_found = null;
        visuals.highlight.Hide();
        visuals.SetMask(false, null);
    }
}
