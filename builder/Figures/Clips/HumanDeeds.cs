/*
 * Builds the clips in which a human throws, rolls, climbs, jumps, crawls, slides or works at
 * something, as a lazy sequence of content files. Make is the entry: it takes finished tracks of
 * timed keys and hands them to make.Keys, or takes a pose as a function of time and hands it to
 * make.Make as a loop. The private methods supply those tracks and poses and keep no state between
 * calls. Clips that follow one another share a pose at the seam, so an Enter ends where its Loop
 * begins. In all of them side -1 is left and side 1 is right.
 */
using System.Numerics;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Figures.Clips;

/// <summary>
/// Throwing, rolling, and everything done to things in the world. The clips stay in place, since the game moves the figure.
/// </summary>
internal static class HumanDeeds
{
    /// <summary>
    /// Runs as an iterator, so a pose is computed when the caller asks for the next file. The names
    /// given here are the clips' identities; Enter, Loop and Exit are appended to the base name in
    /// the table below.
    /// </summary>
    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        // The three results are built together because the four throwing clips meet in them:
        // Prepare goes from ready to aiming, Aim sways about aiming, and Throw and Cancel both
        // start at aiming and end at ready.
        var (ready, aiming, thrown) = Throwing();
        yield return make.Keys("ThrowPrepare", new PoseTrack().Add(0, ready).Add(0.333f, aiming));
        // One full sine turn fits into the 1.6 s, so the hips are at the same height at both ends
        // and the loop has no jump. At 0.4 s they are 0.006 above the aiming pose, at 1.2 s as
        // much below it.
        yield return make.Make("ThrowAim", 1.6f, true, t => aiming.With(p => p.Hips += new Vector3(0, MathF.Sin(MathF.Tau * t / 1.6f) * 0.006f, 0)));
        yield return make.Keys("Throw", thrown);
        yield return make.Keys("ThrowCancel", new PoseTrack().Add(0, aiming).Add(0.35f, ready));
        yield return make.Keys("Roll", Roll());

        // Each row holds a name, the pose at the seam, and the work as a function of rounds, where
        // 0 to 1 is one loop. The second entry has to equal the third at 0, or the figure jumps
        // between Enter, Loop and Exit. The axe takes its seam from the track itself, and turns
        // rounds back into seconds with the factor 1.1.
        foreach (var (name, bent, work) in new (string, FigurePose, Func<float, FigurePose>)[]
        {
            ("Search", Kneel(0), Kneel), ("Open", Handle(0), Handle), ("Axe", Chopping().At(0, Skeleton.Human), t => Chopping().At(t * 1.1f, Skeleton.Human)),
        })
        {
            // The axe's length has to stay equal to the length of the Chopping track. At 0.55 s
            // the loop passes 0.55 / 1.1 = 0.5 rounds, and the row above makes 0.55 s of it again.
            // Another length here would play the chop faster or slower.
            var (length, upright) = (name == "Search" ? 1.4f : 1.1f, Upright());
            yield return make.Keys(name + "Enter", new PoseTrack().Add(0, upright).Add(0.4f, bent));
            yield return make.Make(name + "Loop", length, true, t => work(t / length));
            yield return make.Keys(name + "Exit", new PoseTrack().Add(0, bent).Add(0.4f, upright));
        }

        yield return make.Keys("LadderEnter", new PoseTrack().Add(0, Upright()).Add(0.45f, Ladder(0)));
        // Ladder can be passed as it is because the loop lasts one second, so seconds and rounds
        // are the same number. Any other length needs a division, as in SlideLoop.
        yield return make.Make("LadderLoop", 1, true, Ladder);
        yield return make.Keys("LadderExit", new PoseTrack().Add(0, Ladder(0)).Add(0.45f, Upright()));
        yield return make.Keys("Climb", Climb());
        yield return make.Keys("Jump", Jump());
        yield return make.Keys("Crawl", Crawl());
        yield return make.Keys("SlideEnter", new PoseTrack().Add(0, Upright()).Add(0.4f, Slide(0)));
        yield return make.Make("SlideLoop", 0.6f, true, t => Slide(t / 0.6f));
        // Getting up passes through a crouch at 0.22 s, with the hips 0.34 low and the trunk bent
        // forward, where a straight blend from sitting to standing would have no such step.
        yield return make.Keys("SlideExit", new PoseTrack(drag: 0.015f).Add(0, Slide(0)).Add(0.22f, Upright().With(p =>
        {
            p.Pelvis(new(0, -0.34f, 0.02f), 18);
            p.Trunk(24);
            p.Face(8);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 28, 24, 30);
        })).Add(0.5f, Upright()));
    }

    /// <summary>
    /// The neutral stance from which most deeds start and to which they return. The hips sit 0.018
    /// below their rest height; a pose that sets the pelvis anew has to repeat that number to match
    /// it, as the end of Roll does.
    /// </summary>
    public static FigurePose Upright() => new FigurePose(Skeleton.Human).With(p =>
    {
        p.Hips = new Vector3(0, -0.018f, 0);
        foreach (var side in (int[])[-1, 1]) p.Arm(side, 4, 7, 16, 14, 8);
    });

    /// <summary>
    /// Aiming and released are both made from ready, so whatever they don't set stays as it is
    /// there. The throw itself is the turn between them: the pelvis goes from 46 to -16 degrees and
    /// the trunk from 30 to -26, while the right hand comes from behind the body to the front.
    /// </summary>
    private static (FigurePose Ready, FigurePose Aiming, PoseTrack Thrown) Throwing()
    {
        var ready = Stances.Ready().With(p =>
        {
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 12, 9, 30, 12, 8);
        });
        var aiming = ready.With(p =>
        {
            p.Pelvis(new(0.03f, -0.11f, -0.12f), -4, 46, 3);
            p.Trunk(-8, 30, 8);
            p.Face(-4);
            p.Reach(1, new(0.42f, 1.36f, -0.34f), new(0.6f, -0.5f, -0.6f), new(0.1f, 0.9f, -0.4f), new(-0.7f, 0.3f, 0.6f));
            p.Reach(-1, new(-0.08f, 1.5f, 0.58f), new(-1, -0.8f, 0), new(0.2f, 0.3f, 1), new(0.6f, 0.8f, 0));
        });
        var released = ready.With(p =>
        {
            p.Pelvis(new(-0.02f, -0.12f, 0.16f), 8, -16, -2);
            p.Trunk(16, -26, -4);
            p.Face(0);
            p.Foot(-1, 0.13f, 0.34f, -4);
            p.Foot(1, 0.14f, -0.2f, 14, -42);
            p.Reach(1, new(0.12f, 1.66f, 0.5f), new(1, 0.2f, 0), new(-0.1f, 0.35f, 0.9f), new(-0.9f, 0.3f, 0));
            p.Reach(-1, new(-0.36f, 1.1f, 0.02f), new(-1, -0.3f, -0.8f), new(0, -0.4f, 0.7f), new(0, 1, 0));
        });
        var thrown = new PoseTrack(drag: 0.02f)
            .Add(0, aiming)
            .Add(0.1f, aiming.With(p =>
            {
                // Winds up a little further before the throw, from 46 to 50 degrees, and lifts the
                // left foot by 0.05 so that it can step from here to its place in released.
                p.Pelvis(new(0.04f, -0.13f, -0.13f), -4, 50, 3);
                p.Foot(-1, 0.12f, 0.26f, -2, 8, 0.05f);
            }))
            .Add(0.25f, released)
            .Add(0.36f, released.With(p =>
            {
                // The follow-through: the right hand crosses to the left side and drops from 1.66
                // to 1.02, and the trunk bends past its angle at the release. The next key eases
                // this back before the return to ready.
                p.Pelvis(new(-0.02f, -0.16f, 0.18f), 14, -26, -2);
                p.Trunk(28, -34, -4);
                p.Reach(1, new(-0.16f, 1.02f, 0.5f), new(1, -0.2f, 0.2f), new(-0.4f, -0.8f, 0.3f), new(-0.7f, 0.1f, 0.5f));
            }))
            .Add(0.5f, released.With(p =>
            {
                p.Pelvis(new(-0.02f, -0.14f, 0.16f), 12, -20, -2);
                p.Trunk(24, -28, -4);
                p.Reach(1, new(-0.14f, 0.98f, 0.42f), new(1, -0.2f, 0), new(-0.3f, -0.9f, 0.2f), new(-0.7f, 0.1f, 0.5f));
            }))
            .Add(0.867f, ready);
        return (ready, aiming, thrown);
    }

    /// <summary>Down in 0.13 s, once over head and back, up in the last 0.15 s.</summary>
    private static PoseTrack Roll()
    {
        // Starting and ending on the same stance lets the roll join other clips made from Upright.
        var stand = Upright();
        var track = new PoseTrack(drag: 0.008f)
            .Add(0, stand)
            .Add(0.13f, stand.With(p =>
            {
                // The feet are planted here and the legs get their tucked angles as well. The next
                // key sets FreeLegs, so the angles are already near what it asks for when it takes
                // over.
                p.Pelvis(new(0, -0.38f, 0.1f), 26);
                p.Trunk(44);
                p[Bone.Neck] = Engine.Rotations.Euler(16, 0, 0);
                p.Foot(-1, 0.12f, 0.12f, 4, -20);
                p.Foot(1, 0.12f, -0.26f, 8, -50);
                Hands(p, 62, 26);
                Tuck(p, 100, 110);
            }));
        for (var i = 0; i <= 4; i++)
        {
            // Five keys at 0.3, 0.47, 0.64, 0.81 and 0.98 s carry the pitch through 60, 127, 194,
            // 261 and 328 degrees. Steps of 67 stay well under half a turn, so forward is also the
            // shorter way from each key to the next; far fewer keys would lose that.
            var (turn, t) = (60 + i * 67, 0.3f + i * 0.17f);
            track.Add(t, stand.With(p =>
            {
                p.Pelvis(new(0, -0.6f, 0), turn);
                p.Trunk(62);
                p[Bone.Neck] = Engine.Rotations.Euler(34, 0, 0);
                (p.FreeLegs, p.Rests) = (1, 1);
                // The first key folds the knees less, at 80 against 128, to ease in from the
                // crouch, and the last one already brings the thighs back to the 100 used in the
                // crouch that follows.
                Tuck(p, i == 4 ? 100 : 112, i == 0 ? 80 : 128);
                Hands(p, 70, 62);
            }));
        }
        return track
            .Add(1.17f, stand.With(p =>
            {
                // The pitch is counted on past the full turn: 378 is an 18 degree lean forward
                // after one whole roll, and the closing key at 360 is upright again.
                p.Pelvis(new(0, -0.36f, 0.03f), 378);
                p.Trunk(28);
                p.Face(8);
                p.Foot(-1, 0.12f, 0.16f, 4);
                p.Foot(1, 0.12f, -0.22f, 8, -45);
                Hands(p, 30, 40);
                Tuck(p, 100, 110);
            }))
            .Add(1.333f, stand.With(p => p.Pelvis(new(0, -0.018f, 0), 360)));

        static void Tuck(FigurePose p, float raise, float bend)
        {
            // The side term sets the thighs 12 degrees apart, so a raise of 100 gives 94 on the
            // left and 106 on the right.
            foreach (var side in (int[])[-1, 1]) p.Leg(side, raise + side * 6, bend, 8, 30);
        }

        static void Hands(FigurePose p, float raise, float bend)
        {
            foreach (var side in (int[])[-1, 1]) p.Arm(side, raise, 12, bend, 20);
        }
    }

    /// <summary>On one knee, both hands busy in something low.</summary>
    private static FigurePose Kneel(float round)
    {
        // Sine and cosine of a whole turn per round make the pose at 0 and at 1 the same, which is
        // what closes the loop.
        var (a, b) = (MathF.Sin(MathF.Tau * round), MathF.Cos(MathF.Tau * round));
        return Upright().With(p =>
        {
            p.Pelvis(new(0.02f + a * 0.008f, -0.5f, -0.06f), 10, 6);
            p.Foot(-1, 0.12f, 0.28f, 4);
            p.Foot(1, 0.11f, -0.3f, 6, -70);
            p.Trunk(30 + a * 3, a * 7, a * 2);
            // The head turns against the trunk, by -8 for its 7, so that the face stays on the
            // work while the shoulders swing.
            p.Face(38, -a * 8);
            // The hands circle out of step. At round 0 the left one is at its highest, 0.55, while
            // the right one is at 0.5; a quarter round later the left is at 0.5 and the right at
            // its lowest, 0.44.
            p.Reach(-1, new(-0.13f + a * 0.05f, 0.5f + b * 0.05f, 0.5f + a * 0.05f), new(-1, -0.2f, -0.3f), new(0.2f, -0.6f, 0.8f), new(0.7f, 0.6f, 0.2f));
            p.Reach(1, new(0.13f + b * 0.04f, 0.5f - a * 0.06f, 0.52f - b * 0.06f), new(1, -0.2f, -0.3f), new(-0.2f, -0.6f, 0.8f), new(-0.7f, 0.6f, 0.2f));
        });
    }

    /// <summary>Standing in front of a door or a machine, working at its handle.</summary>
    private static FigurePose Handle(float round)
    {
        // Repeats after one round, as in Kneel, so Handle(0) serves as the seam for Enter and
        // Exit.
        var (a, b) = (MathF.Sin(MathF.Tau * round), MathF.Cos(MathF.Tau * round));
        return Upright().With(p =>
        {
            p.Pelvis(new(0, -0.06f, 0.02f + a * 0.015f), 4, -6);
            p.Foot(-1, 0.11f, 0.12f, 4);
            p.Foot(1, 0.12f, -0.12f, 16);
            p.Trunk(12 + a * 3, -8 + a * 4);
            p.Face(22);
            // The right hand does the work, in an ellipse of 0.03 by 0.035 around the handle,
            // tilting as it goes. The left one moves just 0.02 to and fro, as a hand that
            // steadies.
            p.Reach(1, new(0.1f + b * 0.03f, 1.08f + a * 0.035f, 0.5f), new(1, -0.6f, -0.2f), new(-0.1f, 0.05f, 1), new(-0.5f * a, 1, 0));
            p.Reach(-1, new(-0.14f, 1.2f, 0.47f + b * 0.02f), new(-1, -0.7f, -0.2f), new(0.1f, 0.5f, 0.85f), new(0.8f, 0.5f, -0.2f));
        });
    }

    /// <summary>Both hands on the shaft, from over the right shoulder down into the wood.</summary>
    private static PoseTrack Chopping()
    {
        // Hold and HoldAt are set in the stance from which all the keys are made, so they stay the
        // same through the whole chop. The keys then place the right hand alone.
        var stance = Stances.Ready().With(p => (p.Hold, p.HoldAt) = (1, new(0, -0.16f, 0)));
        var low = stance.With(p =>
        {
            p.Pelvis(new(0, -0.13f, 0.05f), 10, 6);
            p.Trunk(22, -8);
            p.Face(14);
            p.Reach(1, new(0.06f, 1.08f, 0.6f), new(1, -0.4f, 0), new(-0.2f, -0.9f, 0.3f), new(-0.1f, 0.05f, 1));
        });
        // The first and the last key are the same pose, which closes the loop. The last time, 1.1
        // s, is also the length and the factor used in Make; change all three together.
        return new PoseTrack(loops: true, drag: 0.02f)
            .Add(0, low)
            .Add(0.16f, low.With(p => p.Trunk(20, -7)))
            .Add(0.62f, stance.With(p =>
            {
                // The top of the swing. Raising takes from 0.16 to 0.62 s and the blow from there
                // to 0.98 s, so the way down is the faster one.
                p.Pelvis(new(0.03f, -0.05f, -0.05f), -4, 34, 2);
                p.Trunk(-6, 26, 5);
                p.Face(8);
                p.Reach(1, new(0.32f, 1.66f, 0.02f), new(1, 0, 0.2f), new(0.1f, 0.5f, -0.7f), new(0.2f, 0.5f, -0.9f));
            }))
            .Add(0.98f, low.With(p =>
            {
                // The body sinks past the low pose on impact, hips at -0.15 against -0.13 and
                // trunk at 27 against 22, and settles back into it by 1.1 s. The right hand keeps
                // its place from low.
                p.Pelvis(new(0, -0.15f, 0.06f), 12, 5);
                p.Trunk(27, -10);
            }))
            .Add(1.1f, low);
    }

    /// <summary>One unit up a round, in two steps: hands and feet keep to their rungs while the body rises past them.</summary>
    private static FigurePose Ladder(float round)
    {
        // Twice the round, because one round holds two steps: the body sways to each side twice
        // and is back where it began at round 1.
        var beat = MathF.Cos(MathF.Tau * round * 2);
        var pose = Upright().With(p =>
        {
            p.Pelvis(new(beat * 0.03f, -0.04f, -0.05f), 4, 0, beat * 5);
            p.Trunk(2, beat * 6, -beat * 6);
            p.Face(-14);
        });
        foreach (var side in (int[])[-1, 1])
        {
            // The left hand goes with the right foot.
            var hand = Grasp(round * 2 + (side < 0 ? 0 : 0.5f));
            var foot = Grasp(round * 2 + (side < 0 ? 0.5f : 0));
            // A hand keeps around 1.6, from 1.75 when it takes a rung to 1.45 when it lets go, and
            // draws back by up to 0.08 while loose so that it clears the rungs. The foot below
            // does the same around 0.19.
            pose.Reach(side, new(side * 0.17f, 1.6f + hand.Height * 0.5f, 0.34f - hand.Loose * 0.08f), new(side, -0.8f, -0.3f), new(0, 0.6f, 0.8f), new(-side, 0.2f, 0.1f));
            pose.Foot(side, 0.11f, 0.16f - foot.Loose * 0.08f, 4, -12, 0.19f + foot.Height * 0.5f);
        }
        return pose;

        // Height and looseness of one grip over a step. For the first 0.6 of it the grip is firm
        // and sinks from 0.3 to -0.3; then it returns along a smooth curve. The firm part falls by
        // 1 a phase; halved by the caller and with two phases a round, that is one unit a round,
        // just what the figure rises, so the hand stays on its rung. With 0.6 above one half, the
        // two hands are never loose together.
        static (float Height, float Loose) Grasp(float phase)
        {
            const float Firm = 0.6f;
            // Wraps into 0 to 1, so the right hand's 1.5 at round 0.5 becomes 0.5.
            phase -= MathF.Floor(phase);
            if (phase < Firm) return (0.5f * Firm - phase, 0);
            var t = (phase - Firm) / (1 - Firm);
            // Meets the firm part at both ends: t = 0 gives -0.3 and t = 1 gives 0.3. Halfway, at
            // phase 0.8, the height is 0 and the looseness 1.
            return (-0.5f * Firm + Firm * t * t * (3 - 2 * t), MathF.Sin(MathF.PI * t));
        }
    }

    /// <summary>
    /// Hands on the edge above, up with a push, a foot over it, and standing. Made for a wall of two units, up which the
    /// game carries the figure evenly.
    /// </summary>
    private static PoseTrack Climb()
    {
        var stand = Upright();
        return new PoseTrack(drag: 0.015f)
            .Add(0, stand)
            .Add(0.18f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.2f, 0), 10);
                p.Trunk(16);
                p.Face(-26);
                // The height of the edge as seen from the figure, which sinks as the game lifts
                // him. Spread evenly over 1.2 s, two units are 0.3 at 0.18 s, and 0.3 + 1.72 is
                // about 2. The later keys agree: 0.63 + 1.4 and 1.2 + 0.82. Moving one of these
                // keys in time needs a new height, or the hands slide on the wall.
                Edge(p, 1.72f, 0.34f);
            }))
            .Add(0.38f, stand.With(p =>
            {
                p.Pelvis(new(0, 0.06f, 0.05f), -4);
                p.Trunk(-6);
                p.Face(-30);
                p.FreeLegs = 1;
                p.Leg(-1, 26, 40);
                p.Leg(1, -6, 12, toes: 45);
                Edge(p, 1.4f, 0.24f);
            }))
            .Add(0.72f, stand.With(p =>
            {
                p.Pelvis(new(0, 0, 0), 22);
                p.Trunk(26);
                p.Face(6);
                p.FreeLegs = 1;
                p.Leg(-1, 88, 112, 16);
                p.Leg(1, 6, 40, toes: 45);
                Edge(p, 0.82f, 0.06f);
            }))
            .Add(0.95f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.34f, 0.06f), 22);
                p.Trunk(26);
                p.Face(10);
                p.Foot(-1, 0.13f, 0.22f, 4);
                p.Foot(1, 0.12f, -0.24f, 8, -50);
                // The same leg angles as in the key before, though the feet are planted now, so
                // the angles don't change while the legs pass from free to standing.
                p.Leg(-1, 88, 112, 16);
                p.Leg(1, 6, 40, toes: 45);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 34, 14, 34);
            }))
            .Add(1.2f, stand);

        static void Edge(FigurePose p, float height, float ahead)
        {
            foreach (var side in (int[])[-1, 1])
            {
                p.Reach(side, new(side * 0.22f, height, ahead), new(side, -0.4f, -0.5f), new(0, 0.3f, 1), new(-side, 0.3f, 0.2f));
            }
        }
    }

    /// <summary>A run-up's last step, the leap with arms up, and a soft landing.</summary>
    private static PoseTrack Jump()
    {
        var stand = Upright();
        return new PoseTrack(drag: 0.015f)
            .Add(0, stand)
            .Add(0.2f, stand.With(p =>
            {
                // Gathers for the leap: hips 0.26 low and arms swung back to -48, from where they
                // fly up to 84.
                p.Pelvis(new(0, -0.26f, -0.03f), 16);
                p.Trunk(26);
                p.Face(4);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, -48, 14, 16);
            }))
            .Add(0.42f, Flying(62, 60, -20, 30))
            .Add(0.78f, Flying(52, 26, 34, 30))
            .Add(0.92f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.3f, -0.02f), 20);
                p.Trunk(28);
                p.Face(12);
                p.Foot(-1, 0.12f, 0.14f, 6);
                p.Foot(1, 0.12f, -0.06f, 10);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 40, 26, 28);
            }))
            .Add(1.2f, stand);

        // One moment in the air, given by the raise and bend of each leg. The first key has the
        // left leg ahead at 62 and the right behind at -20; by the second the right has come
        // forward to 34, ready to land. The hips stay at the same height in both.
        FigurePose Flying(float left, float leftBend, float right, float rightBend) => stand.With(p =>
        {
            // The game carries him across in a straight line.
            p.Pelvis(new(0, 0.38f, 0), 8);
            p.Trunk(12);
            p.Face(10);
            p.FreeLegs = 1;
            p.Leg(-1, left, leftBend);
            p.Leg(1, right, rightBend);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 84, 32, 22);
        });
    }

    /// <summary>Down on hands and knees, two paces under whatever hangs there, and up again.</summary>
    private static PoseTrack Crawl()
    {
        var stand = Upright();
        return new PoseTrack(drag: 0.012f)
            .Add(0, stand)
            .Add(0.2f, stand.With(p =>
            {
                // Folds down with the feet still planted, so that the step to hands and knees
                // doesn't start from standing legs.
                p.Pelvis(new(0, -0.4f, 0.02f), 34);
                p.Trunk(40);
                p.Face(20);
                p.Foot(-1, 0.12f, 0.14f, 4);
                p.Foot(1, 0.12f, -0.24f, 8, -50);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 62, 14, 20);
            }))
            .Add(0.38f, OnAllFours(1))
            .Add(0.56f, OnAllFours(-1))
            .Add(0.74f, OnAllFours(1))
            .Add(0.94f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.42f, 0.02f), 30);
                p.Trunk(34);
                p.Face(8);
                p.Foot(-1, 0.12f, 0.22f, 4);
                p.Foot(1, 0.12f, -0.24f, 8, -55);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 44, 14, 26);
            }))
            .Add(1.2f, stand);

        // The hand on the given side is ahead, and the knee on the other one.
        FigurePose OnAllFours(int ahead) => stand.With(p =>
        {
            // Ahead is 1 or -1 and mirrors the turn and tilt of the body, so the keys at 0.38,
            // 0.56 and 0.74 s alternate the sides with one pose.
            p.Pelvis(new(0, -0.52f, -0.12f), 74, ahead * 4, ahead * 3);
            p.Trunk(12, ahead * 6);
            p.Face(12);
            p.FreeLegs = 1;
            foreach (var side in (int[])[-1, 1])
            {
                // The thigh opposite the leading hand is raised to 98 and the other to 66, which
                // makes the diagonal gait of crawling.
                p.Leg(side, side == ahead ? 66 : 98, 92, 6, 50);
                p.Reach(side, new(side * 0.2f, 0.1f, side == ahead ? 0.62f : 0.4f), new(side, 0, -1), new(0, -0.2f, 1), new(-side, 0, 0));
            }
        });
    }

    /// <summary>Sitting on his heels and leaning back, hands out to keep the balance.</summary>
    private static FigurePose Slide(float round)
    {
        // One sway a round, zero at both ends, so Slide(0) fits Enter, Loop and Exit alike. The
        // feet below don't depend on it.
        var sway = MathF.Sin(MathF.Tau * round);
        return Upright().With(p =>
        {
            p.Pelvis(new(sway * 0.012f, -0.52f, -0.2f), -14, 0, sway * 4);
            // The trunk tilts against the pelvis, -5 for its 4, which keeps the upper body nearly
            // level while he rocks.
            p.Trunk(10, sway * 5, -sway * 5);
            p.Face(6);
            p.Foot(-1, 0.13f, 0.24f, 4, 14);
            p.Foot(1, 0.13f, 0.08f, 8, 8);
            // The arms balance against each other. At full sway the right one has 10 and 60 for
            // raise and spread, the left one 26 and 44.
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 18 - sway * side * 8, 52 + sway * side * 8, 26);
        });
    }
}
