using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>A value between two ends, set by dragging or with the arrow keys. Not interactable, it is a bar.</summary>
public sealed class Slider : Control
{
    private float m_minimum;
    private float m_maximum = 1;
    private float m_value;
    private bool m_isWhole;

    /// <summary>Raised on every real change, also when code sets the value or a narrower range moves it.</summary>
    public event Action<float>? Changed;

    [Authored]
    public float Minimum
    {
        get => m_minimum;
        set
        {
            m_minimum = value;
            Value = m_value;
            Place();
        }
    }

    [Authored]
    public float Maximum
    {
        get => m_maximum;
        set
        {
            m_maximum = value;
            Value = m_value;
            Place();
        }
    }

    [Authored(Meaning = "Only whole numbers")]
    public bool IsWhole
    {
        get => m_isWhole;
        set
        {
            m_isWhole = value;
            Value = m_value;
        }
    }

    [Authored]
    public float Value
    {
        get => m_value;
        set
        {
            var last = m_value;
            SetSilently(value);
            if (m_value != last) Changed?.Invoke(m_value);
        }
    }

    [Authored(Meaning = "Covers the part up to the value")]
    public RectTransform? FillRect { get; set; }

    [Authored(Meaning = "Stands at the value")]
    public RectTransform? Knob { get; set; }

    /// <summary>0 to 1 between the ends.</summary>
    public float Share
    {
        get => m_maximum > m_minimum ? (m_value - m_minimum) / (m_maximum - m_minimum) : 0;
        set => Value = m_minimum + (m_maximum - m_minimum) * Math.Clamp(value, 0, 1);
    }

    public override PointerKinds Hears => Interactable ? base.Hears | PointerKinds.BeginDrag | PointerKinds.Drag : PointerKinds.None;

    /// <summary>Changes the value without telling anyone.</summary>
    public void SetSilently(float value)
    {
        if (!float.IsFinite(value)) value = m_minimum;
        if (m_isWhole) value = MathF.Round(value);
        m_value = Math.Clamp(value, m_minimum, MathF.Max(m_minimum, m_maximum));
        Place();
    }

    public override void OnPointer(in PointerEvent e)
    {
        base.OnPointer(e);
        if (e.Kind is not (PointerKinds.Down or PointerKinds.Drag) || !IsInteractable || !HitTest.ToLocal(Rect, e.Position, out var local)) return;
        // The knob stays within the track, so its middle moves over the track's length less the knob's.
        var inset = Knob.IsAlive() ? Knob.Size.X / 2 : 0;
        Share = (local.X - Rect.Rect.X - inset) / MathF.Max(1, Rect.Size.X - inset * 2);
    }

    protected internal override void OnKeys()
    {
        var step = m_isWhole ? 1 : (m_maximum - m_minimum) / 20;
        if (KeyRepeat.Fires(Key.Left)) Value -= step;
        if (KeyRepeat.Fires(Key.Right)) Value += step;
        Focus.Take(Key.Left);
        Focus.Take(Key.Right);
    }

    protected override void OnWake() => Place();

    private void Place()
    {
        if (Object == null) return;
        if (FillRect.IsAlive())
        {
            FillRect.AnchorMin = Vector2.Zero;
            FillRect.AnchorMax = new Vector2(Share, 1);
        }
        if (Knob.IsAlive()) Knob.AnchorMin = Knob.AnchorMax = new Vector2(Share, 0.5f);
    }
}
