/*
 * Paints one frame of the clock film from its time in seconds, with a new picture for each frame
 * and no memory of the last one. Draw shows the closing card or layers the night, the sleepers,
 * the tired man, the flying clock and the captions. The clock's throw and its ringing set off the
 * rest: the man's arm follows the throw, and the sleepers walk off after the ring. ClockSound uses
 * the same moments from ClockAd, so picture and noise stay together only while both read them
 * there.
 */
using SkiaSharp;
using static Quarry.Builder.Films.Motion;

namespace Quarry.Builder.Films.Clock;

/// <summary>Draws one moment of the advertisement: a tired man with his clock, and the sleepers around him.</summary>
internal sealed class ClockPicture(SKCanvas canvas, float time, bool isRussian)
{
    private const float Width = PaperStage.Width;
    private const float Height = PaperStage.Height;
    private const float Ground = 720;

    private static readonly SKColor s_red = new(0xC8, 0x4B, 0x36);
    private static readonly SKColor s_plum = new(0x4A, 0x3A, 0x5C);

    /// <summary>
    /// DrawCompany looks up a start and a speed by index in arrays of three, so another sleeper
    /// needs an entry in both or the lookup throws.
    /// </summary>
    private static readonly Looks[] s_company =
    [
        new(new(0x8C, 0xA0, 0x94), new(0x5C, 0x6C, 0x84), new(0x3A, 0x40, 0x54), new(0x2A, 0x2A, 0x34), true),
        new(new(0x86, 0x9C, 0x96), new(0x7A, 0x50, 0x5A), new(0x38, 0x40, 0x4A), new(0x4A, 0x42, 0x44), true),
        new(new(0x92, 0xA2, 0x8E), new(0x5E, 0x74, 0x66), new(0x40, 0x3A, 0x4C), new(0x22, 0x24, 0x2E), true),
    ];

    private readonly PaperStage m_stage = new(canvas, isRussian);

    public void Draw()
    {
        // From 8 s only the card is drawn. The plum wipe has just covered the scene by then and
        // has the card's own colour.
        if (time >= ClockAd.Name + 0.4f)
        {
            DrawCard(time - ClockAd.Name - 0.4f);
            return;
        }
        DrawNight();
        for (var i = 0; i < s_company.Length; i++) DrawCompany(i);
        DrawTired();
        DrawFlight();
        Lettering.Pop(canvas, m_stage.In("They come when it rings.", "Они идут на звонок."), Width / 2, 190, 38, time, 0.4f, ClockAd.Throw + 0.2f);
        Lettering.Pop(canvas, m_stage.In("So ring somewhere else.", "Звени в другом месте."), Width / 2, 190, 38, time, ClockAd.Ring + 0.4f, ClockAd.Gone);
        Lettering.Pop(canvas, m_stage.In("Good night.", "Спокойной ночи."), Width / 2, 190, 42, time, ClockAd.Gone + 0.1f, ClockAd.Name + 0.4f);
        var wipe = Smooth((time - ClockAd.Name) / 0.4f);
        if (wipe > 0) m_stage.Fill(new SKRect(0, Height * (1 - wipe), Width, Height), s_plum);
    }

    private void DrawNight()
    {
        m_stage.DrawSky(new(0x1C, 0x1C, 0x34), new(0x3C, 0x3A, 0x5E), new(0x7A, 0x62, 0x7E));
        // Fixed remainders keep each star in its place from frame to frame; only its alpha
        // changes, between 20 and 200.
        for (var i = 0; i < 44; i++) m_stage.Fill(SKRect.Create(i * 197 % 533, i * 89 % 420, 3, 3), SKColors.White.WithAlpha((byte)(110 + 90 * MathF.Sin(time * 2 + i))), 1.5f);
        m_stage.Glow(130, 330, 120, new SKColor(0xF4, 0xEE, 0xD4, 0x50));
        // A square of 72 with corners of 36 becomes a circle, centred at 130, 330 like the glow
        // behind it.
        m_stage.Fill(SKRect.Create(94, 294, 72, 72), new SKColor(0xF4, 0xEE, 0xD4), 36);
        for (var i = 0; i < 9; i++) m_stage.DrawPine(i * 70 - 10, 640, 110 + i * 47 % 80, new(0x30, 0x32, 0x4C));
        m_stage.Fill(new SKRect(0, 626, Width, Height), new SKColor(0x2C, 0x2C, 0x40));
    }

    /// <summary>One of the sleepers. He comes closer while the clock ticks, and follows its ringing out of the picture.</summary>
    private void DrawCompany(int number)
    {
        // The sleepers set off one after another, at 3.75, 3.9 and 4.05 s. Before that the value
        // is 0 and adds nothing to x.
        var leaving = Math.Max(0, time - ClockAd.Ring - 0.25f - number * 0.15f);
        // The approach stops growing when the clock rings: sleeper 0 goes from 40 to 40 + 14 * 3.5
        // = 89. All then leave to the right at 230 a second. By 6.2 s even he, the least far, is
        // at about 652, outside the film's width of 540.
        var x = new[] { 40f, 500f, 420f }[number] + new[] { 14f, -16f, -12f }[number] * Math.Min(time, ClockAd.Ring) + leaving * 230;
        var turn = leaving > 0 || number == 0 ? 1 : -1;
        Puppet.Draw(canvas, x, Ground - 18 + number * 14, 1.15f, turn, Pose.Shuffle(time * (leaving > 0 ? 4.4f : 1.8f) + number), s_company[number]);
        // Shown only for the first 0.8 s of his own departure.
        if (leaving is > 0 and < 0.8f) Lettering.Draw(canvas, "!", x + 16, Ground - 232, 46, new SKColor(0xFF, 0xD0, 0x5A), shadow: 3);
    }

    private void DrawTired()
    {
        // The arm swings up within 0.15 s of the throw, stays up during the flight and sinks again
        // from 3.5 to 4 s.
        var thrown = Smooth((time - ClockAd.Throw) / 0.15f) * (1 - Smooth((time - ClockAd.Ring) / 0.5f));
        // Runs from 5.6 to 6.2 s, so he is fully asleep at the moment the sleepers count as gone.
        var asleep = Smooth((time - ClockAd.Gone + 0.6f) / 0.6f);
        var holding = new Pose(6, 4, -4, 4, 4, 60, 20, 60);
        // Sleep is blended in last, so at 1 it replaces the holding and throwing poses altogether.
        var pose = Pose.Blend(Pose.Blend(holding, holding with { NearArm = 150, Elbow = 10, Lean = 16 }, thrown), new Pose(16, 4, -4, 6, 6, 6, 10, 8), asleep);
        Puppet.Draw(canvas, 226, Ground + 52, 1.5f, 1, pose, asleep > 0.5f ? Looks.Hero with { IsAsleep = true } : Looks.Hero);
        if (asleep > 0.6f) Lettering.Draw(canvas, "z z", 300, Ground - 210 - 10 * MathF.Sin(time * 2), 34, SKColors.White, shadow: 3);
    }

    private void DrawFlight()
    {
        // The share of the flight that is done: below 0 the clock is still in his hand, and from 1
        // on it is no longer drawn.
        var way = (time - ClockAd.Throw) / (ClockAd.Ring - ClockAd.Throw);
        if (way < 0) PaintClock(296, Ground - 96, 0.26f, 0);
        else if (way < 1) PaintClock(300 + 330 * way, Ground - 220 - 900 * way * (1 - way), 0.26f, way * 700);
        // The word trembles from 3.5 to 6.2 s, the same span in which ClockSound rings.
        if (time < ClockAd.Ring || time > ClockAd.Gone) return;
        canvas.Save();
        canvas.Translate(438 + MathF.Sin(time * 70) * 4, 420 + MathF.Cos(time * 63) * 4);
        canvas.RotateDegrees(12);
        Lettering.Draw(canvas, m_stage.In("RRRING", "ДЗЗЗЫНЬ"), 0, 0, 38, new SKColor(0xFF, 0xE4, 0xA4), shadow: 4);
        canvas.Restore();
    }

    private void PaintClock(float x, float y, float size, float turn)
    {
        // All parts are placed around 0, 0, so the clock turns and grows about its centre.
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(size);
        // The sign mirrors one bell and one foot to the other side. They are painted before the
        // body, which covers their inner ends.
        foreach (var side in (float[])[-1, 1])
        {
            m_stage.Fill(SKRect.Create(side * 66 - 40, -142, 80, 62), new SKColor(0xF0, 0xC2, 0x62), 32);
            m_stage.Fill(SKRect.Create(side * 62 - 12, 84, 24, 48), new SKColor(0x2B, 0x26, 0x28), 10);
        }
        m_stage.Fill(new SKRect(-114, -114, 114, 114), s_red, 114);
        m_stage.Fill(new SKRect(-88, -88, 88, 88), new SKColor(0xFF, 0xF6, 0xE0), 88);
        // The two hands, one up and one to the right, show three o'clock.
        m_stage.Fill(new SKRect(-6, -66, 6, 6), new SKColor(0x2B, 0x26, 0x28), 6);
        m_stage.Fill(new SKRect(-6, -6, 50, 6), new SKColor(0x2B, 0x26, 0x28), 6);
        canvas.Restore();
    }

    private void DrawCard(float age)
    {
        m_stage.DrawCard(age, new Card(
            s_plum, Mix(s_plum, SKColors.White, 0.1f), new(0xFF, 0xF0, 0xCC), m_stage.In("ELSEWHERE", "ГДЕ-ТО ТАМ"), m_stage.In("The alarm clock for other people.", "Будильник для других."),
            m_stage.In("Throw before use.", "Перед применением бросить.")));
        // The slow sine lets the shaking through only while it is positive, so the clock rattles
        // by up to 3 degrees for about a second and then rests as long. The limit of 0.01 keeps
        // the size above zero before it springs up.
        PaintClock(Width / 2, 510, 1.3f * Math.Max(0.01f, Spring((age - 0.1f) / 0.8f, 1.4f)), MathF.Sin(age * 30) * 3 * MathF.Max(0, MathF.Sin(age * 3)));
    }
}
