/*
 * Builds the stand from three lathed rings, ten furrows on top and eight brass studs round the
 * rim. Heights count down from the top: the stone starts at -0.14 and its profile rises by 0.14,
 * so its surface ends at 0.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub;

/// <summary>What the player's figure stands on in the hub: a millstone in a brass ring. Its top is at height 0.</summary>
internal static class ClickerStand
{
    private const int Sides = 20;

    private static readonly Color s_stone = Color.Parse("#8C8678");
    private static readonly Color s_dark = Color.Parse("#3D4448");
    private static readonly Color s_brass = Color.Parse("#D9A445");

    public static void Make(Shape s)
    {
        s.Grounding = (0.3f, 0.3f);
        s.Lathe(new Vector3(0, -0.3f, 0), Sides, s_dark, new(0.84f, 0), new(0.9f, 0.06f), new(0.9f, 0.14f), new(0.82f, 0.18f));
        s.Lathe(new Vector3(0, -0.14f, 0), Sides, s_stone, new(0.76f, 0), new(0.78f, 0.03f), new(0.78f, 0.1f), new(0.74f, 0.14f), new(0, 0.14f));
        s.Lathe(new Vector3(0, -0.14f, 0), Sides, s_brass, new(0.78f, 0), new(0.84f, 0), new(0.84f, 0.07f), new(0.78f, 0.07f));
        // Furrows, as a miller cuts them.
        for (var i = 0; i < 10; i++)
        {
            // The place is worked out in radians, but At takes degrees. Each furrow slants 24
            // degrees off its own direction: for i = 1 that is 36 + 24 = 60.
            var turn = i * MathF.Tau / 10;
            s.At(
                new Vector3(MathF.Sin(turn) * 0.5f, 0.002f, MathF.Cos(turn) * 0.5f),
                () => s.Box(default, new Vector3(0.035f, 0.008f, 0.36f), s_stone.Times(0.6f)),
                new Vector3(0, turn * 180 / MathF.PI + 24, 0));
        }
        for (var i = 0; i < 8; i++)
        {
            // The half step puts the first stud at 22.5 degrees.
            var turn = (i + 0.5f) * MathF.Tau / 8;
            s.Box(new Vector3(MathF.Sin(turn) * 0.845f, -0.105f, MathF.Cos(turn) * 0.845f), new Vector3(0.05f), s_brass.Times(1.25f), 0.012f);
        }
    }
}
