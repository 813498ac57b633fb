using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>A button in the window of a thing that is being built.</summary>
public sealed class UpgradePressButtonStep : PressButtonStep
{
    [Authored(Meaning = "The lesson that opened the window")] private TutorialStepType m_openStep;
    [Authored] private AuthoredEvents m_onStepCompleted = new();

    public override void CompleteStep()
    {
        base.CompleteStep();
        m_onStepCompleted.Invoke();
    }

    public override void RestoreState(IReadOnlyList<BaseStep> steps) => TutorialRestoreHelper.OpenUpgradableWindow(windowManager, steps, m_openStep);
}
