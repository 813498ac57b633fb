/*
 * Builds the human's fighting clips out of timed poses. Make first turns four stances into short
 * looping clips, then asks a builder for the PoseTrack of each blow, shot and reload and hands it
 * to the ClipMaker under a fixed name. A builder takes a pose from Stances, derives its other keys
 * from that with With, and puts the same stance at both ends, so that clips with the same stance
 * join without a jump. Side -1 is left and 1 is right; X grows to the right, Y upwards and Z
 * ahead, and times are in seconds.
 */
using System.Numerics;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Figures.Clips;

/// <summary>Blows, shots and reloading. Each blow winds up, lands at about two fifths, swings through and comes back to guard.</summary>
internal static class HumanFights
{
    /// <summary>
    /// An iterator: no clip is built before the caller asks for it, and going through the result
    /// twice builds them twice.
    /// </summary>
    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        foreach (var (name, stance) in new (string, Func<float, FigurePose>)[]
        {
            ("FistReady", Stances.Fists), ("ClubReady", Stances.Club), ("PistolReady", Stances.Pistol), ("RifleReady", Stances.Rifle),
        })
        {
            // The sine makes one full turn in the clip's 2.4 s, so the breath is 0 at both ends
            // and the loop closes; it is 1 at 0.6 s and -1 at 1.8 s. The length stands here twice
            // and has to be changed in both places.
            yield return make.Make(name, 2.4f, true, t => stance(MathF.Sin(MathF.Tau * t / 2.4f)));
        }
        yield return make.Keys("Punch1", Cross());
        yield return make.Keys("Punch2", Hook());
        yield return make.Keys("Club1", SwingLeft());
        yield return make.Keys("Club2", SwingRight());
        yield return make.Keys("Club3", Overhead());
        yield return make.Keys("Shove", Shove());
        // Against the stance's (0.05, 1.36, 0.42) the hand is thrown 4 cm up and 6 cm back, with
        // the pistol tipped by 22 degrees.
        yield return make.Keys("PistolShot", Shot(Stances.Pistol(), new(0.05f, 1.4f, 0.36f), 22, 0.4f));
        // A long gun tips far less, by 7 degrees, and goes 5 cm back and 1 cm up from the stance.
        yield return make.Keys("RifleShot", Shot(Stances.Rifle(), new(0.135f, 1.3f, 0.12f), 7, 0.35f));
        yield return make.Keys("ShotgunShot", Pump());
        yield return make.Keys("PistolReload", ReloadPistol());
        yield return make.Keys("RifleReload", ReloadRifle());
        yield return make.Keys("ShotgunReload", ReloadShotgun());
    }

    /// <summary>
    /// A straight right: the hips wind up to 38 degrees and turn through to -18, while the fist
    /// goes from 0.02 to 0.72 ahead between 0.13 and 0.24 s. Each key is derived from the guard and
    /// not from the key before, so whatever a key doesn't set is back in guard there.
    /// </summary>
    private static PoseTrack Cross()
    {
        var guard = Stances.Fists();
        return new PoseTrack(drag: 0.018f)
            .Add(0, guard)
            .Add(0.13f, guard.With(p =>
            {
                p.Pelvis(new(0.02f, -0.1f, -0.06f), 2, 38);
                p.Trunk(6, 16);
                p.Face(2);
                p.Reach(1, new(0.24f, 1.25f, 0.02f), new(1, -0.4f, -1), new(-0.1f, 0.3f, 1), new(-0.4f, 0.9f, 0));
            }))
            .Add(0.24f, guard.With(p =>
            {
                p.Pelvis(new(-0.01f, -0.12f, 0.14f), 8, -18);
                p.Trunk(14, -26);
                p.Face(4);
                // The front foot steps from the guard's 0.17 to 0.24. The next key has to repeat
                // both feet, or they would already slide home while the arm is still out.
                p.Foot(-1, 0.12f, 0.24f, -2);
                p.Foot(1, 0.14f, -0.2f, 10, -35);
                p.Reach(1, new(0.03f, 1.4f, 0.72f), new(1, -0.3f, 0), new(0, 0, 1), new(-1, 0.2f, 0));
                p.Reach(-1, new(-0.17f, 1.33f, 0.26f), new(-0.7f, -1, -0.3f), new(0.25f, 0.9f, 0.2f), new(0.4f, 0.2f, -0.7f));
            }))
            .Add(0.31f, guard.With(p =>
            {
                // Barely moves on from the key before, which gives the blow a moment of weight.
                // The left hand isn't set, so it is back in guard here, ahead of the right.
                p.Pelvis(new(-0.01f, -0.12f, 0.15f), 8, -20);
                p.Trunk(15, -28);
                p.Face(4);
                p.Foot(-1, 0.12f, 0.24f, -2);
                p.Foot(1, 0.14f, -0.2f, 10, -35);
                p.Reach(1, new(0.01f, 1.37f, 0.7f), new(1, -0.3f, 0), new(-0.1f, 0, 1), new(-1, 0.2f, 0));
            }))
            .Add(0.6f, guard);
    }

    /// <summary>
    /// A left hook: the hips go from -8 to 40 and on to 46 degrees, and the hand comes round from
    /// 0.38 on the left, over the middle, to 0.24 on the right. The last key before the guard
    /// leaves the right hand out, so that one is home first.
    /// </summary>
    private static PoseTrack Hook()
    {
        var guard = Stances.Fists();
        return new PoseTrack(drag: 0.018f)
            .Add(0, guard)
            .Add(0.13f, guard.With(p =>
            {
                p.Pelvis(new(-0.03f, -0.12f, 0), 6, -8, -3);
                p.Trunk(12, -26, -8);
                p.Face(3);
                p.Reach(-1, new(-0.38f, 1.2f, 0.1f), new(-1, -0.4f, -0.6f), new(-0.1f, 0.3f, 1), new(0.4f, 0.9f, 0));
            }))
            .Add(0.25f, guard.With(p =>
            {
                p.Pelvis(new(0.03f, -0.09f, 0.08f), 6, 40, 2);
                p.Trunk(10, 28, 5);
                p.Face(3);
                p.Foot(-1, 0.12f, 0.17f, -28, -30);
                p.Reach(-1, new(0.08f, 1.42f, 0.56f), new(-1, 0.15f, 0.3f), new(0.9f, 0, 0.4f), new(0.1f, 1, -0.2f));
                p.Reach(1, new(0.19f, 1.32f, 0.14f), new(0.7f, -1, -0.3f), new(-0.25f, 0.9f, 0.2f), new(-0.4f, 0.2f, -0.7f));
            }))
            .Add(0.33f, guard.With(p =>
            {
                p.Pelvis(new(0.03f, -0.09f, 0.08f), 6, 46, 2);
                p.Trunk(10, 34, 5);
                p.Face(3);
                p.Foot(-1, 0.12f, 0.17f, -28, -30);
                p.Reach(-1, new(0.24f, 1.36f, 0.42f), new(-1, 0.1f, 0.4f), new(1, 0, -0.1f), new(0, 1, -0.2f));
            }))
            .Add(0.62f, guard);
    }

    /// <summary>Both palms, and the whole weight behind them; it lands after 0.3 s.</summary>
    private static PoseTrack Shove()
    {
        var guard = Stances.Fists();
        return new PoseTrack(drag: 0.018f)
            .Add(0, guard)
            .Add(0.18f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.14f, -0.1f), 8, 6);
                p.Trunk(14, -4);
                p.Face(2);
                // Both hands share one line: multiplying X by the side mirrors the place and the
                // directions, so left gets -0.2 where right gets 0.2.
                foreach (var side in (int[])[-1, 1]) p.Reach(side, new(side * 0.2f, 1.24f, 0.16f), new(side, -0.6f, -0.8f), new(0, 0.9f, 0.3f), new(-side, 0.1f, 0));
            }))
            .Add(0.3f, Pushed(0.66f))
            .Add(0.42f, Pushed(0.68f))
            .Add(0.8f, guard);

        // The two keys at 0.3 and 0.42 s differ only in how far the hands are out, 0.66 and 0.68.
        // The body stays planted for that time and the arms push on by 2 cm, instead of springing
        // back at once.
        FigurePose Pushed(float reach) => guard.With(p =>
        {
            p.Pelvis(new(0, -0.12f, 0.2f), 12, 2);
            p.Trunk(18, -2);
            p.Face(2);
            p.Foot(-1, 0.13f, 0.36f, -2);
            p.Foot(1, 0.14f, -0.2f, 16, -42);
            foreach (var side in (int[])[-1, 1]) p.Reach(side, new(side * 0.15f, 1.36f, reach), new(side, -0.5f, 0), new(side * 0.1f, 0.85f, 0.4f), new(-side, 0.1f, 0));
        });
    }

    /// <summary>
    /// The club goes from right to left: the hand starts at 0.5 on the right and slightly behind,
    /// is furthest ahead at 0.3 s, and ends 0.36 to the left. Hips and trunk turn the same way,
    /// from 42 and 34 degrees to -40 and -42.
    /// </summary>
    private static PoseTrack SwingLeft()
    {
        var guard = Stances.Club();
        return new PoseTrack(drag: 0.022f)
            .Add(0, guard)
            .Add(0.2f, guard.With(p =>
            {
                p.Pelvis(new(0.04f, -0.1f, -0.08f), 0, 42, 2);
                p.Trunk(2, 34, 6);
                p.Face(4);
                p.Foot(-1, 0.12f, 0.2f, -2, 0, 0.02f);
                p.Reach(1, new(0.5f, 1.42f, -0.2f), new(0.5f, -0.4f, -1), new(0.6f, 0.2f, -0.3f), new(-0.1f, 0.8f, -0.9f));
                p.Reach(-1, new(-0.02f, 1.3f, 0.5f), new(-1, -0.5f, 0.2f), new(0.5f, 0.2f, 0.8f), new(0.2f, 0.9f, -0.3f));
            }))
            .Add(0.3f, guard.With(p =>
            {
                p.Pelvis(new(-0.01f, -0.13f, 0.12f), 6, -6, 0);
                p.Trunk(12, -10, 0);
                p.Face(6);
                p.Foot(-1, 0.13f, 0.34f, -6);
                p.Foot(1, 0.14f, -0.2f, 20, -25);
                p.Reach(1, new(0.24f, 1.2f, 0.56f), new(1, -0.3f, -0.1f), new(0.3f, -0.1f, 0.9f), new(0.75f, 0.05f, 0.7f));
                p.Reach(-1, new(-0.34f, 1.15f, 0.18f), new(-1, -0.4f, -0.6f), new(0, 0, 1), new(0, 1, 0));
            }))
            .Add(0.4f, guard.With(p =>
            {
                p.Pelvis(new(-0.03f, -0.14f, 0.16f), 8, -34, -2);
                p.Trunk(14, -36, -4);
                p.Face(6);
                p.Foot(-1, 0.13f, 0.34f, -6);
                p.Foot(1, 0.14f, -0.2f, 8, -40);
                p.Reach(1, new(-0.27f, 1.1f, 0.5f), new(0.6f, -0.8f, 0.5f), new(-0.9f, -0.1f, 0.3f), new(-0.6f, -0.05f, 0.8f));
                p.Reach(-1, new(-0.46f, 1.1f, -0.1f), new(-1, -0.3f, -0.8f), new(-0.3f, -0.4f, 0.6f), new(0, 1, 0));
            }))
            .Add(0.5f, guard.With(p =>
            {
                p.Pelvis(new(-0.03f, -0.13f, 0.15f), 8, -40, -2);
                p.Trunk(13, -42, -4);
                p.Face(6);
                p.Foot(-1, 0.13f, 0.34f, -6);
                p.Foot(1, 0.14f, -0.2f, 8, -40);
                p.Reach(1, new(-0.36f, 1.14f, 0.3f), new(0.4f, -0.8f, 0.7f), new(-1, 0.1f, -0.2f), new(-0.8f, 0.4f, -0.5f));
                p.Reach(-1, new(-0.45f, 1.1f, -0.12f), new(-1, -0.3f, -0.8f), new(-0.3f, -0.4f, 0.6f), new(0, 1, 0));
            }))
            .Add(0.68f, guard.With(p =>
            {
                // The front foot comes home from 0.34 by way of 0.25, where it is 5 cm off the
                // ground. Without this key it would slide back to the guard's 0.17.
                p.Pelvis(new(0, -0.1f, 0.05f), 5, 0, 0);
                p.Foot(-1, 0.12f, 0.25f, -2, 0, 0.05f);
            }))
            .Add(0.85f, guard);
    }

    /// <summary>
    /// The way back of SwingLeft: it winds up on the left, near where that one ends, and carries
    /// the hand from -0.3 to 0.58. Changing where either swing ends or starts changes how well they
    /// follow each other.
    /// </summary>
    private static PoseTrack SwingRight()
    {
        var guard = Stances.Club();
        return new PoseTrack(drag: 0.022f)
            .Add(0, guard)
            .Add(0.2f, guard.With(p =>
            {
                p.Pelvis(new(-0.03f, -0.1f, -0.03f), 4, -24, -2);
                p.Trunk(8, -40, -4);
                p.Face(4);
                p.Foot(1, 0.14f, -0.2f, 20, -20);
                p.Reach(1, new(-0.3f, 1.42f, 0.22f), new(0.5f, -0.2f, 1), new(-0.9f, 0.3f, -0.2f), new(-0.5f, 0.6f, -0.7f));
                p.Reach(-1, new(-0.36f, 1.12f, 0.1f), new(-1, -0.3f, -0.8f), new(0.2f, 0, 1), new(0, 1, 0));
            }))
            .Add(0.31f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.13f, 0.1f), 8, 14, 0);
                p.Trunk(14, 4, 0);
                p.Face(6);
                p.Foot(-1, 0.13f, 0.26f, -4);
                p.Reach(1, new(0.06f, 1.22f, 0.62f), new(1, -0.2f, 0.2f), new(0.1f, -0.1f, 1), new(-0.8f, 0, 0.7f));
                p.Reach(-1, new(-0.4f, 1.15f, -0.05f), new(-1, -0.3f, -0.8f), new(0, -0.2f, 0.8f), new(0, 1, 0));
            }))
            .Add(0.41f, guard.With(p =>
            {
                p.Pelvis(new(0.03f, -0.13f, 0.08f), 6, 42, 3);
                p.Trunk(10, 34, 5);
                p.Face(6);
                p.Foot(-1, 0.13f, 0.26f, -4);
                p.Reach(1, new(0.58f, 1.12f, 0.3f), new(0.3f, -0.6f, -1), new(0.9f, -0.2f, 0.3f), new(0.75f, -0.05f, 0.65f));
                p.Reach(-1, new(-0.2f, 1.2f, 0.3f), new(-1, -0.5f, -0.2f), new(0.3f, 0.3f, 0.8f), new(0, 1, 0));
            }))
            .Add(0.52f, guard.With(p =>
            {
                p.Pelvis(new(0.03f, -0.12f, 0.06f), 5, 48, 3);
                p.Trunk(9, 40, 5);
                p.Face(6);
                p.Foot(-1, 0.13f, 0.26f, -4);
                p.Reach(1, new(0.56f, 1.16f, 0.02f), new(0.3f, -0.5f, -1), new(0.9f, 0, -0.4f), new(0.7f, 0.4f, -0.7f));
                p.Reach(-1, new(-0.16f, 1.2f, 0.34f), new(-1, -0.5f, -0.2f), new(0.3f, 0.3f, 0.8f), new(0, 1, 0));
            }))
            .Add(0.82f, guard);
    }

    /// <summary>
    /// Straight down: the hand falls from 1.78 to 0.82 between 0.26 and 0.46 s, while the trunk
    /// goes from 14 degrees back to 38 forward.
    /// </summary>
    private static PoseTrack Overhead()
    {
        var guard = Stances.Club();
        return new PoseTrack(drag: 0.02f)
            .Add(0, guard)
            .Add(0.26f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.03f, -0.08f), -6, 20, 0);
                p.Trunk(-14, 14, 0);
                p.Face(0);
                p.Foot(-1, 0.12f, 0.2f, -2, 10, 0.05f);
                // The left hand isn't reached for separately: Hold ties it to the club, at a point
                // 11 cm below the right hand. Club sets no Hold, so each of these keys has to; it
                // is 0.9 here, 1 through the blow and 0.6 as the grip loosens.
                p.Reach(1, new(0.2f, 1.78f, -0.02f), new(1, 0.4f, 0.3f), new(-0.2f, 0.5f, -0.8f), new(0.05f, 0.1f, -1));
                (p.Hold, p.HoldAt) = (0.9f, new(0, -0.11f, 0));
            }))
            .Add(0.38f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.16f, 0.14f), 16, 4, 0);
                p.Trunk(30, -6, 0);
                p.Face(14);
                p.Foot(-1, 0.13f, 0.36f, -4);
                p.Foot(1, 0.14f, -0.2f, 22, -30);
                p.Reach(1, new(0.08f, 1.14f, 0.66f), new(1, -0.3f, 0), new(0, -0.95f, 0.4f), new(0, 0.3f, 1));
                (p.Hold, p.HoldAt) = (1, new(0, -0.11f, 0));
            }))
            .Add(0.46f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.21f, 0.15f), 20, 2, 0);
                p.Trunk(38, -8, 0);
                p.Face(18);
                p.Foot(-1, 0.13f, 0.36f, -4);
                p.Foot(1, 0.14f, -0.2f, 22, -36);
                p.Reach(1, new(0.06f, 0.82f, 0.6f), new(1, -0.2f, 0), new(0, -0.9f, -0.2f), new(0, -0.35f, 1));
                (p.Hold, p.HoldAt) = (1, new(0, -0.11f, 0));
            }))
            .Add(0.58f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.2f, 0.14f), 18, 4, 0);
                p.Trunk(34, -6, 0);
                p.Face(14);
                p.Foot(-1, 0.13f, 0.36f, -4);
                p.Foot(1, 0.14f, -0.2f, 22, -36);
                p.Reach(1, new(0.08f, 0.86f, 0.58f), new(1, -0.2f, 0), new(0, -0.9f, -0.1f), new(0, -0.25f, 1));
                (p.Hold, p.HoldAt) = (0.6f, new(0, -0.11f, 0));
            }))
            .Add(0.78f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.1f, 0.05f), 6, 14, 0);
                p.Foot(-1, 0.12f, 0.26f, -2, 0, 0.05f);
            }))
            .Add(0.95f, guard);
    }

    /// <summary>The kick goes through wrist, shoulder and trunk, and is worked off more slowly than it came.</summary>
    private static PoseTrack Shot(FigurePose stance, Vector3 kicked, float rise, float length)
    {
        // The direction of the barrel at the height of the kick: straight ahead, tipped upwards by
        // the rise.
        var up = Vector3.Transform(Vector3.UnitZ, Engine.Rotations.Euler(-rise, 0, 0));
        // The kick is there after 0.045 s. At 45 percent of the length the arms are back in the
        // stance and only the chest still nods the other way; for 0.4 s that is at 0.18 s. The
        // length must be over 0.1, or this key would no longer come after the kick.
        return new PoseTrack(drag: 0.006f)
            .Add(0, stance)
            .Add(0.045f, stance.With(p =>
            {
                // Multiplied onto the chest, and added to the hips below, so that the same kick
                // works on top of whichever stance is given.
                p[Bone.Chest] *= Engine.Rotations.Euler(-8, 3, 0);
                p.Hips += new Vector3(0, -0.01f, -0.035f);
                p.Face(0);
                p.Reach(1, kicked, new(1, -0.7f, -0.1f), up, Vector3.UnitY);
            }))
            .Add(length * 0.45f, stance.With(p => p[Bone.Chest] *= Engine.Rotations.Euler(1.5f, 0, 0)))
            .Add(length, stance);
    }

    /// <summary>
    /// The shotgun kicks twice as hard at the chest as Shot does, 16 degrees against 8, and then
    /// the left hand works the slide.
    /// </summary>
    private static PoseTrack Pump()
    {
        var stance = Stances.Rifle();
        // The gun lowered for pumping. The same pose stands before and after the pull, so only the
        // left hand moves between 0.3 and 0.54 s: its place on the barrel goes from 0.33 to 0.2
        // and back, 0.12 s each way.
        var low = stance.With(p => p.Reach(1, new(0.15f, 1.22f, 0.15f), new(1, -0.5f, -0.2f), new(-0.08f, 0.2f, 1), Vector3.UnitY));
        return new PoseTrack(drag: 0.008f)
            .Add(0, stance)
            .Add(0.05f, stance.With(p =>
            {
                p[Bone.Chest] *= Engine.Rotations.Euler(-16, 6, 0);
                p.Hips += new Vector3(0, -0.02f, -0.08f);
                p.Face(0);
                p.Reach(1, new(0.14f, 1.33f, 0.08f), new(1, -0.5f, -0.2f), new(0, 0.3f, 1), Vector3.UnitY);
            }))
            .Add(0.3f, low)
            .Add(0.42f, low.With(p => p.HoldAt = Stances.Barrel - new Vector3(0, 0, 0.13f)))
            .Add(0.54f, low)
            .Add(0.8f, stance);
    }

    /// <summary>
    /// The left hand lets go, fetches something at the belt and pushes it up into the tilted
    /// pistol.
    /// </summary>
    private static PoseTrack ReloadPistol()
    {
        var stance = Stances.Pistol();
        var tilted = stance.With(p =>
        {
            p.Trunk(8, 2);
            p.Face(20, -4);
            p.Reach(1, new(0.12f, 1.28f, 0.32f), new(1, -0.8f, -0.1f), new(-0.35f, 0.45f, 0.8f), new(0.35f, 0.85f, -0.3f));
            // The stance holds the pistol with both hands. Hold has to be 0 before the left hand
            // can go its own way, and the poses derived from this one inherit that; the last key
            // brings the grip back.
            p.Hold = 0;
            p.Reach(-1, new(-0.06f, 1.17f, 0.3f), new(-0.8f, -1, 0), new(0.5f, 0.6f, 0.3f), new(0.2f, 0.4f, 0.9f));
        });
        var belt = tilted.With(p =>
        {
            p.Face(26, -14);
            p.Reach(-1, new(-0.22f, 0.98f, 0.08f), new(-1, -0.1f, -0.6f), new(0.2f, -1, 0.1f), new(0.4f, 0, 0.8f));
        });
        // The hand stays at the belt from 0.45 to 0.58 s while the trunk moves a little, so the
        // figure doesn't freeze. At 0.92 s the hand is 7 cm higher than in the tilted pose on
        // either side, which is the push.
        return new PoseTrack(drag: 0.02f)
            .Add(0, stance)
            .Add(0.2f, tilted)
            .Add(0.45f, belt)
            .Add(0.58f, belt.With(p => p.Trunk(10, 3)))
            .Add(0.84f, tilted)
            .Add(0.92f, tilted.With(p => p.Reach(-1, new(-0.02f, 1.24f, 0.34f), new(-0.8f, -1, 0), new(0.5f, 0.6f, 0.3f), new(0.2f, 0.4f, 0.9f))))
            .Add(1.02f, tilted)
            .Add(1.3f, stance);
    }

    private static PoseTrack ReloadRifle()
    {
        var stance = Stances.Rifle();
        var tilted = stance.With(p =>
        {
            p.Trunk(10, 8);
            p.Face(24, -4);
            p.Reach(1, new(0.17f, 1.16f, 0.18f), new(1, -0.6f, -0.4f), new(-0.25f, 0.45f, 0.85f), new(0.3f, 0.85f, -0.3f));
            (p.Hold, p.HoldAt) = (1, new(0, -0.04f, 0.14f));
        });
        var belt = tilted.With(p =>
        {
            // The tilted pose ties the left hand to the gun, so the tie must be undone here for
            // the reach to the belt to count.
            p.Hold = 0;
            p.Face(30, -14);
            p.Reach(-1, new(-0.23f, 0.97f, 0.08f), new(-1, -0.1f, -0.6f), new(0.2f, -1, 0.1f), new(0.4f, 0, 0.8f));
        });
        // The left hand pulls down by 6 cm, rests at the belt from 0.65 to 0.8 s, and comes back
        // from below the same way. From 1.4 to 1.5 s it draws back 8 cm along the gun, from 0.08
        // to 0, before it returns to the barrel.
        return new PoseTrack(drag: 0.02f)
            .Add(0, stance)
            .Add(0.25f, tilted)
            .Add(0.35f, tilted.With(p => p.HoldAt = new(0, -0.1f, 0.16f)))
            .Add(0.65f, belt)
            .Add(0.8f, belt)
            .Add(1.1f, tilted.With(p => p.HoldAt = new(0, -0.1f, 0.16f)))
            .Add(1.2f, tilted)
            .Add(1.4f, tilted.With(p => p.HoldAt = new(0.03f, 0.02f, 0.08f)))
            .Add(1.5f, tilted.With(p => p.HoldAt = new(0.03f, 0.02f, 0)))
            .Add(1.9f, stance);
    }

    /// <summary>
    /// Goes to the belt twice, a quarter of a second each way. Another round is one more belt and
    /// tilted pair, with the later times moved on.
    /// </summary>
    private static PoseTrack ReloadShotgun()
    {
        var stance = Stances.Rifle();
        var tilted = stance.With(p =>
        {
            p.Trunk(10, 8);
            p.Face(24, -4);
            p.Reach(1, new(0.18f, 1.12f, 0.2f), new(1, -0.6f, -0.4f), new(-0.3f, 0.3f, 0.9f), new(0.5f, 0.8f, -0.1f));
            (p.Hold, p.HoldAt) = (1, new(0, -0.05f, 0.13f));
        });
        var belt = tilted.With(p =>
        {
            p.Hold = 0;
            p.Reach(-1, new(-0.2f, 1.0f, 0.12f), new(-1, -0.1f, -0.6f), new(0.2f, -1, 0.1f), new(0.4f, 0, 0.8f));
        });
        return new PoseTrack(drag: 0.02f)
            .Add(0, stance).Add(0.25f, tilted).Add(0.5f, belt).Add(0.75f, tilted).Add(1, belt).Add(1.25f, tilted).Add(1.6f, stance);
    }
}
