using AV.Q4.Client.Core.Hive;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>
/// They only do what they are told. Whoever was called to a fight lets his arms hang when the caller falls, and once the place is won, all who
/// are left go home.
/// </summary>
public sealed class ShiftEnd : KeelBehaviour
{
    /// <summary>Seconds between looks for somebody who has only just climbed out of a nest.</summary>
    private const float INTERVAL = 0.25f;

    private const float GONE_WITHIN = 2;

    [Authored(Meaning = "Where they leave the place")] private SceneObject m_wayHome = null!;

    private readonly List<EnemyCharacterAI> m_idle = [];
    private float m_timer;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;

    private VisitStage stage => gameState.readOnlyVisit.stage;

    protected override void OnUpdate()
    {
        if (stage is not (VisitStage.BEATEN or VisitStage.WON) || (m_timer -= Time.Delta) > 0) return;
        m_timer = INTERVAL;
        foreach (var nest in Scenes.FindAll<HiveObject>()) nest.SetManualMet(false);
        foreach (var mind in Scenes.FindAll<EnemyCharacterAI>())
        {
            if (mind is not { Enabled: true, isInitialized: true, character.health.isDead: false }) continue;
            if (stage == VisitStage.WON || WasCalled(mind)) Stop(mind);
        }
        if (stage == VisitStage.WON) m_idle.RemoveAll(IsGone);
    }

    /// <summary>Those who belong here stand in the place's layout.</summary>
    private bool WasCalled(EnemyCharacterAI mind) =>
        locationConfigs.GetConfig(gameState.currentLocationId)?.defaultState.TryGetCharacterState(mind.character.serverId, out _) == false;

    private void Stop(EnemyCharacterAI mind)
    {
        mind.Enabled = false;
        // A body that lies in wait goes on lying there.
        if (!mind.character.attributes.isActiveTrap)
        {
            mind.stateMachine!.LayDownArms();
            m_idle.Add(mind);
        }
        mind.stateMachine!.Dispose();
        // Nobody has to shoot them, or could.
        combat.UnregisterCharacter(mind.character);
        foreach (var body in mind.Object.GetComponentsInChildren<Collider>(includeInactive: true)) body.Enabled = false;
    }

    private bool IsGone(EnemyCharacterAI mind)
    {
        if (!mind.IsAlive()) return true;
        var end = m_wayHome.Transform.Position;
        ((INonPlayerMovementController)mind.movementController).SetWalk();
        mind.movementController.SetDestination(end, -1);
        if (mind.character.pos.GetFlatDirectionTo(end).LengthSquared() > GONE_WITHIN * GONE_WITHIN) return false;
        mind.Object.SetActive(false);
        return true;
    }
}
