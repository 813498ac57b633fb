using System.Numerics;
using System.Text.Json.Nodes;
using Quarry.Engine.Drawing;
using SharpGLTF.Schema2;

namespace Quarry.Engine.Animation;

/// <summary>
/// Reads the first animation of a model file. Bones are known by their names alone, so that every skeleton with those
/// names can play it. "loops", "movesFigure" and "curves" (name to a list of moments and values) come as extras of
/// the animation.
/// </summary>
internal static class GltfClipReader
{
    private const float Rate = 30;

    /// <summary>
    /// Longer clips are refused: clips are sampled at an even rate, so a single key far in the future could fill the
    /// memory.
    /// </summary>
    private const float LongestSeconds = 600;

    public static AnimationClip Read(ReadOnlyMemory<byte> file, string name)
    {
        using var stream = GltfReader.Open(file);
        var model = ModelRoot.ReadGLB(stream, new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip });
        var source = model.LogicalAnimations.FirstOrDefault() ?? throw new InvalidDataException("the file has no animation");
        var length = MathF.Max(source.Duration, 1 / Rate);
        if (!(length <= LongestSeconds)) throw new InvalidDataException($"the animation is longer than {LongestSeconds} seconds");
        var moments = Enumerable.Range(0, Math.Max(2, (int)MathF.Round(length * Rate) + 1)).ToArray();
        var bones = source.Channels.Select(c => c.TargetNode).Distinct().Select(ReadBone).ToArray();
        var extras = source.Extras as JsonObject;
        var clip = AnimationClip.Of(name, length, bones, [.. ReadCurves(extras)]);
        clip.Loops = (bool?)extras?["loops"] ?? false;
        clip.MovesFigure = (bool?)extras?["movesFigure"] ?? false;
        return clip;

        BoneTrack ReadBone(Node node)
        {
            var positions = source.FindTranslationChannel(node)?.GetTranslationSampler().CreateCurveSampler(true);
            var rotations = source.FindRotationChannel(node)?.GetRotationSampler().CreateCurveSampler(true);
            var scales = source.FindScaleChannel(node)?.GetScaleSampler().CreateCurveSampler(true);
            return new BoneTrack(node.Name ?? "",
                Sample(t => Finite(GltfReader.Mirrored(positions!.GetPoint(t)), Vector3.Zero), positions != null),
                Continuous(Sample(t => Finite(GltfReader.Mirrored(rotations!.GetPoint(t))), rotations != null)),
                Sample(t => Finite(scales!.GetPoint(t), Vector3.One), scales != null));
        }

        T[]? Sample<T>(Func<float, T> at, bool exists)
        {
            if (!exists) return null;
            var samples = moments.Select(m => at(length * m / (moments.Length - 1))).ToArray();
            return samples.All(s => s!.Equals(samples[0])) ? [samples[0]] : samples;
        }
    }

    private static IEnumerable<CurveTrack> ReadCurves(JsonObject? extras)
    {
        if (extras?["curves"] is not JsonObject curves) yield break;
        foreach (var (parameter, keys) in curves)
        {
            var points = keys!.AsArray().Select(k => new Vector2((float)k![0]!, (float)k[1]!));
            yield return new CurveTrack("", "", parameter, new Curve(points));
        }
    }

    /// <summary>Gives neighbouring rotations the same sign, so that blending between them needn't check it.</summary>
    private static Quaternion[]? Continuous(Quaternion[]? turns)
    {
        for (var i = 1; i < (turns?.Length ?? 0); i++)
        {
            if (Quaternion.Dot(turns![i - 1], turns[i]) < 0) turns[i] = -turns[i];
        }
        return turns;
    }

    private static Vector3 Finite(Vector3 v, Vector3 fallback) => float.IsFinite(v.X + v.Y + v.Z) ? v : fallback;

    private static Quaternion Finite(Quaternion q) =>
        float.IsFinite(q.LengthSquared()) && q.LengthSquared() > 0.01f ? Quaternion.Normalize(q) : Quaternion.Identity;
}
