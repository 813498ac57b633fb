using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Shared.Utilities;

/// <summary>Small geometry that many things need in every frame. Angles are in degrees.</summary>
public static class FastMath
{
    private const int MAX_REDRAWS = 10;

    public static float Pow2(this float value) => value * value;

    /// <summary>The level way from one point to another, as long as it is.</summary>
    public static Vector3 GetFlatDirectionTo(this Vector3 source, Vector3 destination) => (destination - source).Flat();

    /// <summary>Keeps an index that moves by one within a ring.</summary>
    public static void Repeat(ref int index, int range)
    {
        if (index < 0) index = range - 1;
        else if (index >= range) index = 0;
    }

    /// <summary>Brings a point back towards a direction when it lies too far to the side, as seen from the pivot.</summary>
    public static Vector3 ClampInAngle(Vector3 source, Vector3 pivotPosition, Vector3 pivotDirection, float angleRange)
    {
        if (angleRange <= 0) return pivotPosition + pivotDirection;
        if (angleRange >= 180) return source;
        var offset = source - pivotPosition;
        var angle = Vectors.Angle(pivotDirection, offset);
        return angle <= angleRange / 2 ? source : pivotPosition + Vectors.Slerp(pivotDirection, offset, (angleRange - angle) / angle);
    }

    /// <summary>A movement as the one who moves feels it: sideways and forwards, 1 long or zero.</summary>
    public static Vector2 GetDirectionVelocity(Vector3 displacement, Transform transform)
    {
        var direction = displacement.Normalized();
        return new Vector2(Vector3.Dot(direction, transform.Right), Vector3.Dot(direction, transform.Forward));
    }

    /// <summary>Another value than the current one, if ten draws find one.</summary>
    public static int GetNextRandomValue(int current, int from, int to)
    {
        if (to <= from) return from;
        var next = Luck.Fate.Next(from, to);
        for (var i = 0; i < MAX_REDRAWS && next == current && to - from > 1; i++) next = Luck.Fate.Next(from, to);
        return next;
    }

    /// <summary>The bounds count, in either order.</summary>
    public static bool IsBetween(this float value, float from, float to) => MathF.Min(from, to) <= value && value <= MathF.Max(from, to);

    /// <summary>0 degrees is at the top.</summary>
    public static Vector2 GetPointOnEllipse(float angle, float sizeX, float sizeY)
    {
        var (sin, cos) = MathF.SinCos(angle * Scalars.ToRadians);
        return new Vector2(sin * sizeX, cos * sizeY);
    }
}
