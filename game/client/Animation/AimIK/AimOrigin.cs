using System.Numerics;
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.GenericIK.Aim;

/// <summary>Where the weapon points from, and where to. It hangs on the hand, so that it feels each bone's turn.</summary>
public sealed class AimOrigin : Component
{
    private const float DISTANCE_TO_BODY = 0.25f;

    [Authored(Meaning = "The one that holds the weapon")] private Transform? m_weaponBone;
    [Authored(Meaning = "Left out: the one with the solver")] private Transform? m_character;

    private Transform? m_directionReference;

    private Transform character => m_character ??= GetComponentInParent<AimIK>()?.Transform ?? Transform;

    public void UpdateTransform()
    {
        Transform.Position = m_weaponBone?.Position ?? character.Position + character.Forward * DISTANCE_TO_BODY;
        // Only the direction over the ground counts, since the weapon is held level.
        Transform.Rotation = m_directionReference.IsAlive()
            ? Rotations.Yaw(m_directionReference.Rotation.ToEuler().Y)
            : Rotations.Look(character.Forward);
    }

    /// <summary>From the target's feet to the height at which the weapon is held.</summary>
    public Vector3 GetAimOffset() =>
        m_weaponBone == null ? Vector3.Zero : new Vector3(0, MathF.Abs(m_weaponBone.Position.Y - character.Position.Y), 0);

    public void SetDirectionRef(SceneObject weapon) =>
        m_directionReference = weapon.GetComponentInChildren<CharacterWeapon>(includeInactive: true)?.attackOrigin;

    public void RemoveDirectionRef() => m_directionReference = null;
}
