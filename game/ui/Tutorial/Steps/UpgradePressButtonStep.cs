using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Build something.</summary>
public sealed class UpgradePressButtonStep : EntityButtonStep
{
    [Authored] private AuthoredEvents m_onStepCompleted = new();

    public override bool isDone => entity is { level: > 0 };

    public override void CompleteStep()
    {
        base.CompleteStep();
        m_onStepCompleted.Invoke();
    }

    public override void RestoreState(IReadOnlyList<BaseStep> steps)
    {
        if (openStep is { } step && hasMaterial) TutorialRestoreHelper.OpenUpgradableWindow(windowManager, steps, step);
    }
}
