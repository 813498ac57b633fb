/*
 * Builds the clips for a human who is struck, dazed or killed. Make is the entry and yields them
 * one by one. Hit turns three angles into a short jolt that returns to its start, Reel gives the
 * dazed loop as a function of rounds, and the falls are tracks that end lying. Both falls
 * backwards run through the same FallBack and differ in the end pose handed to it. Angles are in
 * degrees, in the order pitch, yaw, roll.
 */
using System.Numerics;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Figures.Clips;

/// <summary>What happens to a human: hits from four sides, being dazed, and the two ways to fall.</summary>
internal static class HumanFates
{
    /// <summary>
    /// The signs choose the way the trunk goes: a blow from the front pitches it back by 34, one
    /// from behind pitches it forward by 36, and left and right are mirror images in yaw and roll.
    /// </summary>
    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        // Named by where the blow comes from. The game adds them to what the figure is doing.
        yield return make.Keys("HitFront", Hit(-34, 0, 0));
        yield return make.Keys("HitBack", Hit(36, 0, 0));
        yield return make.Keys("HitLeft", Hit(2, 26, 26));
        yield return make.Keys("HitRight", Hit(2, -26, -26));
        yield return make.Make("Dazed", 1.6f, true, t => Reel(t / 1.6f));
        yield return make.Keys("DeathBack", FallBack(OnBack()));
        yield return make.Keys("DeathBackOther", FallBack(OnBackOther()));
        yield return make.Keys("DeathFront", FallForward());
    }

    /// <summary>On one knee, a hand at his head, and the world goes round.</summary>
    private static FigurePose Reel(float round)
    {
        // A whole turn per round, so the loop closes. Sine and cosine together move the hips in an
        // ellipse, 0.04 to the sides and 0.02 to the front and back.
        var (a, b) = (MathF.Sin(MathF.Tau * round), MathF.Cos(MathF.Tau * round));
        return new FigurePose(Skeleton.Human).With(p =>
        {
            p.Pelvis(new(a * 0.04f, -0.46f, -0.04f + b * 0.02f), 12 + b * 3, 8, a * 5);
            p.Foot(-1, 0.13f, 0.28f, 6);
            p.Foot(1, 0.12f, -0.28f, 8, -70);
            p.Trunk(24 + b * 5, a * 6, a * 9);
            p.Face(26, a * 10);
            p.Arm(1, 14 + a * 6, 14, 24);
            // Read after the pelvis, trunk and face are set, because the head's place follows from
            // them. Taken earlier, the hand would reach for where the head was before the sway.
            var head = p.World(Bone.Head).Place;
            p.Reach(-1, head + new Vector3(-0.12f, 0.06f, 0.06f), new(-1, -0.4f, 0.3f), new(0.4f, 0.8f, -0.1f), new(0.8f, -0.1f, -0.3f));
        });
    }

    /// <summary>
    /// One jolt from the three angles of the trunk at full force. The force runs 1, 0.35, -0.12:
    /// with a pitch of -34 the trunk goes to -34, then about -12, then swings 4 past the middle,
    /// and is calm again at 0.5 s.
    /// </summary>
    private static PoseTrack Hit(float pitch, float yaw, float roll)
    {
        var calm = new FigurePose(Skeleton.Human).With(p =>
        {
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 5, 8, 20);
        });
        return new PoseTrack(drag: 0.02f)
            .Add(0, calm)
            .Add(0.05f, Struck(1))
            .Add(0.22f, Struck(0.35f))
            .Add(0.34f, Struck(-0.12f))
            .Add(0.5f, calm);

        // Scales the whole jolt by one number, so a negative force gives the small rebound with no
        // pose of its own. The neck takes 0.7 of the pitch and half the yaw the other way, but 0.6
        // of the roll the same way.
        FigurePose Struck(float force) => calm.With(p =>
        {
            p.Trunk(pitch * force, yaw * force, roll * force);
            // The head stays behind at first, then whips after.
            p[Bone.Neck] = Engine.Rotations.Euler(-pitch * 0.7f * force, -yaw * 0.5f * force, roll * 0.6f * force);
            foreach (var side in (int[])[-1, 1])
            {
                // The absolute value lifts the shoulders in the rebound too, where the force is
                // negative; without it they would be pushed down there.
                p.Shoulder(side, 7 * MathF.Abs(force));
                // Only a little, since arms that hold something are bent already.
                p.Arm(side, 5 - pitch * 0.5f * force, 8 + 14 * MathF.Abs(force), 20 + 8 * MathF.Abs(force));
            }
        });
    }

    /// <summary>Where a fall backwards ends.</summary>
    public static FigurePose OnBack()
    {
        return new FigurePose(Skeleton.Human).With(p =>
        {
            p.Pelvis(new(0.02f, -0.84f, -0.52f), -88, 4, 0);
            p.Trunk(-4, 6, 3);
            p[Bone.Neck] = Engine.Rotations.Euler(4, 26, 0);
            // One leg straight and one hand on the chest: with all four spread he would lie there like a frog.
            // A knee in the air looks as if he sat.
            p.Foot(-1, 0.17f, 0.5f, 16, 76);
            p.Foot(1, 0.2f, 0.36f, 40, 60, kneeOut: 85);
            p.Rests = 1;
            p.Arm(-1, -4, 74, 34, -90);
            // The hand is placed from the chest's own position, so this has to come after the
            // pelvis and trunk. It then stays on the chest if the angles above are changed.
            p.Reach(1, p.World(Bone.Chest).Place + new Vector3(-0.04f, 0.17f, 0.06f), new Vector3(1, 0.1f, 0.4f), new Vector3(-1, -0.1f, 0), -Vector3.UnitZ);
        });
    }

    /// <summary>The other leg apart and both arms flung out, so that not all the dead lie alike.</summary>
    private static FigurePose OnBackOther() => OnBack().With(p =>
    {
        // Pelvis, trunk and Rests stay as OnBack sets them; the head turns to the other side, from
        // 26 to -40, and both feet and arms are set anew.
        p[Bone.Neck] = Engine.Rotations.Euler(4, -40, 0);
        p.Foot(-1, 0.34f, 0.47f, 30, 78);
        p.Foot(1, 0.06f, 0.52f, 8, 78);
        p.Arm(-1, -4, 112, 10, -90);
        p.Arm(1, -4, 34, 10, -90);
    });

    /// <param name="end">How he lies in the end.</param>
    private static PoseTrack FallBack(FigurePose end)
    {
        // The same stance that Hit starts from, with the arms hanging slightly bent.
        var stand = new FigurePose(Skeleton.Human).With(p =>
        {
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 5, 8, 20);
        });
        // The blow throws him as far as this.
        var lying = Thrown(end, 0.5f);
        // The throw backwards grows from key to key, 0.2 at 0.24 s, 0.42 at 0.42 s and the full
        // 0.5 from 0.56 s on, so he travels while he falls. The last two keys are the same pose
        // and let him lie still for 0.1 s.
        return new PoseTrack(drag: 0.025f)
            .Add(0, stand)
            .Add(0.06f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.05f, -0.07f), -8);
                p.Trunk(-34, 14, 4);
                p[Bone.Neck] = Engine.Rotations.Euler(26, 0, 0);
                p.Arm(-1, 50, 34, 55);
                p.Arm(1, 62, 26, 40);
            }))
            .Add(0.24f, Thrown(stand.With(p =>
            {
                p.Pelvis(new(0.01f, -0.36f, -0.3f), -20, 6);
                p.Trunk(12, 8, 0);
                p[Bone.Neck] = Engine.Rotations.Euler(-8, 10, 0);
                p.Foot(-1, 0.12f, 0.1f, 16);
                p.Foot(1, 0.1f, -0.02f, 14, 0, kneeOut: 12);
                p.Arm(-1, 62, 50, 30);
                p.Arm(1, 70, 44, 26);
            }), 0.2f))
            .Add(0.42f, Thrown(stand.With(p =>
            {
                p.Pelvis(new(0.02f, -0.82f, -0.5f), -46, 4);
                p.Trunk(20, 8, 0);
                p[Bone.Neck] = Engine.Rotations.Euler(16, 10, 0);
                p.Foot(-1, 0.17f, 0.2f, 26, 40);
                p.Foot(1, 0.12f, 0.04f, 20, 10, kneeOut: 20);
                p.Arm(-1, 40, 66, 24, -40);
                p.Arm(1, 44, 50, 22, -20);
            }), 0.42f))
            .Add(0.56f, lying.With(p => p[Bone.Neck] = Engine.Rotations.Euler(-14, 10, 0)))
            .Add(0.67f, lying.With(p =>
            {
                // Pelvis sets the place anew and so drops the shift that lying got from Thrown.
                // The distance is therefore written in: -0.52 from OnBack and -0.5 from the throw
                // make -1.02. Change it along with either. The hips are 0.02 higher than at rest,
                // a slight bounce before he settles.
                p.Pelvis(new(0.02f, -0.82f, -1.02f), -84, 4, 0);
                p.Trunk(3, 6, 3);
                p.Arm(1, 10, 44, 20, -60);
            }))
            .Add(0.92f, lying)
            .Add(1.02f, lying);
    }

    /// <summary>
    /// Moves a finished pose back by the given distance. Hips and both feet get the same shift;
    /// with the hips alone, the feet would stay behind and the legs would stretch. It adds to what
    /// is there, so it has to be applied after the pelvis and feet are set: hips at -0.3 thrown by
    /// 0.2 end at -0.5.
    /// </summary>
    private static FigurePose Thrown(FigurePose pose, float back) => pose.With(p =>
    {
        var way = new Vector3(0, 0, -back);
        p.Hips += way;
        p.Left = p.Left with { Ground = p.Left.Ground + way };
        p.Right = p.Right with { Ground = p.Right.Ground + way };
    });

    /// <summary>
    /// Goes down in two stages, to the knees by 0.48 s and then onto the face. Nothing is shifted
    /// by Thrown here; the way forward is in the poses, with the hips going from 0.14 in front when
    /// kneeling to 0.42 when lying.
    /// </summary>
    private static PoseTrack FallForward()
    {
        var stand = new FigurePose(Skeleton.Human).With(p =>
        {
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 5, 8, 20);
        });
        // Both feet are behind the hips with the heels up, so that the shins can lie on the
        // ground.
        var kneeling = stand.With(p =>
        {
            p.Pelvis(new(0, -0.47f, 0.14f), 8, 6);
            p.Trunk(22, 8, 4);
            p[Bone.Neck] = Engine.Rotations.Euler(28, 0, 0);
            p.Foot(-1, 0.12f, -0.24f, 8, -72);
            p.Foot(1, 0.12f, -0.28f, 8, -74);
            p.Arm(-1, 8, 10, 14);
            p.Arm(1, 14, 12, 20);
        });
        var lying = stand.With(p =>
        {
            // A pitch of 88 lays him face down, and the neck turns 52 to the side so that the face
            // doesn't point into the ground. One arm ends beyond the head and the other beside the
            // body.
            p.Pelvis(new(0, -0.845f, 0.42f), 88, 4);
            p.Trunk(-4, 5, 0);
            p[Bone.Neck] = Engine.Rotations.Euler(-8, 52, 0);
            p.Foot(-1, 0.2f, -0.48f, 20, -84);
            p.Foot(1, 0.14f, -0.42f, 14, -84, kneeOut: 24);
            p.Rests = 1;
            p.Arm(-1, 176, 24, 34, 90);
            p.Arm(1, -10, 24, 20, -90);
        });
        return new PoseTrack(drag: 0.025f)
            .Add(0, stand)
            .Add(0.12f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.04f, 0.05f), 8);
                p.Trunk(16, -8);
                p[Bone.Neck] = Engine.Rotations.Euler(-22, 0, 0);
                p.Arm(-1, -22, 26, 30);
                p.Arm(1, -18, 24, 40);
            }))
            .Add(0.48f, kneeling)
            .Add(0.66f, kneeling.With(p =>
            {
                // Sags a little further over 0.18 s, hips from -0.47 to -0.5 and trunk from 22 to
                // 30, so that he hangs on his knees for a moment before he tips over.
                p.Pelvis(new(0, -0.5f, 0.17f), 16, 5);
                p.Trunk(30, 8, 5);
            }))
            .Add(0.95f, lying.With(p =>
            {
                // Reaches the ground not quite flat, with the hips 0.045 higher and the pitch 10
                // short of the end. The trunk then goes to -9, past its final -4, and settles by
                // 1.3 s; the repeated last key holds him there.
                p.Pelvis(new(0, -0.8f, 0.4f), 78, 4);
                p.Trunk(8, 5, 0);
                p[Bone.Neck] = Engine.Rotations.Euler(-20, 30, 0);
            }))
            .Add(1.08f, lying.With(p => p.Trunk(-9, 5, 0)))
            .Add(1.3f, lying)
            .Add(1.4f, lying);
    }
}
