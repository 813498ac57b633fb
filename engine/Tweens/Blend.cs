/*
 * Chooses an interpolation function by value type once, when the static field is initialised, so
 * callers run the stored delegate without testing types again.
 */
using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine;

/// <summary>The way from one value to another, also a little beyond both.</summary>
internal static class Blend<T>
{
    /// <summary>
    /// The cast holds because each lambda's parameter types equal T in its branch. An unsupported T
    /// surfaces as a TypeInitializationException.
    /// </summary>
    public static readonly Func<T, T, float, T> Between = (Func<T, T, float, T>)Find();

    private static Delegate Find()
    {
        // t isn't clamped: from 0 to 10, 1.1 gives 11.
        if (typeof(T) == typeof(float)) return (float a, float b, float t) => a + (b - a) * t;
        if (typeof(T) == typeof(Vector2)) return (Vector2 a, Vector2 b, float t) => a + (b - a) * t;
        if (typeof(T) == typeof(Vector3)) return (Vector3 a, Vector3 b, float t) => a + (b - a) * t;
        if (typeof(T) == typeof(Quaternion)) return (Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, t);
        if (typeof(T) == typeof(Color)) return (Color a, Color b, float t) => Color.Lerp(a, b, t);
        throw new NotSupportedException($"Nobody knows the way from one {typeof(T).Name} to another.");
    }
}
