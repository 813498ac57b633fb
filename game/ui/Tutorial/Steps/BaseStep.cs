using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>One lesson. It says itself when it has been learnt.</summary>
public abstract class BaseStep : IAuthoredRecord
{
    public bool isFinished { get; private set; }

    public abstract TutorialStepType type { get; }

    public virtual void Enter() => isFinished = false;

    /// <summary>In every frame between entering and leaving.</summary>
    public virtual void Update() { }

    public virtual void Exit() { }

    /// <summary>Also called for lessons learnt earlier, when their place is loaded again.</summary>
    public virtual void CompleteStep() => isFinished = true;

    /// <summary>Opens the window again in which the player was, when a place is loaded in the middle of it.</summary>
    public virtual void RestoreState(IReadOnlyList<BaseStep> steps) { }
}

/// <summary>A lesson that shows where to look and says what to do.</summary>
public abstract class HighlightedStep : BaseStep
{
    [Authored(Meaning = "What the player reads")] private LocalizedString m_localizedText = new();
    [Authored(Meaning = "For its frames; left out: as most lessons do")] protected TutorialHighlightSettings? m_highlightSettings;
    [Authored(Meaning = "For the text; left out: as most lessons do")] private TutorialHintSettings? m_hintSettings;

    private bool m_isClosing;

    [Dependency] protected IPlayerActionController actionProvider { get; private set; } = null!;
    [Dependency] protected ITutorialVisuals visuals { get; private set; } = null!;

    protected RectTransform interactionButton => (RectTransform)((Component)actionProvider.interactionButton).Transform;

    protected void ShowHint() => visuals.hint.Show(m_hintSettings, m_localizedText);

    protected void HideHint() => visuals.hint.Hide();

    /// <summary>The lesson goes on outside; called in every frame.</summary>
    protected void AskToClose(IWindow? window)
    {
        if (window?.IsOpened() == true && ((Component)window).Object.FindDescendant("CloseButton")?.Transform is RectTransform close)
        {
            m_isClosing = true;
            visuals.highlight.Follow(m_highlightSettings, close);
        }
        else if (m_isClosing)
        {
            m_isClosing = false;
            visuals.highlight.Hide();
        }
    }

    protected void PrepareInteractionHighlight() => visuals.highlight.Prepare(m_highlightSettings, interactionButton, Vector3.Zero);

    protected void ShowInteractionHighlight() => visuals.highlight.Show(m_highlightSettings, interactionButton, Vector3.Zero);
}
