using System.Numerics;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

public static class CanvasCast
{
    private static readonly List<Graphic> s_results = [];

    /// <summary>Whether a rectangle is what lies topmost at a point of the screen.</summary>
    public static bool HasCast(RectTransform rect, Vector2 screenPoint)
    {
        HitTest.At(screenPoint, s_results);
        return s_results.Count > 0 && s_results[0].Object == rect.Object;
    }
}
