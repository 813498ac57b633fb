/*
 * Paints one frame of the beans film from its time in seconds. BeansAd makes a new picture for
 * each frame, so nothing carries over and all movement has to follow from the time alone. Draw
 * shows either the closing card or the scene, painted from back to front: land, sleepers, camp,
 * captions and a wipe. The moments in BeansAd steer both the poses here and the noises in
 * BeansSound, so moving one shifts picture and sound together. The methods share one canvas, and
 * those that move or turn it restore it before they return.
 */
using SkiaSharp;
using static Quarry.Builder.Films.Motion;

namespace Quarry.Builder.Films.Beans;

/// <summary>Draws one moment of the advertisement: a hungry man at a fire, and the sleepers who must not hear him.</summary>
internal sealed class BeansPicture(SKCanvas canvas, float time, bool isRussian)
{
    private const float Width = PaperStage.Width;
    private const float Height = PaperStage.Height;
    /// <summary>
    /// Y grows downwards, so Ground - 66 is above the ground line and Ground + 46 is nearer the
    /// viewer.
    /// </summary>
    private const float Ground = 760;

    private static readonly SKColor s_night = new(0x17, 0x22, 0x33);
    private static readonly SKColor s_tin = new(0xC8, 0x4B, 0x36);

    /// <summary>
    /// DrawSleeper picks the place by index, and a fourth entry would stand on the same spot as the
    /// third.
    /// </summary>
    private static readonly Looks[] s_sleepers =
    [
        new(new(0x6C, 0x7E, 0x78), new(0x3C, 0x4C, 0x62), new(0x2C, 0x34, 0x44), new(0x22, 0x24, 0x2C), true),
        new(new(0x66, 0x7C, 0x7C), new(0x58, 0x40, 0x4C), new(0x2A, 0x32, 0x3C), new(0x38, 0x34, 0x38), true),
        new(new(0x72, 0x80, 0x74), new(0x44, 0x56, 0x4E), new(0x30, 0x30, 0x3E), new(0x1E, 0x20, 0x28), true),
    ];

    private readonly PaperStage m_stage = new(canvas, isRussian);

    /// <summary>How alarmed the sleepers are, 0 to 1: the growling stomach wakes them, and eating calms them down.</summary>
    private readonly float m_alarm = Smooth((time - BeansAd.Growl - 0.5f) / 0.25f) * (1 - Smooth((time - BeansAd.Full) / 0.6f));

    public void Draw()
    {
        // The card takes over at 9.6 s, just when the wipe has run its 0.4 s. Its age therefore
        // starts at 0.
        if (time >= BeansAd.Name + 0.4f)
        {
            DrawCard(time - BeansAd.Name - 0.4f);
            return;
        }
        DrawLand();
        for (var i = 0; i < s_sleepers.Length; i++) DrawSleeper(i);
        DrawCamp();
        Lettering.Pop(canvas, In("They hear everything.", "Они слышат всё."), Width / 2, 190, 42, time, 0.4f, BeansAd.Growl);
        Lettering.Pop(canvas, In("Everything.", "Всё."), Width / 2, 190, 52, time, BeansAd.Growl + 0.9f, BeansAd.Open);
        Lettering.Pop(canvas, In("So eat something.", "Так поешь."), Width / 2, 190, 44, time, BeansAd.Open + 0.2f, BeansAd.Name + 0.4f);
        // The rectangle's top edge climbs from the bottom to 0 between 9.2 and 9.6 s. Its colour
        // is also the card's first colour, which hides the change from scene to card.
        var wipe = Smooth((time - BeansAd.Name) / 0.4f);
        if (wipe > 0) Fill(new SKRect(0, Height * (1 - wipe), Width, Height), new SKColor(0xF0, 0xC2, 0x62));
    }

    private void DrawLand()
    {
        using (var sky = new SKPaint())
        {
            // The gradient ends at 620, and Clamp carries its last colour on below that.
            sky.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 620), [s_night, new(0x2F, 0x4A, 0x62), new(0x5A, 0x72, 0x80)], SKShaderTileMode.Clamp);
            canvas.DrawRect(0, 0, Width, Height, sky);
        }
        // Remainders scatter the stars but give the same places in every frame, where random
        // numbers would make them jump. Star 3 is at 633 % 537 = 96 and 291. The alpha swings
        // between 20 and 200, which fits a byte, and adding i keeps the stars from twinkling in
        // step.
        for (var i = 0; i < 50; i++) Fill(SKRect.Create(i * 211 % 537, i * 97 % 430, 2, 2), SKColors.White.WithAlpha((byte)(110 + 90 * MathF.Sin(time * 2 + i))), 1);
        m_stage.Glow(410, 320, 130, new SKColor(0xF4, 0xEE, 0xD4, 0x50));
        using (var moon = new SKPaint { IsAntialias = true, Color = new SKColor(0xF4, 0xEE, 0xD4) }) canvas.DrawCircle(410, 320, 40, moon);
        Fill(new SKRect(0, 560, Width, Height), new SKColor(0x22, 0x32, 0x42));
        // The second row is shifted by 36, half the spacing of 72, so its trees fill the gaps of
        // the first. The ground painted from 628 down then covers their feet.
        for (var row = 0; row < 2; row++)
        {
            for (var i = 0; i < 9; i++) m_stage.DrawPine(i * 72 - 20 + row * 36, 610 + row * 34, 150 + i * 41 % 90 - row * 26, row == 0 ? new(0x2C, 0x42, 0x54) : new(0x22, 0x32, 0x42));
        }
        Fill(new SKRect(0, 628, Width, Height), new SKColor(0x1E, 0x29, 0x33));
        // The firelight's radius flickers between 316 and 344. It is painted before the sleepers
        // and the camp, so it stays behind them.
        m_stage.Glow(300, Ground + 16, 330 + 14 * MathF.Sin(time * 13), new SKColor(0xF2, 0x96, 0x3A, 0x78));
    }

    private void DrawSleeper(int number)
    {
        var (x, ground) = (number switch { 0 => 70f, 1 => 470f, _ => 268f }, 664 + number % 2 * 14f);
        // Points towards the middle of the picture: 1 for the sleepers at 70 and 268, -1 for the
        // one at 470.
        var turn = x < 300 ? 1 : -1;
        var resting = new Pose(9 + 3 * MathF.Sin(time * 1.4f + number), 3, -3, 2, 2, 8, -4, 6);
        // The alarm rises between 2.9 and 3.15 s and fades between 7.6 and 8.2 s. It blends the
        // swaying rest into a shuffle, moves the sleeper up to 16 inwards and, above 0.5, turns
        // him round. At full alarm sleeper 1 has gone from 470 to 454.
        var pose = Pose.Blend(resting, Pose.Shuffle(time * 2.4f + number), m_alarm);
        Puppet.Draw(canvas, x + turn * 16 * m_alarm, ground, 0.86f, m_alarm > 0.5f ? turn : -turn, pose, s_sleepers[number]);
        if (m_alarm > 0.4f) Lettering.Draw(canvas, "!", x + turn * 18, ground - 152 - 8 * Spring(m_alarm), 44 * m_alarm, new SKColor(0xFF, 0xD0, 0x5A), shadow: 3);
    }

    private void DrawCamp()
    {
        Fill(new SKRect(84, Ground - 20, 236, Ground + 12), new SKColor(0x5A, 0x42, 0x34), 15);
        Fill(new SKRect(84, Ground - 20, 114, Ground + 12), new SKColor(0x9A, 0x78, 0x58), 15);
        // Shakes the man by up to 3 to each side from 2.4 to 3.5 s. The value is also the signal
        // for DrawGrowl: outside that window it is exactly 0 and no word is drawn.
        var growl = time > BeansAd.Growl && time < BeansAd.Growl + 1.1f ? MathF.Sin(time * 60) * 3 : 0;
        // Rises from 4.9 to 5.2 s and falls from 7.6 to 7.9 s, so the arms glide to the tin and
        // back.
        var eating = Smooth((time - BeansAd.Open) / 0.3f) * (1 - Smooth((time - BeansAd.Full) / 0.3f));
        var spoon = 118 + 22 * MathF.Sin(time * 9);
        var sitting = new Pose(6, 76, 66, 78, 70, 30, 24, 50, -42);
        // The spoon value swings between 96 and 140, which moves the near arm between 22 and 66.
        // Only the named parts differ from the sitting pose, so the legs stay still while he eats.
        var pose = Pose.Blend(sitting, sitting with { NearArm = spoon - 74, Elbow = 98, FarArm = 42, Lean = 2 }, eating);
        Puppet.Draw(canvas, 160 + growl, Ground + 24, 1.5f, 1, pose, time > BeansAd.Full ? Looks.Hero with { IsAsleep = true } : Looks.Hero);
        if (growl != 0) DrawGrowl();
        // The tin has no fade of its own; the small threshold shows it as soon as the arms begin
        // to move.
        if (eating > 0.1f) DrawTin(232, Ground - 66, 0.3f);
        // The fire comes last, so the flames lie over whatever they overlap.
        DrawFire(352, Ground + 46);
    }

    private void DrawGrowl()
    {
        var age = time - BeansAd.Growl;
        canvas.Save();
        // Two different speeds keep the tremble from running along a single line. Moving before
        // turning lets the word, drawn at 0, 0, tilt about its own position.
        canvas.Translate(352 + MathF.Sin(time * 70) * 4, Ground - 130 + MathF.Cos(time * 63) * 4);
        canvas.RotateDegrees(-9);
        Lettering.Draw(canvas, In("GRRROWL", "УРРРЧ"), 0, 0, 28 + 28 * Smooth(age / 0.7f), new SKColor(0xFF, 0xE4, 0xA4), shadow: 4);
        canvas.Restore();
    }

    private void DrawFire(float x, float ground)
    {
        Fill(new SKRect(x - 52, ground - 8, x + 52, ground + 6), new SKColor(0x4A, 0x34, 0x2A), 7);
        // Largest first, since each smaller and brighter flame has to lie on top of the one
        // before.
        foreach (var (size, color) in ((float, SKColor)[])[(1, new(0xE8, 0x6A, 0x2C)), (0.68f, new(0xF8, 0xA8, 0x3C)), (0.36f, new(0xFF, 0xE6, 0x9A))])
        {
            using var shape = new SKPathBuilder();
            // The size is also added to the phase, so the three layers sway out of step. The
            // largest flame is between 80 and 104 high, the others in proportion.
            var (sway, height) = (MathF.Sin(time * 9 + size * 5) * 9 * size, (92 + 12 * MathF.Sin(time * 14 + size * 9)) * size);
            shape.MoveTo(x - 38 * size, ground - 6);
            shape.QuadTo(x - 46 * size, ground - height * 0.5f, x + sway, ground - height);
            shape.QuadTo(x + 46 * size, ground - height * 0.5f, x + 38 * size, ground - 6);
            shape.Close();
            using var flame = shape.Detach();
            using var paint = new SKPaint { IsAntialias = true, Color = color };
            canvas.DrawPath(flame, paint);
        }
    }

    /// <summary>The tin of beans.</summary>
    private void DrawTin(float x, float y, float size)
    {
        // The tin is drawn in its own units around its centre, 184 wide. At 0.3 it is about 55
        // wide in the man's hand, at 1.5 it fills the card with 276.
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        Fill(new SKRect(-92, -118, 92, 118), new SKColor(0xC9, 0xD0, 0xD4), 20);
        Fill(new SKRect(-92, -86, 92, 86), s_tin);
        Fill(new SKRect(-92, -86, -66, 86), Mix(s_tin, SKColors.White, 0.24f));
        Fill(new SKRect(60, -118, 92, 118), new SKColor(0, 0, 0, 0x26), 16);
        Fill(new SKRect(-84, -130, 84, -106), new SKColor(0xE6, 0xEA, 0xEC), 12);
        using var bean = new SKPaint { IsAntialias = true, Color = new SKColor(0xF4, 0xE3, 0xC0) };
        canvas.DrawOval(0, 34, 34, 23, bean);
        // A smaller oval in the label's colour bites into the bean's upper edge, from 11 to 25,
        // and gives it its kidney shape. It must match the label beneath it.
        bean.Color = s_tin;
        canvas.DrawOval(0, 14, 13, 11, bean);
        Lettering.Draw(canvas, In("VALLEY", "ФАСОЛЬ"), 0, -46, 36, SKColors.White);
        Lettering.Draw(canvas, In("BEANS", "ДОЛИНЫ"), 0, -10, 36, new SKColor(0xFF, 0xD9, 0x6E));
        canvas.Restore();
    }

    private void DrawCard(float age)
    {
        m_stage.DrawCard(age, new Card(
            new(0xF0, 0xC2, 0x62), new(0xF7, 0xD4, 0x84), new(0x4A, 0x24, 0x1C), In("VALLEY BEANS", "ФАСОЛЬ ДОЛИНЫ"), In("Quiet food for loud times.", "Тихая еда для шумных времён."),
            In("What is heard an hour after the meal", "За то, что слышно через час после еды,"), In("is not the maker's responsibility.", "производитель не отвечает.")));
        canvas.Save();
        canvas.Translate(Width / 2, 500);
        canvas.RotateDegrees(MathF.Sin(age * 2.2f) * 4);
        // The argument is negative for the first 0.1 s. The lower limit of 0.01 keeps the scale
        // from reaching zero or turning the tin over.
        DrawTin(0, 0, 1.5f * Math.Max(0.01f, Spring((age - 0.1f) / 0.8f, 1.4f)));
        canvas.Restore();
    }

    private void Fill(SKRect rect, SKColor color, float radius = 0) => m_stage.Fill(rect, color, radius);

    private string In(string english, string russian) => m_stage.In(english, russian);
}
