using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>Trodden earth below the house, and nothing but dark around it.</summary>
internal sealed class CellarGround() : Ground(new Vector2(-6, -8), new Vector2(16, 10))
{
    private static readonly Color s_earth = Color.Parse("#6E5B45");
    private static readonly Color s_damp = Color.Parse("#4A3D30");

    protected override float Height(Vector2 p) => 0;

    protected override Color Paint(Vector2 p)
    {
        var color = Color.Lerp(s_earth, s_damp, Noise.Step(-0.2f, 0.5f, Noise.Rough(p, 2.6f, 140)));
        return IsRoom(p) ? color : color.Times(0.25f);
    }

    protected override float Grass(Vector2 p) => 0;

    protected override float Pebbles(Vector2 p) => IsRoom(p) ? 0.12f : 0;

    private static bool IsRoom(Vector2 p) => MathF.Abs(p.X) < 4 && p.Y is > -7.4f and < 8 || p.X is > 8 and < 14 && p.Y is > 1.5f and < 8;
}
