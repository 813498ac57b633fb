/*
 * Keeps the attached lights in one shared list, from which SunOf picks the sun for a layer mask.
 * Lights enter and leave it as they are attached and detached, and Reset empties it.
 */
using System.Numerics;

namespace Quarry.Engine.Drawing;

public enum LightKind
{
    /// <summary>Shines along its object's forward axis from very far away.</summary>
    Sun,
    Point,
}

public sealed class Light : Component
{
    private static readonly List<Light> s_active = [];

    [Authored] public LightKind Kind { get; set; } = LightKind.Point;

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored] public float Intensity { get; set; } = 1;

    [Authored(Meaning = "How far a point light reaches")]
    public float Range { get; set; } = 8;

    [Authored(Meaning = "0 for no shadows, 1 for black ones; the sun only")]
    public float ShadowStrength { get; set; } = 0.9f;

    public static IReadOnlyList<Light> Active => s_active;

    /// <summary>The sun of a camera's layers, kept lights last: a scene brings its own.</summary>
    public static Light? SunOf(int mask)
    {
        Light? found = null;
        foreach (var light in s_active)
        {
            // The layer's bit must be set: for layer 3 and mask 8, 8 >> 3 & 1 is 1. Only a kept
            // light is replaced once found, so the first sun that isn't kept wins; if all are
            // kept, the last does.
            if (light.Kind == LightKind.Sun && (mask >> light.Object.Layer & 1) != 0 && (found == null || found.Object.IsKept)) found = light;
        }
        return found;
    }

    /// <summary>
    /// Intensity scales all four parts, the fourth too.
    /// </summary>
    internal Vector4 Brightness => Color.ToLight() * Intensity;

    protected internal override void OnAttached() => s_active.Add(this);

    protected internal override void OnDetached() => s_active.Remove(this);

    internal static void Reset() => s_active.Clear();
}
