using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Come back from a place alive.</summary>
public sealed class PassLocationStep : BaseStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored] private int m_regionId;
    [Authored] private int m_locationId;
    [Authored] private LocationDifficultType m_passedDifficult;

    public override TutorialStepType type => m_stepType;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        if (gameState.readOnlyLocationsPassing.GetLevelPassing(m_regionId, m_locationId) >= m_passedDifficult) CompleteStep();
    }
}
