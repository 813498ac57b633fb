using AV.Q4.Shared.Tutorial;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Conditions;

public sealed class NoCombatInteractiveObjectCondition : BaseInteractiveObjectCondition
{
    public override InteractionConditionType type => InteractionConditionType.NO_COMBAT;

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    public override bool IsMet() => !stateMachinesMediator.isPlayerHunted;
}

/// <summary>The tutorial is past a step.</summary>
public sealed class TutorialStepInteractiveObjectCondition : BaseInteractiveObjectCondition
{
    [Authored] private TutorialStepType m_completedStep;

    public override InteractionConditionType type => InteractionConditionType.TUTORIAL_STEP_GREATER_THAN;

    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;

    public override bool IsMet() => tutorialStateProvider.currentTutorialStep > m_completedStep;
}

/// <summary>The tutorial hasn't reached a step.</summary>
public sealed class TutorialLessStepCondition : BaseInteractiveObjectCondition
{
    [Authored] private TutorialStepType m_completedStep;

    public override InteractionConditionType type => InteractionConditionType.TUTORIAL_STEP_LESS_THAN;

    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;

    public override bool IsMet() => tutorialStateProvider.currentTutorialStep < m_completedStep;
}

/// <summary>The player has yet to make it through this place for the first time.</summary>
public sealed class NeverPassedCondition : BaseInteractiveObjectCondition
{
    public override InteractionConditionType type => InteractionConditionType.NEVER_PASSED;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    public override bool IsMet() => locationConfigs.GetConfig(gameState.currentLocationId) is { } place
        && gameState.readOnlyLocationsPassing.GetLevelPassing(place.regionId, place.serverId) == LocationDifficultType.NONE;
}

/// <summary>The place is won.</summary>
public sealed class VictoryCondition : BaseInteractiveObjectCondition
{
    public override InteractionConditionType type => InteractionConditionType.VICTORY;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public override bool IsMet() => gameState.readOnlyVisit.stage >= VisitStage.WON;
}

/// <summary>No quest wants something else before this; otherwise the player says what.</summary>
public sealed class QuestTurnCondition : BaseInteractiveObjectCondition
{
    public required QuestGoalTarget target { get; init; }

    public override InteractionConditionType type => InteractionConditionType.QUEST_TURN;

    public override string unavailableMessage =>
        Localization.Get(LocalizationExtensions.UI_TABLE, "condition_earlier", target.FindEarlierStep()?.GetTask());

    public override bool IsMet() => target.FindEarlierStep() == null;
}

/// <summary>Two conditions as one. What they would do at the end stays undone.</summary>
public abstract class PairCondition : BaseInteractiveObjectCondition
{
    [Authored] private BaseInteractiveObjectCondition m_a = null!;
    [Authored] private BaseInteractiveObjectCondition m_b = null!;

    private bool m_isInitialized;

    [Dependency] private IBuilder<BaseInteractiveObjectCondition> builder { get; set; } = null!;

    public sealed override bool IsMet()
    {
        if (!m_isInitialized)
        {
            m_isInitialized = true;
            builder.BuildUp(m_a);
            builder.BuildUp(m_b);
        }
        return IsMet(m_a, m_b);
    }

    protected abstract bool IsMet(BaseInteractiveObjectCondition a, BaseInteractiveObjectCondition b);
}

public sealed class OrCondition : PairCondition
{
    public override InteractionConditionType type => InteractionConditionType.OR;

    protected override bool IsMet(BaseInteractiveObjectCondition a, BaseInteractiveObjectCondition b) => a.IsMet() || b.IsMet();
}

public sealed class AndCondition : PairCondition
{
    public override InteractionConditionType type => InteractionConditionType.AND;

    protected override bool IsMet(BaseInteractiveObjectCondition a, BaseInteractiveObjectCondition b) => a.IsMet() && b.IsMet();
}
