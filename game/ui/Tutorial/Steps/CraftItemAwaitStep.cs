using AV.Q4.Client.Core.Craft;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Wait until the machine is done.</summary>
public sealed class CraftItemAwaitStep : BaseStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored] private SceneObject? m_craftMachine;
    [Authored(Meaning = "For whatever else the machine makes, nobody waits")] private string m_recipe = "";

    public override TutorialStepType type => m_stepType;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ITutorialVisuals visuals { get; set; } = null!;

    public override void Exit() => visuals.SetMask(false, null);

    public override void Update()
    {
        var machine = m_craftMachine?.GetComponentInChildren<CraftMachineView>()?.craftMachine;
        if (machine is not { isStarted: true, isFinished: false } || machine.recipe?.id != m_recipe) CompleteStep();
        // One piece is soon done, so only the way out of the window can be touched. Many take long: the player may skip that wait.
        var panel = windowManager.FindWindow<EnvironmentPanel>();
        var isHeld = machine is { totalCount: 1 } && panel?.IsOpened() == true && panel.currentEntity == machine;
        visuals.SetMask(isHeld, null, HighlightedStep.FindCloseButton(panel));
    }

    public override void RestoreState(IReadOnlyList<BaseStep> steps) =>
        TutorialRestoreHelper.OpenCraftWindow(windowManager, m_craftMachine)?.SelectCategory(EnvironmentCategoryType.CRAFT);
}
