/*
 * Makes the looping clips that crowd figures have beyond those of other walkers. Gaits describe
 * the legs and hips, and each names a Style method that poses head and arms for a phase of the
 * round; Stand computes an idle sway directly, while Tear and Pound set a few key poses through
 * Bent. Make hands all of them to a ClipMaker, which also keeps the solved poses under the clip's
 * name.
 */
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Figures.Crowds;

/// <summary>What only crowds do: four more ways to come, and how they work on a wall.</summary>
internal static class CrowdClips
{
    /// <summary>
    /// The other gaits copy this one and change some values, so an edit here reaches them too. It
    /// has to stay first, because static fields are set in the order of the text.
    /// </summary>
    private static readonly Gait s_hurry = new()
    {
        Speed = 1.9f,
        Cycle = 0.86f,
        Standing = 0.56f,
        Lift = 0.1f,
        Width = 0.11f,
        Strike = 6,
        PushOff = 34,
        Low = 0.08f,
        Sway = 0.05f,
        Lean = 26,
        HipTurn = 9,
        HipDrop = 8,
        ChestTurn = 14,
        ArmSwing = 20,
        ArmBend = 34,
        ToesOut = 12,
        Style = OneArmOut,
    };

    private static readonly Gait s_stagger = s_hurry with
    {
        Speed = 1.5f,
        Cycle = 1.02f,
        Standing = 0.6f,
        Sway = 0.085f,
        Lean = 14,
        HipDrop = 12,
        ChestTurn = 22,
        ToesOut = 20,
        Style = Loose,
    };

    private static readonly Gait s_reach = s_hurry with { Speed = 2.4f, Cycle = 0.74f, Standing = 0.48f, Lift = 0.14f, Sway = 0.03f, Lean = 32, Style = BothArmsOut };

    /// <summary>
    /// The shortest round: 0.6 seconds at 30 frames each second gives 19 poses, the last equal to
    /// the first.
    /// </summary>
    private static readonly Gait s_lope = s_hurry with
    {
        Speed = 3.8f,
        Cycle = 0.6f,
        Standing = 0.34f,
        Lift = 0.22f,
        Low = 0.14f,
        Bounce = -0.05f,
        Lean = 50,
        Ahead = -0.14f,
        PushOff = 52,
        Style = ArmsBack,
    };

    /// <summary>
    /// Runs lazily: a clip exists in make.Made only once the caller has stepped past it. The names
    /// have to match those in CrowdLook, which are looked up there.
    /// </summary>
    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        // The length and the divisor have to stay equal, so that the round ends at exactly 1.
        yield return make.Make("Sway", 2.6f, true, t => Stand(t / 2.6f));
        yield return make.Walk("Hurry", s_hurry);
        yield return make.Walk("Stagger", s_stagger);
        yield return make.Walk("Reach", s_reach);
        yield return make.Walk("Lope", s_lope);
        yield return make.Keys("Tear", Tear(), loops: true);
        yield return make.Keys("Pound", Pound(), loops: true);
    }

    private static void OneArmOut(FigurePose pose, float phase)
    {
        var beat = MathF.Sin(MathF.Tau * phase);
        // Zero at phase 0 and at 1, so the arms and head join up where the loop closes.
        pose.Face(0, 8 * beat, -12);
        pose.Reach(1, new(0.16f, 1.24f + 0.04f * beat, 0.52f), new(1, -0.6f, 0), new(-0.1f, -0.1f, 0.9f), new(-0.9f, 0.3f, 0.2f));
        pose.Arm(-1, -14 + 14 * beat, 12, 26);
    }

    private static void Loose(FigurePose pose, float phase)
    {
        var beat = MathF.Sin(MathF.Tau * phase);
        pose.Face(18, 12 * beat, 24 * beat);
        // The arms swing against each other: a quarter into the round the left has 36 and the
        // right -16.
        pose.Arm(-1, 10 + 26 * beat, 10 + 8 * beat, 12);
        pose.Arm(1, 10 - 26 * beat, 10 - 8 * beat, 12);
    }

    private static void BothArmsOut(FigurePose pose, float phase)
    {
        var beat = MathF.Sin(MathF.Tau * phase);
        pose.Face(-6, 5 * beat, 10 * beat);
        foreach (var side in (int[])[-1, 1])
        {
            // The side's sign makes the hands take turns: at a beat of 1 the right is at 1.38 and
            // the left at 1.26.
            pose.Reach(side, new(side * 0.16f, 1.32f + side * 0.06f * beat, 0.6f + side * 0.06f * beat), new(side, -0.5f, 0), new(-side * 0.1f, 0, 0.9f), new(-side * 0.9f, 0.3f, 0.2f));
        }
    }

    private static void ArmsBack(FigurePose pose, float phase)
    {
        var beat = MathF.Sin(MathF.Tau * phase);
        pose.Face(-12, 4 * beat, 6 * beat);
        foreach (var side in (int[])[-1, 1]) pose.Arm(side, -52 + side * 18 * beat, 26, 20);
    }

    private static FigurePose Stand(float round)
    {
        // Sine and cosine are a quarter round apart, so the hips circle over fixed feet rather
        // than go back and forth on a line.
        var (a, b) = (MathF.Sin(MathF.Tau * round), MathF.Cos(MathF.Tau * round));
        return new FigurePose(Skeleton.Human).With(p =>
        {
            p.Pelvis(new(a * 0.06f, -0.06f, b * 0.02f), 2, a * 6, a * 5);
            p.Trunk(12 + b * 6, a * 10, -a * 10);
            p.Face(-10 + b * 10, a * 16, a * 18);
            p.Foot(-1, 0.14f, 0.05f, 14);
            p.Foot(1, 0.13f, -0.06f, 24);
            p.Arm(-1, 12 + a * 8, 12, 18, 10);
            p.Arm(1, 12 - a * 8, 12, 22, 10);
        });
    }

    /// <summary>Both hands into something as high as the hips, and pull.</summary>
    private static PoseTrack Tear()
    {
        // Used as first and last key, so the loop has no jump. In between the hands rise and come
        // closer while the hips move back.
        var grabbed = Bent(0.1f, 40, 0.86f, 0.62f);
        return new PoseTrack(loops: true, drag: 0.015f).Add(0, grabbed).Add(0.24f, Bent(-0.08f, 14, 1.02f, 0.34f)).Add(0.34f, Bent(-0.06f, 18, 1.16f, 0.42f)).Add(0.52f, grabbed);
    }

    /// <summary>Both fists against something as high as the head.</summary>
    private static PoseTrack Pound()
    {
        // Lifting the fists to 1.86 takes until 0.36; the blow itself has only the last 0.18
        // seconds.
        var struck = Bent(0.12f, 20, 1.42f, 0.58f);
        return new PoseTrack(loops: true, drag: 0.015f).Add(0, struck).Add(0.14f, Bent(0.04f, 8, 1.5f, 0.4f)).Add(0.36f, Bent(-0.06f, -12, 1.86f, 0.06f)).Add(0.54f, struck);
    }

    /// <summary>
    /// The feet are the same in each key, so they stay planted while hips, trunk and hands move
    /// between keys.
    /// </summary>
    private static FigurePose Bent(float ahead, float lean, float height, float reach) => new FigurePose(Skeleton.Human).With(p =>
    {
        p.Pelvis(new(0, -0.1f, ahead), lean * 0.3f);
        p.Trunk(lean);
        p.Face(lean * 0.3f - 4, 0, 8);
        p.Foot(-1, 0.13f, 0.2f, 8);
        p.Foot(1, 0.13f, -0.16f, 22, -20);
        foreach (var side in (int[])[-1, 1])
        {
            // One hand is held 0.1 higher than the other, so the two don't move as a mirror image.
            p.Reach(side, new(side * 0.15f, height + side * 0.05f, reach), new(side, -0.3f, -0.2f), new(0, 0.3f, 0.9f), new(-side * 0.9f, 0.2f, 0.2f));
        }
    });
}
