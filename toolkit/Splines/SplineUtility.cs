using System.Numerics;

namespace Core.Utilities;

/// <summary>Cubic curves, and the control points of one that goes smoothly through given points.</summary>
public static class SplineUtility
{
    public static float Bezier1(float t, float p0, float p1, float p2, float p3)
    {
        t = Math.Clamp(t, 0, 1);
        var u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    public static Vector3 Bezier3(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
    {
        t = Math.Clamp(t, 0, 1);
        var u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    /// <summary>Direction and speed of <see cref="Bezier3"/>.</summary>
    public static Vector3 BezierTangent3(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
    {
        t = Math.Clamp(t, 0, 1);
        var u = 1 - t;
        return 3 * u * u * (p1 - p0) + 6 * u * t * (p2 - p1) + 3 * t * t * (p3 - p2);
    }

    /// <summary>
    /// The curve from knot i to knot i + 1 has the control points i of both lists, which need one place a knot.
    /// Speed and bend don't jump at the knots.
    /// </summary>
    public static void ComputeSmoothControlPoints(Vector4[] knots, Vector4[] firstControls, Vector4[] secondControls)
    {
        var segments = knots.Length - 1;
        switch (knots.Length)
        {
            case 0:
                return;
            case 1:
                firstControls[0] = secondControls[0] = knots[0];
                return;
            case 2:
                firstControls[0] = knots[0] + (knots[1] - knots[0]) * 0.33333f;
                secondControls[0] = knots[0] + (knots[1] - knots[0]) * 0.66666f;
                return;
        }

        // Each first control point depends on its neighbours: a band of three, solved by elimination. The factors are
        // the same for all components, so vectors do.
        var diagonal = new float[segments];
        var right = new Vector4[segments];
        diagonal[0] = 2;
        right[0] = knots[0] + 2 * knots[1];
        for (var i = 1; i < segments; i++)
        {
            var isLast = i == segments - 1;
            var factor = (isLast ? 2 : 1) / diagonal[i - 1];
            diagonal[i] = (isLast ? 7 : 4) - factor;
            right[i] = (isLast ? 8 * knots[i] + knots[i + 1] : 4 * knots[i] + 2 * knots[i + 1]) - factor * right[i - 1];
        }
        firstControls[segments - 1] = right[segments - 1] / diagonal[segments - 1];
        for (var i = segments - 2; i >= 0; i--) firstControls[i] = (right[i] - firstControls[i + 1]) / diagonal[i];

        for (var i = 0; i < segments - 1; i++) secondControls[i] = 2 * knots[i + 1] - firstControls[i + 1];
        secondControls[segments - 1] = (knots[segments] + firstControls[segments - 1]) * 0.5f;
    }
}
