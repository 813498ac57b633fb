/*
 * Walks the separate canvases and their graphics from last to first, so the first hit is the
 * topmost one. The public lookups share that walk: it either collects the hits into a list or
 * stops at the first graphic that takes them. Each candidate is tested in its own space, then
 * against holes, and then against the groups, masks and canvases on the way up to its root.
 */
using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>Finds what lies at a point of the screen.</summary>
public static class HitTest
{
    /// <summary>Every graphic there that doesn't ignore pointers, topmost first.</summary>
    public static void At(Vector2 point, List<Graphic> found)
    {
        found.Clear();
        Visit(point, found);
    }

    public static List<Graphic> At(Vector2 point)
    {
        var found = new List<Graphic>();
        Visit(point, found);
        return found;
    }

    /// <summary>The graphic that pointer events go to: the topmost one that doesn't let them through.</summary>
    public static Graphic? Top(Vector2 point) => Visit(point, null);

    /// <summary>The graphic there that keys go to.</summary>
    public static Graphic? TopForKeys(Vector2 point) => Visit(point, null, isForKeys: true);

    /// <summary>
    /// With a list, adds each hit and returns null; without one, returns the first hit whose Hits
    /// is Take and passes over the others.
    /// </summary>
    private static Graphic? Visit(Vector2 point, List<Graphic>? all, bool isForKeys = false)
    {
        Layout.Settle();
        var canvases = Canvas.Active;
        for (var c = canvases.Count - 1; c >= 0; c--)
        {
            if (!canvases[c].IsSeparate) continue;
            var graphics = canvases[c].Graphics;
            for (var i = graphics.Count - 1; i >= 0; i--)
            {
                var graphic = graphics[i];
                if (graphic.Hits == Hits.None || !IsHit(graphic, point, canvases[c], isForKeys)) continue;
                if (all != null) all.Add(graphic);
                else if (graphic.Hits == Hits.Take) return graphic;
            }
        }
        return null;
    }

    private static bool IsHit(Graphic graphic, Vector2 point, Canvas canvas, bool isForKeys)
    {
        if (!ToLocal(graphic.Rect, point, canvas, out var local) || !graphic.IsHit(local)) return false;
        // A hole affects only its target, so a point inside it misses that graphic but can still
        // hit one behind it.
        for (var i = 0; i < Hole.Active.Count; i++)
        {
            var hole = Hole.Active[i];
            if (hole.Target == graphic && ToLocal(hole.Rect, point, canvas, out var within) && Mask.Contains(hole.Rect, hole.Shape, within))
                return false;
        }
        // The two flags end separately: groups stop counting above one that ignores its parents,
        // masks above the canvas being walked. A canvas that takes no hits blocks at any height.
        var (asksGroups, isClipped) = (true, true);
        for (var at = graphic.Rect; at != null; at = at.Parent as RectTransform)
        {
            if (asksGroups && at.Group is { } group)
            {
                if (!group.TakesHits || isForKeys && !group.TakesKeys) return false;
                asksGroups = !group.IgnoresParents;
            }
            // A mask clips what is below it, not the graphic on its own object.
            if (isClipped && at != graphic.Rect && at.Mask is { } mask)
            {
                if (!ToLocal(at, point, canvas, out var inMask) || !Mask.Contains(at, mask.Shape, inMask)) return false;
            }
            if (at.OwnCanvas is not { } own) continue;
            if (!own.TakesHits) return false;
            if (own == canvas) isClipped = false;
        }
        return true;
    }

    /// <summary>From the screen into a rectangle's own space.</summary>
    public static bool ToLocal(RectTransform rect, Vector2 point, out Vector2 local) =>
        ToLocal(rect, point, rect.Canvas, out local);

    private static bool ToLocal(RectTransform rect, Vector2 point, Canvas? canvas, out Vector2 local)
    {
        local = default;
        var m = rect.WorldMatrix;
        if (canvas?.Root.InWorld == true)
        {
            if (Camera.Main is not { } camera || !Matrix4x4.Invert(m, out var inverse)) return false;
            var (origin, direction) = camera.ScreenRay(point);
            var (from, way) = (Vector3.Transform(origin, inverse), Vector3.TransformNormal(direction, inverse));
            // The rectangle lies in the plane Z = 0 of its own space. A ray parallel to it, or one
            // that meets it behind its start, misses. With from.Z = -5 and way.Z = 2 the hit is
            // 2.5 ways along.
            if (MathF.Abs(way.Z) < 1e-9f || -from.Z / way.Z < 0) return false;
            var hit = from - way * (from.Z / way.Z);
            local = new Vector2(hit.X, hit.Y);
            return true;
        }
        // Inverts the 2x2 part of the matrix by its determinant; near zero the rectangle is
        // squashed flat and has no inverse. At scale 2 and M41 = 100, a point at X = 110 gives 10
        // * 2 / 4 = 5.
        var area = m.M11 * m.M22 - m.M12 * m.M21;
        if (MathF.Abs(area) < 1e-12f) return false;
        var (x, y) = (point.X - m.M41, point.Y - m.M42);
        local = new Vector2((x * m.M22 - y * m.M21) / area, (y * m.M11 - x * m.M12) / area);
        return true;
    }
}
