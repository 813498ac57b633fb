using System.Collections;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Lets the enemies below it help each other: who fights calls the others, who looks for somebody takes them along.</summary>
public sealed class GroupStateMachineController : Component
{
    [Authored(Meaning = "Seconds between two calls")] private float m_updateThreshold = 1;

    private readonly List<IEnemyStateMachine> m_enemyStateMachines = [];

    protected override void OnWake() => Begin().Forget(this);

    protected override void OnDestroy() => m_enemyStateMachines.Clear();

    private async Task Begin()
    {
        var members = Object.GetComponentsInChildren<EnemyCharacterAI>();
        foreach (var member in members) await Wait.Until(() => !member.IsAlive() || member.isInitialized, this);
        m_enemyStateMachines.AddRange(members.Where(m => m.IsAlive()).Select(m => m.stateMachine).OfType<IEnemyStateMachine>());
        this.StartRoutine(Control());
    }

    private IEnumerator Control()
    {
        while (true)
        {
            var hasCalled = false;
            if (m_enemyStateMachines.Find(m => m.currentStateType is AIStateType.CHASE or AIStateType.ATTACK) is { } fighter)
            {
                foreach (var member in m_enemyStateMachines)
                {
                    if (fighter.target == null || !NeedsCall(member, GroupAIStateType.COMBAT)) continue;
                    member.SetTarget(fighter.target);
                    hasCalled = true;
                    // One enemy in each frame, since people don't all notice a thing in the same moment.
                    yield return null;
                }
            }
            if (!hasCalled && m_enemyStateMachines.Find(m => m.currentStateType == AIStateType.INVESTIGATION) is { } searcher)
            {
                foreach (var member in m_enemyStateMachines)
                {
                    if (!NeedsCall(member, GroupAIStateType.INVESTIGATION)) continue;
                    member.Investigate(searcher.investigationPosition);
                    yield return null;
                }
            }
            yield return m_updateThreshold;
        }
    }

    /// <summary>Those who climb out of a nest or finish somebody off have no ears for it.</summary>
    private static bool NeedsCall(IEnemyStateMachine member, GroupAIStateType wanted) =>
        !member.characterAI.character.health.isDead &&
        member.currentStateType is not (AIStateType.ENTRY or AIStateType.PERFORM_FATALITY) &&
        AIUtils.ConvertAIStateToGroupState(member.currentStateType) != wanted;
}
