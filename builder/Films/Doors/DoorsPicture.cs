/*
 * Paints one frame of the door film from its time in seconds; as a new picture is made for each
 * frame, every position is worked out afresh from the time. Draw shows the closing card or layers
 * the land, the sleepers, the owner, the door and the captions. Door is the fixed point of the
 * scene: the queue forms to its left and the owner stops to its right. The moments in DoorsAd also
 * time DoorsSound, whose knocks have to fit the arm movements computed here.
 */
using SkiaSharp;
using static Quarry.Builder.Films.Motion;

namespace Quarry.Builder.Films.Doors;

/// <summary>Draws one moment of the advertisement: a man with a door in a field, and the sleepers who queue before it.</summary>
internal sealed class DoorsPicture(SKCanvas canvas, float time, bool isRussian)
{
    private const float Width = PaperStage.Width;
    private const float Height = PaperStage.Height;
    private const float Ground = 700;
    /// <summary>
    /// The x at which the door stands; the first sleeper stops 84 before it and the owner 84 behind
    /// it.
    /// </summary>
    private const float Door = 330;

    private static readonly SKColor s_wood = new(0x3F, 0x86, 0x78);

    private static readonly Looks[] s_walkers =
    [
        new(new(0xA9, 0xB8, 0x9C), new(0x6E, 0x7F, 0x92), new(0x4C, 0x52, 0x60), new(0x3C, 0x38, 0x3A), true),
        new(new(0x9F, 0xB3, 0xA4), new(0x8C, 0x5B, 0x5B), new(0x45, 0x4B, 0x48), new(0x6E, 0x62, 0x58), true),
        new(new(0xB3, 0xBC, 0x9E), new(0x74, 0x86, 0x6A), new(0x50, 0x48, 0x52), new(0x2E, 0x2C, 0x34), true),
    ];

    private readonly PaperStage m_stage = new(canvas, isRussian);

    /// <summary>How far the door has been put up, 0 to 1.</summary>
    private readonly float m_stands = Smooth((time - DoorsAd.Stand) / 0.35f);

    public void Draw()
    {
        // The card starts at 8 s, when the wipe in its colour has reached the top.
        if (time >= DoorsAd.Name + 0.4f)
        {
            DrawCard(time - DoorsAd.Name - 0.4f);
            return;
        }
        DrawLand();
        // Drawn from the back of the queue to the front, so the one at the door covers those
        // behind him.
        for (var i = s_walkers.Length - 1; i >= 0; i--) DrawWalker(i);
        DrawOwner();
        DrawDoor();
        Lettering.Pop(canvas, m_stage.In("They never stop.", "Они не останавливаются."), Width / 2, 190, 40, time, 0.4f, DoorsAd.Stand);
        Lettering.Pop(canvas, m_stage.In("Except at a door.", "Разве что у двери."), Width / 2, 190, 44, time, DoorsAd.Stand + 0.5f, DoorsAd.Knock + 0.9f);
        Lettering.Pop(canvas, m_stage.In("Nobody taught them handles.", "Про ручки им не сказали."), Width / 2, 190, 33, time, DoorsAd.Knock + 1.1f, DoorsAd.Name + 0.4f);
        var wipe = Smooth((time - DoorsAd.Name) / 0.4f);
        if (wipe > 0) m_stage.Fill(new SKRect(0, Height * (1 - wipe), Width, Height), s_wood);
    }

    private void DrawLand()
    {
        m_stage.DrawSky(new(0x5C, 0x9A, 0xB4), new(0xC6, 0xDC, 0xCE), new(0xF6, 0xE2, 0xAE));
        m_stage.Glow(120, 330, 150, new SKColor(0xFF, 0xF2, 0xC8, 0x90));
        m_stage.Fill(SKRect.Create(76, 286, 88, 88), new SKColor(0xFF, 0xF2, 0xC8), 44);
        for (var i = 0; i < 8; i++) m_stage.DrawPine(i * 78 + 8, 616, 96 + i * 53 % 70, new(0x6E, 0x9A, 0x84));
        // Painted after the pines to cover their feet, and followed by the path on which everybody
        // walks.
        m_stage.Fill(new SKRect(0, 604, Width, Height), new SKColor(0x9C, 0xB0, 0x6A));
        m_stage.Fill(new SKRect(0, Ground - 34, Width, Ground + 60), new SKColor(0xC8, 0xB4, 0x8A));
    }

    /// <summary>One of the pursuers: he catches up with the man, and then queues at the door.</summary>
    private void DrawWalker(int number)
    {
        // Places in the queue are 246, 150 and 54.
        var place = Door - 84 - number * 96;
        // The start uses the same spacing of 96 as the queue, so each has 376 to walk and all
        // arrive together after about 3.36 s, before the first knock at 4.3 s.
        var x = Math.Min(place, -130 - number * 96 + time * 112);
        var isWaiting = x >= place;
        // The fast sine gives a knock about every 0.22 s, and the slow one lets them through for
        // 0.85 s and then blocks them as long. A new burst thus starts every 1.7 s, which is what
        // the knock times in DoorsSound follow. Change these numbers together.
        var knock = number == 0 && time > DoorsAd.Knock ? MathF.Max(0, MathF.Sin((time - DoorsAd.Knock) * 28)) * (MathF.Sin((time - DoorsAd.Knock) * 3.7f) > 0 ? 1 : 0) : 0;
        var queueing = new Pose(5 + 2 * MathF.Sin(time * 1.6f + number), 3, -3, 2, 2, number == 0 ? 70 + 16 * knock : 10, 6, number == 0 ? 30 : 8);
        Puppet.Draw(canvas, x, Ground + number % 2 * 12, 1.2f, 1, isWaiting ? queueing : Pose.Shuffle(time * 2.6f + number), s_walkers[number]);
        if (knock > 0.5f) Lettering.Draw(canvas, m_stage.In("knock", "тук"), Door - 34, Ground - 250, 30, SKColors.White, shadow: 3);
    }

    private void DrawOwner()
    {
        // He reaches 414 after about 2.53 s, shortly before the door goes up at 2.6 s. DrawDoor
        // repeats this formula, and the two must agree or the door drifts away from his arm.
        var x = Math.Min(Door + 84, 60 + time * 140);
        var isThere = x >= Door + 84;
        var calm = new Pose(2 + MathF.Sin(time * 2), 4, -4, 4, 4, 34, 4, 96);
        // Once there he looks back at the sleepers until 5.3 s, then turns his back on them.
        Puppet.Draw(canvas, x, Ground + 4, 1.25f, isThere && time < DoorsAd.Knock + 1 ? -1 : 1, isThere ? calm : Pose.Run(time * 3.4f), Looks.Hero);
    }

    /// <summary>The door, first under the man's arm, then standing where he has put it.</summary>
    private void DrawDoor()
    {
        var carried = Math.Min(Door + 84, 60 + time * 140);
        canvas.Save();
        // While the door goes up, from 2.6 to 2.95 s, it moves from the man at 408 to its place at
        // 330, so that it ends between him and the queue.
        canvas.Translate(float.Lerp(carried - 6, Door, m_stands), float.Lerp(Ground - 92, Ground + 14, m_stands));
        // Lerp doesn't clamp, so a spring value above 1 tips the door past upright before it
        // settles.
        canvas.RotateDegrees(float.Lerp(78, 0, Spring(m_stands, 0.5f)));
        PaintDoor(float.Lerp(0.62f, 1, m_stands));
        canvas.Restore();
    }

    /// <summary>The door in the field, which is seen from the side. The card at the end shows its front.</summary>
    private void PaintDoor(float size)
    {
        // The origin is at the foot, so the door grows upwards from the ground. The sizes are
        // multiplied by hand, which leaves the corner radii as they are.
        m_stage.Fill(new SKRect(-12 * size, -236 * size, 12 * size, 0), Mix(s_wood, SKColors.Black, 0.25f), 3);
        m_stage.Fill(new SKRect(-8 * size, -232 * size, 4 * size, 0), s_wood, 3);
        // The handle sticks out to the right, on the owner's side.
        m_stage.Fill(new SKRect(4 * size, -124 * size, 24 * size, -114 * size), new SKColor(0xF0, 0xC2, 0x62), 5);
    }

    private void DrawCard(float age)
    {
        m_stage.DrawCard(age, new Card(
            s_wood, Mix(s_wood, SKColors.White, 0.12f), new(0xFF, 0xF0, 0xCC), m_stage.In("HINGE & DAUGHTER", "ПЕТЛЯ И ДОЧЬ"), m_stage.In("Doors to go.", "Двери с собой."),
            m_stage.In("Walls sold separately.", "Стены продаются отдельно.")));
        canvas.Save();
        // The origin is the threshold, so the door springs up from the floor and not from its
        // middle.
        canvas.Translate(Width / 2, 700);
        canvas.Scale(Math.Max(0.01f, Spring((age - 0.1f) / 0.8f, 1.4f)));
        m_stage.Fill(new SKRect(-112, -400, 112, 0), new SKColor(0xFF, 0xF0, 0xCC), 8);
        m_stage.Fill(new SKRect(-96, -384, 96, 0), new SKColor(0xC8, 0x4B, 0x36), 4);
        // The panels reach from -360 to -210 and from -180 to -30; the knob sits in the gap
        // between them.
        foreach (var top in (float[])[-360, -180]) m_stage.Fill(new SKRect(-72, top, 72, top + 150), new SKColor(0xA8, 0x3A, 0x2A), 6);
        m_stage.Fill(SKRect.Create(62, -206, 22, 22), new SKColor(0xF0, 0xC2, 0x62), 11);
        canvas.Restore();
    }
}
