/*
 * Paints the intro as it looks at one moment. The way driven and the share of dust are worked out
 * from the time when the object is made, and the layers take their places and colours from them.
 * Draw adds the fades and black bars to DrawScene, which also serves alone for a still. DrawScene
 * paints from far to near, so the order of its calls decides what hides what. No picture leans on
 * the one before it, which lets FilmMaker draw them in parallel. Places count in a picture of 960
 * by 540, where the bus stays put and the land slides left.
 */
using SkiaSharp;
using static Quarry.Builder.Films.Motion;

namespace Quarry.Builder.Films;

/// <summary>One picture of the intro: flat shapes in layers, each a little darker and faster than the one behind it.</summary>
internal sealed class IntroPicture(SKCanvas canvas, float time)
{
    private const float Width = 960;
    private const float Height = 540;
    private const float Road = 452;
    /// <summary>
    /// How many figures get up. The ninth starts 8 × 0.42 = 3.36 s after the first, at 13.86 s, and
    /// stands at 15.46 s; with more of them, the last would still be lying when the film turns
    /// black.
    /// </summary>
    private const int Shift = 9;

    private static readonly SKColor s_night = new(0x12, 0x16, 0x1C);
    private static readonly SKColor s_dust = new(0xA8, 0x7E, 0x5A);
    private static readonly Pose s_lying = new(84, 96, 80, 150, 140, 60, 70, 20, -44);

    // The bus slows down when the dust comes, and rolls to a halt without its engine.
    private readonly float m_way = Way(time);
    /// <summary>
    /// Smooth is given 0 at 5.5 s, when the dust is due, and 1 at 8.7 s. Paint and DrawSky use the
    /// result as the share of dust in their colours.
    /// </summary>
    private readonly float m_dusty = Smooth((time - Intro.Dust) / 3.2f);

    public void Draw()
    {
        DrawScene();
        DrawFrame();
    }

    /// <summary>The picture without the film's black bars.</summary>
    public void DrawScene()
    {
        DrawSky();
        DrawHills(300, 46, 0.006f, 0.05f, new SKColor(0x7C, 0x6C, 0x6C));
        DrawQuarry();
        DrawHills(352, 34, 0.011f, 0.14f, new SKColor(0x56, 0x4E, 0x54));
        DrawTrees(404, 0.34f, 0.8f, new SKColor(0x3A, 0x38, 0x40));
        DrawDust(0, 0.55f);
        DrawPoles();
        // Starts at 438 and so hides the feet of the poles, which reach down to 444, and the lower
        // parts of the hills, which are filled to the bottom of the picture.
        Fill(new SKRect(0, Road - 14, Width, Height), new SKColor(0x2A, 0x2A, 0x30));
        Fill(new SKRect(0, Road + 2, Width, Road + 34), new SKColor(0x1F, 0x20, 0x26));
        DrawBus();
        // The night darkens the bus and what is behind it, but must come before the figures, or it
        // would dim their eyes too.
        DrawNight();
        DrawFigures(false);
        DrawDust(1, 0.8f);
        DrawFigures(true);
        DrawTrees(Height + 31, 1.5f, 2.6f, s_night);
    }

    /// <summary>
    /// The distance driven by a given time. Up to 8.5 s it grows by 150 a second, to 1275; then the
    /// speed falls evenly to zero within 2.4 s, which adds 150 × (2.4 - 2.4² / 4.8) = 180. The 4.8
    /// is twice the 2.4 and has to stay so, or the bus would stop with a jerk or roll backwards.
    /// From 10.9 s on the result is 1455.
    /// </summary>
    private static float Way(float time)
    {
        const float Speed = 150;
        var slowing = Math.Clamp(time - Intro.Silence, 0, 2.4f);
        return Speed * (Math.Min(time, Intro.Silence) + slowing - slowing * slowing / 4.8f);
    }

    /// <summary>The same number for the same place, between 0 and 1.</summary>
    private static float Chance(int place, int kind = 0)
    {
        // The products may overflow; only their mixed bits matter. The remainder is below 10007,
        // so the result never reaches 1. As nothing but place and kind goes in, a tree or a ball
        // of dust keeps its looks from picture to picture instead of flickering.
        var mixed = unchecked((uint)(place * 374761393 + kind * 668265263));
        mixed = unchecked((mixed ^ mixed >> 13) * 1274126177);
        return (mixed ^ mixed >> 16) % 10007 / 10007f;
    }

    /// <summary>What is far away takes the colour of the dust.</summary>
    private SKPaint Paint(SKColor color, float distance = 0.3f) =>
        new() { Color = Mix(color, Mix(s_dust, s_night, 0.35f), m_dusty * distance).WithAlpha(color.Alpha), IsAntialias = true };

    private void Fill(SKRect rect, SKColor color)
    {
        using var paint = Paint(color);
        canvas.DrawRect(rect, paint);
    }

    private void DrawSky()
    {
        using var paint = new SKPaint();
        SKColor[] colors = [new(0x2E, 0x3E, 0x58), new(0x8C, 0x7C, 0x84), new(0xE8, 0xA8, 0x74), new(0xF2, 0xC0, 0x86)];
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 360), [.. colors.Select(c => Mix(c, s_dust, m_dusty * 0.75f))], [0, 0.5f, 0.88f, 1], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, Width, Height, paint);
        using var sun = new SKPaint { IsAntialias = true };
        // The stops are shares of the radius of 190: a full disc up to about 27, a soft rim up to
        // 36, then a glow that fades to nothing.
        sun.Shader = SKShader.CreateRadialGradient(
            new SKPoint(250, 268), 190, [new SKColor(0xFF, 0xE2, 0xB0), new SKColor(0xFF, 0xC8, 0x88, 0x60), new SKColor(0xFF, 0xB0, 0x70, 0)], [0.14f, 0.19f, 1], SKShaderTileMode.Clamp);
        // The glow is cut off at 400, but the first hills hide that: their edge is never lower
        // than 300 + 0.9 × 46 = 341.
        canvas.DrawRect(0, 0, Width, 400, sun);
    }

    /// <summary>
    /// Three sines added up give an edge that swings by at most 0.9 × height around top. The
    /// distance driven is added to x before the sines are taken, so the same hills move left as the
    /// bus goes on, and a smaller speed makes them seem farther away.
    /// </summary>
    private void DrawHills(float top, float height, float bend, float speed, SKColor color)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, Height);
        for (var x = 0; x <= Width; x += 12)
        {
            var at = (x + m_way * speed) * bend;
            path.LineTo(x, top - height * (0.5f * MathF.Sin(at) + 0.3f * MathF.Sin(at * 2.3f + 1) + 0.1f * MathF.Sin(at * 6.1f)));
        }
        path.LineTo(Width, Height);
        path.Close();
        using var hill = path.Detach();
        using var paint = Paint(color, 0.8f);
        canvas.DrawPath(hill, paint);
    }

    /// <summary>Steps cut into the mountain, with a crane above them.</summary>
    private void DrawQuarry()
    {
        var x = 690 - m_way * 0.08f;
        using var rock = Paint(new SKColor(0x68, 0x5C, 0x60), 0.85f);
        using var edge = Paint(new SKColor(0x7C, 0x6E, 0x70), 0.85f);
        for (var step = 0; step < 6; step++)
        {
            // Each lower step begins farther left, by a growing amount: the first at x + 60, the
            // sixth at x + 60 - 5 × 49 = x - 185. Drawn from the top down, each covers the lower
            // part of the one above it.
            var (left, top) = (x + 60 - step * (34 + step * 3), 226 + step * 19);
            canvas.DrawRect(left, top, 900, 200, rock);
            canvas.DrawRect(left, top, 900, 3, edge);
        }
        using var steel = Paint(new SKColor(0x4C, 0x46, 0x4C), 0.85f);
        steel.StrokeWidth = 3;
        canvas.DrawLine(x + 96, 226, x + 96, 138, steel);
        canvas.DrawLine(x + 52, 152, x + 196, 138, steel);
        canvas.DrawLine(x + 96, 138, x + 196, 138, steel);
        canvas.DrawLine(x + 182, 139, x + 182, 186, steel);
        // The lamp is lit for the first half of every 1.6 s and stays dark once the engine has
        // died. It has to be the last thing drawn here because of this return.
        if (time % 1.6f > 0.8f || time > Intro.Silence) return;
        using var lamp = new SKPaint { Color = new SKColor(0xE0, 0x4C, 0x34), IsAntialias = true };
        canvas.DrawCircle(x + 96, 135, 3, lamp);
    }

    /// <summary>
    /// Divides the land into slots of 74 × size with at most one tree in each. Slots are numbered
    /// by their place in the land, not on the screen, so a tree stays the same while it passes. The
    /// ground serves as the kind for Chance, so the two rows leave out different slots: about 35 in
    /// 100 far away, 72 in 100 close by.
    /// </summary>
    private void DrawTrees(float ground, float speed, float size, SKColor color)
    {
        using var paint = Paint(color, size < 1 ? 0.6f : 0.1f);
        var gap = 74 * size;
        // Begins one slot left of the picture, because a tree there can still reach into it.
        var first = (int)MathF.Floor(m_way * speed / gap) - 1;
        for (var i = first; i < first + Width / gap + 3; i++)
        {
            if (Chance(i, (int)ground) < (size > 1 ? 0.72f : 0.35f)) continue;
            var (x, height) = (i * gap - m_way * speed + Chance(i, 3) * gap * 0.7f, (54 + 46 * Chance(i, 4)) * size);
            using var tree = new SKPathBuilder();
            for (var part = 0; part < 3; part++)
            {
                var (foot, half) = (ground - height * (0.14f + 0.26f * part), height * (0.25f - 0.06f * part));
                tree.MoveTo(x - half, foot);
                tree.LineTo(x, foot - height * 0.44f);
                tree.LineTo(x + half, foot);
                tree.Close();
            }
            using var shape = tree.Detach();
            canvas.DrawPath(shape, paint);
            canvas.DrawRect(x - 2 * size, ground - height * 0.2f, 4 * size, height * 0.2f + 30, paint);
        }
    }

    private void DrawPoles()
    {
        const float Gap = 310;
        using var paint = Paint(new SKColor(0x26, 0x26, 0x2C));
        using var wire = Paint(new SKColor(0x26, 0x26, 0x2C));
        (wire.IsStroke, wire.StrokeWidth) = (true, 1.4f);
        // Begins between one and two gaps left of the picture, since each pole also draws the
        // wires to the next one on its right.
        for (var x = -Gap - m_way * 0.8f % Gap; x < Width + Gap; x += Gap)
        {
            canvas.DrawRect(x, 262, 6, Road - 270, paint);
            canvas.DrawRect(x - 20, 276, 46, 4, paint);
            foreach (var side in (float[])[-18, 24])
            {
                using var path = new SKPathBuilder();
                path.MoveTo(x + side, 276);
                // The control point at 318 makes the wire sag to 297 in its middle, half of the
                // way down from 276.
                path.QuadTo(x + side + Gap / 2, 318, x + side + Gap, 276);
                using var line = path.Detach();
                canvas.DrawPath(line, wire);
            }
        }
    }

    private void DrawBus()
    {
        const float Left = 330;
        // The shaking goes into top alone, so the body trembles while the wheels keep to the road.
        var (isRolling, shake) = (time < Intro.Silence + 2.2f, time < Intro.Silence ? MathF.Sin(time * 31) * 0.8f : 0);
        var top = Road - 92 + shake;
        // Its lights fight for a moment before they go.
        var light = time < Intro.Silence ? 1 : time < Intro.Silence + 1.6f && MathF.Sin(time * 47) + MathF.Sin(time * 19) > 0.2f ? 0.7f : 0;
        using var body = Paint(new SKColor(0xB4, 0x78, 0x24), 0.35f);
        canvas.DrawRoundRect(Left, top, 236, 84, 9, 9, body);
        using var stripe = Paint(new SKColor(0x4A, 0x38, 0x28), 0.35f);
        canvas.DrawRect(Left, top + 48, 236, 7, stripe);
        using var glass = Paint(Mix(new SKColor(0x1C, 0x22, 0x2A), new SKColor(0xFF, 0xD8, 0x90), light));
        for (var i = 0; i < 6; i++) canvas.DrawRoundRect(Left + 12 + i * 37, top + 14, i == 5 ? 36 : 30, 27, 3, 3, glass);
        using var dark = Paint(new SKColor(0x14, 0x15, 0x1A));
        foreach (var wheel in (float[])[46, 186])
        {
            canvas.DrawCircle(Left + wheel, Road - 8, 17, dark);
            using var hub = Paint(new SKColor(0x6A, 0x66, 0x64));
            // The distance divided by the wheel's radius of 17 is the angle in radians, so the
            // wheel doesn't seem to slide. Way(99) is the distance at rest.
            var turn = isRolling ? m_way / 17 : Way(99) / 17;
            canvas.DrawCircle(Left + wheel, Road - 8, 7, hub);
            canvas.DrawCircle(Left + wheel + MathF.Cos(turn) * 4, Road - 8 + MathF.Sin(turn) * 4, 2, dark);
        }
        if (light == 0) return;
        using var beam = new SKPaint { IsAntialias = true };
        beam.Shader = SKShader.CreateLinearGradient(
            new SKPoint(Left + 234, 0), new SKPoint(Left + 560, 0), [new SKColor(0xFF, 0xE6, 0xB4, (byte)(150 * light)), new SKColor(0xFF, 0xE6, 0xB4, 0)], SKShaderTileMode.Clamp);
        using var path = new SKPathBuilder();
        path.MoveTo(Left + 234, top + 60);
        path.LineTo(Left + 560, top + 20);
        path.LineTo(Left + 560, Road + 30);
        path.LineTo(Left + 234, top + 70);
        path.Close();
        using var cone = path.Detach();
        canvas.DrawPath(cone, beam);
    }

    /// <summary>The sun is gone before they are near, so that their eyes can be seen.</summary>
    private void DrawNight()
    {
        // Grows from 10 s to 15 s up to an alpha of 150, so the scene darkens without vanishing.
        using var paint = new SKPaint { Color = s_night.WithAlpha((byte)(150 * Smooth((time - Intro.Figures + 0.5f) / 5))) };
        canvas.DrawRect(0, 0, Width, Height, paint);
    }

    /// <summary>The shift gets up, one after another, and comes to the bus: the far ones within the dust, the near ones before it.</summary>
    private void DrawFigures(bool areNear)
    {
        for (var i = 0; i < Shift; i++)
        {
            var age = time - Intro.Figures - i * 0.42f;
            // Figures 2, 5 and 8 are the near ones, the other six the far ones. DrawScene calls
            // this once for each group, with the near dust in between.
            if (i % 3 == 2 != areNear || age <= 0) continue;
            // Adding i starts each figure at another point of its walk, so that they don't march
            // in time.
            var (rise, step) = (Smooth(age / 1.6f), Math.Max(0, age - 1.4f) * 1.5f + i);
            // They go left, towards the bus, at 16 to 20 a second. When the film ends the first
            // has walked for 5.3 s and is at 650 - 84.8 = 565 or less, level with the bus's right
            // end at 566.
            var x = 650 + i * 34 - Math.Max(0, age - 1.2f) * (16 + 4 * Chance(i, 9));
            var colour = Mix(new SKColor(0x16, 0x14, 0x18), s_dust, areNear ? 0 : 0.1f);
            var eyes = new SKColor(0xFF, 0xB0, 0x4C, (byte)(255 * Smooth((age - 1.1f) / 0.5f)));
            using var fade = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * Math.Min(1, age * 1.6f))) };
            // The whole figure is faded as one layer. If its parts were faded singly, they would
            // show through one another where they overlap.
            canvas.SaveLayer(fade);
            Puppet.Draw(canvas, x, Road + (areNear ? 40 : 6 + i % 3 * 7), (areNear ? 0.86f : 0.56f) + 0.06f * Chance(i, 8), -1,
                Pose.Blend(s_lying, Pose.Trudge(step), rise), new Looks(colour, colour, colour, colour, true, Helmet: i % 4 == 3 ? null : colour, Eyes: eyes));
            canvas.Restore();
        }
    }

    /// <summary>A wall of soft balls that rolls in from the quarry and then hangs in the air.</summary>
    private void DrawDust(int layer, float strength)
    {
        var age = time - Intro.Dust + 1.6f;
        if (age <= 0) return;
        // At 3.9 s the front is at 1200. Even a ball of the largest radius, 220, that sways 16 to
        // the left lies beyond 960 then, so none pops into view.
        var front = Width + 240 - age * 330;
        // Nothing in it is sharp, so a small picture will do.
        using var small = new SKBitmap((int)Width / 6, (int)Height / 6);
        using var soft = new SKCanvas(small);
        soft.Clear(SKColors.Transparent);
        soft.Scale(1 / 6f);
        // It thins when it has passed.
        var thin = 1 - 0.72f * Smooth((time - Intro.Silence - 0.4f) / 2.4f);
        for (var i = 0; i < 46; i++)
        {
            // Adding the layer to the kind keeps the two walls from being copies of each other.
            var size = 90 + 130 * Chance(i, 11 + layer);
            // The front halts at -260 after about 8.3 s. From then on the balls lie spread over
            // 1300, wider than the picture, and only sway.
            var x = Math.Max(front, -260) + Chance(i, 12 + layer) * 1300 + MathF.Sin(time * 0.7f + i) * 16;
            var y = Height - 30 - Chance(i, 13 + layer) * (330 - layer * 90) + MathF.Cos(time * 0.9f + i) * 10;
            var color = Mix(s_dust, s_night, 0.15f + 0.45f * Chance(i, 14 + layer));
            using var paint = new SKPaint();
            paint.Shader = SKShader.CreateRadialGradient(
                new SKPoint(x, y), size, [color.WithAlpha((byte)(190 * strength * thin)), color.WithAlpha(0)], SKShaderTileMode.Clamp);
            soft.DrawCircle(x, y, size, paint);
        }
        soft.Flush();
        using var image = SKImage.FromBitmap(small);
        canvas.DrawImage(image, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKFilterMode.Linear));
    }

    /// <summary>Wide bars, and black at both ends.</summary>
    private void DrawFrame()
    {
        // The larger of two fades counts: out of black during the first 1.5 s, and into black from
        // 15.7 s to 16.8 s, so the last moments are wholly dark.
        var dark = Math.Max(1 - time / 1.5f, Smooth((time - Intro.Length + 1.3f) / 1.1f));
        using var paint = new SKPaint { Color = SKColors.Black.WithAlpha((byte)(255 * Math.Clamp(dark, 0, 1))) };
        canvas.DrawRect(0, 0, Width, Height, paint);
        paint.Color = SKColors.Black;
        canvas.DrawRect(0, 0, Width, 34, paint);
        canvas.DrawRect(0, Height - 34, Width, 34, paint);
    }
}
