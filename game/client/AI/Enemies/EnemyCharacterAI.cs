/*
 * Collects an enemy's parts, builds its mind and answers what it can see. OnCreated finds the
 * components; Initialize needs the combatant with its config, works out the limits of sight and
 * resolves the machine by the name of its type. From then on the inherited OnUpdate runs that
 * machine, and IsInView answers from the stored limits without reading the config again.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>An enemy's mind and eyes. Begins to think once its combatant has its state.</summary>
public sealed class EnemyCharacterAI : CharacterAI<IEnemyStateMachine>, ISightedAI
{
    private static readonly ILog m_log = new Log<EnemyCharacterAI>();

    private IEnemyCombatCharacter? m_combatCharacter;
    private BaseAnimationView? m_characterView;
    private AnimatorEventsProvider? m_eventsProvider;
    private BaseMovementController? m_movementController;
    private RootMotionMovementController? m_rootMotionMovementController;
    private EnemyStateMachineType m_stateMachineType;
    /// <summary>
    /// Holds the cosine of half the angle, not the angle: 120 degrees of vision give cos 60 = 0.5.
    /// </summary>
    private float m_halfVisionAngle;
    private float m_sqrVisionDistance;

    public bool isInitialized { get; private set; }

    public override ICombatCharacter character => m_combatCharacter!;

    public override BaseAnimationView baseAnimationView => m_characterView!;

    public override AnimatorEventsProvider eventsProvider => m_eventsProvider!;

    public override BaseMovementController movementController => m_movementController!;

    public override RootMotionMovementController rootMotionMovementController => m_rootMotionMovementController!;

    [Dependency] private IResolver<IEnemyStateMachine> stateMachineResolver { get; set; } = null!;

    public void Initialize(IReadOnlyCharacterState state, IStateMachineClientSettings? settings)
    {
        // Without a combatant or its config no machine is made, so the enemy doesn't think.
        if (m_combatCharacter is not { config: { } config })
        {
            m_log.Error("Combat character not found or wrong combat character type!", this);
            return;
        }
        m_stateMachineType = state.enemyStateMachineType;
        // Worked out before Init, since the first state is entered there and may already ask
        // IsInView.
        m_halfVisionAngle = MathF.Cos(config.visionAngle * 0.5f * Scalars.ToRadians);
        m_sqrVisionDistance = config.visionDistance.Pow2();
        stateMachine = stateMachineResolver.ResolveByName(m_stateMachineType.ToString());
        stateMachine.Init(this, settings);
        isInitialized = true;
    }

    public bool IsInView(Vector3 position)
    {
        // A body that only waits to be searched need not see who does it.
        if (m_stateMachineType.IsPassiveTrap()) return true;
        var way = character.pos.GetFlatDirectionTo(position);
        // A point right on either limit is seen. A smaller angle has a larger cosine: with a limit
        // of 0.5, a point 45 degrees off gives about 0.71 and is seen, one at 90 degrees gives 0
        // and isn't. Lengths are compared squared, so a distance of 10 is kept as 100.
        return way.LengthSquared() <= m_sqrVisionDistance && m_halfVisionAngle <= Vector3.Dot(character.forward, way.Normalized());
    }

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponent<IEnemyCombatCharacter>();
        m_characterView = GetComponentInChildren<BaseAnimationView>(includeInactive: true);
        m_eventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        m_movementController = GetComponentInChildren<BaseMovementController>(includeInactive: true);
        m_rootMotionMovementController = GetComponentInChildren<RootMotionMovementController>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_characterView);
        this.CheckNotNull(m_eventsProvider);
        this.CheckNotNull(m_movementController);
        this.CheckNotNull(m_rootMotionMovementController);
    }
}
