using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client;

/// <summary>Lays a body down along the slope that it falls on, and turns it a little, so that no two lie alike.</summary>
public sealed class DeathRotator : Component
{
    private const int DEATH_LAYER = AnimatorLayers.ENEMY_GLOBAL;
    private const int FATALITY_LAYER = AnimatorLayers.ENEMY_COMBAT;
    private const float WAIT_LIMIT = 5;
    private const float GROUND_REACH = 1;
    private const float STEP = 0.2f;

    /// <summary>A body is turned by at most so many degrees, to the left or right.</summary>
    private const float FARTHEST_TURN = 35;

    [Authored(Meaning = "Left out: the figure's hips")] private Transform? m_hipBone;
    [Authored(Meaning = "Seconds")] private float m_rotationDuration = 0.2f;

    private ICombatCharacter? m_combatCharacter;
    private Animator? m_animator;

    protected override void OnWake()
    {
        m_combatCharacter = GetComponentInParent<ICombatCharacter>();
        m_animator = GetComponentInChildren<Animator>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_animator);
        if (m_hipBone == null && m_animator?.Transform is { } body && !body.TryFindContains("hip", out m_hipBone))
        {
            body.TryFindContains("pelvis", out m_hipBone);
        }
        m_combatCharacter?.health.Dead += OnDead;
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter != null) m_combatCharacter.health.Dead -= OnDead;
    }

    private void OnDead()
    {
        m_combatCharacter!.health.Dead -= OnDead;
        if (m_animator != null) LieAlongGround(m_animator).Forget(this);
    }

    private async Task LieAlongGround(Animator animator)
    {
        for (var waited = 0f; !IsFalling(animator); waited += Time.Delta)
        {
            if (waited > WAIT_LIMIT) return;
            await Wait.Frame(this);
        }
        // Only after an ordinary death: the clip of a finishing move fits only as both figures stand.
        if (animator.IsStateTag(DEATH_LAYER, AnimatorParameters.DeathTagHash)) TurnAside((Luck.Fate.NextSingle() * 2 - 1) * FARTHEST_TURN);
        if (m_hipBone == null || !TryFindSlope(FindDeathPosition(animator, m_hipBone), out var up)) return;
        var rotated = Transform.Parent!;
        var start = rotated.Rotation;
        var target = Rotations.FromTo(Vector3.UnitY, up) * start;
        for (var share = 0f; share <= 1; share += Time.Delta / m_rotationDuration)
        {
            rotated.Rotation = Quaternion.Lerp(start, target, share);
            await Wait.Frame(this);
        }
        rotated.Rotation = target;
    }

    private void TurnAside(float degrees) =>
        Tween.Run(this, 0, degrees, m_rotationDuration, static (body, turn) => body.Transform.LocalRotation = Rotations.Yaw(turn));

    /// <summary>The slope of the navigation ground, since ramps have no collider whose slope could be measured.</summary>
    private static bool TryFindSlope(Vector3 place, out Vector3 up)
    {
        up = Vector3.UnitY;
        if (!Navigation.Sample(place, GROUND_REACH, out var middle) ||
            !Navigation.Sample(middle + Vector3.UnitX * STEP, STEP, out var right) ||
            !Navigation.Sample(middle + Vector3.UnitZ * STEP, STEP, out var ahead)) return false;
        var normal = Vector3.Cross(ahead - middle, right - middle);
        // At the edge of the ground two of the three points can be the same, which gives no slope.
        if (normal.Y <= STEP * STEP / 4) return false;
        up = normal.Normalized();
        return true;
    }

    private static bool IsFalling(Animator animator) =>
        animator.IsStateTag(DEATH_LAYER, AnimatorParameters.DeathTagHash) || animator.IsStateTag(FATALITY_LAYER, AnimatorParameters.FatalityTagHash);

    /// <summary>Looks ahead to where the fall ends.</summary>
    private static Vector3 FindDeathPosition(Animator animator, Transform hip)
    {
        var state = animator.CurrentState(DEATH_LAYER);
        animator.Advance(state.Length);
        var place = hip.Position;
        animator.Play(state.PathHash, DEATH_LAYER, state.Time);
        animator.Advance(0);
        return place;
    }
}
