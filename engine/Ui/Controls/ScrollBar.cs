using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>The upright track beside a scroll view: shows the place, and takes it from the player's hand.</summary>
public sealed class ScrollBar : UiComponent, IPointerHandler
{
    private const float SmallestHandle = 0.06f;

    private float m_grip;

    [Authored] public ScrollView? View { get; set; }

    [Authored(Meaning = "Lies within the track and covers the part in view")]
    public RectTransform? Handle { get; set; }

    public PointerKinds Hears => PointerKinds.Down | PointerKinds.BeginDrag | PointerKinds.Drag;

    /// <summary>0 at the bottom, 1 at the top.</summary>
    public float Value
    {
        get => View.IsAlive() ? View.NormalizedPosition.Y : 1;
        set
        {
            if (View.IsAlive()) View.NormalizedPosition = View.NormalizedPosition with { Y = Math.Clamp(value, 0, 1) };
        }
    }

    /// <summary>The part of the content that is in view.</summary>
    private float Share
    {
        get
        {
            var content = View is { Content: { } shown } && shown.IsAlive() ? shown.Size.Y : 0;
            return content > 0 ? Math.Clamp(View!.Rect.Size.Y / content, SmallestHandle, 1) : 1;
        }
    }

    public void OnPointer(in PointerEvent e)
    {
        if (!View.IsAlive() || Share >= 1 || !HitTest.ToLocal(Rect, e.Position, out var local)) return;
        var at = (local.Y - Rect.Rect.Y) / Rect.Size.Y;
        var bottom = Value * (1 - Share);
        if (e.Kind == PointerKinds.Down)
        {
            View.Stop();
            // A touch beside the handle moves the handle's middle under the finger.
            m_grip = at >= bottom && at <= bottom + Share ? at - bottom : Share / 2;
        }
        Value = (at - m_grip) / (1 - Share);
    }

    protected override void OnLateUpdate()
    {
        if (!Handle.IsAlive()) return;
        var share = Share;
        if (Handle.Object.ActiveSelf != share < 1) Handle.Object.SetActive(share < 1);
        var bottom = Math.Clamp(Value, 0, 1) * (1 - share);
        Handle.AnchorMin = new Vector2(0, bottom);
        Handle.AnchorMax = new Vector2(1, bottom + share);
    }
}
