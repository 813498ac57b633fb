/*
 * Makes the avatar's clips, each from body poses and a track of moods for the face. Steady
 * movements go to ClipMaker.Make as a function of time, and gestures to Keys as poses at set
 * times. Nearly every pose starts from Stand(0), and the gestures also begin and end there, so
 * that one can follow another without a jump. The Face function is run later, with a model, and
 * turns the moods into tracks on bones.
 */
using System.Numerics;
using Quarry.Builder.Figures.Clips;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>How the avatar passes its time, and how it answers the player.</summary>
internal static class AvatarClips
{
    private static readonly Mood s_pleased = new(Smile: 1);
    private static readonly Mood s_laughing = new(Smile: 1, Laugh: 1);
    private static readonly Mood s_yawning = new(Laugh: 0.5f, Surprise: 1);

    /// <summary>
    /// Clips are made one by one as the caller goes through them. In a loop the last moment must
    /// match the first, for the body as well as for the face.
    /// </summary>
    public static IEnumerable<ContentFile> Make(ClipMaker make)
    {
        yield return make.Make("Stand", 4, true, t => Stand(t / 4), more: Face((0, default), (1.6f, default), (2.1f, s_pleased * 0.6f), (3.3f, s_pleased * 0.6f), (4, default)));
        yield return make.Make("Present", 4, true, t => Present(t / 4), more: Face((0, s_pleased * 0.7f), (2, s_pleased), (4, s_pleased * 0.7f)));
        // Looks far to one side, then to the other, with a little drift at each end so that the
        // gaze does not freeze. The surprise falls between the two.
        yield return make.Keys("LookAround", new PoseTrack(loops: true).Add(0, Stand(0)).Add(0.9f, Look(-48, 6)).Add(1.5f, Look(-52, -8)).Add(2.6f, Look(46, 4)).Add(3.2f, Look(50, 8)).Add(4, Stand(0)), loops: true,
            more: Face((0, default), (1.4f, default), (1.6f, new(Surprise: 0.7f)), (2.2f, new(Surprise: 0.7f)), (2.6f, default), (4, default)));
        yield return make.Keys("Stretch", new PoseTrack(loops: true).Add(0, Stand(0)).Add(1.1f, Stretch(0)).Add(1.9f, Stretch(13)).Add(2.9f, Stretch(-13)).Add(3.7f, Stretch(0)).Add(5, Stand(0)), loops: true,
            more: Face((0, default), (0.7f, default), (1.3f, s_yawning), (2.5f, s_yawning), (3, default), (3.9f, s_pleased), (5, default)));
        // The hand swings twice in the 1.5 seconds while the body sways once; both are back at 0
        // at the end, so the loop closes. A single mood is enough for a face that does not change.
        yield return make.Make("Wave", 1.5f, true, t => Wave(MathF.Sin(MathF.Tau * t / 0.75f), MathF.Sin(MathF.Tau * t / 1.5f)), more: Face((0, s_pleased + new Mood(Laugh: 0.35f))));
        // The same Admire pose at two times holds it: from 0.35 to 0.9 on one side, from 1.3 to
        // 1.8 on the other.
        yield return make.Keys("TryOn", new PoseTrack().Add(0, Stand(0)).Add(0.35f, Admire(-1)).Add(0.9f, Admire(-1)).Add(1.3f, Admire(1)).Add(1.8f, Admire(1)).Add(2.2f, Cheer(0.04f, 0.5f)).Add(2.7f, Stand(0)),
            more: Face((0, default), (0.35f, new(Surprise: 0.8f)), (0.9f, new(Surprise: 0.5f)), (1.3f, s_pleased), (1.8f, s_pleased), (2.1f, s_laughing), (2.7f, default)));
        yield return make.Keys("Nod", new PoseTrack().Add(0, Stand(0)).Add(0.25f, Nod(18)).Add(0.5f, Nod(-4)).Add(0.75f, Nod(16)).Add(1.2f, Stand(0)), more: Face((0, default), (0.2f, s_pleased), (0.9f, s_pleased), (1.2f, default)));
        yield return make.Make("TapSlow", 1.1f, true, t => Dance(t / 1.1f, 0.5f), more: Face((0, s_pleased)));
        yield return make.Make("TapFast", 0.7f, true, t => Dance(t / 0.7f, 0.85f), more: Face((0, s_pleased + new Mood(Laugh: 0.5f))));
        // The absolute sine gives two hops in each half second, up to 0.07, while the plain sine
        // sways once to either side.
        yield return make.Make("TapWild", 0.5f, true, t => Cheer(MathF.Abs(MathF.Sin(MathF.Tau * t / 0.5f)) * 0.07f, 1, MathF.Sin(MathF.Tau * t / 0.5f)), more: Face((0, s_laughing)));
        // A crouch stands before and after each jump, as the run-up and the landing; the second
        // jump is lower, 0.16 after 0.2.
        yield return make.Keys("LevelFull", new PoseTrack().Add(0, Stand(0)).Add(0.3f, Crouch()).Add(0.55f, Cheer(0.2f, 1)).Add(0.85f, Crouch()).Add(1.1f, Cheer(0.16f, 1)).Add(1.4f, Crouch()).Add(1.9f, Stand(0)),
            more: Face((0, default), (0.3f, new(Surprise: 1)), (0.5f, s_laughing), (1.5f, s_laughing), (1.9f, s_pleased)));
    }

    /// <summary>What the face says meanwhile.</summary>
    private static Func<Model, IEnumerable<ModelTrack>> Face(params (float Time, Mood Mood)[] keys) => model =>
    {
        // Must come first: the search below finds each mood's bone by name, and without the bones
        // there would be nothing to move.
        Mood.AddBones(model);
        float[] times = [.. keys.Select(k => k.Time)];
        // One track for each kind of mood, all on the same times. The share of that mood at a key
        // travels as the Y of a vector.
        return Mood.All.Select(m => new ModelTrack(model.Nodes.Find(n => n.Name == m.Name)!, times, [.. keys.Select(k => new Vector3(0, m.Share(k.Mood), 0))], null)).ToArray();
    };

    /// <param name="at">0 to 1, one round of breathing and shifting the weight.</param>
    private static FigurePose Stand(float at)
    {
        // Breath goes round twice while the weight shifts once. Both are whole rounds, so at 1
        // equals at 0, and Stand(0) is the still middle with both at 0.
        var (breath, sway) = (MathF.Sin(MathF.Tau * at * 2), MathF.Sin(MathF.Tau * at));
        return HumanDeeds.Upright().With(p =>
        {
            p.Pelvis(new Vector3(sway * 0.014f, -0.024f + breath * 0.004f, 0), 0, sway * 2, sway * 1.6f);
            p.Foot(-1, 0.115f, 0.02f, 14);
            p.Foot(1, 0.115f, -0.01f, 16);
            p.Trunk(-1 - breath * 1.4f, 0, -sway * 2.4f);
            p.Face(2 + breath, sway * 5, sway * 3);
            foreach (var side in (int[])[-1, 1]) p.Arm(side, 4 + breath * 2, 13 + breath, 22, 14, 8);
        });
    }

    /// <summary>Hands on the hips, proud of the outfit.</summary>
    private static FigurePose Present(float at) => Stand(at).With(p =>
    {
        var breath = MathF.Sin(MathF.Tau * at * 2);
        p.Pelvis(new Vector3(0.035f, -0.034f, 0), 0, -6, 4);
        p.Foot(-1, 0.17f, 0.07f, 24);
        p.Foot(1, 0.1f, -0.02f, 10);
        p.Trunk(-3 - breath, 4, -5);
        p.Face(1 + breath, 0, -5);
        foreach (var side in (int[])[-1, 1])
        {
            // The hands' goals are moved 0.02 sideways, the same way as the pelvis, and rise a
            // little with the breath, so they stay with the hips.
            p.Reach(
                side, new Vector3(side * 0.215f + 0.02f, 1.0f + breath * 0.003f, 0.03f), new Vector3(side, 0.1f, -0.55f),
                new Vector3(-side * 0.8f, -0.5f, 0.3f), new Vector3(0, 0.3f, -1));
        }
    });

    private static FigurePose Look(float yaw, float pitch) => Stand(0).With(p =>
    {
        // The trunk takes about a third of the turn: for a yaw of 48 it gets 16.8.
        p.Trunk(2, yaw * 0.35f, yaw * 0.06f);
        p.Face(pitch, yaw);
    });

    private static FigurePose Stretch(float lean) => Stand(0).With(p =>
    {
        p.Pelvis(new Vector3(-lean * 0.002f, -0.012f, 0), -2);
        p.Trunk(-8, 0, lean);
        p.Face(-12, 0, lean);
        foreach (var side in (int[])[-1, 1])
        {
            // The hands go with the lean, 0.143 at 13, while the pelvis gives way 0.026 to the
            // other side.
            p.Reach(
                side, new Vector3(side * 0.13f + lean * 0.011f, 1.93f, -0.02f), new Vector3(side, 0.2f, -0.2f), new Vector3(-side * 0.3f, 1, 0),
                new Vector3(-side, 0, -0.4f));
        }
    });

    private static FigurePose Wave(float hand, float sway) => Stand(0).With(p =>
    {
        p.Pelvis(new Vector3(-0.02f, -0.026f, 0), 0, 0, -2);
        p.Trunk(-3, 4, -4 + sway);
        p.Face(0, 0, 6 + sway * 2);
        // The hand's goal moves between 0.36 and 0.48 sideways, and the direction after it tilts
        // in the same rhythm, so hand and arm swing together.
        p.Reach(1, new Vector3(0.42f + hand * 0.06f, 1.62f, 0.14f), new Vector3(1, -0.8f, 0), new Vector3(hand * 0.45f, 1, 0.1f), new Vector3(-1, 0, 0.2f));
    });

    /// <summary>Looks at a sleeve held out to one side.</summary>
    private static FigurePose Admire(int side) => Stand(0).With(p =>
    {
        // Everything that points sideways is multiplied by side, so -1 and 1 are mirror images;
        // head and hand go to the same side.
        p.Trunk(6, side * 16, side * 4);
        p.Face(24, side * 34, side * 4);
        p.Reach(side, new Vector3(side * 0.42f, 1.16f, 0.26f), new Vector3(side * 0.4f, -1, -0.3f), new Vector3(side * 0.5f, -0.1f, 1), new Vector3(0, 1, 0));
    });

    private static FigurePose Nod(float pitch) => Stand(0).With(p =>
    {
        p.Face(pitch);
        p.Reach(1, new Vector3(0.2f, 1.26f, 0.26f), new Vector3(1, -1, 0), new Vector3(-0.4f, 0.2f, 1), new Vector3(0, 1, 0));
    });

    /// <summary>A step from side to side with swinging arms.</summary>
    private static FigurePose Dance(float at, float zest) => Stand(0).With(p =>
    {
        // Side goes round once and beat twice, so the body dips at both ends of the step. At 0.25
        // with a zest of 0.5 the pelvis is 0.025 to the right and at its lowest, -0.07.
        var (side, beat) = (MathF.Sin(MathF.Tau * at), MathF.Cos(MathF.Tau * at * 2));
        p.Pelvis(new Vector3(side * 0.05f * zest, -0.055f + beat * 0.03f * zest, 0), 2, side * 9 * zest, side * 5 * zest);
        // The foot away from the weight is lifted; Max keeps the other one on the ground.
        p.Foot(-1, 0.14f, 0.03f, 14, lift: MathF.Max(side, 0) * 0.05f * zest);
        p.Foot(1, 0.14f, 0, 14, lift: MathF.Max(-side, 0) * 0.05f * zest);
        p.Trunk(4, -side * 14 * zest, -side * 7 * zest);
        p.Face(2 - beat * 5 * zest, 0, side * 7 * zest);
        // The arms swing against each other about 26: at that same moment one is at 43 and the
        // other at 9.
        p.Arm(-1, 26 + side * 34 * zest, 18, 84, 22, 6);
        p.Arm(1, 26 - side * 34 * zest, 18, 84, 22, 6);
    });

    private static FigurePose Crouch() => Stand(0).With(p =>
    {
        p.Pelvis(new Vector3(0, -0.14f, -0.05f), 12);
        p.Trunk(14);
        p.Face(0);
        // Both arms swing back, ready to be thrown up by the Cheer that follows in LevelFull.
        foreach (var side in (int[])[-1, 1]) p.Arm(side, -34, 14, 30, 0, 0);
    });

    /// <summary>Both fists up, off the ground by that much.</summary>
    private static FigurePose Cheer(float jump, float joy, float sway = 0) => Stand(0).With(p =>
    {
        p.Pelvis(new Vector3(0, jump - 0.02f, 0), -4, sway * 8);
        // The feet leave the ground only after the first 0.03 of the jump, as if the legs
        // stretched first: a jump of 0.2 lifts them 0.17. The small hop of 0.04 in TryOn stays
        // below 0.05 and keeps the angle at 0.
        p.Foot(-1, 0.14f, 0.02f, 14, jump > 0.05f ? -24 : 0, MathF.Max(jump - 0.03f, 0));
        p.Foot(1, 0.14f, 0, 14, jump > 0.05f ? -24 : 0, MathF.Max(jump - 0.03f, 0));
        p.Trunk(-6, 0, sway * 6);
        p.Face(-8, 0, sway * 8);
        foreach (var side in (int[])[-1, 1])
        {
            // The jump is part of the fists' height, so they rise with the body: joy 1 and jump
            // 0.2 give 1.3 + 0.42 + 0.2 = 1.92. Sway raises one fist and lowers the other.
            p.Reach(
                side, new Vector3(side * 0.32f, 1.3f + joy * 0.42f + jump + side * sway * 0.07f, 0.1f), new Vector3(side, -0.5f, 0.1f),
                new Vector3(side * 0.1f, 1, 0.1f), new Vector3(-side, 0, 0));
        }
    });
}
