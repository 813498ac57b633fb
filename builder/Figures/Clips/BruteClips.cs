/*
 * Makes the clips of the big enemy, in two ways: gaits go to make.Walk, and tracks of timed poses
 * go to make.Keys or make.Held. Stand is the root of the keyed poses; each With states only what
 * differs from the pose it starts from, so a change to Stand shows in nearly every clip. The
 * attacks and the roar begin and end in Stand(0), where the idle clip begins too. The code counts
 * on With leaving its receiver as it was, because the same pose is used for several keys.
 */
using System.Numerics;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Clips;

/// <summary>The big enemy: every step costs it something, and every blow has the whole trunk in it.</summary>
internal static class BruteClips
{
    /// <summary>
    /// Goes into s_walk together with Cycle: 1.1 × 1.35 covers about 1.49 units in a cycle. Raising
    /// the speed alone makes the steps longer, not quicker.
    /// </summary>
    public const float WalkSpeed = 1.1f;
    public const float RunSpeed = 3.6f;

    private static readonly Gait s_walk = new()
    {
        Speed = WalkSpeed,
        Cycle = 1.35f,
        Standing = 0.64f,
        Lift = 0.12f,
        Width = 0.2f,
        Strike = 10,
        PushOff = 24,
        Low = 0.06f,
        Bounce = 0.025f,
        Sway = 0.07f,
        Lean = 14,
        HipTurn = 9,
        HipDrop = 6,
        ChestTurn = 12,
        ArmSwing = 20,
        ArmBend = 22,
        ArmSpread = 13,
        ToesOut = 16,
    };

    /// <summary>
    /// Standing is below one half here and above it in the walk, which is what sets a run apart
    /// from a walk. A cycle covers 3.6 × 0.78, about 2.8 units.
    /// </summary>
    private static readonly Gait s_run = new()
    {
        Speed = RunSpeed,
        Cycle = 0.78f,
        Standing = 0.4f,
        Lift = 0.24f,
        Width = 0.17f,
        Strike = 4,
        PushOff = 40,
        Low = 0.12f,
        Bounce = -0.05f,
        Sway = 0.05f,
        Lean = 36,
        HipTurn = 10,
        HipDrop = 6,
        ChestTurn = 18,
        ArmSwing = 40,
        ArmBend = 46,
        ArmSpread = 16,
        ToesOut = 10,
        Ahead = -0.12f,
    };

    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        // The length 3 and the divisor 3 belong together: t / 3 then ends on a full turn of the
        // sine, and the loop closes without a jump.
        yield return make.Make("Idle", 3, true, t => Stand(t / 3));
        yield return make.Walk("Walk", s_walk);
        yield return make.Walk("Run", s_run);
        yield return make.Keys("Attack1", Slam());
        yield return make.Keys("Attack2", Sweep());
        yield return make.Keys("Roar", Roar());
        // The time given to Held lies in the wind-up of each blow: between the keys at 0.5 and
        // 0.58 for the slam, on the key at 0.4 for the sweep, between 0.6 and 0.64 for the stomp.
        // Whoever shifts those keys must shift this too. Slam and Sweep also feed Attack1 and
        // Attack2.
        foreach (var clip in make.Held("Slam", Slam(), 0.54f).Concat(make.Held("Sweep", Sweep(), 0.4f)).Concat(make.Held("Stomp", Stomp(), 0.62f))) yield return clip;
        // Ends in Charge(0), the pose from which the Charge clip sets out, so that the two fit
        // together.
        yield return make.Keys("ChargePrepare", new PoseTrack().Add(0, Stand(0)).Add(0.35f, Charge(0.25f)).Add(0.55f, Charge(0)));
        yield return make.Walk("ChargeHold", s_charge);
        // The same pose at 0.14 and 0.3 holds the impact for 0.16 before he straightens up.
        yield return make.Keys("Charge", new PoseTrack(drag: 0.02f).Add(0, Charge(0)).Add(0.14f, Rammed()).Add(0.3f, Rammed()).Add(0.8f, Stand(0)));
        yield return make.Keys("Death", Fall());
    }

    private static FigurePose Stand(float round)
    {
        // Breathing: b follows a by 0.8 radians, about 0.38 seconds of the idle clip, so head and
        // arms trail behind the trunk. At round 0, a is 0 but b is about −0.72, and the key poses
        // built on Stand(0) carry that small offset.
        var (a, b) = (MathF.Sin(MathF.Tau * round), MathF.Sin(MathF.Tau * round - 0.8f));
        return new FigurePose(Skeleton.Brute).With(p =>
        {
            p.Pelvis(new(0, -0.09f + a * 0.008f, -0.02f), 4);
            p.Trunk(14 - a * 3);
            p.Face(8 + b * 3);
            p.Foot(-1, 0.22f, 0.06f, 18);
            p.Foot(1, 0.22f, -0.05f, 22);
            foreach (var side in (int[])[-1, 1])
            {
                p.Shoulder(side, 3 + b * 3);
                p.Arm(side, 10 + b * 2, 14 + b * 2, 24, 22);
            }
        });
    }

    private static PoseTrack Slam()
    {
        var ready = Stand(0);
        var down = ready.With(p =>
        {
            p.Pelvis(new(0, -0.28f, 0.14f), 22);
            p.Trunk(50);
            p.Face(20);
            p.Foot(-1, 0.24f, 0.28f, 14);
            p.Foot(1, 0.22f, -0.1f, 24, -20);
            Fists(p, new(0.14f, 0.42f, 0.98f), new(-0.2f, -0.8f, 0.5f));
        });
        // The keys at 0.5 and 0.58 are almost alike, which lets the fists hang before they drop
        // from 2.44 to 0.42 in 0.18. A small rebound follows at 0.84. On the way back the left
        // foot is lifted at 1.4, or it would slide over the ground.
        return new PoseTrack(drag: 0.025f)
            .Add(0, ready)
            .Add(0.5f, ready.With(p =>
            {
                p.Pelvis(new(0, -0.03f, -0.1f), -8);
                p.Trunk(-20);
                p.Face(-8);
                p.Foot(-1, 0.22f, 0.14f, 14, 8, 0.08f);
                Fists(p, new(0.2f, 2.45f, 0.02f), new(-0.2f, 0.6f, -0.8f));
            }))
            .Add(0.58f, ready.With(p =>
            {
                p.Pelvis(new(0, -0.03f, -0.1f), -9);
                p.Trunk(-23);
                p.Face(-6);
                p.Foot(-1, 0.22f, 0.16f, 14, 8, 0.09f);
                Fists(p, new(0.2f, 2.44f, -0.06f), new(-0.2f, 0.5f, -0.9f));
            }))
            .Add(0.76f, down)
            .Add(0.84f, down.With(p =>
            {
                p.Pelvis(new(0, -0.24f, 0.12f), 20);
                p.Trunk(45);
                Fists(p, new(0.15f, 0.5f, 0.96f), new(-0.2f, -0.8f, 0.5f));
            }))
            .Add(1.1f, down)
            .Add(1.4f, ready.With(p => p.Foot(-1, 0.22f, 0.16f, 16, 0, 0.06f)))
            .Add(1.65f, ready);

        static void Fists(FigurePose p, Vector3 at, Vector3 fingers)
        {
            // Mirrors one set of values for both arms: x 0.14 gives −0.14 on the left and 0.14 on
            // the right, and fingers.X of −0.2 turns both inwards.
            foreach (var side in (int[])[-1, 1]) p.Reach(side, at with { X = at.X * side }, new(side, 0.2f, 0.2f), fingers with { X = fingers.X * side }, new(-side, 0.2f, 0.4f));
        }
    }

    private static PoseTrack Sweep()
    {
        var ready = Stand(0);
        // The trunk turns from 44 to −22 and on to −50, and the hips lead the same way with
        // smaller angles. The right hand passes in front at 0.58 and ends on the far side at 0.74,
        // while the left arm swings against it.
        return new PoseTrack(drag: 0.025f)
            .Add(0, ready)
            .Add(0.4f, ready.With(p =>
            {
                p.Pelvis(new(0.06f, -0.14f, -0.06f), 4, 34, 3);
                p.Trunk(10, 44, 6);
                p.Face(6);
                p.Reach(1, new(0.9f, 1.5f, -0.5f), new(0.6f, -0.3f, -1), new(0.6f, 0.2f, -0.5f), new(0, 1, -0.2f));
                p.Arm(-1, 44, 24, 50, 20);
            }))
            .Add(0.58f, ready.With(p =>
            {
                p.Pelvis(new(-0.02f, -0.2f, 0.12f), 10, -12, 0);
                p.Trunk(26, -22, 0);
                p.Face(8);
                p.Foot(-1, 0.24f, 0.26f, 10);
                p.Foot(1, 0.22f, -0.05f, 8, -24);
                p.Reach(1, new(0.24f, 1.06f, 1.08f), new(1, 0.3f, 0), new(-0.5f, -0.1f, 0.9f), new(-0.2f, 1, 0));
                p.Arm(-1, -24, 40, 30, 20);
            }))
            .Add(0.74f, ready.With(p =>
            {
                p.Pelvis(new(-0.06f, -0.2f, 0.13f), 10, -38, -3);
                p.Trunk(24, -50, -5);
                p.Face(8);
                p.Foot(-1, 0.24f, 0.26f, 10);
                p.Foot(1, 0.22f, -0.05f, -8, -34);
                p.Reach(1, new(-0.62f, 1.2f, 0.62f), new(0.6f, 0, 1), new(-0.9f, 0.1f, -0.1f), new(-0.1f, 1, -0.2f));
                p.Arm(-1, -36, 44, 30, 20);
            }))
            .Add(1.1f, ready.With(p => p.Foot(-1, 0.22f, 0.16f, 16, 0, 0.06f)))
            .Add(1.35f, ready);
    }

    /// <summary>
    /// Must stay below s_run: static fields are set in the order of the text, and s_run would still
    /// be unset here otherwise. Speed and Cycle are taken over from the run; Style lays Ram over
    /// the pose.
    /// </summary>
    private static readonly Gait s_charge = s_run with { Lean = 52, ArmSwing = 10, ArmBend = 70, Style = (pose, _) => Ram(pose) };

    private static FigurePose Charge(float round) => s_charge.At(round, Skeleton.Brute);

    /// <summary>Right shoulder first, the fist tucked under it.</summary>
    private static void Ram(FigurePose p)
    {
        // Used by the charging gait and by Rammed alike, so that the upper body keeps its shape
        // when the run turns into the impact.
        p.Trunk(34, -34, 6);
        p.Face(2);
        p.Arm(1, 40, 10, 100, 50);
        p.Arm(-1, -20, 30, 60, 20);
    }

    private static FigurePose Rammed() => Stand(0).With(p =>
    {
        p.Pelvis(new(0, -0.22f, 0.26f), 14, -14);
        p.Foot(-1, 0.24f, 0.32f, 8);
        p.Foot(1, 0.22f, -0.2f, 10, -40);
        // Comes after Stand's values, so that it replaces trunk, face and arms, while hips and
        // feet stay as set above.
        Ram(p);
    });

    /// <summary>Lifts a foot to the chest and stamps.</summary>
    private static PoseTrack Stomp()
    {
        var ready = Stand(0);
        var down = ready.With(p =>
        {
            p.Pelvis(new(0.04f, -0.26f, 0.08f), 14);
            p.Trunk(30);
            p.Face(16);
            p.Foot(1, 0.26f, 0.2f, 14);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 10, 44, 30);
        });
        // The hips shift to −0.16, towards the left foot at −0.22, so that the weight rests on it
        // while the right foot is up. From 0.6 to 0.64 only that foot still rises; then it comes
        // down within 0.16.
        return new PoseTrack(drag: 0.025f)
            .Add(0, ready)
            .Add(0.6f, ready.With(p =>
            {
                p.Pelvis(new(-0.16f, -0.05f, -0.06f), -10, 0, -4);
                p.Trunk(-8, 0, 8);
                p.Face(-4);
                p.Foot(1, 0.2f, 0.26f, 10, -10, 0.62f);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 30, 62, 50, -20);
            }))
            .Add(0.64f, ready.With(p =>
            {
                p.Pelvis(new(-0.16f, -0.05f, -0.06f), -10, 0, -4);
                p.Trunk(-8, 0, 8);
                p.Face(-4);
                p.Foot(1, 0.2f, 0.26f, 10, -10, 0.64f);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 30, 62, 50, -20);
            }))
            .Add(0.8f, down)
            .Add(1.1f, down.With(p => p.Trunk(26)))
            .Add(1.5f, ready);
    }

    private static PoseTrack Roar()
    {
        var ready = Stand(0);
        var loud = ready.With(p =>
        {
            // Low and broad, with his fists in front of him: he squares up.
            p.Pelvis(new(0, -0.2f, -0.04f), 6);
            p.Trunk(10);
            p.Face(-6);
            p.Foot(-1, 0.34f, 0.12f, 26);
            p.Foot(1, 0.34f, -0.08f, 30);
            foreach (var side in (int[])[-1, 1])
            {
                p.Shoulder(side, 8);
                p.Arm(side, 10, 40, 84, 30);
            }
        });
        // Ducks first, then opens up. From 0.5 to 0.95 the body stays in one pose and only the
        // head shakes, 12 to one side, 12 to the other, then 6.
        return new PoseTrack(drag: 0.03f)
            .Add(0, ready)
            .Add(0.25f, ready.With(p =>
            {
                p.Pelvis(new(0, -0.2f, 0), 10);
                p.Trunk(36);
                p.Face(34);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 40, 6, 70, 40);
            }))
            .Add(0.5f, loud)
            .Add(0.65f, loud.With(p => p.Face(-2, 12)))
            .Add(0.8f, loud.With(p => p.Face(-8, -12)))
            .Add(0.95f, loud.With(p => p.Face(-4, 6)))
            .Add(1.3f, ready);
    }

    /// <summary>Falls to its knees, waits a moment, and falls on its face.</summary>
    private static PoseTrack Fall()
    {
        var ready = Stand(0);
        var kneeling = ready.With(p =>
        {
            p.Pelvis(new(0, -0.44f, 0.1f), 4, 6);
            p.Trunk(12, 8, 6);
            p[Bone.Neck] = Rotations.Euler(24, 0, 0);
            p.Foot(-1, 0.2f, -0.3f, 10, -70);
            p.Foot(1, 0.2f, -0.34f, 12, -72);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 2, 12, 10);
        });
        var lying = ready.With(p =>
        {
            p.Pelvis(new(0, -0.8f, 0.5f), 86, 5);
            p.Trunk(-2, 4, 0);
            p[Bone.Neck] = Rotations.Euler(-20, 24, 0);
            p.Foot(-1, 0.26f, -0.46f, 20, -84);
            p.Foot(1, 0.22f, -0.4f, 16, -84, kneeOut: 20);
            // Set only in the lying pose; the two bouncing keys inherit it because they are made
            // from that pose.
            p.Rests = 1;
            p.Arm(-1, 170, 34, 24, 90);
            p.Arm(1, -12, 40, 20, -90);
        });
        // After the fall the trunk goes from 6 to −7 and then to −2, so that the heavy body
        // settles instead of stopping dead. The last two keys are equal, and he lies still at the
        // end.
        return new PoseTrack(drag: 0.03f)
            .Add(0, ready)
            .Add(0.2f, ready.With(p =>
            {
                p.Pelvis(new(0, -0.06f, -0.08f), -6, 8);
                p.Trunk(-16, 16, 8);
                p[Bone.Neck] = Rotations.Euler(-20, 0, 0);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 30, 40, 40);
            }))
            .Add(0.75f, kneeling)
            .Add(1.05f, kneeling.With(p => p.Trunk(2, 4, -4)))
            .Add(1.5f, lying.With(p => p.Trunk(6, 4, 0)))
            .Add(1.62f, lying.With(p => p.Trunk(-7, 4, 0)))
            .Add(1.85f, lying)
            .Add(2, lying);
    }
}
