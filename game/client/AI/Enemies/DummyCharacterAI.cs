/*
 * Finds the parts of a body that is there to be hit and gives it a state machine, chosen by the
 * name of the type in its character state. OnCreated must run first, since Initialize works with
 * the combatant found there. Until Initialize succeeds there is no machine, and the inherited
 * OnUpdate does nothing.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client.Core.AI;

/// <summary>The mind of what stands there to be hit. Sees nothing.</summary>
public sealed class DummyCharacterAI : CharacterAI<IEnemyStateMachine>, ISightedAI
{
    private static readonly ILog m_log = new Log<DummyCharacterAI>();

    private IEnemyCombatCharacter? m_combatCharacter;
    private BaseAnimationView? m_animationView;
    private BaseMovementController? m_movementController;

    public bool isInitialized { get; private set; }

    public override ICombatCharacter character => m_combatCharacter!;

    public override BaseAnimationView baseAnimationView => m_animationView!;

    /// <summary>
    /// Null in spite of its type, so a state that runs on this mind mustn't touch it. The root
    /// motion controller below is the same.
    /// </summary>
    public override AnimatorEventsProvider eventsProvider => null!;

    public override BaseMovementController movementController => m_movementController!;

    public override RootMotionMovementController rootMotionMovementController => null!;

    [Dependency] private IResolver<IEnemyStateMachine> stateMachineResolver { get; set; } = null!;

    public void Initialize(IReadOnlyCharacterState state, IStateMachineClientSettings? settings)
    {
        // Also refuses a combatant that is there but has no config; isInitialized then stays
        // false.
        if (m_combatCharacter is not { config: not null })
        {
            m_log.Error("Combat character not found or wrong combat character type!", this);
            return;
        }
        stateMachine = stateMachineResolver.ResolveByName(state.enemyStateMachineType.ToString());
        // Runs after the property is set, because it already enters the first state.
        stateMachine.Init(this, settings);
        isInitialized = true;
    }

    public bool IsInView(Vector3 position) => false;

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponent<IEnemyCombatCharacter>();
        m_animationView = GetComponentInChildren<BaseAnimationView>(includeInactive: true);
        m_movementController = GetComponentInChildren<BaseMovementController>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_animationView);
        this.CheckNotNull(m_movementController);
    }
}
