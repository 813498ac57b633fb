/*
 * Bends the bones towards a smoothed target after the animator has posed them. OnUpdate moves
 * m_targetPosition; later in the frame the base class's OnLateUpdate calls PrepareAnimatorWeight
 * and then Solve, which turns each bone in list order and the weapon bone last. Weapon events keep
 * m_aimOrigin's direction and m_isEnabled up to date, and UpdateWeights fades m_solverWeight in or
 * out accordingly.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation.GenericIK.Data;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.GenericIK.Aim;

/// <summary>Turns the player's upper body and his gun to whom he is about to shoot.</summary>
public sealed class AimIK : IKSolver
{
    private const float DELTA = 0.001f;

    [Authored(Meaning = "Turned last, so that the gun points exactly there")] private Bone m_weaponBone = new();
    [Authored] private AimOrigin m_aimOrigin = null!;
    [Authored(Meaning = "Degrees to either side; from half of it on he follows less and less")] private float m_maxAngle = 90;
    [Authored(Meaning = "How fast he follows the target")] private float m_targetSmoothSpeed = 12;
    [Authored(Meaning = "How fast he takes aim and lets go")] private float m_solverSmoothSpeed = 8;

    private bool m_isEnabled;
    /// <summary>
    /// Last frame's IsEnabledIK, which bridges a gap of one frame in UpdateWeights.
    /// </summary>
    private bool m_isEnabledAnimatorIKPrevFrame;
    private Vector3 m_targetPosition;
    private PlayerWeaponInstantiator? m_weaponInstantiator;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private ICombatTargetDetector combatTargetDetector { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnStart()
    {
        m_weaponInstantiator = GetComponentInChildren<PlayerWeaponInstantiator>(includeInactive: true);
        gameState.readOnlyEquipment.PrimaryWeaponChanged += OnWeaponChanged;
        if (m_weaponInstantiator != null)
        {
            m_weaponInstantiator.WeaponLoaded += m_aimOrigin.SetDirectionRef;
            m_weaponInstantiator.WeaponRemoved += m_aimOrigin.RemoveDirectionRef;
        }
        // A weapon equipped before the subscription raises no event here, so the state is read
        // once by hand.
        OnWeaponChanged();
    }

    protected override void OnDestroy()
    {
        // The null checks cover a component destroyed before gameState was set or an instantiator
        // was found.
        if (gameState != null) gameState.readOnlyEquipment.PrimaryWeaponChanged -= OnWeaponChanged;
        if (m_weaponInstantiator == null) return;
        m_weaponInstantiator.WeaponLoaded -= m_aimOrigin.SetDirectionRef;
        m_weaponInstantiator.WeaponRemoved -= m_aimOrigin.RemoveDirectionRef;
    }

    protected override void OnUpdate()
    {
        // Without a valid enemy he aims straight ahead, at attack distance.
        var target = combatTargetDetector is { isValidMainTarget: true, mainTarget: { } enemy }
            ? enemy.pos
            : playerCharacter.pos + Transform.Forward * playerCharacter.attributes.attackDistance;
        // Covers a share of the remaining way: at 60 frames a second 12 / 60 = 0.2, a fifth per
        // frame, fast at first and then slower.
        m_targetPosition = Vectors.Lerp(m_targetPosition, target + m_aimOrigin.GetAimOffset(), m_targetSmoothSpeed * Time.Delta);
    }

    protected override void PrepareAnimatorWeight()
    {
        base.PrepareAnimatorWeight();
        // The weapon bone is a field of its own beside m_bones, so the base call doesn't reach it.
        m_weaponBone.SetSolverWeight(m_solverWeight);
    }

    protected override void Solve()
    {
        m_aimOrigin.UpdateTransform();
        UpdateWeights();
        // Both directions are read anew for each bone, because every turn carries the aim origin
        // along. With 40 degrees to go and two bones of weight 0.5, the first takes about 20 and
        // the second about 10.
        foreach (var bone in m_bones) Turn(bone, m_aimOrigin.Transform.Forward, GetTargetDirection());
        if (m_weaponBone.transform is { } weapon) Turn(m_weaponBone, weapon.Forward, m_aimOrigin.Transform.Forward);
    }

    private static void Turn(Bone bone, Vector3 from, Vector3 to)
    {
        // AddRotation needs a transform, so a bone without one is skipped here, as is one whose
        // share is next to nothing. The cap at 1 below keeps a larger weight from turning past the
        // target.
        if (bone.weight <= DELTA || bone.transform == null) return;
        bone.AddRotation(Quaternion.Lerp(Quaternion.Identity, Rotations.FromTo(from, to), Math.Min(bone.weight, 1)));
    }

    private Vector3 GetTargetDirection()
    {
        var origin = m_aimOrigin.Transform.Position;
        return FastMath.ClampInAngle(m_targetPosition, origin, Transform.Forward, m_maxAngle) - origin;
    }

    private void UpdateWeights()
    {
        // Abilities and fatalities own the whole body, so the weight drops at once instead of
        // fading, and climbs again from 0 afterwards.
        if (m_animator.IsPlayerAbilityState() || m_animator.IsPlayerFatalityState())
        {
            m_solverWeight = 0;
            return;
        }
        var isAllowed = m_animator.GetBool(AnimatorParameters.IsEnabledIK);
        // Between two states the flag may be off for a frame.
        var goal = m_isEnabled && (isAllowed || m_isEnabledAnimatorIKPrevFrame) ? 1 : 0;
        m_isEnabledAnimatorIKPrevFrame = isAllowed;
        // PrepareAnimatorWeight has already run in this frame, so the bones get this value in the
        // next one.
        m_solverWeight = Scalars.Lerp(m_solverWeight, goal, m_solverSmoothSpeed * Time.Delta);
    }

    /// <summary>
    /// Needs a primary weapon that isn't melee. When this turns false the weight still fades out
    /// through UpdateWeights.
    /// </summary>
    private void OnWeaponChanged() => m_isEnabled = gameState.readOnlyEquipment.primary != null && !playerCharacter.attributes.isMelee;
}
