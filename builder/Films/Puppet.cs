/*
 * Poses and draws a jointed paper figure for the films and pictures. A Pose holds only angles and
 * a lift, made by the gaits from a running step count or mixed by Blend, and Looks holds the
 * colours. Puppet.Draw works out the joints from the hip outwards with Along, then paints thick
 * round-ended lines from the far side to the near one. Nothing is kept between calls, so the
 * caller animates by passing a new pose for each picture.
 */
using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>Angles in degrees: 0 hangs down, more points ahead.</summary>
internal readonly record struct Pose(float Lean, float NearLeg, float FarLeg, float NearKnee, float FarKnee, float NearArm, float FarArm, float Elbow, float Lift = 0)
{
    /// <param name="step">Steps made so far; two make a round.</param>
    public static Pose Run(float step)
    {
        // Legs swing by the sine, knees and lift follow the cosine. At step 0 the legs pass: the
        // far knee is bent to 20 + 55 = 75 and the lift is 7. At step 0.5 the near leg is 48
        // ahead, the far one 48 behind, and the lift is 0. Each arm swings against the leg of its
        // own side.
        var (swing, other) = (MathF.Sin(step * MathF.PI), MathF.Cos(step * MathF.PI));
        return new Pose(14, swing * 48, -swing * 48, 20 + 55 * Math.Max(0, -other), 20 + 55 * Math.Max(0, other), -swing * 55, swing * 55, 80, MathF.Abs(other) * 7);
    }

    /// <summary>Arms ahead, feet that hardly leave the ground.</summary>
    public static Pose Shuffle(float step)
    {
        // The knees stay at 8 and the lift is at most 2, which keeps the feet low; only the sway
        // of the legs, arms and back tells the steps.
        var swing = MathF.Sin(step * MathF.PI);
        return new Pose(8 + swing * 3, swing * 20, -swing * 20, 8, 8, 78 + swing * 6, 88 - swing * 6, 8, MathF.Abs(MathF.Cos(step * MathF.PI)) * 2);
    }

    /// <summary>Head down and arms hanging, one foot drawn after the other.</summary>
    public static Pose Trudge(float step)
    {
        var (swing, other) = (MathF.Sin(step * MathF.PI), MathF.Cos(step * MathF.PI));
        // The lift runs from -2 to 0: the hip sinks when the legs are spread, since spread legs
        // reach less far down.
        return new Pose(17 + swing * 3, swing * 21, -swing * 21, 8 + 12 * Math.Max(0, -other), 8 + 12 * Math.Max(0, other), 14 - swing * 9, 20 + swing * 9, 16, MathF.Abs(other) * 2 - 2);
    }

    /// <summary>
    /// The share is not clamped, so a value outside 0 to 1, as from a spring, overshoots the poses.
    /// A new field of Pose must be added here too.
    /// </summary>
    public static Pose Blend(Pose a, Pose b, float share) => new(
        float.Lerp(a.Lean, b.Lean, share), float.Lerp(a.NearLeg, b.NearLeg, share), float.Lerp(a.FarLeg, b.FarLeg, share), float.Lerp(a.NearKnee, b.NearKnee, share),
        float.Lerp(a.FarKnee, b.FarKnee, share), float.Lerp(a.NearArm, b.NearArm, share), float.Lerp(a.FarArm, b.FarArm, share), float.Lerp(a.Elbow, b.Elbow, share),
        float.Lerp(a.Lift, b.Lift, share));
}

/// <param name="IsAsleep">Eyes shut, mouth open.</param>
/// <param name="Eyes">Their glow, seen instead of a face.</param>
internal sealed record Looks(SKColor Skin, SKColor Top, SKColor Trousers, SKColor Hair, bool IsAsleep, SKColor? Cap = null, SKColor? Helmet = null, SKColor? Eyes = null)
{
    /// <summary>The man in the orange pullover, who has the leading part in every film.</summary>
    public static readonly Looks Hero = new(new(0xE6, 0xAE, 0x84), new(0xE8, 0x8F, 0x2E), new(0x3C, 0x4C, 0x62), new(0x4A, 0x2C, 0x22), false);
}

/// <summary>A paper figure with joints, about 150 high, that looks to the right.</summary>
internal static class Puppet
{
    /// <summary>
    /// Ground is where the feet stand. The turn scales only the width: 1 looks right, -1 left, and
    /// values between make the figure narrow, like paper being turned over.
    /// </summary>
    public static void Draw(SKCanvas canvas, float x, float ground, float scale, float turn, Pose pose, Looks looks)
    {
        canvas.Save();
        canvas.Translate(x, ground);
        canvas.Scale(scale * turn, scale);
        // Everything hangs from the hip, so Lift raises the whole figure. The two parts of a leg
        // make 32 + 30 = 62, and half the shoe's thickness fills most of the rest of the 66.
        var hip = new SKPoint(0, -66 - pose.Lift);
        var neck = Along(hip, 180 - pose.Lean, 50);
        var shoulder = Along(neck, -pose.Lean, 6);
        // Painted from back to front: far arm, legs, body, head, near arm. The far limbs are
        // darker and the near sleeve lighter, or they would melt into the body.
        Limb(canvas, shoulder, pose.FarArm, pose.FarArm + pose.Elbow, 25, 10, Dark(looks.Top), Dark(looks.Skin));
        Leg(canvas, hip, pose.FarLeg, pose.FarKnee, Dark(looks.Trousers));
        Leg(canvas, hip, pose.NearLeg, pose.NearKnee, looks.Trousers);
        Line(canvas, Along(hip, 180, 8), neck, 31, looks.Top);
        DrawHead(canvas, Along(neck, 180 - pose.Lean, 26), pose.Lean, looks);
        Limb(canvas, shoulder, pose.NearArm, pose.NearArm + pose.Elbow, 25, 11, Motion.Mix(looks.Top, SKColors.White, 0.1f), looks.Skin);
        canvas.Restore();
    }

    /// <summary>
    /// The point is the middle of the head, and the lean turns it about that point. One paint
    /// serves all the parts, so each must set its colour before drawing.
    /// </summary>
    public static void DrawHead(SKCanvas canvas, SKPoint at, float lean, Looks looks)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(lean);
        using var paint = new SKPaint { IsAntialias = true, Color = looks.Hair };
        canvas.DrawCircle(-3, -4, 19, paint);
        paint.Color = looks.Skin;
        canvas.DrawOval(2, 2, 17, 18, paint);
        canvas.DrawCircle(19, 4, 4.5f, paint);
        paint.Color = looks.Hair;
        canvas.DrawRoundRect(-17, -20, 31, 12, 6, 6, paint);
        // Glowing eyes replace the face, so IsAsleep shows only when Eyes is null.
        if (looks.Eyes is { } eyes) DrawEyes(canvas, eyes, paint);
        else DrawFace(canvas, looks, paint);
        if (looks.Cap is { } cap) DrawCap(canvas, cap, paint);
        if (looks.Helmet is { } helmet) DrawHelmet(canvas, helmet, paint);
        canvas.Restore();
    }

    private static void DrawFace(SKCanvas canvas, Looks looks, SKPaint paint)
    {
        paint.Color = new SKColor(0x20, 0x1C, 0x20);
        if (looks.IsAsleep)
        {
            (paint.IsStroke, paint.StrokeWidth, paint.StrokeCap) = (true, 2.4f, SKStrokeCap.Round);
            canvas.DrawArc(new SKRect(6, -5, 15, 3), 10, 160, false, paint);
            // Back to filling, for the mouth here and for a cap or helmet that is drawn afterwards
            // with the same paint.
            paint.IsStroke = false;
            canvas.DrawOval(12, 12, 3.6f, 4.4f, paint);
            return;
        }
        using var white = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawOval(10, -1, 5, 6, white);
        canvas.DrawCircle(12, -1, 2.5f, paint);
        canvas.DrawRoundRect(8, 10, 9, 3, 1.5f, 1.5f, paint);
    }

    private static void DrawEyes(SKCanvas canvas, SKColor color, SKPaint paint)
    {
        foreach (var x in (float[])[6, 15])
        {
            // A faint halo with a sixth of the eye's alpha: 255 gives 42.
            paint.Color = color.WithAlpha((byte)(color.Alpha / 6));
            canvas.DrawCircle(x, 0, 6, paint);
            paint.Color = color;
            canvas.DrawOval(x, 0, 2.4f, 1.8f, paint);
        }
    }

    private static void DrawHelmet(SKCanvas canvas, SKColor color, SKPaint paint)
    {
        paint.Color = color;
        // From 180 degrees over another 180 is the upper half; the brim below hides its flat edge.
        canvas.DrawArc(new SKRect(-21, -31, 21, 13), 180, 180, true, paint);
        canvas.DrawRoundRect(-22, -12, 50, 5, 2.5f, 2.5f, paint);
    }

    private static void DrawCap(SKCanvas canvas, SKColor color, SKPaint paint)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(-19, -9);
        shape.QuadTo(-6, -40, -40, -30);
        shape.QuadTo(-4, -56, 17, -11);
        shape.Close();
        using var path = shape.Detach();
        paint.Color = color;
        canvas.DrawPath(path, paint);
        paint.Color = SKColors.White;
        // The white band covers the cap's lower edge, and the bobble its tip.
        canvas.DrawRoundRect(-21, -15, 40, 9, 4.5f, 4.5f, paint);
        canvas.DrawCircle(-41, -29, 6.5f, paint);
    }

    private static void Leg(SKCanvas canvas, SKPoint hip, float thigh, float knee, SKColor color)
    {
        var middle = Along(hip, thigh, 32);
        // The knee is taken off the thigh's angle, so the shin bends backwards: thigh 48 and knee
        // 20 put it at 28. The shoe points 84 degrees ahead of the shin.
        var foot = Along(middle, thigh - knee, 30);
        Line(canvas, hip, middle, 15, color);
        Line(canvas, middle, foot, 12, color);
        Line(canvas, foot, Along(foot, thigh - knee + 84, 10), 10, new SKColor(0x2B, 0x26, 0x28));
    }

    /// <summary>
    /// Unlike the knee in Leg, lower is the forearm's own angle and not a bend; Draw has already
    /// added the elbow to it.
    /// </summary>
    private static void Limb(SKCanvas canvas, SKPoint from, float upper, float lower, float length, float width, SKColor sleeve, SKColor skin)
    {
        var elbow = Along(from, upper, length);
        var hand = Along(elbow, lower, length);
        Line(canvas, from, elbow, width, sleeve);
        Line(canvas, elbow, hand, width * 0.9f, sleeve);
        Line(canvas, hand, Along(hand, lower, 3), width, skin);
    }

    /// <summary>
    /// Angle 0 goes down and 90 to the right, as Y grows downwards; 180 goes up.
    /// </summary>
    private static SKPoint Along(SKPoint from, float angle, float length)
    {
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        return new SKPoint(from.X + sin * length, from.Y + cos * length);
    }

    /// <summary>
    /// Mix sets no alpha, so the shade is opaque even for a colour that is not.
    /// </summary>
    private static SKColor Dark(SKColor color) => Motion.Mix(color, SKColors.Black, 0.28f);

    private static void Line(SKCanvas canvas, SKPoint a, SKPoint b, float width, SKColor color)
    {
        // Round ends fill the gaps where two parts meet at a joint.
        using var paint = new SKPaint { IsAntialias = true, Color = color, StrokeWidth = width, StrokeCap = SKStrokeCap.Round };
        canvas.DrawLine(a, b, paint);
    }
}
