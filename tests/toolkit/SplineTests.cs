/*
 * Checks the control points that SplineUtility computes for a smooth curve of cubic Bézier
 * segments through given knots, where first[i] and second[i] belong to the segment from knot i to
 * knot i + 1.
 */
using System.Numerics;
using Core.Utilities;

namespace Quarry.Toolkit.Tests;

public class SplineTests
{
    [Fact]
    public void A_line_is_traced_at_constant_speed()
    {
        Vector4[] knots = [Vector4.Zero, Vector4.One, new(2)];
        var (first, second) = (new Vector4[3], new Vector4[3]);
        SplineUtility.ComputeSmoothControlPoints(knots, first, second);
        // At constant speed the control points lie at thirds of each segment: 1/3 and 2/3 between
        // 0 and 1, 4/3 and 5/3 between 1 and 2.
        Assert.Equal([1 / 3f, 4 / 3f, 2 / 3f, 5 / 3f], new[] { first[0].X, first[1].W, second[0].X, second[1].W }, (a, b) => MathF.Abs(a - b) < 1e-5f);
    }

    [Fact]
    public void Speed_and_bend_do_not_jump_at_the_knots()
    {
        Vector4[] knots = [new(0, 0, 0, 0), new(1, 3, 0, 0), new(4, 2, 5, 0), new(5, -1, 2, 0), new(9, 0, 0, 0)];
        var (first, second) = (new Vector4[5], new Vector4[5]);
        SplineUtility.ComputeSmoothControlPoints(knots, first, second);
        // Only inner knots join two segments, so the first and the last are left out.
        for (var i = 1; i < 4; i++)
        {
            // Equal distances before and after the knot mean equal first derivatives.
            Near(knots[i] - second[i - 1], first[i] - knots[i]);
            // These second differences are proportional to the second derivatives at the knot.
            Near(first[i - 1] - 2 * second[i - 1] + knots[i], knots[i] - 2 * first[i] + second[i]);
        }
    }

    private static void Near(Vector4 expected, Vector4 actual) => Assert.True(Vector4.Distance(expected, actual) < 1e-4f, $"{expected} {actual}");
}
