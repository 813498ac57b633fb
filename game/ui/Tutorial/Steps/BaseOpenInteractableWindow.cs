using System.Numerics;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.UpgradableEnvironment;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Walk up to something and open its window.</summary>
public abstract class BaseOpenInteractableWindow<TObject, TWindow> : HighlightedStep
    where TObject : class, IInteractiveObject
    where TWindow : class, IWindow
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "What to walk up to")] private SceneObject? m_upgradeObject;
    [Authored] private Vector3 m_highlight3DOffset;
    [Authored] private Sprite? m_repairIcon;
    [Authored(Meaning = "Name of a window that is open, and has to be closed first")] private string m_windowBefore = "";
    [Authored(Meaning = "What the player says to himself")] private LocalizedString m_localizedSpeechBubbleText = new();

    private bool m_isSaid;

    protected TWindow? m_window { get; private set; }

    public override TutorialStepType type => m_stepType;

    public TObject? interactObject => m_upgradeObject?.GetComponentInChildren<TObject>(includeInactive: true);

    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ISpeechBubblePresenter speechBubblePresenter { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        m_window = windowManager.FindWindow<TWindow>();
        m_window?.WindowOpened += OnWindowOpened;
        nearestInteractiveObjectProvider.InteractiveObjectChanged += OnNearestChanged;
        if (m_window?.IsOpened() == true) OnWindowOpened();
        if (isFinished) return;
        if (interactObject is { } found)
        {
            if (m_repairIcon != null) visuals.icon.Show(m_repairIcon, found);
            visuals.highlight3D.Show(m_highlightSettings, found.highlightParent, m_highlight3DOffset);
            visuals.direction.Show();
            visuals.direction.SetTarget(found.highlightParent);
        }
        ShowHint();
        if (m_isSaid || m_localizedSpeechBubbleText.IsEmpty) return;
        m_isSaid = true;
        speechBubblePresenter.ShowPlayerSpeechBubble(new SpeechBubbleSettings(3, m_localizedSpeechBubbleText.ToString()));
    }

    public override void Update()
    {
        if (m_windowBefore.Length > 0) AskToClose(windowManager.FindWindowByName(m_windowBefore));
    }

    public override void Exit()
    {
        m_window?.WindowOpened -= OnWindowOpened;
        nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnNearestChanged;
        visuals.icon.Hide();
        visuals.highlight3D.Hide();
        visuals.highlight.Hide();
        visuals.direction.Hide();
        HideHint();
    }

    protected abstract void OnWindowOpened();

    private void OnNearestChanged()
    {
        if (interactObject is { } wanted && nearestInteractiveObjectProvider.interactiveObject == wanted) ShowInteractionHighlight();
        else visuals.highlight.Hide();
    }
}

public sealed class OpenUpgradeWindow : BaseOpenInteractableWindow<UpgradableEnvironmentView, EnvironmentPanel>
{
    public override bool isDone => interactObject?.state is { level: > 0 };

    protected override void OnWindowOpened()
    {
        if (m_window?.currentEntity == interactObject?.readOnlyUpgradableEnvironment) CompleteStep();
    }
}

public sealed class OpenCraftWindow : BaseOpenInteractableWindow<CraftMachineView, EnvironmentPanel>
{
    protected override void OnWindowOpened()
    {
        if (m_window?.currentEntity == interactObject?.craftMachine) CompleteStep();
    }
}

public sealed class OpenMapWindow : BaseOpenInteractableWindow<MapInteractiveObject, GlobalMapPanel>
{
    public override void Enter()
    {
        base.Enter();
        m_window?.PrepareLand();
    }

    protected override void OnWindowOpened() => CompleteStep();
}
