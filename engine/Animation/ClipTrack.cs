/*
 * Turns the key text into curves and, for transforms, into evenly spaced samples. Read parses the
 * keys, ToAxes makes one curve for each number after the moment, and Sample or ToCurves hands them
 * on as a bone track or as curve tracks. Nothing is cached, so each use parses the text anew and
 * logs its broken keys again.
 */
using System.Numerics;

namespace Quarry.Engine.Animation;

/// <summary>
/// Movement written as text: <c>path="Panel" field="position" keys="0 0 0 0; 0.3 0 40 0"</c>. The first number of a key is
/// its moment in seconds.
/// </summary>
public sealed class ClipTrack : IAuthoredRecord
{
    [Authored(Meaning = "The object below the animated one; empty for that one itself")] public string Path { get; set; } = "";

    [Authored(Meaning = "position, rotation (degrees), scale, active, or Component.field")] public string Field { get; set; } = "";

    [Authored(Meaning = "Instead of a field: the animator's number to write")] public string Parameter { get; set; } = "";

    [Authored(Meaning = "Parted by semicolons")] public string Keys { get; set; } = "";

    [Authored(Meaning = "Soft bends at the keys")] public bool Smooth { get; set; } = true;

    internal bool MovesTransform => Parameter.Length == 0 && Field is "position" or "rotation" or "scale";

    internal float End => Read() is [.., var last] ? last[0] : 0;

    /// <summary>
    /// Needs at least one track, and no field twice, or First and ToDictionary throw.
    /// </summary>
    internal static BoneTrack Sample(IEnumerable<ClipTrack> ofOneObject, float length, float rate)
    {
        var tracks = ofOneObject.ToDictionary(t => t.Field);
        // One second at a rate of 30 gives 31 samples, the last exactly at the end; at least two
        // keep the division by count - 1 valid.
        var count = Math.Max(2, (int)MathF.Round(length * rate) + 1);
        // Angles are interpolated before they become quaternions, so keys from 0 to 360 degrees
        // turn all the way round.
        return new BoneTrack(tracks.Values.First().Path, Make("position"), Make("rotation")?.Select(Rotations.Euler).ToArray(), Make("scale"));

        Vector3[]? Make(string field)
        {
            if (!tracks.TryGetValue(field, out var track)) return null;
            var axes = track.ToAxes();
            return axes.Length != 3 ? null :
                [.. Enumerable.Range(0, count).Select(i => length * i / (count - 1))
                    .Select(t => new Vector3(axes[0].At(t), axes[1].At(t), axes[2].At(t)))];
        }
    }

    internal IEnumerable<CurveTrack> ToCurves()
    {
        var axes = ToAxes();
        // A field of several numbers is written one by one.
        return axes.Length == 1
            ? [new CurveTrack(Path, Field, Parameter, axes[0])]
            : axes.Select((axis, i) => new CurveTrack(Path, $"{Field}.{"xyzw"[i]}", Parameter, axis));
    }

    private Curve[] ToAxes()
    {
        var keys = Read();
        if (keys.Count == 0) return [];
        // The shortest key decides: beside "0 1 2 3", a key "1 5" leaves one axis. Keys with a
        // moment alone leave none.
        var count = Math.Min(4, keys.Min(k => k.Length) - 1);
        return [.. Enumerable.Range(1, Math.Max(0, count))
            .Select(axis => new Curve(keys.Select(k => new Vector2(k[0], k[axis])), Smooth && Field != "active"))];
    }

    private List<float[]> Read()
    {
        var keys = new List<float[]>();
        foreach (var key in Keys.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            try
            {
                // The count comes from the key itself, so keys of different lengths pass and
                // ToAxes evens them out.
                keys.Add(ValueParser.Numbers(key, key.Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries).Length));
            }
            catch (FormatException e)
            {
                EngineLog.Error($"A key of \"{Path} {Field}{Parameter}\" is left out: {e.Message}.");
            }
        }
        return keys;
    }
}
