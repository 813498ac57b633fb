using System.Numerics;
using Quarry.Builder.Icons;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;
using SkiaSharp;

namespace Quarry.Builder.Hub;

/// <summary>A little scene of the game's own things on a piece of ground, which ends at the horizon.</summary>
internal sealed class Stage
{
    private readonly Still m_still;

    /// <param name="size">How far the ground reaches behind the things.</param>
    /// <param name="fill">Share of the picture's height that the things may take.</param>
    public Stage(Sky sky, Color ground, float size, Action<Still> build, float yaw = 28, float pitch = 13, float fill = 0.6f, float lift = 0.12f)
    {
        Sky = sky;
        m_still = new Still { Yaw = yaw, Pitch = pitch, Fill = fill, Lift = lift, IsOutlined = false };
        build(m_still);
        m_still.Around(Ground(ground, size), degrees: new Vector3(0, yaw, 0));
    }

    /// <summary>A lamp in the picture: its place and reach on an upright card, as shares of its width.</summary>
    public (float X, float Y, float Reach)? Lamp { get; init; }

    private Sky Sky { get; }

    public SKBitmap Draw(int width, int height, int seed)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        Sky.PaintBehind(canvas, width, height, seed);
        var side = Math.Max(width, height);
        using var paint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(SKColor.Parse(Sky.Light), SKBlendMode.Modulate) };
        using (var things = Photo.Draw(m_still, width, height)) canvas.DrawBitmap(things, 0, 0, SKSamplingOptions.Default, paint);
        if (Lamp is { } lamp) Shine(canvas, new SKPoint(width / 2f + (lamp.X - 0.5f) * side / 1.5f, height / 2f + (lamp.Y - 0.75f) * side / 1.5f), lamp.Reach * side / 1.5f);
        Sky.PaintBefore(canvas, width, height, seed + 1);
        return picture;
    }

    private static void Shine(SKCanvas canvas, SKPoint at, float reach)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Plus };
        paint.Shader = SKShader.CreateRadialGradient(at, reach, [new SKColor(255, 214, 140, 230), new SKColor(255, 168, 70, 90), new SKColor(255, 140, 40, 0)], [0, 0.3f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(at, reach, paint);
    }

    /// <summary>Uneven triangles, each with its own tone.</summary>
    private static Model Ground(Color color, float size) => Model.Of("Ground", s =>
    {
        (s.Grain, s.Grounding) = (0.07f, (0, 1));
        const int Cells = 18;
        var random = new Random(3);
        var corners = new Vector3[Cells + 1, Cells + 1];
        for (var z = 0; z <= Cells; z++)
        {
            for (var x = 0; x <= Cells; x++)
            {
                var isEdge = z == 0;
                corners[x, z] = new Vector3((x - Cells / 2f + random.NextSingle() * 0.6f) * size * 0.5f, isEdge ? size * 0.004f * random.NextSingle() : 0, -size + (z + (isEdge ? 0 : random.NextSingle() * 0.6f)) * size * 0.42f);
            }
        }
        for (var z = 0; z < Cells; z++)
        {
            for (var x = 0; x < Cells; x++)
            {
                s.Facing(color, Vector3.UnitY, corners[x, z], corners[x + 1, z], corners[x, z + 1]);
                s.Facing(color, Vector3.UnitY, corners[x + 1, z], corners[x + 1, z + 1], corners[x, z + 1]);
            }
        }
    });
}
