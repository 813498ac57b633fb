/*
 * Holds one parser for each plain type and picks it by the type of the member to be filled.
 * SceneReader asks Knows to tell plain values from references and assets, then calls Parse. Text
 * that doesn't fit throws a FormatException, which SceneReader catches and reports with its line,
 * so a parser added through Register should throw the same.
 */
using System.Globalization;
using System.Numerics;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace Quarry.Engine;

/// <summary>Turns the text of an attribute into a plain value. Numbers are parted by spaces or commas.</summary>
public static class ValueParser
{
    /// <summary>
    /// Parsers get trimmed text. In the vector entries, "is var n" is always true and only gives
    /// the array a name; Numbers has already checked its length.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object>> s_parsers = new()
    {
        [typeof(string)] = t => t,
        [typeof(bool)] = t => t switch { "true" or "yes" or "1" => true, "false" or "no" or "0" => false, _ => throw Bad(t, "yes or no") },
        [typeof(int)] = t =>
            int.TryParse(t, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var v) ? v : throw Bad(t, "a whole number"),
        [typeof(long)] = t =>
            long.TryParse(t, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var v) ? v : throw Bad(t, "a whole number"),
        [typeof(float)] = t => Numbers(t, 1)[0],
        [typeof(double)] = t => (double)Numbers(t, 1)[0],
        [typeof(Vector2)] = t => Numbers(t, 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = t => Numbers(t, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default,
        [typeof(Vector4)] = t => Numbers(t, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = t => Numbers(t, 3) is var n ? Rotations.Euler(n[0], n[1], n[2]) : default,
        [typeof(Color)] = t => Color.TryParse(t, out var c) ? c : throw Bad(t, "a colour such as #8FA3B0"),
        [typeof(Curve)] = Curve.Parse,
        [typeof(SoundRef)] = t => SoundRef.Parse(t),
        [typeof(Gradient)] = Gradient.Parse,
        [typeof(Rect)] = t => Numbers(t, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
    };

    /// <summary>Teaches another plain type.</summary>
    public static void Register<T>(Func<string, T> parse) where T : notnull => s_parsers[typeof(T)] = t => parse(t);

    /// <summary>
    /// Enums need no entry of their own, and a nullable type counts as the type inside it.
    /// </summary>
    public static bool Knows(Type type) => s_parsers.ContainsKey(Plain(type)) || Plain(type).IsEnum;

    /// <summary>Throws <see cref="FormatException"/> with a reason for the author.</summary>
    public static object Parse(string text, Type type)
    {
        // From here on the type must have a parser or be an enum, since Enum.TryParse throws an
        // ArgumentException for others. A registered parser goes before the general reading of
        // enums.
        type = Plain(type);
        if (s_parsers.TryGetValue(type, out var parse)) return parse(text.Trim());
        if (Enum.TryParse(type, text, ignoreCase: true, out var value)) return value!;
        throw Bad(text, "one of " + string.Join(", ", Enum.GetNames(type)));
    }

    /// <summary>
    /// Returns exactly count numbers or throws: "1, 2 3" gives three, while "1 2" with a count of 3
    /// fails with "should be 3 numbers".
    /// </summary>
    public static float[] Numbers(string text, int count)
    {
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            // TryParse accepts "NaN" and "Infinity", so the second test is needed to keep them out
            // of positions and sizes.
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]) || !float.IsFinite(numbers[i]))
            {
                throw Bad(text, "numbers");
            }
        }
        return numbers.Length == count ? numbers : throw Bad(text, count == 1 ? "a number" : $"{count} numbers");
    }

    /// <summary>
    /// Null itself can't be written: empty text for an int? is refused just as for an int.
    /// </summary>
    private static Type Plain(Type type) => Nullable.GetUnderlyingType(type) ?? type;

    private static FormatException Bad(string text, string wanted) => new($"\"{text}\" should be {wanted}");
}
