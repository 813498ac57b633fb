/*
 * Makes the human's clips for standing, moving and turning on the spot. Walk, Run and Crouch
 * describe gaits as plain numbers, and Make has the ClipMaker turn each into clips for four
 * directions after Towards has adapted it. Stand, Hide and Turn instead work out a whole pose from
 * a place in the round, from 0 to 1. They use sines with whole turns in a round, so that last and
 * first pose meet and the clips loop.
 */
using System.Numerics;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Clips;

/// <summary>
/// Standing, walking, running and crouching. The speeds are those at which the feet don't slide: the animation's speed is the
/// figure's speed divided by them.
/// </summary>
internal static class HumanMoves
{
    public const float WalkSpeed = 1.5f;
    public const float RunSpeed = 4.5f;
    public const float CrouchSpeed = 1.3f;

    /// <summary>
    /// One cycle covers speed times cycle, here 1.5 * 0.92 = 1.38 m. What isn't set is left to the
    /// defaults of Gait.
    /// </summary>
    public static readonly Gait Walk = new() { Speed = WalkSpeed, Cycle = 0.92f, ArmSwing = 22, ArmBend = 13 };

    /// <summary>
    /// Each foot stands for only 0.31 of the cycle. Below a half there are moments with both feet
    /// in the air; Crouch, with 0.62, has moments with both on the ground.
    /// </summary>
    public static readonly Gait Run = new()
    {
        Speed = RunSpeed,
        Cycle = 0.64f,
        Standing = 0.31f,
        Lift = 0.26f,
        Width = 0.05f,
        Strike = 8,
        PushOff = 58,
        Low = 0.06f,
        Bounce = -0.035f,
        Sway = 0.012f,
        Lean = 23,
        HipTurn = 9,
        HipDrop = 5,
        ChestTurn = 13,
        ArmSwing = 46,
        ArmBend = 82,
        ArmSpread = 10,
        ToesOut = 3,
        Ahead = -0.13f,
    };

    public static readonly Gait Crouch = new()
    {
        Speed = CrouchSpeed,
        Cycle = 0.92f,
        Standing = 0.62f,
        Lift = 0.09f,
        Width = 0.11f,
        Strike = 6,
        PushOff = 30,
        Low = 0.27f,
        Bounce = 0.008f,
        Sway = 0.025f,
        Lean = 38,
        HipTurn = 7,
        HipDrop = 2,
        ChestTurn = 6,
        ArmSwing = 14,
        ArmBend = 58,
        ArmSpread = 16,
        ToesOut = 12,
        Ahead = 0.02f,
    };

    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        yield return make.Make("Idle", 4, true, t => Stand(t / 4));
        yield return make.Make("CrouchIdle", 3, true, t => Hide(t / 3));
        // Towards leaves the speed alone, so the constants hold for all four directions. Backwards
        // keeps 0.4 of the lean, for Run 9.2 instead of 23 degrees; sideways shortens the cycle to
        // 0.8, for Walk from 0.92 to 0.736 s.
        foreach (var (name, degrees) in new (string, float)[] { ("", 0), ("Back", 180), ("Left", -90), ("Right", 90) })
        {
            yield return make.Walk("Walk" + name, Towards(Walk, degrees));
            yield return make.Walk("Run" + name, Towards(Run, degrees));
            yield return make.Walk("Crouch" + name, Towards(Crouch, degrees));
        }
        yield return make.Make("TurnLeft", 0.8f, true, t => Turn(t / 0.8f, -1));
        yield return make.Make("TurnRight", 0.8f, true, t => Turn(t / 0.8f, 1));
    }

    /// <summary>
    /// Steps on the spot while the figure turns by 110 degrees a second. A standing foot turns back as fast, so that it doesn't
    /// slide.
    /// </summary>
    private static FigurePose Turn(float round, int way)
    {
        // Degrees turned in one cycle, 88. The 0.8 is the clip's length in Make and has to follow
        // it.
        const float Angle = 110 * 0.8f;
        const float Standing = 0.6f;
        var pose = new FigurePose(Skeleton.Human);
        var beat = MathF.Sin(MathF.Tau * round);
        pose.Pelvis(new Vector3(-beat * 0.02f, -0.05f, 0), 2, way * 5, beat * 3);
        pose.Trunk(4, way * 10, -beat * 3);
        pose.Face(3, way * 24);
        foreach (var side in (int[])[-1, 1])
        {
            var phase = round + (side < 0 ? 0 : 0.5f);
            phase -= MathF.Floor(phase);
            var swing = MathF.Max(phase - Standing, 0) / (1 - Standing);
            // On the ground a foot goes evenly from 0.5 to -0.5, through 88 * 0.6 = 52.8 degrees
            // in 0.48 s, which is the 110 a second. In the air it eases back to 0.5, where the
            // next step begins.
            var turned = phase < Standing ? 0.5f - phase / Standing : swing * swing * (3 - 2 * swing) - 0.5f;
            var yaw = way * turned * Angle * Standing;
            var at = Vector3.Transform(new Vector3(side * 0.11f, 0, 0), Rotations.Yaw(yaw));
            // Foot takes sideways distance and yaw outwards from the body, hence the multiplying
            // by side.
            pose.Foot(side, at.X * side, at.Z, yaw * side + 10, -18 * MathF.Sin(MathF.PI * swing), 0.06f * MathF.Sin(MathF.PI * swing));
            pose.Arm(side, beat * side * 7, 11, 24, 12, 6);
        }
        return pose;
    }

    /// <summary>Low behind something, looking around.</summary>
    private static FigurePose Hide(float round)
    {
        var (look, breath) = (MathF.Sin(MathF.Tau * round), MathF.Sin(MathF.Tau * round * 2));
        // The arms stay as the crouching gait has them at 0.3 of its cycle; the rest is set anew.
        return Crouch.At(0.3f, Skeleton.Human).With(p =>
        {
            p.Pelvis(new Vector3(0, -0.29f + breath * 0.004f, 0), 12, 10);
            p.Trunk(27 - breath, -4 + look * 4);
            p.Face(8, look * 16);
            p.Foot(-1, 0.12f, 0.14f, 8);
            p.Foot(1, 0.13f, -0.16f, 18, -12);
        });
    }

    /// <summary>Breathing, with the weight going from one leg to the other.</summary>
    private static FigurePose Stand(float round)
    {
        var (shift, breath) = (MathF.Sin(MathF.Tau * round), MathF.Sin(MathF.Tau * round * 2));
        var pose = new FigurePose(Skeleton.Human);
        // He looks aside once a round, and takes his time for it.
        var aside = MathF.Pow(MathF.Max(0, MathF.Sin(MathF.Tau * (round - 0.35f))), 3);
        pose.Pelvis(new Vector3(shift * 0.03f, -0.022f + breath * 0.004f, -0.005f), 0, 4, shift * 2.5f);
        pose.Trunk(2 - breath * 1.5f, -3 + shift * 3, -shift * 2.5f);
        // The look aside lasts from 0.35 to 0.85 of the round and is widest at 0.6, or 2.4 s. The
        // cube makes it begin and end gently.
        pose.Face(3, shift * 4 + aside * 32);
        pose.Foot(-1, 0.1f, 0.05f, 14);
        pose.Foot(1, 0.1f, -0.03f, 10);
        foreach (var side in (int[])[-1, 1])
        {
            pose.Shoulder(side, 1 + breath);
            pose.Arm(side, 3 + shift * side, 7, 16 + breath * 1.5f, 14, 8);
        }
        return pose;
    }

    /// <summary>Sideways steps are shorter and wider, or the feet would get into each other's way.</summary>
    private static Gait Towards(Gait gait, float degrees) => MathF.Abs(degrees) != 90 ? gait with { Direction = degrees, Lean = degrees == 0 ? gait.Lean : gait.Lean * 0.4f } :
        gait with { Direction = degrees, Cycle = gait.Cycle * 0.8f, Width = 0.15f, Lean = gait.Lean * 0.5f, Low = gait.Low + 0.03f };
}
