using System.Globalization;
using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>Red, green, blue and alpha, 0 to 1 as seen on the screen; more than 1 glows.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>"#RRGGBB" or "#RRGGBBAA", with or without the "#".</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = default;
        var hex = text.AsSpan().Trim().TrimStart('#');
        if (hex.Length is not (6 or 8) || !uint.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        if (hex.Length == 6) value = value << 8 | 0xFF;
        color = new Color((value >> 24) / 255f, (value >> 16 & 0xFF) / 255f, (value >> 8 & 0xFF) / 255f, (value & 0xFF) / 255f);
        return true;
    }

    public static Color Parse(string text) => TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour.");

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Color(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Brighter or darker, alpha as it is.</summary>
    public Color Times(float factor) => new(R * factor, G * factor, B * factor, A);

    /// <summary>What two see-through colours give together.</summary>
    public Color Under(Color above)
    {
        var alpha = 1 - (1 - A) * (1 - above.A);
        return alpha <= 0 ? Clear : Lerp(this, above, above.A / alpha) with { A = alpha };
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Vector4 ToVector() => new(R, G, B, A);

    /// <summary>As light adds up: shaders reckon with squares of what the screen shows.</summary>
    public Vector4 ToLight() => new(R * R, G * G, B * B, A);

    public (byte R, byte G, byte B, byte A) ToBytes() => (Byte(R), Byte(G), Byte(B), Byte(A));

    /// <summary>The four bytes in the order in which cards read them.</summary>
    public uint Pack() => Byte(R) | (uint)Byte(G) << 8 | (uint)Byte(B) << 16 | (uint)Byte(A) << 24;

    public string ToHex() => $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}";

    public override string ToString() => A < 1 ? $"#{ToHex()}{Byte(A):X2}" : "#" + ToHex();

    private static byte Byte(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255);
}
