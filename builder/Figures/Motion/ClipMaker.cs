using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Figures.Motion;

/// <summary>Turns poses over time into clip files: the bones and one animation, no body.</summary>
internal sealed class ClipMaker(Skeleton skeleton, string folder)
{
    public const int Rate = 30;

    /// <summary>Everything made so far, for whoever needs the poses themselves.</summary>
    public Dictionary<string, FigureClip> Made { get; } = [];

    /// <summary>One round of a gait, with the moments at which feet are heard.</summary>
    public ContentFile Walk(string name, Gait gait)
    {
        var steps = Enumerable.Range(0, 41).Select(i => i / 40f).Select(p => (p * gait.Cycle, gait.Footstep(p)));
        return Make(name, gait.Cycle, true, t => gait.At(t / gait.Cycle, skeleton), steps);
    }

    /// <param name="more">Adds tracks for what this kind of figure has beside its bones.</param>
    public ContentFile Keys(string name, PoseTrack track, bool loops = false, float? length = null, Func<Model, IEnumerable<ModelTrack>>? more = null) =>
        Make(name, length ?? track.Length, loops, t => track.At(t, skeleton), more: more);

    /// <summary>A blow in three clips: up to its highest point, waiting there with a tremble, and from there on.</summary>
    public IEnumerable<ContentFile> Held(string name, PoseTrack track, float highest)
    {
        yield return Make(name + "Prepare", highest, false, t => track.At(t, skeleton));
        yield return Make(name + "Hold", 0.6f, true, t => track.At(highest, skeleton).With(p =>
            p[Bone.Chest] *= Engine.Rotations.Euler(MathF.Sin(MathF.Tau * t / 0.6f) * 1.5f, MathF.Sin(MathF.Tau * t / 0.3f) * 1.2f, 0)));
        yield return Make(name, track.Length - highest, false, t => track.At(highest + t, skeleton));
    }

    public ContentFile Make(string name, float length, bool loops, Func<float, FigurePose> at, IEnumerable<(float, float)>? steps = null,
        Func<Model, IEnumerable<ModelTrack>>? more = null)
    {
        var model = new Model();
        skeleton.AddTo(model, null);
        var count = Math.Max(2, (int)MathF.Round(length * Rate) + 1);
        float[] times = [.. Enumerable.Range(0, count).Select(i => length * i / (count - 1))];
        var poses = times.Select(t => PoseSolver.Solve(at(t))).ToArray();
        if (loops) poses[^1] = poses[0];
        Made[name] = new FigureClip(poses, loops);
        var tracks = new List<ModelTrack>();
        for (var bone = Bone.Hips; bone <= Bone.ToeR; bone++)
        {
            var turns = poses.Select(p => p.Turns[(int)bone]).ToArray();
            var places = bone == Bone.Hips ? poses.Select(p => p.Hips).ToArray() : null;
            // A bone that never moves gets a single key.
            var isStill = places == null && turns.All(t => Vector4.Distance(t.AsVector4(), turns[0].AsVector4()) < 1e-5f);
            tracks.Add(isStill ? new ModelTrack(model.Bones[(int)bone], [0], null, [turns[0]]) : new ModelTrack(model.Bones[(int)bone], times, places, turns));
        }
        if (more != null) tracks.AddRange(more(model));
        var clip = new ModelClip(name, length, tracks) { Loops = loops };
        if (steps != null) clip.Curves["Curve_Footstep"] = [.. steps];
        model.Clips.Add(clip);
        return new ContentFile($"{folder}/{name}", ".glb", GltfWriter.Write(model));
    }
}

/// <summary>Poses at a steady rate; a loop ends with its first one.</summary>
internal sealed record FigureClip(SolvedPose[] Poses, bool Loops);
