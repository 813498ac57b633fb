using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>A shade with a gap: four pieces round the first mask in the holder. Without a mask it has none.</summary>
public sealed class TutorialShade : Component
{
    [Authored] private SceneObject m_masksHolder = null!;
    [Authored(Meaning = "Left, right, below and above the gap")] private List<SceneObject> m_pieces = [];

    protected override void OnEnable() => Lay();

    protected override void OnLateUpdate() => Lay();

    private void Lay()
    {
        var (whole, low, high) = (((RectTransform)Transform).WorldRect, Vector2.Zero, Vector2.Zero);
        if (FindMask() is { } gap)
        {
            low = Vector2.Clamp((gap.Min - whole.Min) / whole.Size, Vector2.Zero, Vector2.One);
            high = Vector2.Clamp((gap.Max - whole.Min) / whole.Size, Vector2.Zero, Vector2.One);
        }
        Stretch(0, Vector2.Zero, new Vector2(low.X, 1));
        Stretch(1, new Vector2(high.X, 0), Vector2.One);
        Stretch(2, new Vector2(low.X, 0), new Vector2(high.X, low.Y));
        Stretch(3, new Vector2(low.X, high.Y), new Vector2(high.X, 1));
    }

    private Rect? FindMask()
    {
        foreach (var mask in m_masksHolder.Transform.Children)
            if (mask is RectTransform { Object.ActiveSelf: true } shown) return shown.WorldRect;
        return null;
    }

    private void Stretch(int piece, Vector2 from, Vector2 to)
    {
        var rect = (RectTransform)m_pieces[piece].Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (from, to, Vector2.Zero, Vector2.Zero);
    }
}
