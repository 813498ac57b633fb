/*
 * Gathers the parts of the player's character and hands itself to the state machine. OnCreated
 * looks the components up, checks each of them, and initialises the machine last, because its
 * states reach the view, the events and the movement through the properties here.
 */
using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client.Core.AI;

/// <summary>Gives the player's character its mind. There is one in the whole run.</summary>
public sealed class PlayerCharacterAI : CharacterAI<ICombatStateMachine>
{
    /// <summary>
    /// Null until OnCreated has run, like the fields below; the properties return them without a
    /// check.
    /// </summary>
    private PlayerCombatCharacter? m_combatCharacter;
    private BaseAnimationView? m_characterView;
    private AnimatorEventsProvider? m_eventsProvider;
    private PlayerMovementController? m_movementController;
    private RootMotionMovementController? m_rootMotionMovementController;

    public override ICombatCharacter character => m_combatCharacter!;

    public override BaseAnimationView baseAnimationView => m_characterView!;

    public override AnimatorEventsProvider eventsProvider => m_eventsProvider!;

    public override BaseMovementController movementController => m_movementController!;

    public override RootMotionMovementController rootMotionMovementController => m_rootMotionMovementController!;

    [Dependency] private PlayerStateMachine playerStateMachine { get; set; } = null!;

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponent<PlayerCombatCharacter>();
        // The view, the events and the root motion may sit on children, even inactive ones, while
        // the combat character and its movement must be on this object.
        m_characterView = GetComponentInChildren<BaseAnimationView>(includeInactive: true);
        m_eventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        m_movementController = GetComponent<PlayerMovementController>();
        m_rootMotionMovementController = GetComponentInChildren<RootMotionMovementController>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_characterView);
        this.CheckNotNull(m_eventsProvider);
        this.CheckNotNull(m_movementController);
        this.CheckNotNull(m_rootMotionMovementController);
        stateMachine = playerStateMachine;
        playerStateMachine.Init(this);
    }
}
