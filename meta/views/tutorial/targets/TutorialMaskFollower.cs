using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Stays exactly over something else, wherever that moves.</summary>
public sealed class TutorialMaskFollower : Component
{
    [Authored] private RectTransform? m_target;
    [Authored(Meaning = "How much larger it is, on each side")] private float m_margin = 8;

    public RectTransform? target
    {
        get => m_target;
        set
        {
            m_target = value;
            OnLateUpdate();
        }
    }

    protected override void OnLateUpdate()
    {
        if (m_target is not { } to || !to.Object.IsAlive() || Transform.Parent is not RectTransform parent) return;
        var (place, whole) = (to.WorldRect, parent.WorldRect);
        var scale = parent.Size / whole.Size;
        var rect = (RectTransform)Transform;
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        rect.OffsetMin = (place.Min - whole.Min) * scale - new Vector2(m_margin);
        rect.OffsetMax = rect.OffsetMin + place.Size * scale + new Vector2(2 * m_margin);
    }
}
