/*
 * Pairs each killer's track with a victim's and yields both as clips. Nothing but the key times
 * ties the two together: a blow lands in one track and the other answers a few hundredths later,
 * so a key moved in one must be moved in its partner. Each figure is posed in its own space,
 * looking along positive z; as they face each other, the victim's negative z leads away from the
 * killer and his positive x is the killer's left. Victims share the poses Stand, Doubled,
 * Kneeling, Down and FaceDown, while most killers start and end in a stance of their weapon.
 */
using System.Numerics;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Clips;

/// <summary>
/// Finishing moves: what one does to the other, face to face and one unit apart. The victim's clip ends lying down; both
/// are equally long.
/// </summary>
internal static class Finishers
{
    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        // The whole table, with all its tracks, is built when the first clip is asked for. Club
        // and axe use the same pair of movements, so a change to StrikeDown or BeatenDown alters
        // both.
        foreach (var (name, killer, victim) in new (string, PoseTrack, PoseTrack)[]
        {
            ("FistsThrow", Throw(), Thrown()),
            ("ClubOverhead", StrikeDown(Stances.Club()), BeatenDown()),
            ("AxeSplit", StrikeDown(Stances.Club()), BeatenDown()),
            ("PistolExecution", KickAndShoot(Stances.Pistol()), KickedAndShot()),
            ("ShotgunPoint", PointBlank(), BlownAway()),
            ("RifleButt", ButtStroke(), Floored()),
            ("SleeperMaul", Maul(), Mauled()),
        })
        {
            yield return make.Keys(name, killer);
            // The victim's clip is told apart by this ending alone, so code that looks up the pair
            // depends on it.
            yield return make.Keys(name + "Victim", victim);
        }
    }

    /// <summary>Grabbed by the collar, a knee into the belly, and down to the left.</summary>
    private static PoseTrack Throw()
    {
        var guard = Stances.Fists();
        var grab = guard.With(p =>
        {
            p.Pelvis(new(0, -0.08f, 0.16f), 6, 0);
            p.Trunk(8);
            p.Face(4);
            p.Foot(-1, 0.13f, 0.3f, 0);
            Hands(p, 1.34f, 0.62f);
        });
        // The knee is up at 0.5 and the victim doubles over at 0.54. The swing to the right at
        // 0.95 winds up for the throw to the left, which is lowest at 1.25, just before he hits
        // the ground at 1.3.
        return new PoseTrack(drag: 0.018f)
            .Add(0, guard)
            .Add(0.3f, grab)
            .Add(0.5f, grab.With(p =>
            {
                p.Pelvis(new(-0.08f, -0.04f, 0.14f), -8, 0, -4);
                p.Trunk(22);
                p.Foot(1, 0.08f, 0.42f, 0, -20, 0.5f);
                Hands(p, 1.16f, 0.46f);
            }))
            .Add(0.68f, grab)
            .Add(0.95f, grab.With(p =>
            {
                p.Pelvis(new(0, -0.12f, 0.06f), 6, 40, 0);
                p.Trunk(10, 36);
                Hands(p, 1.3f, 0.4f, 0.3f);
            }))
            .Add(1.25f, grab.With(p =>
            {
                p.Pelvis(new(0, -0.24f, 0.12f), 16, -46, 0);
                p.Trunk(34, -40);
                p.Face(24, -20);
                Hands(p, 0.72f, 0.44f, -0.5f);
            }))
            .Add(1.6f, guard.With(p => p.Foot(-1, 0.12f, 0.22f, 0, 0, 0.03f)))
            .Add(1.9f, guard);

        static void Hands(FigurePose p, float height, float far, float aside = 0)
        {
            foreach (var side in (int[])[-1, 1])
            {
                // aside moves both hands the same way while 0.13 keeps them apart: with −0.5 the
                // left goes to −0.63 and the right to −0.37, as if they still held the collar.
                p.Reach(side, new(side * 0.13f + aside, height, far), new(side, -0.6f, -0.2f), new(-side * 0.2f, 0.1f, 1), new(-side * 0.3f, 1, 0));
            }
        }
    }

    private static PoseTrack Thrown()
    {
        var stand = Stand();
        // Doubled goes from 0.16 to 0.08 because the killer pulls him close again before the
        // throw. At 1 he tips towards positive x, which is the killer's left.
        return new PoseTrack(drag: 0.02f)
            .Add(0, stand)
            .Add(0.32f, stand.With(p =>
            {
                p.Trunk(-8);
                p.Face(-10);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 60, 20, 70);
            }))
            .Add(0.54f, Doubled(0.16f))
            .Add(0.75f, Doubled(0.08f))
            .Add(1, stand.With(p =>
            {
                p.Pelvis(new(0.1f, -0.1f, 0), -6, 20, 8);
                p.Trunk(10, 10, 14);
                p[Bone.Neck] = Rotations.Euler(10, 0, -14);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 50, 40, 40);
            }))
            .Add(1.3f, Down(0.14f))
            .Add(1.42f, Down(0))
            .Add(1.9f, Down(0));
    }

    /// <summary>Low to bring him to his knees, then high.</summary>
    private static PoseTrack StrikeDown(FigurePose guard)
    {
        // The low blow passes at 0.36 and is followed through to the left at 0.52; the high one
        // lands at 1.22. BeatenDown answers at 0.5 and 1.27. The guard is both first and last key,
        // so the clip leaves the weapon's stance and returns to it.
        return new PoseTrack(drag: 0.02f)
            .Add(0, guard)
            .Add(0.22f, guard.With(p =>
            {
                p.Pelvis(new(0.03f, -0.12f, -0.06f), 4, 40, 2);
                p.Trunk(10, 32, 8);
                p.Face(10);
                p.Reach(1, new(0.52f, 1.16f, -0.2f), new(0.5f, 0.2f, -1), new(0.6f, -0.2f, -0.3f), new(0.1f, 0.6f, -0.9f));
            }))
            .Add(0.36f, guard.With(p =>
            {
                p.Pelvis(new(-0.02f, -0.24f, 0.12f), 12, -16, -2);
                p.Trunk(30, -22, 0);
                p.Face(20);
                p.Foot(-1, 0.13f, 0.32f, -4);
                p.Reach(1, new(0.1f, 0.72f, 0.6f), new(1, 0, 0), new(-0.5f, -0.5f, 0.6f), new(-0.2f, -0.2f, 1));
            }))
            .Add(0.52f, guard.With(p =>
            {
                p.Pelvis(new(-0.03f, -0.22f, 0.1f), 10, -34, -2);
                p.Trunk(24, -30, 0);
                p.Face(16);
                p.Foot(-1, 0.13f, 0.32f, -4);
                p.Reach(1, new(-0.34f, 0.84f, 0.3f), new(0.6f, -0.2f, 1), new(-0.9f, -0.2f, 0), new(-0.8f, 0, -0.3f));
            }))
            .Add(0.95f, Raised(0.98f))
            .Add(1.1f, Raised(1))
            .Add(1.22f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.2f, 0.16f), 18, 2, 0);
                p.Trunk(36, -6, 0);
                p.Face(24);
                p.Foot(-1, 0.13f, 0.36f, -4);
                p.Foot(1, 0.14f, -0.2f, 22, -34);
                p.Reach(1, new(0.07f, 0.98f, 0.66f), new(1, -0.2f, 0), new(0, -0.95f, 0.2f), new(0, 0, 1));
                (p.Hold, p.HoldAt) = (1, new(0, -0.11f, 0));
            }))
            .Add(1.5f, guard.With(p =>
            {
                p.Pelvis(new(0, -0.18f, 0.14f), 16, 4, 0);
                p.Trunk(30, -4, 0);
                p.Face(26);
                p.Foot(-1, 0.13f, 0.36f, -4);
                p.Reach(1, new(0.1f, 0.84f, 0.56f), new(1, -0.2f, 0), new(0, -0.9f, 0), new(0, -0.3f, 1));
                (p.Hold, p.HoldAt) = (0.7f, new(0, -0.11f, 0));
            }))
            .Add(2, guard);

        // high scales only the lean of the trunk, −13.7 at 0.98 and −14 at 1, so the raised weapon
        // is nearly still from 0.95 to 1.1 without freezing. HoldAt is the same in each pose that
        // sets it, and only Hold varies.
        FigurePose Raised(float high) => guard.With(p =>
        {
            p.Pelvis(new(0, -0.03f, -0.04f), -6, 16, 0);
            p.Trunk(-14 * high, 12, 0);
            p.Face(16);
            p.Foot(-1, 0.13f, 0.28f, -4);
            p.Reach(1, new(0.2f, 1.78f, -0.02f), new(1, 0.4f, 0.3f), new(-0.2f, 0.5f, -0.8f), new(0.05f, 0.1f, -1));
            (p.Hold, p.HoldAt) = (0.9f, new(0, -0.11f, 0));
        });
    }

    private static PoseTrack BeatenDown()
    {
        var stand = Stand();
        // The second key with the same pose keeps him still until the blow arrives. Without it he
        // would start to sink from time 0, before he is touched. The other victims who are struck
        // use the same device.
        return new PoseTrack(drag: 0.02f)
            .Add(0, stand)
            .Add(0.34f, stand)
            .Add(0.5f, stand.With(p =>
            {
                p.Pelvis(new(0.04f, -0.2f, -0.04f), 6, 10, 8);
                p.Trunk(20, 12, 10);
                p.Face(20);
                p.Foot(1, 0.12f, -0.2f, 10, -40);
            }))
            .Add(0.75f, Kneeling(16))
            .Add(1.18f, Kneeling(4))
            .Add(1.27f, Kneeling(44))
            .Add(1.62f, FaceDown(0.1f))
            .Add(1.72f, FaceDown(0))
            .Add(2, FaceDown(0));
    }

    /// <summary>A kick into the belly, a short aim, one shot.</summary>
    private static PoseTrack KickAndShoot(FigurePose stance)
    {
        // The foot is drawn up at 0.2 and stretched out at 0.34; the victim folds at 0.42. Two
        // equal keys hold the aim from 0.7 to 1.2. The recoil takes 0.04 to rise and 0.21 to fade.
        return new PoseTrack(drag: 0.015f)
            .Add(0, stance)
            .Add(0.2f, Kick(0.5f, 0.3f))
            .Add(0.34f, Kick(0.84f, 0.78f))
            .Add(0.42f, Kick(0.84f, 0.76f))
            .Add(0.7f, Aim(0))
            .Add(1.2f, Aim(0))
            .Add(1.24f, Aim(1))
            .Add(1.45f, Aim(0))
            .Add(2, stance);

        // far is how far the right foot reaches towards the victim, who stands at 1, and high how
        // far it is lifted: 0.3 and 0.5 for the drawn-up knee, 0.78 and 0.84 for the kick.
        FigurePose Kick(float high, float far) => stance.With(p =>
        {
            p.Pelvis(new(-0.06f, -0.05f, 0.04f), -16, 10, -4);
            p.Trunk(-2, -6, 0);
            p.Face(6);
            p.Foot(1, 0.04f, far, 4, 30, high);
            p.Reach(1, new(0.2f, 1.3f, 0.3f), new(1, -0.8f, -0.1f), new(0, 0.3f, 1), Vector3.UnitY);
        });

        // kick runs from 0, steady, to 1, full recoil. The hand then rises from 1.22 to 1.27 and
        // comes back from 0.46 to 0.39, and the barrel's slope goes from −0.36, down at the
        // kneeling man, to 0.14.
        FigurePose Aim(float kick) => stance.With(p =>
        {
            p.Trunk(10 - kick * 6, -6);
            p.Face(20);
            p.Reach(1, new(0.06f, 1.22f + kick * 0.05f, 0.46f - kick * 0.07f), new(1, -0.8f, -0.1f), new(0, -0.36f + kick * 0.5f, 1), Vector3.UnitY);
        });
    }

    private static PoseTrack KickedAndShot()
    {
        var stand = Stand();
        // Goes down on his knees by 0.75, before the pistol comes to rest on him. The shot at 1.24
        // shows at 1.27, where a negative bend throws him backwards on to his back.
        return new PoseTrack(drag: 0.02f)
            .Add(0, stand)
            .Add(0.32f, stand)
            .Add(0.42f, Doubled(0.2f))
            .Add(0.75f, Kneeling(30))
            .Add(1.2f, Kneeling(14))
            .Add(1.27f, Kneeling(-26))
            .Add(1.6f, Down(0.1f))
            .Add(1.7f, Down(0))
            .Add(2, Down(0));
    }

    /// <summary>Pushes him back with the barrel, and shoots without aiming.</summary>
    private static PoseTrack PointBlank()
    {
        var stance = Stances.Rifle();
        var low = stance.With(p =>
        {
            p.Trunk(10, 16);
            p.Face(4);
            p.Reach(1, new(0.2f, 1.06f, 0.06f), new(1, 0, -1), new(-0.12f, 0.12f, 1), Vector3.UnitY);
        });
        // Built on low, not on stance, so the trunk stays turned and only hips, left foot and gun
        // hand go forward.
        var pushed = low.With(p =>
        {
            p.Pelvis(new(0, -0.1f, 0.16f), 8, 0);
            p.Foot(-1, 0.13f, 0.32f, 0);
            p.Reach(1, new(0.16f, 1.12f, 0.3f), new(1, -0.2f, -0.6f), new(-0.1f, 0.12f, 1), Vector3.UnitY);
        });
        // The push arrives at 0.4 and the shot at 0.9, only 0.05 after the last quiet key, so that
        // the recoil looks sudden. The hand jumps back from 0.06 to −0.06 and the trunk turns from
        // 16 to 26.
        return new PoseTrack(drag: 0.012f)
            .Add(0, stance)
            .Add(0.25f, low)
            .Add(0.4f, pushed)
            .Add(0.85f, low)
            .Add(0.9f, low.With(p =>
            {
                p.Pelvis(new(0, -0.09f, -0.06f), 0, 8);
                p.Trunk(0, 26);
                p.Face(0);
                p.Reach(1, new(0.22f, 1.12f, -0.06f), new(1, 0, -1), new(-0.12f, 0.3f, 1), Vector3.UnitY);
            }))
            .Add(1.15f, low)
            .Add(1.6f, stance);
    }

    private static PoseTrack BlownAway()
    {
        var stand = Stand();
        // Staggers at 0.46 from the push and has straightened up by 0.86, with the right foot
        // still at −0.24 where he set it down. The shot then lifts him off his feet.
        return new PoseTrack(drag: 0.015f)
            .Add(0, stand)
            .Add(0.36f, stand)
            .Add(0.46f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.08f, -0.12f), -6);
                p.Trunk(-10);
                p.Face(-4);
                p.Foot(1, 0.11f, -0.24f, 12);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 50, 24, 50);
            }))
            .Add(0.86f, stand.With(p => p.Foot(1, 0.11f, -0.24f, 12)))
            .Add(0.95f, stand.With(p =>
            {
                p.Pelvis(new(0, 0, -0.4f), -30);
                p.Trunk(34);
                p[Bone.Neck] = Rotations.Euler(30, 0, 0);
                // In the air the legs follow the angles given by Leg instead of places on the
                // ground for the feet.
                p.FreeLegs = 1;
                p.Leg(-1, 60, 30);
                p.Leg(1, 44, 20);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 84, 20, 10);
            }))
            .Add(1.2f, Down(0.12f, -0.7f))
            .Add(1.3f, Down(0, -0.75f))
            .Add(1.6f, Down(0, -0.75f));
    }

    /// <summary>The stock into the face, and once more on the ground.</summary>
    private static PoseTrack ButtStroke()
    {
        var stance = Stances.Rifle();
        // The stock hits the face at 0.36 and the man on the ground at 1.1; Floored answers at
        // 0.42 and 1.16. Low goes from 0.78 to 0.84 afterwards, a small rebound.
        return new PoseTrack(drag: 0.018f)
            .Add(0, stance)
            .Add(0.22f, Across(26, new(0.3f, 1.1f, 0.06f), new(-0.5f, 0.8f, 0.3f)))
            .Add(0.36f, Across(-34, new(0, 1.42f, 0.5f), new(-0.85f, 0.2f, -0.5f)))
            .Add(0.5f, Across(-40, new(-0.06f, 1.4f, 0.44f), new(-0.85f, 0.1f, -0.6f)))
            .Add(0.95f, Across(0, new(0.08f, 1.5f, 0.34f), new(-0.1f, 0.95f, 0.1f)))
            .Add(1.1f, Low(0.78f))
            .Add(1.3f, Low(0.84f))
            .Add(1.8f, stance);

        FigurePose Across(float yaw, Vector3 hand, Vector3 barrel) => stance.With(p =>
        {
            // The hips turn by 0.3 of the trunk, −10.2 for −34, and go forward only when yaw is
            // negative, that is, in the blow and not in the wind-up or while the gun is raised.
            p.Pelvis(new(0, -0.09f, yaw < 0 ? 0.12f : 0), 6, yaw * 0.3f);
            p.Trunk(10, yaw);
            p.Face(6);
            p.Foot(-1, 0.13f, 0.28f, 0);
            p.Reach(1, hand, new(1, -0.3f, -0.3f), barrel, new(0, 0.2f, 1));
        });

        FigurePose Low(float height) => stance.With(p =>
        {
            p.Pelvis(new(0, -0.26f, 0.14f), 18);
            p.Trunk(36);
            p.Face(34);
            p.Foot(-1, 0.13f, 0.28f, 0);
            // The barrel points straight up, so the stock comes down first.
            p.Reach(1, new(0.06f, height, 0.56f), new(1, 0, -0.2f), new(0, 1, -0.1f), new(0, 0.1f, 1));
        });
    }

    private static PoseTrack Floored()
    {
        var stand = Stand();
        // Lies quite still from 0.9 to 1.1, so that the jerk of the second blow at 1.16 stands
        // out. It raises trunk and arms only; hips and legs stay as Down laid them.
        return new PoseTrack(drag: 0.02f)
            .Add(0, stand)
            .Add(0.34f, stand)
            .Add(0.42f, stand.With(p =>
            {
                p.Pelvis(new(0, -0.06f, -0.12f), -10, -10);
                p.Trunk(-20, -20, -10);
                p[Bone.Neck] = Rotations.Euler(-20, -34, 0);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 30, 40, 40);
            }))
            .Add(0.8f, Down(0.1f))
            .Add(0.9f, Down(0))
            .Add(1.1f, Down(0))
            .Add(1.16f, Down(0).With(p =>
            {
                p.Trunk(24, 6, 3);
                foreach (var side in (int[])[-1, 1]) p.Arm(side, 30, 50, 30, -40);
            }))
            .Add(1.4f, Down(0))
            .Add(1.8f, Down(0));
    }

    /// <summary>Bites his throat, and holds on while both fall.</summary>
    private static PoseTrack Maul()
    {
        var ready = Stand().With(p =>
        {
            p.Trunk(24);
            p.Face(10, 0, 16);
        });
        // The changing bite shakes the head, 34, 24, 38 while standing and 0, 12, −6, 14 on the
        // ground. He is over the victim at 1.35, just after that one has come down at 1.3.
        return new PoseTrack(drag: 0.018f)
            .Add(0, ready)
            .Add(0.3f, Hold(0.16f, 1.4f, 0.7f, 14))
            .Add(0.5f, Hold(0.34f, 1.42f, 0.76f, 34))
            .Add(0.7f, Hold(0.33f, 1.4f, 0.74f, 24))
            .Add(0.9f, Hold(0.35f, 1.42f, 0.76f, 38))
            .Add(1.35f, Over(0))
            .Add(1.6f, Over(12))
            .Add(1.8f, Over(-6))
            .Add(2, Over(14))
            .Add(2.6f, ready);

        FigurePose Hold(float near, float height, float far, float bite) => ready.With(p =>
        {
            // The feet are tied to near so that the stance moves as a whole: at 0.34 the left foot
            // stands at 0.5 and the right at 0.04. The hands are placed apart from that, by height
            // and far.
            p.Pelvis(new(0, -0.1f, near), 12);
            p.Trunk(22);
            p.Face(bite, 8, 24);
            p.Foot(-1, 0.12f, near + 0.16f, 4);
            p.Foot(1, 0.12f, near - 0.3f, 20, -30);
            foreach (var side in (int[])[-1, 1]) p.Reach(side, new(side * 0.17f, height, far), new(side, -0.3f, 0), new(-side * 0.5f, 0.2f, 0.8f), new(-side * 0.4f, 0.9f, 0));
        });

        FigurePose Over(float bite) => ready.With(p =>
        {
            p.Pelvis(new(0, -0.56f, 0.5f), 40);
            p.Trunk(40);
            // bite is added to 64, so the head stays bent deep and only swings between 58 and 78.
            p.Face(64 + bite, 8, 10);
            p.Foot(-1, 0.2f, 0.3f, 10, -60);
            p.Foot(1, 0.18f, 0.16f, 14, -72);
            foreach (var side in (int[])[-1, 1]) p.Reach(side, new(side * 0.2f, 0.3f, 1.14f), new(side, 0.2f, -0.2f), new(0, -0.7f, 0.6f), new(-side, 0.3f, 0.2f));
        });
    }

    private static PoseTrack Mauled()
    {
        var stand = Stand();
        // yaw changes its sign from key to key, which makes the struggle, first standing and then
        // on the ground. From 2.2 on he no longer moves, while the killer gets up.
        return new PoseTrack(drag: 0.02f)
            .Add(0, stand)
            .Add(0.32f, Fighting(-10, 6))
            .Add(0.5f, Fighting(-18, -10))
            .Add(0.7f, Fighting(-12, 10))
            .Add(0.9f, Fighting(-22, -8))
            .Add(1.3f, Down(0.12f))
            .Add(1.42f, Kicking(20))
            .Add(1.65f, Kicking(-10))
            .Add(1.85f, Kicking(14))
            .Add(2.2f, Down(0))
            .Add(2.6f, Down(0));

        // The hips lean back with 0.3 of the trunk's angle, and the head turns twice as far as the
        // trunk: a yaw of −10 gives −20.
        FigurePose Fighting(float back, float yaw) => stand.With(p =>
        {
            p.Pelvis(new(0, -0.06f, -0.08f), back * 0.3f);
            p.Trunk(back, yaw);
            p.Face(back, yaw * 2, 14);
            p.Foot(1, 0.11f, -0.2f, 14);
            foreach (var side in (int[])[-1, 1]) p.Reach(side, new(side * 0.2f, 1.3f, 0.36f), new(side, -0.8f, 0), new(-side * 0.2f, 0.6f, 0.7f), new(-side, 0.3f, 0));
        });

        // Trunk, neck and arms move here; the legs keep the pose of Down. side * yaw drives the
        // arms against each other: at 20 the left gets 0 and the right 40.
        FigurePose Kicking(float yaw) => Down(0).With(p =>
        {
            p.Trunk(10, yaw);
            p[Bone.Neck] = Rotations.Euler(0, yaw * 2, 0);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 80, 20 + side * yaw, 50);
        });
    }

    /// <summary>
    /// The relaxed pose that every victim starts from, and the base of the sleeper's attack as
    /// well. The standing and kneeling poses inherit from it whatever they do not set.
    /// </summary>
    private static FigurePose Stand() => new FigurePose(Skeleton.Human).With(p =>
    {
        p.Pelvis(new(0, -0.03f, 0));
        p.Trunk(8);
        foreach (var side in (int[])[-1, 1]) p.Arm(side, 14, 10, 24, 16);
    });

    /// <summary>
    /// back moves the hips away from the killer. The left foot keeps its place and the right one
    /// steps behind to catch him.
    /// </summary>
    private static FigurePose Doubled(float back) => Stand().With(p =>
    {
        p.Pelvis(new(0, -0.16f, -back), 26);
        p.Trunk(44);
        p[Bone.Neck] = Rotations.Euler(-10, 0, 0);
        p.Foot(1, 0.12f, -0.16f, 12);
        foreach (var side in (int[])[-1, 1]) p.Arm(side, 40, 4, 80, 50);
    });

    /// <summary>
    /// bent moves trunk, neck and arms together: 44 gives the neck 17.6 and the arms 26.4. A
    /// negative value tips all three backwards, as after the pistol shot.
    /// </summary>
    private static FigurePose Kneeling(float bent) => Stand().With(p =>
    {
        p.Pelvis(new(0, -0.47f, 0), 6);
        p.Trunk(bent);
        p[Bone.Neck] = Rotations.Euler(bent * 0.4f, 0, 0);
        p.Foot(-1, 0.12f, -0.38f, 8, -72);
        p.Foot(1, 0.12f, -0.42f, 8, -74);
        foreach (var side in (int[])[-1, 1]) p.Arm(side, bent * 0.6f, 10, 18);
    });

    private static FigurePose Down(float up, float back = -0.52f) => HumanFates.OnBack().With(p =>
    {
        // −0.52 is the place where nothing is shifted, so this number and the default of back must
        // change together. BlownAway passes −0.75 and comes to lie 0.23 further off.
        var away = back + 0.52f;
        p.Hips += new Vector3(0, up, away);
        // The places of both feet move with the hips, or the legs would be stretched or bent by
        // the shift. up lifts the hips alone.
        p.Left = p.Left with { Ground = p.Left.Ground + new Vector3(0, 0, away) };
        p.Right = p.Right with { Ground = p.Right.Ground + new Vector3(0, 0, away) };
        // Counts as resting only once he has come all the way down; the keys with up above 0 are
        // those just before he settles.
        p.Rests = up > 0 ? 0 : 1;
    });

    /// <summary>
    /// For the man struck from above while kneeling. The feet stay far behind the hips, on their
    /// toes, because he tips forward over his knees; up works as in Down.
    /// </summary>
    private static FigurePose FaceDown(float up) => Stand().With(p =>
    {
        p.Pelvis(new(0, -0.845f + up, 0.16f), 88, 4);
        p.Trunk(-4, 5, 0);
        p[Bone.Neck] = Rotations.Euler(-8, 52, 0);
        p.Foot(-1, 0.2f, -0.74f, 20, -84);
        p.Foot(1, 0.14f, -0.68f, 14, -84, kneeOut: 24);
        p.Rests = up > 0 ? 0 : 1;
        p.Arm(-1, 176, 24, 34, 90);
        p.Arm(1, -10, 24, 20, -90);
    });
}
