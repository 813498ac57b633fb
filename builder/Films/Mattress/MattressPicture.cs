/*
 * Paints one moment of the advertisement from the time and the language alone, so pictures can be
 * made in any order. Until shortly after the name is due, Draw builds the scene from back to
 * front: land, sleepers, parcel, runner, words and a wipe that swallows them all. After that only
 * the card at the end is drawn. The marks in MattressAd time the scene, and several methods share
 * them: the parcel's flight follows the runner's throw, and the mattress passes from DrawParcel to
 * DrawInBed when the first sleeper falls.
 */
using SkiaSharp;
using static Quarry.Builder.Films.Motion;

namespace Quarry.Builder.Films.Mattress;

/// <summary>One picture of the advertisement. The lowest and the highest strip are left to the player's controls.</summary>
internal sealed class MattressPicture(SKCanvas canvas, float time, bool isRussian)
{
    private const float Width = 960;
    private const float Height = 540;
    private const float Road = 432;
    /// <summary>
    /// Where the mattress touches the ground. It is lower in the picture than the feet of runner
    /// and sleepers, so the bed seems nearer.
    /// </summary>
    private const float Bed = 470;

    private static readonly Looks s_runner = new(new(0xE3, 0xB0, 0x8C), new(0xE8, 0x8F, 0x2E), new(0x36, 0x46, 0x5C), new(0x4A, 0x2C, 0x22), false);

    /// <summary>
    /// The order matters: DrawSleeper takes its number as the index, and the first is the one who
    /// falls into bed and lies on the card.
    /// </summary>
    private static readonly Looks[] s_sleepers =
    [
        new(new(0xA9, 0xB8, 0x9C), new(0x6E, 0x7F, 0x92), new(0x4C, 0x52, 0x60), new(0x3C, 0x38, 0x3A), true),
        new(new(0x9F, 0xB3, 0xA4), new(0x8C, 0x5B, 0x5B), new(0x45, 0x4B, 0x48), new(0x6E, 0x62, 0x58), true),
        new(new(0xB3, 0xBC, 0x9E), new(0x74, 0x86, 0x6A), new(0x50, 0x48, 0x52), new(0x2E, 0x2C, 0x34), true),
    ];

    private static readonly SKColor s_cap = new(0x4F, 0x8F, 0xC0);

    // The road runs past until the runner has had enough.
    private readonly float m_way = 240 * (Math.Min(time, MattressAd.Stop) + 0.25f * Smooth((time - MattressAd.Stop) / 0.5f));

    public void Draw()
    {
        // The wipe has grown to its full size by now and has the colour of the card's background,
        // so the change can't be seen.
        if (time >= MattressAd.Name + 0.45f)
        {
            DrawCard();
            return;
        }
        DrawLand();
        // From the farthest to the nearest, so that the nearer ones cover those behind.
        for (var i = 2; i >= 0; i--) DrawSleeper(i);
        DrawParcel();
        DrawRunner();
        DrawWords();
        DrawWipe();
    }

    private static void Fill(SKCanvas canvas, SKRect rect, SKColor color, float radius = 0)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawRoundRect(rect, radius, radius, paint);
    }

    private void DrawLand()
    {
        using (var sky = new SKPaint())
        {
            SKColor[] colors = [new(0x3F, 0x6B, 0x86), new(0xE9, 0xA8, 0x72), new(0xFB, 0xD4, 0x95)];
            sky.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 380), colors, [0, 0.72f, 1], SKShaderTileMode.Clamp);
            canvas.DrawRect(0, 0, Width, Height, sky);
        }
        using (var sun = new SKPaint { IsAntialias = true, Color = new SKColor(0xFF, 0xEC, 0xC0) }) canvas.DrawCircle(724, 258, 46, sun);
        DrawHills(318, 30, 0.008f, 0.06f, new SKColor(0xC0, 0x8A, 0x72));
        DrawHills(356, 26, 0.012f, 0.16f, new SKColor(0x8E, 0x6A, 0x66));
        DrawPines(396, 0.4f);
        Fill(canvas, new SKRect(0, 390, Width, Height), new SKColor(0x5C, 0x55, 0x4C));
        Fill(canvas, new SKRect(0, 406, Width, Height), new SKColor(0x4A, 0x48, 0x4C));
        // The remainder of a negative number is zero or negative in C#, so the first stripe begins
        // at or left of the edge and stripes slide in without a gap.
        for (var x = -m_way % 170; x < Width; x += 170) Fill(canvas, new SKRect(x, 494, x + 84, 501), new SKColor(0xD8, 0xC8, 0x9C), 2);
    }

    /// <summary>
    /// Works like the hills of the intro, with two sines and a swing of at most 0.95 × height
    /// around top.
    /// </summary>
    private void DrawHills(float top, float height, float bend, float speed, SKColor color)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(0, Height);
        for (var x = 0; x <= Width; x += 12)
        {
            var at = (x + m_way * speed) * bend;
            shape.LineTo(x, top - height * (MathF.Sin(at) * 0.6f + MathF.Sin(at * 2.3f + 1) * 0.35f));
        }
        shape.LineTo(Width, Height);
        shape.Close();
        using var hill = shape.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(hill, paint);
    }

    private void DrawPines(float ground, float speed)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0x4E, 0x4C, 0x50) };
        var first = (int)(m_way * speed / 86);
        for (var i = first - 1; i < first + 14; i++)
        {
            // Leaves out two slots of every five, those whose number ends in 0, 3, 5 or 8. Like
            // the shift and height in the next line, this depends on the number alone, so a pine
            // stays the same while it passes.
            if (i * 7 % 5 < 2) continue;
            var (x, height) = (i * 86 - m_way * speed + i * 31 % 40, 58 + i * 17 % 34);
            using var shape = new SKPathBuilder();
            for (var part = 0; part < 3; part++)
            {
                shape.MoveTo(x - 19 + part * 4, ground - height * (0.1f + 0.26f * part));
                shape.LineTo(x, ground - height * (0.56f + 0.24f * part));
                shape.LineTo(x + 19 - part * 4, ground - height * (0.1f + 0.26f * part));
                shape.Close();
            }
            using var tree = shape.Detach();
            canvas.DrawPath(tree, paint);
        }
    }

    private void DrawRunner()
    {
        // Goes from running to standing between 4.2 s and 4.6 s. It also takes away the swaying
        // around 640 and moves him on to 710.
        var stopping = Smooth((time - MattressAd.Stop) / 0.4f);
        var x = 640 + 20 * MathF.Sin(time * 1.3f) * (1 - stopping) + 70 * stopping;
        var standing = new Pose(-2, 8, -8, 4, 4, 10, -8, 12);
        var throwing = new Pose(14, 18, -16, 10, 6, 82, 60, 6);
        // The parcel leaves the hands half a second before it lands.
        var thrown = Smooth((time - MattressAd.Unfold + 0.8f) / 0.25f) * (1 - Smooth((time - MattressAd.Unfold - 0.2f) / 0.5f));
        var pleased = new Pose(-4, 8, -8, 4, 4, 128, 14, 20);
        // Read from the inside: standing turns into pleased from 9.1 s, when the sleeper is in
        // bed; the throw is laid over that; and the whole replaces the run as he stops. He
        // therefore throws while still slowing down.
        var pose = Pose.Blend(Pose.Run(time * 4.6f), Pose.Blend(Pose.Blend(standing, pleased, Smooth((time - MattressAd.Fall - 0.8f) / 0.3f)), throwing, thrown), stopping);
        var looks = s_runner;
        // Looks back while he runs, and turns round to what follows.
        Puppet.Draw(canvas, x, Road + 34, 1.12f, time < MattressAd.Stop + 0.2f ? 1 : -1, pose, looks);
    }

    private void DrawSleeper(int number)
    {
        var (start, size) = (number switch { 0 => 322f, 1 => 190f, _ => 70f }, 1.12f - number * 0.03f);
        var ground = Road + 32 - number * 9;
        // DrawParcel shows the mattress up to this very moment and DrawInBed after it. The two
        // conditions have to stay opposites, or the mattress is drawn twice or not at all.
        if (number == 0 && time > MattressAd.Fall)
        {
            DrawInBed();
            return;
        }
        // The sleepers sway back and forth behind the runner, and come closer when he has stopped.
        var walked = number == 0 ? 52 * Smooth((time - MattressAd.Unfold) / 2.2f) : 36 * Smooth((time - MattressAd.Unfold) / 3f);
        var x = start + 26 * MathF.Sin(time * 0.9f + number) * (1 - Smooth((time - 4) / 1)) + walked;
        // The first sleeper's steps freeze at 7.4 s. That makes no visible jump, because the
        // patting pose has wholly replaced the shuffle since 7.3 s.
        var steps = number == 0 && time > MattressAd.Unfold + 2.2f ? 3 : time * 1.9f + number * 0.6f;
        var pose = Pose.Shuffle(steps);
        if (number == 0)
        {
            // Pats the mattress, twice.
            var interest = Smooth((time - MattressAd.Unfold - 1.6f) / 0.5f);
            // Only the upper halves of the sine count. From 7.3 s on they give one pat until about
            // 7.65 s and another from 8 s, which the fall at 8.3 s ends.
            var pat = MathF.Max(0, MathF.Sin((time - MattressAd.Unfold - 2.1f) * 9)) * interest;
            pose = Pose.Blend(pose, new Pose(34, 6, -10, 6, 4, 34 + pat * 24, 30, 8), interest);
        }
        else if (time > MattressAd.Fall + 0.7f)
        {
            // From 9 s the two who are left give up their shuffle and stand in one still pose.
            pose = Pose.Blend(pose, new Pose(4, 6, -6, 2, 2, 20, 10, 70), Smooth((time - MattressAd.Fall - 0.7f) / 0.5f));
        }
        Puppet.Draw(canvas, x, ground, size, 1, pose, s_sleepers[number]);
    }

    private void DrawParcel()
    {
        // Runs from 0 at 4.6 s to 1 at 5.2 s, when the parcel lands.
        var flight = (time - MattressAd.Unfold + 0.6f) / 0.6f;
        if (flight <= 0) return;
        if (flight < 1)
        {
            // A straight line plus an arc that is zero at both ends: halfway it is at 580, and 30
            // higher than the line, at 375. Meanwhile it turns round exactly once and so lands
            // level.
            var (x, y) = (float.Lerp(660, 500, flight), float.Lerp(360, Bed - 20, flight) - 120 * flight * (1 - flight));
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(-flight * 360);
            Fill(canvas, new SKRect(-22, -14, 22, 14), new SKColor(0xC4, 0x96, 0x62), 3);
            Fill(canvas, new SKRect(-4, -14, 4, 14), new SKColor(0xE9, 0xD9, 0xB4));
            canvas.Restore();
            return;
        }
        if (time <= MattressAd.Fall) DrawMattress(canvas, 500, Bed, Spring((time - MattressAd.Unfold) / 0.9f), 0);
    }

    /// <param name="size">0 for one that is still rolled up.</param>
    /// <param name="dent">How deep somebody lies in it.</param>
    private static void DrawMattress(SKCanvas canvas, float x, float ground, float size, float dent)
    {
        canvas.Save();
        canvas.Translate(x, ground);
        // A rolled one is a tenth as wide and 1.6 times as high; at size 1 both are normal, and
        // beyond that it gets flatter, down to 0.88 at 1.2. The origin is on the ground, so it
        // grows from there. The 0.1 keeps the width from shrinking to nothing or turning over.
        canvas.Scale(Math.Max(0.1f, size), float.Lerp(1.6f, 1, Math.Clamp(size, 0, 1.2f)));
        Fill(canvas, new SKRect(-112, -4, 112, 5), new SKColor(0x2E, 0x2C, 0x30, 0x90), 4);
        // The dent lowers the top while the underside stays at 0; the stripe sinks by half as
        // much, as if the filling gave way.
        Fill(canvas, new SKRect(-108, -38 + dent, 108, 0), new SKColor(0xF3, 0xEC, 0xDE), 13);
        Fill(canvas, new SKRect(-108, -22 + dent * 0.5f, 108, -14 + dent * 0.5f), new SKColor(0x4F, 0x8F, 0xC0));
        using var seam = new SKPaint { IsAntialias = true, Color = new SKColor(0xD5, 0xC9, 0xB4), StrokeWidth = 2 };
        for (var at = -84; at <= 84; at += 28) canvas.DrawLine(at, -33 + dent, at, -26 + dent * 0.7f, seam);
        Fill(canvas, new SKRect(62, -54 + dent, 106, -35 + dent), SKColors.White, 9);
        canvas.Restore();
    }

    /// <summary>Falls like a tree, sinks in, and is given a cap.</summary>
    private void DrawInBed()
    {
        var age = time - MattressAd.Fall;
        var falling = Math.Clamp(age / 0.38f, 0, 1);
        // The square makes the fall speed up: after half of the 0.38 s he has done only a quarter
        // of it.
        falling *= falling;
        // The mattress gives way only once he has landed.
        var dent = falling < 1 ? 0 : 7 * Spring((age - 0.38f) / 0.7f);
        DrawMattress(canvas, 500, Bed, 1, dent);
        canvas.Save();
        // The origin moves to the sleeper's feet, which are where Puppet.Draw places a figure, so
        // the turn tips him over from there.
        canvas.Translate(float.Lerp(400, 424, falling), float.Lerp(Road + 32, Bed - 44 + dent, falling));
        canvas.RotateDegrees(falling * 86);
        var looks = age > 1.1f ? s_sleepers[0] with { Cap = s_cap } : s_sleepers[0];
        Puppet.Draw(canvas, 0, 0, 1.05f, 1, Pose.Blend(new Pose(34, 6, -10, 6, 4, 40, 30, 8), new Pose(0, 4, -3, 2, 2, 18, 6, 10), falling), looks);
        canvas.Restore();
        if (age > 1.1f) DrawSnores(canvas, 590, 392, age - 1.1f, 1);
    }

    private static void DrawSnores(SKCanvas canvas, float x, float y, float age, float size)
    {
        // Four letters follow each other by 0.33 × 1.7 = 0.56 s. Each lives for 1.7 s and pauses
        // for 0.51 s before it returns. The sine makes it invisible at both ends of its life, so
        // the leap back isn't seen.
        for (var i = 0; i < 4; i++)
        {
            var life = age / 1.7f - i * 0.33f;
            if (life <= 0) continue;
            life %= 1.3f;
            if (life > 1) continue;
            var alpha = (byte)(255 * MathF.Sin(life * MathF.PI));
            Lettering.Draw(canvas, "Z", x + (life * 46 + MathF.Sin(life * 7) * 7) * size, y - life * 84 * size, (15 + 21 * life) * size, SKColors.White.WithAlpha(alpha), shadow: 2);
        }
    }

    private void DrawWords()
    {
        Say("You can't outrun them.", "От них не убежать.", 0.5f, 2.6f);
        Say("You can't reason with them.", "С ними не договориться.", 2.6f, MattressAd.Stop + 0.5f);
        Say("So let them lie down.", "Так уложи их спать.", MattressAd.Unfold + 0.1f, MattressAd.Fall);
        // Lasts past the start of the card, so the wipe covers the line before it has faded by
        // itself.
        Say("Eleven layers. One long night.", "Одиннадцать слоёв. Одна долгая ночь.", MattressAd.Fall + 0.9f, MattressAd.Name + 0.5f);
    }

    private void Say(string english, string russian, float from, float to) => Lettering.Pop(canvas, In(english, russian), Width / 2, 132, 46, time, from, to);

    private string In(string english, string russian) => isRussian ? russian : english;

    private void DrawWipe()
    {
        var share = Smooth((time - MattressAd.Name) / 0.45f);
        if (share <= 0) return;
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0x1D, 0x3A, 0x4C) };
        // The farthest corner, at 0, 0, is 666 away from the centre, so a radius of 760 fills the
        // picture.
        canvas.DrawCircle(500, Bed - 30, share * 760, paint);
    }

    /// <summary>The card at the end, with name, mattress and slogan.</summary>
    private void DrawCard()
    {
        var age = time - MattressAd.Name - 0.45f;
        Fill(canvas, new SKRect(0, 0, Width, Height), new SKColor(0x1D, 0x3A, 0x4C));
        using (var glow = new SKPaint())
        {
            glow.Shader = SKShader.CreateRadialGradient(new SKPoint(480, 330), 430, [new SKColor(0x3E, 0x77, 0x92), new SKColor(0x1D, 0x3A, 0x4C)], SKShaderTileMode.Clamp);
            canvas.DrawRect(0, 0, Width, Height, glow);
        }
        DrawStars(age);
        var shown = Spring(age / 0.6f, 1);
        // Keeps the size of the letters above zero at the start, before the spring has opened.
        Lettering.Draw(canvas, In("HOLLOW & SONS", "ХОЛЛОУ И СЫНОВЬЯ"), Width / 2, 128, 62 * Math.Max(0.01f, shown), new SKColor(0xFF, 0xD9, 0x9A), shadow: 3);
        Lettering.Draw(canvas, In("Mattresses. They'll never get up again.", "Матрасы. С них уже не встают."), Width / 2, 172, 27, SKColors.White.WithAlpha((byte)(255 * Smooth((age - 0.4f) / 0.4f))));
        canvas.Save();
        canvas.Translate(480, 376);
        var breath = MathF.Sin(age * 2.4f);
        canvas.Scale(1.7f);
        // The same breath moves the dent and the sleeper, so he rises and sinks with the mattress
        // instead of floating above it.
        DrawMattress(canvas, 0, 0, 1, 7 + breath);
        canvas.Save();
        // Matches where DrawInBed leaves him: 424 - 500 = -76 across, and -44 plus a dent of 7 =
        // -37 in height, with the same angle and pose. Change them together.
        canvas.Translate(-76, -37 + breath);
        canvas.RotateDegrees(86);
        Puppet.Draw(canvas, 0, 0, 1.05f, 1, new Pose(0, 4, -3, 2, 2, 18, 6, 10), s_sleepers[0] with { Cap = s_cap });
        canvas.Restore();
        canvas.Restore();
        // One second is added so that letters are already in the air when the card appears.
        DrawSnores(canvas, 668, 300, age + 1, 1.1f);
        Lettering.Draw(
            canvas,
            In("Tested on 212 neighbours. No complaints so far. Pillow, bed and quiet not included.",
                "Испытано на 212 соседях. Жалоб пока нет. Подушка, кровать и тишина в комплект не входят."),
            Width / 2, 428, 15,
            SKColors.White.WithAlpha((byte)(150 * Smooth((age - 0.8f) / 0.4f))), isBold: false);
    }

    private void DrawStars(float age)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 46; i++)
        {
            // Twinkles between an alpha of 20 and 160; the i in the sine keeps the stars from
            // doing so all at once.
            paint.Color = SKColors.White.WithAlpha((byte)(90 + 70 * MathF.Sin(age * 1.6f + i * 2.4f)));
            // Remainders scatter the stars by their number alone, so they stay in place from
            // picture to picture, within 953 across and from 16 to 315 down.
            canvas.DrawCircle(i * 211 % 953, 16 + i * 97 % 300, 1 + i % 3 * 0.6f, paint);
        }
    }
}
