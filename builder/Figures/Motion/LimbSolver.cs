using System.Numerics;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Motion;

/// <summary>Bends a limb of two bones so that its end comes to a place.</summary>
internal static class LimbSolver
{
    /// <summary>The turns of both bones. Their own direction is down, and they hinge around x.</summary>
    /// <param name="joint">Where the knee or elbow points.</param>
    /// <param name="bendsBack">Elbows do, knees bend forward.</param>
    public static (Quaternion Upper, Quaternion Lower) Solve(Vector3 from, Vector3 to, float upper, float lower, Vector3 joint, bool bendsBack)
    {
        var way = to - from;
        var straight = way.Normalized();
        if (straight == Vector3.Zero) straight = -Vector3.UnitY;
        // Never quite straight: the last degrees of stretching look like a snap.
        var length = Math.Clamp(way.Length(), MathF.Abs(upper - lower) * 1.05f + 0.01f, (upper + lower) * 0.997f);
        var side = (joint - straight * Vector3.Dot(joint, straight)).Normalized();
        if (side == Vector3.Zero) side = Vector3.Cross(straight, Vector3.UnitX).Normalized();
        var along = (upper * upper - lower * lower + length * length) / (2 * length);
        var off = MathF.Sqrt(MathF.Max(upper * upper - along * along, 0));
        var middle = straight * along + side * off;
        var first = -middle.Normalized();
        var forward = bendsBack ? -side : side;
        var hinge = Vector3.Cross(first, forward).Normalized();
        var second = -(straight * length - middle).Normalized();
        return (Basis(hinge, first), Basis(hinge, second));
    }

    /// <summary>The turn whose y points one way and whose z comes as close to another as it can.</summary>
    public static Quaternion Frame(Vector3 y, Vector3 z)
    {
        y = y.Normalized();
        var x = Vector3.Cross(y, z).Normalized();
        return x == Vector3.Zero ? Rotations.FromTo(Vector3.UnitY, y) : Basis(x, y);
    }

    private static Quaternion Basis(Vector3 x, Vector3 y)
    {
        var z = Vector3.Cross(x, y);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1)));
    }
}
