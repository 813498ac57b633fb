using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>
/// Moves its content behind its own rectangle: by dragging, with the wheel, and on by itself for a while after that.
/// The content hangs at its upper left corner.
/// </summary>
public sealed class ScrollView : UiComponent, IPointerHandler, IMovesIntoView
{
    private const float WheelStep = 120;
    private const float RestingLoss = 0.0005f;

    private Vector2 m_velocity;
    private Vector2 m_wheelLeft;
    private Vector2 m_dragged;
    private bool m_isDragged;
    private RectTransform? m_content;

    /// <summary>Raised on every move by the player or by code, never by layout alone.</summary>
    public event Action<Vector2>? Changed;

    [Authored]
    public RectTransform? Content
    {
        get => m_content;
        set => m_content = value;
    }

    [Authored] public bool Horizontal { get; set; }

    [Authored] public bool Vertical { get; set; } = true;

    [Authored(Meaning = "Gives way a little at the ends")]
    public bool Elastic { get; set; } = true;

    [Authored(Meaning = "0 to 1: how much of its speed is left after a second")]
    public float Inertia { get; set; } = 0.12f;

    public PointerKinds Hears => Enabled && (Horizontal || Vertical)
        ? PointerKinds.BeginDrag | PointerKinds.Drag | PointerKinds.EndDrag | PointerKinds.Scroll
        : PointerKinds.None;

    /// <summary>How far the content has moved left and up; 0, 0 shows its upper left.</summary>
    public Vector2 Offset
    {
        get => m_content.IsAlive() ? m_content.AnchoredPosition * new Vector2(-1, 1) : Vector2.Zero;
        set => MoveTo(value, clamp: true);
    }

    /// <summary>0 to 1 per axis: left to right, and bottom to top.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (room, offset) = (Room, Offset);
            return new Vector2(room.X > 0 ? offset.X / room.X : 0, room.Y > 0 ? 1 - offset.Y / room.Y : 1);
        }
        set => Offset = new Vector2(value.X, 1 - value.Y) * Room;
    }

    RectTransform IMovesIntoView.View => Rect;

    /// <summary>How far the content can move.</summary>
    public Vector2 Room => m_content.IsAlive() ? Vector2.Max(m_content.Size - Rect.Size, Vector2.Zero) : Vector2.Zero;

    public void Stop() => m_velocity = m_wheelLeft = Vector2.Zero;

    /// <summary>Moves the content just as far as it takes to see all of an object in it.</summary>
    public void Reveal(RectTransform inside)
    {
        if (!m_content.IsAlive()) return;
        var (view, wanted, scale) = (Rect.WorldRect, inside.WorldRect, Rect.WorldScale.X);
        var up = wanted.Y < view.Y ? view.Y - wanted.Y : MathF.Min(0, view.Y + view.Height - wanted.Y - wanted.Height);
        var left = wanted.X < view.X ? wanted.X - view.X : MathF.Max(0, wanted.X + wanted.Width - view.X - view.Width);
        if (up != 0 || left != 0) Offset += new Vector2(left, up) / MathF.Max(scale, 1e-4f);
    }

    public void OnPointer(in PointerEvent e)
    {
        switch (e.Kind)
        {
            case PointerKinds.BeginDrag:
                (m_isDragged, m_dragged) = (true, Offset);
                Stop();
                break;
            case PointerKinds.Drag:
                var moved = e.Delta / MathF.Max(Rect.WorldScale.X, 1e-4f) * new Vector2(-1, 1);
                m_dragged += moved;
                MoveTo(Soften(m_dragged), clamp: false);
                if (Time.UnscaledDelta > 0) m_velocity = Vector2.Lerp(m_velocity, moved / Time.UnscaledDelta, 0.4f);
                break;
            case PointerKinds.EndDrag:
                m_isDragged = false;
                break;
            case PointerKinds.Scroll:
                m_velocity = Vector2.Zero;
                m_wheelLeft += Vertical ? new Vector2(0, -e.Wheel * WheelStep) : new Vector2(-e.Wheel * WheelStep, 0);
                break;
        }
    }

    protected override void OnUpdate()
    {
        var delta = Time.UnscaledDelta;
        // The speed fades while the finger rests, so that the content doesn't fly on when the finger is lifted.
        if (m_isDragged) m_velocity *= MathF.Pow(RestingLoss, delta);
        if (m_isDragged || !m_content.IsAlive()) return;
        if (m_wheelLeft != Vector2.Zero)
        {
            var step = m_wheelLeft.Length() < 1 ? m_wheelLeft : m_wheelLeft * MathF.Min(1, delta * 16);
            m_wheelLeft -= step;
            MoveTo(Offset + step, clamp: true);
            return;
        }
        var offset = Offset;
        var nearest = Vector2.Clamp(offset, Vector2.Zero, Room);
        if (Vector2.Distance(offset, nearest) > 0.5f)
        {
            m_velocity = Vector2.Zero;
            MoveTo(Vector2.Lerp(offset, nearest, MathF.Min(1, delta * 14)), clamp: false);
        }
        else if (m_velocity.Length() > 8)
        {
            MoveTo(offset + m_velocity * delta, clamp: !Elastic);
            m_velocity *= MathF.Pow(Inertia, delta);
        }
        else if (offset != nearest)
        {
            MoveTo(nearest, clamp: false);
        }
    }

    protected override void OnDisable()
    {
        m_isDragged = false;
        Stop();
    }

    private void MoveTo(Vector2 offset, bool clamp)
    {
        if (!m_content.IsAlive()) return;
        if (clamp) offset = Vector2.Clamp(offset, Vector2.Zero, Room);
        var position = offset * new Vector2(-1, 1);
        if (!m_content.AnchoredPosition.Equals(position))
        {
            m_content.AnchoredPosition = position;
            Changed?.Invoke(NormalizedPosition);
        }
    }

    /// <summary>Beyond its ends the content follows the finger only in part.</summary>
    private Vector2 Soften(Vector2 offset)
    {
        var nearest = Vector2.Clamp(offset, Vector2.Zero, Room);
        var soft = Elastic ? nearest + (offset - nearest) * 0.35f : nearest;
        var now = Offset;
        return new Vector2(Horizontal ? soft.X : now.X, Vertical ? soft.Y : now.Y);
    }
}
