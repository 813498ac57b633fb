/*
 * Builds the clips of a hunched enemy on the human skeleton. The two gaits go to the ClipMaker
 * with a Style method, Shamble or Frenzy, which reshapes head and arms over the plain walk; the
 * other clips are tracks of timed poses. Stand at round 0 is the pose these tracks are built
 * around, and since it is also the first pose of Idle, they join up with it. Rise begins lying and
 * Emerge below the ground instead, and Burst doesn't come back to standing. Grope places both
 * hands for several of them.
 */
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Clips;

/// <summary>The common enemy: hunched, one leg dragging, arms always after something. It dies like a human.</summary>
internal static class WalkerClips
{
    public const float WalkSpeed = 0.8f;
    public const float RunSpeed = 3.4f;

    /// <summary>
    /// Slow and uneven: one cycle takes 1.3 s and covers 0.8 * 1.3 = 1.04 m. Each foot stands for
    /// 0.64 of it, so there are moments with both on the ground.
    /// </summary>
    private static readonly Gait s_walk = new()
    {
        Speed = WalkSpeed,
        Cycle = 1.3f,
        Standing = 0.64f,
        Lift = 0.05f,
        Width = 0.1f,
        Strike = 6,
        PushOff = 24,
        Low = 0.07f,
        Sway = 0.045f,
        Lean = 20,
        HipTurn = 8,
        HipDrop = 7,
        ChestTurn = 9,
        ArmSwing = 8,
        ArmBend = 26,
        ToesOut = 14,
        Style = Shamble,
    };

    /// <summary>
    /// Standing is below a half here, so unlike the walk this has moments with both feet in the
    /// air. A cycle covers 3.4 * 0.62, about 2.1 m.
    /// </summary>
    private static readonly Gait s_run = new()
    {
        Speed = RunSpeed,
        Cycle = 0.62f,
        Standing = 0.38f,
        Lift = 0.2f,
        Width = 0.08f,
        Strike = 4,
        PushOff = 46,
        Low = 0.11f,
        Bounce = -0.03f,
        Sway = 0.03f,
        Lean = 38,
        HipTurn = 10,
        HipDrop = 6,
        ChestTurn = 16,
        ArmSwing = 18,
        ArmBend = 40,
        Ahead = -0.1f,
        Style = Frenzy,
    };

    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        yield return make.Make("Idle", 3.2f, true, t => Stand(t / 3.2f));
        yield return make.Walk("Walk", s_walk);
        yield return make.Walk("Run", s_run);
        yield return make.Keys("Attack1", Claw());
        yield return make.Keys("Attack2", Lunge());
        yield return make.Keys("Rise", Rise());
        yield return make.Keys("Entry", Emerge());
        yield return make.Keys("Burst", Burst());
        yield return make.Keys("Fling", Fling());
        // Held gives back several clips for the one track. The 0.4 s lies between the two equal
        // crouching keys of Leap, at 0.36 and 0.42 s, so it falls where the pose stands still;
        // move them together.
        foreach (var clip in make.Held("Leap", Leap(), 0.4f)) yield return clip;
    }

    /// <summary>
    /// Changes a pose that already has its feet placed: the right foot keeps 0.3 of its height, so
    /// the gait's lift of 5 cm becomes 1.5 cm, and half its pitch, and is turned out to a fixed 34.
    /// </summary>
    private static void Shamble(FigurePose pose, float phase)
    {
        var beat = MathF.Sin(MathF.Tau * phase);
        pose.Face(4, 8 * beat, 14);
        // The right foot is dragged rather than lifted.
        pose.Right = pose.Right with { Ground = pose.Right.Ground with { Y = pose.Right.Ground.Y * 0.3f }, Yaw = 34, Pitch = pose.Right.Pitch * 0.5f };
        // The same beat is added on the left and taken away on the right, so one hand goes out by
        // 5 cm while the other comes back.
        Grope(pose, 0.34f + 0.05f * beat, 0.3f - 0.05f * beat, 1.1f + 0.03f * beat, 0.98f);
    }

    /// <summary>
    /// Like Shamble without the dragged foot: both hands are further out and higher, and trade 10
    /// cm of reach and 7 cm of height against each other.
    /// </summary>
    private static void Frenzy(FigurePose pose, float phase)
    {
        var beat = MathF.Sin(MathF.Tau * phase);
        pose.Face(-2, 6 * beat, 8 * beat);
        Grope(pose, 0.56f + 0.1f * beat, 0.56f - 0.1f * beat, 1.2f + 0.07f * beat, 1.2f - 0.07f * beat);
    }

    /// <summary>Hands stretched out, claws down.</summary>
    private static void Grope(FigurePose pose, float left, float right, float leftHeight, float rightHeight)
    {
        // The sideways places are fixed, 0.17 to the left and 0.2 to the right; callers choose
        // only how far ahead and how high the hands are. The small differences between the sides
        // keep the figure from looking mirrored.
        pose.Reach(-1, new(-0.17f, leftHeight, left), new(-1, -0.7f, -0.2f), new(0.1f, -0.5f, 0.9f), new(0.9f, 0.3f, 0.2f));
        pose.Reach(1, new(0.2f, rightHeight, right), new(1, -0.7f, -0.2f), new(-0.1f, -0.7f, 0.7f), new(-0.9f, 0.3f, 0.2f));
    }

    private static FigurePose Stand(float round)
    {
        // The second wave runs twice as fast and starts 1 radian on, so it doesn't turn round
        // together with the first. At round 0 the first is 0 and the second about 0.84, which is
        // the pose the tracks get as ready.
        var (a, b) = (MathF.Sin(MathF.Tau * round), MathF.Sin(MathF.Tau * round * 2 + 1));
        return new FigurePose(Skeleton.Human).With(p =>
        {
            p.Pelvis(new(a * 0.035f, -0.07f, -0.02f), 4, a * 4, a * 3);
            p.Trunk(24 + b * 2, a * 5, -4 - a * 4);
            p.Face(14 + b * 4, a * 10, 16);
            p.Foot(-1, 0.11f, 0.07f, 10);
            p.Foot(1, 0.12f, -0.08f, 36);
            p.Arm(-1, 26 + b * 3, 6, 24 + a * 5, 20, -10);
            p.Arm(1, 16 - b * 3, 10, 14 - a * 4, 20, -10);
        });
    }

    /// <summary>
    /// The right hand is drawn up to 1.66 beside the head, strikes across to 0.66 ahead at 0.42 s,
    /// and runs on down to 0.9 on the left. Keys are derived from ready and not from one another,
    /// so the planted feet have to be repeated in both striking keys.
    /// </summary>
    private static PoseTrack Claw()
    {
        var ready = Stand(0);
        return new PoseTrack(drag: 0.02f)
            .Add(0, ready)
            .Add(0.28f, ready.With(p =>
            {
                p.Pelvis(new(0.03f, -0.05f, -0.07f), -4, 26, 2);
                p.Trunk(-4, 34, 6);
                p.Face(4, 0, 8);
                p.Foot(-1, 0.11f, 0.16f, 6, 6, 0.03f);
                p.Reach(1, new(0.44f, 1.66f, -0.08f), new(1, 0, -0.4f), new(0.1f, 0.8f, -0.2f), new(-0.6f, 0.2f, 0.8f));
                p.Reach(-1, new(-0.15f, 1.2f, 0.48f), new(-1, -0.7f, 0), new(0.1f, -0.3f, 0.9f), new(0.9f, 0.3f, 0.2f));
            }))
            .Add(0.42f, ready.With(p =>
            {
                p.Pelvis(new(-0.02f, -0.15f, 0.16f), 12, -18, -2);
                p.Trunk(34, -30, -4);
                p.Face(6, 0, 4);
                p.Foot(-1, 0.12f, 0.34f, 4);
                p.Foot(1, 0.12f, -0.08f, 20, -34);
                p.Reach(1, new(-0.06f, 1.08f, 0.66f), new(1, 0, 0.1f), new(-0.5f, -0.6f, 0.5f), new(-0.8f, 0.4f, 0.3f));
                p.Reach(-1, new(-0.36f, 1.1f, 0.12f), new(-1, -0.3f, -0.8f), new(0, -0.5f, 0.8f), new(0.9f, 0.3f, 0.2f));
            }))
            .Add(0.56f, ready.With(p =>
            {
                p.Pelvis(new(-0.03f, -0.17f, 0.17f), 14, -26, -2);
                p.Trunk(38, -38, -5);
                p.Face(8, 0, 4);
                p.Foot(-1, 0.12f, 0.34f, 4);
                p.Foot(1, 0.12f, -0.08f, 20, -34);
                p.Reach(1, new(-0.3f, 0.9f, 0.4f), new(1, 0, 0.3f), new(-0.6f, -0.7f, 0), new(-0.7f, 0.4f, 0.3f));
                p.Reach(-1, new(-0.38f, 1.08f, 0.06f), new(-1, -0.3f, -0.8f), new(0, -0.5f, 0.8f), new(0.9f, 0.3f, 0.2f));
            }))
            .Add(0.8f, ready.With(p => p.Foot(-1, 0.11f, 0.18f, 8, 0, 0.04f)))
            .Add(1, ready);
    }

    private static PoseTrack Lunge()
    {
        var ready = Stand(0);
        // Both arms out at 0.82. It is kept as a pose of its own because the next key builds on
        // it: hips and feet stay where they are while the hands pull in to 0.66 and the head goes
        // down and over.
        var grabbed = ready.With(p =>
        {
            p.Pelvis(new(0, -0.16f, 0.22f), 16, 0);
            p.Trunk(32, 0);
            p.Face(2, 0, 20);
            p.Foot(-1, 0.12f, 0.38f, 4);
            p.Foot(1, 0.12f, -0.08f, 20, -40);
            p.Reach(-1, new(-0.14f, 1.3f, 0.82f), new(-1, -0.2f, 0), new(0.5f, -0.2f, 0.9f), new(0.7f, 0.7f, 0));
            p.Reach(1, new(0.14f, 1.3f, 0.82f), new(1, -0.2f, 0), new(-0.5f, -0.2f, 0.9f), new(-0.7f, 0.7f, 0));
        });
        return new PoseTrack(drag: 0.02f)
            .Add(0, ready)
            .Add(0.3f, ready.With(p =>
            {
                p.Pelvis(new(0, -0.16f, -0.1f), 4, 0);
                p.Trunk(10, 0);
                p.Face(-4, 0, -6);
                p.Reach(-1, new(-0.46f, 1.36f, 0.1f), new(-1, -0.4f, -0.6f), new(-0.2f, 0.6f, 0.7f), new(0.7f, 0.4f, 0.4f));
                p.Reach(1, new(0.46f, 1.36f, 0.1f), new(1, -0.4f, -0.6f), new(0.2f, 0.6f, 0.7f), new(-0.7f, 0.4f, 0.4f));
            }))
            .Add(0.44f, grabbed)
            .Add(0.6f, grabbed.With(p =>
            {
                p.Trunk(42, 4);
                p.Face(16, 6, 26);
                p.Reach(-1, new(-0.1f, 1.2f, 0.66f), new(-1, -0.2f, 0), new(0.6f, -0.2f, 0.8f), new(0.7f, 0.7f, 0));
                p.Reach(1, new(0.1f, 1.2f, 0.66f), new(1, -0.2f, 0), new(-0.6f, -0.2f, 0.8f), new(-0.7f, 0.7f, 0));
            }))
            .Add(0.86f, ready.With(p => p.Foot(-1, 0.11f, 0.2f, 8, 0, 0.04f)))
            .Add(1.1f, ready);
    }

    /// <summary>From lying on its back, where <see cref="HumanFates"/> leaves it.</summary>
    private static PoseTrack Rise()
    {
        // The early keys are derived from the lying pose and the later ones from ready, so what a
        // key leaves out changes from lying to standing between 0.7 and 1.2 s. The hips come up
        // from -0.84 over -0.52 to -0.14.
        var ready = Stand(0);
        var lying = HumanFates.OnBack();
        return new PoseTrack(drag: 0.03f)
            .Add(0, lying)
            .Add(0.25f, lying.With(p =>
            {
                p.Trunk(-14, 10, 4);
                p[Bone.Neck] = Rotations.Euler(-24, 0, 0);
            }))
            .Add(0.7f, lying.With(p =>
            {
                p.Pelvis(new(0.02f, -0.84f, -0.45f), -40, 4);
                p.Trunk(56, 10, 0);
                p[Bone.Neck] = Rotations.Euler(-10, 0, 14);
                p.Arm(-1, -30, 16, 30);
                p.Arm(1, 40, 20, 20);
            }))
            .Add(1.2f, ready.With(p =>
            {
                p.Pelvis(new(0, -0.52f, -0.16f), 20, 8);
                p.Trunk(48, 6, 0);
                p.Face(26, 0, 14);
                p.Foot(-1, 0.14f, 0.12f, 10);
                // The right foot is set well back and pitched by 66 degrees, which brings that
                // knee down to the ground while the left foot stands in front.
                p.Foot(1, 0.13f, -0.32f, 20, -66);
                p.Arm(-1, 50, 14, 10);
                p.Arm(1, 56, 16, 6);
            }))
            .Add(1.75f, ready.With(p =>
            {
                p.Pelvis(new(0.02f, -0.14f, 0), 8, 4, 2);
                p.Trunk(44, 0, -4);
                p.Face(30, 0, 16);
            }))
            .Add(2.2f, ready);
    }

    /// <summary>Out of a hole in the ground: claws, then the head, then one knee over the rim.</summary>
    private static PoseTrack Emerge()
    {
        // The hips start 1.75 below their standing height and rise to -0.75 by 0.8 s, all with the
        // hands just above the ground, so the body seems to haul itself up by them.
        var ready = Stand(0);
        return new PoseTrack(drag: 0.02f)
            .Add(0, Hanging(-1.75f, 30, 0.1f))
            .Add(0.35f, Hanging(-1.35f, 20, 0.16f))
            .Add(0.8f, Hanging(-0.75f, 52, 0.24f))
            .Add(1.2f, ready.With(p =>
            {
                p.Pelvis(new(0, -0.5f, -0.02f), 30, 8);
                p.Trunk(48, 0);
                p.Face(6, 0, 12);
                p.Foot(-1, 0.14f, 0.16f, 10);
                p.Foot(1, 0.13f, -0.3f, 20, -66);
                // The feet are on the ground again in this key, yet the legs get angles too. The
                // key before lets them hang by angles, so there is something fitting to go over to
                // from there.
                p.Leg(-1, 110, 120);
                p.Leg(1, 10, 50);
                Grope(p, 0.6f, 0.62f, 0.3f, 0.24f);
            }))
            .Add(1.7f, ready.With(p =>
            {
                p.Pelvis(new(0.02f, -0.12f, 0), 8, 4, 2);
                p.Trunk(40, 0, -4);
                p.Face(10, 0, 16);
            }))
            .Add(2, ready);

        // The lean goes to the trunk in full and to the hips by 0.4, so 52 degrees give 20.8
        // there. FreeLegs makes the legs follow the angles below instead of feet on the ground,
        // which there is none of in the hole.
        FigurePose Hanging(float height, float lean, float reach) => ready.With(p =>
        {
            p.Pelvis(new(0, height, -0.2f), lean * 0.4f);
            p.Trunk(lean);
            p.Face(-30, 0, 10);
            p.FreeLegs = 1;
            p.Leg(-1, 24, 50);
            p.Leg(1, -8, 34);
            Grope(p, reach + 0.2f, reach + 0.14f, 0.06f, 0.06f);
        });
    }

    /// <summary>Swells and cramps until it can't hold any more.</summary>
    private static PoseTrack Burst()
    {
        var ready = Stand(0);
        // Add changes the track itself as well as returning it, which the loop below relies on by
        // dropping the result.
        var track = new PoseTrack(drag: 0.01f).Add(0, ready);
        // Five cramps, 0.12 s apart from 0.2 to 0.68 s, each thrown to the other side. Meanwhile
        // the trunk straightens from 40 to -8, the face lifts from 20 to -36 and the arms spread
        // from 14 to 66.
        for (var i = 0; i < 5; i++)
        {
            var shake = i % 2 == 0 ? 1 : -1;
            // The lambda reads the loop's own i, which all turns share, so With has to apply it at
            // once and not later.
            track.Add(0.2f + i * 0.12f, ready.With(p =>
            {
                p.Pelvis(new(shake * 0.02f, -0.16f + i * 0.02f, 0), 0, shake * 6);
                p.Trunk(40 - i * 12, shake * 12, shake * 5);
                p.Face(20 - i * 14, 0, shake * 10);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 34 - i * 6, 14 + i * 13, 90 - i * 12, 30);
            }));
        }
        // The track ends here, bent back with arms spread wide, and has no way back to ready.
        return track.Add(0.9f, ready.With(p =>
        {
            p.Pelvis(new(0, -0.02f, -0.04f), -8);
            p.Trunk(-28);
            p.Face(-50);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, -20, 74, 10);
        }));
    }

    /// <summary>Something from the belt, underarm and high; it leaves the hand after half a second.</summary>
    private static PoseTrack Fling()
    {
        // The right hand swings from 0.46 behind to 0.6 ahead in the 0.16 s before the throw,
        // rising from 0.94 to 1.5. At 0.62 s it has gone on up to 1.78, so the arm doesn't stop
        // dead at the release.
        var ready = Stand(0);
        return new PoseTrack(drag: 0.02f)
            .Add(0, ready)
            .Add(0.34f, ready.With(p =>
            {
                p.Pelvis(new(0.02f, -0.13f, -0.08f), 4, 30, 2);
                p.Trunk(18, 32, 4);
                p.Face(0, 0, 8);
                p.Reach(1, new(0.4f, 0.94f, -0.46f), new(0.6f, 0.2f, -1), new(0.1f, -0.6f, -0.6f), new(-0.6f, 0.6f, -0.2f));
                p.Reach(-1, new(-0.1f, 1.4f, 0.52f), new(-1, -0.7f, 0), new(0.1f, 0.2f, 0.9f), new(0.9f, 0.3f, 0.2f));
            }))
            .Add(0.5f, ready.With(p =>
            {
                p.Pelvis(new(-0.01f, -0.08f, 0.12f), 4, -8, 0);
                p.Trunk(2, -14, -4);
                p.Face(-10, 0, 6);
                p.Foot(-1, 0.12f, 0.28f, 4);
                p.Foot(1, 0.12f, -0.08f, 22, -30);
                p.Reach(1, new(0.16f, 1.5f, 0.6f), new(1, -0.4f, 0), new(-0.1f, 0.7f, 0.7f), new(-0.8f, 0.2f, 0.2f));
                p.Reach(-1, new(-0.36f, 1.1f, 0), new(-1, -0.3f, -0.8f), new(0, -0.4f, 0.7f), new(0.9f, 0.3f, 0.2f));
            }))
            .Add(0.62f, ready.With(p =>
            {
                p.Pelvis(new(-0.01f, -0.06f, 0.12f), 2, -14, 0);
                p.Trunk(-4, -18, -5);
                p.Face(-14, 0, 6);
                p.Foot(-1, 0.12f, 0.28f, 4);
                p.Foot(1, 0.12f, -0.08f, 22, -30);
                p.Reach(1, new(0.06f, 1.78f, 0.36f), new(1, 0, 0.2f), new(-0.2f, 0.9f, 0.2f), new(-0.8f, 0.1f, 0.2f));
            }))
            .Add(1, ready);
    }

    /// <summary>Down on its haunches, a stretched flight, and a landing on all fours.</summary>
    private static PoseTrack Leap()
    {
        var ready = Stand(0);
        // Added twice, at 0.36 and 0.42 s, to make a short pause before the jump. The legs get
        // angles besides their feet because the flight that follows is driven by angles.
        var low = ready.With(p =>
        {
            p.Pelvis(new(0, -0.42f, -0.1f), 24);
            p.Trunk(42);
            p.Face(-6, 0, 6);
            p.Foot(-1, 0.14f, 0.06f, 16);
            p.Foot(1, 0.14f, -0.04f, 18);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, -52, 24, 20);
            Legs(p, 90, 100);
        });
        var landed = ready.With(p =>
        {
            p.Pelvis(new(0, -0.46f, 0), 34);
            p.Trunk(48);
            p.Face(-2, 0, 6);
            p.Foot(-1, 0.17f, 0.04f, 20, -20);
            p.Foot(1, 0.17f, -0.1f, 20, -30);
            Grope(p, 0.6f, 0.62f, 0.12f, 0.12f);
            Legs(p, 90, 110);
        });
        // The legs trail nearly straight at 0.56 s and are drawn up and bent to 60 degrees by 0.82
        // s, ready for the landing. After that the trunk gives by 4 degrees before the figure
        // stands up.
        return new PoseTrack(drag: 0.015f)
            .Add(0, ready)
            .Add(0.36f, low)
            .Add(0.42f, low)
            .Add(0.56f, Flight(-10, 12, 30))
            .Add(0.82f, Flight(30, 60, 10))
            .Add(1, landed)
            .Add(1.2f, landed.With(p => p.Trunk(44)))
            .Add(1.6f, ready);

        FigurePose Flight(float raise, float bend, float lean) => ready.With(p =>
        {
            // The hips are only 5 cm above standing height, so the height of the jump is not in
            // these poses.
            p.Pelvis(new(0, 0.05f, 0), lean);
            p.Trunk(10);
            p.Face(0);
            p.FreeLegs = 1;
            Legs(p, raise, bend);
            Grope(p, 0.62f, 0.66f, 1.7f, 1.66f);
        });

        static void Legs(FigurePose p, float raise, float bend)
        {
            // The side shifts the raise, so the legs aren't level: with 90 the left gets 82 and
            // the right 98.
            foreach (var side in (int[])[-1, 1]) p.Leg(side, raise + side * 8, bend, 8, 40);
        }
    }
}
