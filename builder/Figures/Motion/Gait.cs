using System.Numerics;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Motion;

/// <summary>
/// Any way of walking or running. A standing foot goes back exactly as fast as the figure goes forward, so it doesn't slide
/// at the speed that the gait was made for.
/// </summary>
internal sealed record Gait
{
    /// <summary>Units a second.</summary>
    public required float Speed { get; init; }

    /// <summary>Seconds for a step of each foot.</summary>
    public required float Cycle { get; init; }

    /// <summary>Share of the cycle for which a foot stands; below a half there is a moment of flight.</summary>
    public float Standing { get; init; } = 0.6f;

    /// <summary>0 forward, 90 to the right, 180 back.</summary>
    public float Direction { get; init; }

    public float Lift { get; init; } = 0.07f;

    /// <summary>Sideways from the middle to each foot.</summary>
    public float Width { get; init; } = 0.07f;

    public float ToesOut { get; init; } = 6;

    /// <summary>Toes up when the foot comes down, heel up when it leaves.</summary>
    public float Strike { get; init; } = 18;

    public float PushOff { get; init; } = 45;

    /// <summary>How much lower than upright the hips are.</summary>
    public float Low { get; init; } = 0.02f;

    /// <summary>How much they rise in mid-step; runners (below 0) rise in flight instead.</summary>
    public float Bounce { get; init; } = 0.015f;

    public float Sway { get; init; } = 0.018f;

    public float Lean { get; init; } = 3;

    public float HipTurn { get; init; } = 6;

    public float HipDrop { get; init; } = 4;

    public float ChestTurn { get; init; } = 7;

    public float ArmSwing { get; init; } = 24;

    public float ArmBend { get; init; } = 18;

    public float ArmSpread { get; init; } = 7;

    /// <summary>Shifts where under the body the feet are.</summary>
    public float Ahead { get; init; }

    /// <summary>What makes this figure's walk its own, after everything else is in place.</summary>
    public Action<FigurePose, float>? Style { get; init; }

    public FigurePose At(float phase, Skeleton skeleton)
    {
        // Going backwards is going forward with time running the other way.
        var isBack = MathF.Cos(Direction * Scalars.ToRadians) < -0.5f;
        if (isBack) phase = 1 - phase;
        var pose = new FigurePose(skeleton);
        var turn = MathF.Tau * phase;
        var forward = MathF.Abs(MathF.Cos(Direction * Scalars.ToRadians));
        pose.Left = Foot(phase, -1);
        pose.Right = Foot(phase + 0.5f, 1);

        // The left foot comes down at phase 0 and carries until the right one does.
        var side = -MathF.Sin(turn + 0.5f);
        var rise = -MathF.Cos(turn * 2 - 0.35f) * Bounce;
        pose.Pelvis(new Vector3(side * Sway, -Low - MathF.Abs(Bounce) + rise, 0), Lean * 0.3f, MathF.Cos(turn) * HipTurn * forward, side * -HipDrop);
        pose.Trunk(Lean * 0.7f, -MathF.Cos(turn - 0.25f) * (ChestTurn + HipTurn) * forward, side * HipDrop * 1.3f);
        pose.Face(Lean * 0.25f);
        foreach (var arm in (int[])[-1, 1])
        {
            // Arms swing against the legs and a little after them; elbows give way on the way forward.
            var swing = arm * MathF.Cos(turn - 0.3f);
            var late = arm * MathF.Cos(turn - 0.75f);
            pose.Arm(arm, swing * ArmSwing * forward + Lean * 0.5f, ArmSpread, ArmBend + MathF.Max(late, -0.6f) * ArmSwing * 0.55f * forward, 8, 6);
            pose.Shoulder(arm, 0, swing * ArmSwing * 0.12f * forward);
        }
        Style?.Invoke(pose, phase);
        return pose;
    }

    /// <summary>Rises above a half each time a foot lands.</summary>
    public float Footstep(float phase)
    {
        var since = phase * 2 - MathF.Floor(phase * 2);
        return since is > 0.04f and < 0.2f ? 1 : 0;
    }

    private FootPlace Foot(float phase, int side)
    {
        phase -= MathF.Floor(phase);
        var stride = Speed * Cycle;
        var half = stride * Standing / 2;
        var isBack = MathF.Cos(Direction * Scalars.ToRadians) < -0.5f;
        var forward = MathF.Abs(MathF.Cos(Direction * Scalars.ToRadians));
        float way, lift = 0, pitch;
        if (phase < Standing)
        {
            var t = phase / Standing;
            way = half - 2 * half * t;
            pitch = t < 0.15f ? Strike * (1 - Smooth(t / 0.15f)) : t > 0.55f ? -PushOff * Smooth((t - 0.55f) / 0.45f) : 0;
        }
        else
        {
            var t = (phase - Standing) / (1 - Standing);
            // Leaves and lands with the speed of the ground.
            var speed = -stride * (1 - Standing);
            var (t2, t3) = (t * t, t * t * t);
            way = -half * (2 * t3 - 3 * t2 + 1) + speed * (t3 - 2 * t2 + t) + half * (3 * t2 - 2 * t3) + speed * (t3 - t2);
            lift = Lift * MathF.Sin(MathF.PI * MathF.Pow(t, 0.8f)) * (0.75f + 0.25f * MathF.Sin(MathF.PI * t));
            pitch = t < 0.25f ? -PushOff * (1 + 0.15f * MathF.Sin(MathF.PI * t * 4)) : -PushOff + (PushOff + Strike) * Smooth((t - 0.25f) / 0.75f);
        }
        var angle = (isBack ? Direction - 180 : Direction) * Scalars.ToRadians;
        var place = new Vector3(side * Width + MathF.Sin(angle) * way, lift, MathF.Cos(angle) * way + Ahead);
        return new FootPlace(place, side * ToesOut, pitch * forward);
    }

    private static float Smooth(float t) => t * t * (3 - 2 * t);
}
