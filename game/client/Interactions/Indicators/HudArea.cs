using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>A part of the display that marks in the world don't slide under.</summary>
public sealed class HudArea : Component
{
    private const float HIDDEN = 24;
    private const float CLEAR = 64;

    private static readonly List<HudArea> s_shown = [];

    /// <summary>Whether a sign of a lesson may lie there: over a window or a part of the display, it would seem to point at that.</summary>
    public static bool IsFree(Vector3 place) =>
        Clearance(place) > 0 && HitTest.Top(new Vector2(place.X, place.Y))?.Rect.Canvas is not { TakesKeys: true };

    /// <summary>How much of a mark may be seen at a place on the screen, 0 to 1.</summary>
    public static float Clearance(Vector3 at)
    {
        var nearest = CLEAR;
        foreach (var area in s_shown)
        {
            var rect = ((RectTransform)area.Transform).WorldRect;
            var away = new Vector2(at.X, at.Y) - Vector2.Clamp(new Vector2(at.X, at.Y), rect.Min, rect.Max);
            nearest = MathF.Min(nearest, away.Length());
        }
        return Math.Clamp((nearest - HIDDEN) / (CLEAR - HIDDEN), 0, 1);
    }

    public static bool Covers(Rect screenArea)
    {
        // Asked in every frame, which a predicate would make allocate.
        foreach (var area in s_shown)
        {
            if (((RectTransform)area.Transform).WorldRect.Overlaps(screenArea)) return true;
        }
        return false;
    }

    /// <summary>How far a mark must move sideways, towards the middle of the screen, so that the display doesn't hide it.</summary>
    public static float WayFromUnder(Rect mark)
    {
        var x = mark.Center.X;
        foreach (var area in s_shown)
        {
            var rect = ((RectTransform)area.Transform).WorldRect;
            var reach = (rect.Width + mark.Width) / 2;
            var apart = MathF.Abs(mark.Center.Y - rect.Center.Y) - (rect.Height + mark.Height) / 2;
            if (apart >= CLEAR || MathF.Abs(x - rect.Center.X) >= reach) continue;
            var beside = rect.Center.X + (rect.Center.X < Screen.Width / 2 ? reach : -reach);
            // It glides aside as it comes near, and never jumps.
            x = float.Lerp(x, beside, MathF.Min(1, 1 - apart / CLEAR));
        }
        return x - mark.Center.X;
    }

    protected override void OnEnable() => s_shown.Add(this);

    protected override void OnDisable() => s_shown.Remove(this);
}
