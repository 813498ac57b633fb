using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Look at something for a while, or just read.</summary>
public sealed class HighlightLimitedTimeUIStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "Seconds of the game")] private float m_duration;
    [Authored(Meaning = "Name of the window with what to look at; left out: there is only something to read")] private string m_window = "";
    [Authored(Meaning = "Name of what to look at")] private string m_widget = "";

    private float m_timeRemaining;
    private bool m_isFraming;

    public override TutorialStepType type => m_stepType;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        m_timeRemaining = m_duration;
        if (m_widget.Length == 0) ShowHint();
    }

    public override void Update()
    {
        // A cutscene may hide the part of the display that is to be framed; then this waits.
        if (!m_isFraming && m_widget.Length > 0 && windowManager.FindWindowByName(m_window) is Component window && ((IWindow)window).IsOpened()
            && window.Object.FindDescendant(m_widget)?.Transform is RectTransform widget)
        {
            m_isFraming = true;
            visuals.highlight.Show(m_highlightSettings, widget, Vector3.Zero);
            ShowHint();
        }
        m_timeRemaining -= Time.Delta;
        // A player who opens another window has seen enough. The next lesson must begin at once, before he goes on.
        if (m_timeRemaining <= 0 || m_isFraming && windowManager.AnyFullscreenWindowOpened()) CompleteStep();
    }

    public override void Exit()
    {
        if (m_isFraming) visuals.highlight.Hide();
        m_isFraming = false;
        HideHint();
    }
}
