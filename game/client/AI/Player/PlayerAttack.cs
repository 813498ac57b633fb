/*
 * Starts blows at the main target and lands them later. Update lets a playing attack finish before
 * it leaves for an ability, a reload or the end of a tap; then it checks weapon, reach and
 * interaction, turns the player, and starts a blow or hands over to a finishing move. The hit
 * belongs to OnAttackPerformed, which Enter subscribes to the animation events and Exit removes.
 */
using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Fatality;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Strikes the target again and again while the button is held.</summary>
public sealed class PlayerAttack : PlayerState
{
    private FatalitiesStorage? m_fatalitiesStorage;
    /// <summary>
    /// The minimum means that the first finishing move has no cooldown to wait for.
    /// </summary>
    private double m_prevFatalityUseTime = double.MinValue;
    /// <summary>
    /// Blows begun since Enter; one is enough for a released button to end the state.
    /// </summary>
    private int m_startedAttacksCount;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter combatCharacter { get; set; } = null!;
    [Dependency] private PlayerMovementController movementController { get; set; } = null!;
    [Dependency] private IPlayerOpponentsCountProvider playerOpponentsCountProvider { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private ICameraShaker cameraShaker { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;

    private BaseAnimationView m_characterView => m_stateMachine.characterAI.baseAnimationView;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        // Searches inactive children too. The result may be null, and then CanUseFatality answers
        // false.
        m_fatalitiesStorage = combatCharacter.GetComponentInChildren<FatalitiesStorage>(includeInactive: true);
    }

    public override void Enter()
    {
        targetDetector.UpdateState();
        m_characterView.SetCombat(true);
        m_startedAttacksCount = 0;
        m_stateMachine.characterAI.eventsProvider.AttackPerformed += OnAttackPerformed;
    }

    public override AIStateType Update()
    {
        var isAttacking = m_characterView.isPlayingAttack;
        // An ability goes before a reload, and both wait until the current movement is over.
        if (!isAttacking && hasAbilityPending) return AIStateType.ABILITY;
        if (!isAttacking && cannotFire) return AIStateType.RELOAD;
        // A tap makes exactly one blow, however short it was. A player who has asked for an ability begins no further blow.
        var isDone = hasAbilityPending || m_startedAttacksCount > 0 && !combatJoystickController.isPressed;
        if (!isAttacking && isDone) return AIStateType.IDLE;

        var attributes = combatCharacter.attributes;
        if (attributes.weaponBroken) return AIStateType.IDLE;
        // Without a target in reach the state lasts only while the stick aims.
        if (!targetDetector.isValidMainTarget || !m_stateMachine.IsCloseToTarget(attributes.attackDistance)) return Aim();
        if (!interactionManager.TryToInterrupt()) return AIStateType.IDLE;
        var target = targetDetector.mainTarget!;
        movementController.RotateTo(target.pos);
        // A quick weapon is ready again before its movement is over.
        if (isDone || !attributes.weaponReady || !combatCharacter.attack.TryStartAttack(target)) return AIStateType.ATTACK;
        // Asked only after TryStartAttack has succeeded, so the finishing move takes the place of
        // the normal animation. Its chance is rolled after the checks on health, opponents,
        // cooldown and distance: at 0.25 about one blow in four passes.
        if (CanUseFatality(target))
        {
            m_prevFatalityUseTime = Time.Now;
            return AIStateType.PERFORM_FATALITY;
        }
        m_characterView.animator.PlayAttack(m_characterView.attackTransitionDuration);
        m_startedAttacksCount++;
        return AIStateType.ATTACK;
    }

    public override void Exit()
    {
        // Without the removal below, each entry would add another handler, and one animation event
        // would strike several times.
        m_characterView.SetCombat(false);
        m_stateMachine.characterAI.eventsProvider.AttackPerformed -= OnAttackPerformed;
    }

    /// <summary>Keeps the weapon up as long as he looks for somebody with it.</summary>
    private AIStateType Aim()
    {
        if (!combatJoystickController.isMove || hasAbilityPending) return AIStateType.IDLE;
        targetDetector.UpdateState();
        return AIStateType.ATTACK;
    }

    private void OnAttackPerformed()
    {
        // Strikes everybody the detector holds, not just the main target, then looks for targets
        // again so that the next update judges the situation after the blow.
        combatCharacter.attack.TryPerformAttack(targetDetector.allTargets);
        cameraShaker.ShakeCameraAttack();
        targetDetector.UpdateState();
    }

    /// <summary>
    /// Whether this blow may be a finishing move: it must kill the last of several opponents, and it happens only now and then.
    /// </summary>
    private bool CanUseFatality(ICombatCharacter target) =>
        combatCharacter.attributes.damage >= target.health.health &&
        playerOpponentsCountProvider.validOpponentsCount <= 1 &&
        playerOpponentsCountProvider.maxValidOpponentsCount >= gameSettings.minFatalityCombatOpponents &&
        Time.Now >= m_prevFatalityUseTime + gameSettings.fatalityCooldown &&
        (gameState.readOnlyEquipment.primary?.config as WeaponItemConfig)?.fatalities is { } moves &&
        Array.TrueForAll(moves, m => IsInExecutionDistance(m, Vector3.DistanceSquared(target.pos, combatCharacter.pos))) &&
        Luck.Fate.NextSingle() <= target.attributes.fatalityExecutionChance &&
        m_fatalitiesStorage?.HasAnimationSet(target.attributes.characterId) == true;

    /// <summary>
    /// Compares squares: with limits of 1 and 2, a target 1.5 away gives 2.25, which lies between 1
    /// and 4. The caller demands this of all moves of the weapon, not of one.
    /// </summary>
    private static bool IsInExecutionDistance(IFatalityConfig move, float squaredDistance) =>
        squaredDistance.IsBetween(move.minExecutionDistance.Pow2(), move.maxExecutionDistance.Pow2());
}
