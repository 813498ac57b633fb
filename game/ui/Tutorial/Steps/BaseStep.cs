using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>One lesson. It says itself when it has been learnt.</summary>
public abstract class BaseStep : IAuthoredRecord
{
    public bool isFinished { get; private set; }

    public abstract TutorialStepType type { get; }

    /// <summary>The player has done already what this lesson is about, in whatever way. Asked before it begins and in every frame.</summary>
    public virtual bool isDone => false;

    /// <summary>While the window of this lesson is closed: the lesson that opens it, and that is played until it is open.</summary>
    public virtual TutorialStepType? wayBack => null;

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
    [Authored(Meaning = "Server id of a place; whoever has passed it needs this lesson no more")] private int m_passedPlace;
    [Authored(Meaning = "Name of an item; whoever carries enough of it needn't be shown how it is made")] private string m_madeItem = "";
    [Authored] private int m_madeCount = 1;

    private bool m_isClosing;

    public override bool isDone =>
        m_passedPlace != 0 && IsPassed(m_passedPlace) || m_madeItem.Length > 0 && gameState.readOnlyInventory.GetItemCount(m_madeItem) >= m_madeCount;

    protected LocalizedString text => m_localizedText;

    protected int passedPlace => m_passedPlace;

    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] protected IPlayerActionController actionProvider { get; private set; } = null!;
    [Dependency] protected ITutorialVisuals visuals { get; private set; } = null!;

    protected RectTransform interactionButton => (RectTransform)((Component)actionProvider.interactionButton).Transform;

    protected void ShowHint() => ShowHint(m_localizedText);

    protected void ShowHint(LocalizedString text) => visuals.hint.Show(m_hintSettings, text);

    protected void HideHint() => visuals.hint.Hide();

    /// <summary>The lesson goes on outside; called in every frame.</summary>
    protected void AskToClose(IWindow? window)
    {
        if (window?.IsOpened() == true && FindCloseButton(window) is { } close)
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

    private bool IsPassed(int place) => locationConfigs.GetConfig(place) is { } config
        && gameState.readOnlyLocationsPassing.GetLevelPassing(config.regionId, place) >= LocationDifficultType.EASY;

    public static RectTransform? FindCloseButton(IWindow? window) =>
        (window as Component)?.Object.FindDescendant("CloseButton")?.Transform as RectTransform;

    protected void PrepareInteractionHighlight() => visuals.highlight.Prepare(m_highlightSettings, interactionButton, Vector3.Zero);

    protected void ShowInteractionHighlight() => visuals.highlight.Show(m_highlightSettings, interactionButton, Vector3.Zero);
}
