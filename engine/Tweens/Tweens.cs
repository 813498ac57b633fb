using System.Numerics;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.Engine;

/// <summary>The usual changes, each from the present value on. They start by themselves.</summary>
public static class Tweens
{
    private static readonly List<Tween> s_running = [];

    public static Tween MoveTo(this Transform target, Vector3 position, float seconds) =>
        Tween.To(target, static t => t.Position, position, seconds, static (t, v) => t.Position = v);

    public static Tween LocalMoveTo(this Transform target, Vector3 position, float seconds) =>
        Tween.To(target, static t => t.LocalPosition, position, seconds, static (t, v) => t.LocalPosition = v);

    /// <summary>Takes the shorter way round.</summary>
    public static Tween TurnTo(this Transform target, Quaternion rotation, float seconds) =>
        Tween.To(target, static t => t.Rotation, rotation, seconds, static (t, v) => t.Rotation = v);

    public static Tween TurnTo(this Transform target, Vector3 eulerAngles, float seconds) => target.TurnTo(Rotations.Euler(eulerAngles), seconds);

    public static Tween ScaleTo(this Transform target, float scale, float seconds) => target.ScaleTo(new Vector3(scale), seconds);

    public static Tween ScaleTo(this Transform target, Vector3 scale, float seconds) =>
        Tween.To(target, static t => t.LocalScale, scale, seconds, static (t, v) => t.LocalScale = v);

    /// <summary>Moves a rectangle's anchored position.</summary>
    public static Tween SlideTo(this RectTransform target, Vector2 position, float seconds) =>
        Tween.To(target, static t => t.AnchoredPosition, position, seconds, static (t, v) => t.AnchoredPosition = v);

    /// <summary>Changes a rectangle's size offset.</summary>
    public static Tween SizeTo(this RectTransform target, Vector2 size, float seconds) =>
        Tween.To(target, static t => t.SizeOffset, size, seconds, static (t, v) => t.SizeOffset = v);

    public static Tween ColorTo(this Graphic target, Color color, float seconds) =>
        Tween.To(target, static t => t.Color, color, seconds, static (t, v) => t.Color = v);

    public static Tween FadeTo(this Graphic target, float alpha, float seconds) =>
        Tween.To(target, static t => t.Color.A, alpha, seconds, static (t, v) => t.Color = t.Color.WithAlpha(v));

    public static Tween FadeTo(this UiGroup target, float alpha, float seconds) =>
        Tween.To(target, static t => t.Alpha, alpha, seconds, static (t, v) => t.Alpha = v);

    /// <summary>
    /// Trembles and calms down. The offset lies over whatever else moves the target, so it never stays displaced.
    /// </summary>
    /// <param name="vibrato">Changes of direction a second.</param>
    public static Tween Shake(this Transform target, float seconds, float strength, float vibrato = 10) =>
        new ShakeTween(target, seconds, strength, vibrato);

    /// <summary>The local position that it has as soon as it shakes no more.</summary>
    public static Vector3 GetCalmPosition(this Transform target) => ShakeTween.PlaceOf(target);

    internal static void Add(Tween tween)
    {
        if (tween.IsListed || tween.IsLed) return;
        tween.IsListed = true;
        s_running.Add(tween);
    }

    internal static void Run()
    {
        // Tweens that are started during this loop first move in the next frame.
        var count = s_running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = s_running[i];
            if (!tween.IsRunning || tween.IsLed) continue;
            try
            {
                tween.Advance();
            }
            catch (Exception e)
            {
                tween.Kill();
                EngineLog.Exception(e, tween.Target);
            }
        }
        var kept = 0;
        for (var i = 0; i < s_running.Count; i++)
        {
            var tween = s_running[i];
            if (tween.IsRunning && !tween.IsLed) s_running[kept++] = tween;
            else tween.IsListed = false;
        }
        s_running.RemoveRange(kept, s_running.Count - kept);
    }

    internal static void Reset() => s_running.Clear();
}
