using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>
/// A rectangle of the interface. Anchors are fractions of the parent's rectangle; the size adds to the part between
/// them, and the pivot is placed from the point that lies at the same fraction of that part.
/// Everything read here is right at once: pending layout is done first.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 m_anchorMin = new(0.5f);
    private Vector2 m_anchorMax = new(0.5f);
    private Vector2 m_pivot = new(0.5f);
    private Vector2 m_anchoredPosition;
    private Vector2 m_sizeOffset = new(100);
    private float m_depth;
    private Vector2 m_size;
    private bool m_isSized;

    /// <summary>Raised within layout, after the size came out different.</summary>
    public event Action? SizeChanged;

    public Vector2 AnchorMin
    {
        get => m_anchorMin;
        set => SetSizing(ref m_anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => m_anchorMax;
        set => SetSizing(ref m_anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => m_pivot;
        set => SetSizing(ref m_pivot, value);
    }

    public Vector2 AnchoredPosition
    {
        get
        {
            Layout.Settle();
            return m_anchoredPosition;
        }
        set
        {
            if (m_anchoredPosition == value) return;
            m_anchoredPosition = value;
            MarkMoved();
        }
    }

    /// <summary>Size minus the size of the part between the anchors.</summary>
    public Vector2 SizeOffset
    {
        get
        {
            Layout.Settle();
            return m_sizeOffset;
        }
        set
        {
            if (m_sizeOffset == value && OwnSize == value) return;
            OwnSize = value;
            SetSizing(ref m_sizeOffset, value);
            Layout.Changed(this);
        }
    }

    public Vector2 Size
    {
        get
        {
            Layout.Settle();
            return SizeNow;
        }
        set => SizeOffset = value - (m_anchorMax - m_anchorMin) * ParentSize;
    }

    public float Width
    {
        get => Size.X;
        set => Size = new Vector2(value, Size.Y);
    }

    public float Height
    {
        get => Size.Y;
        set => Size = new Vector2(Size.X, value);
    }

    /// <summary>Distance of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - m_sizeOffset * m_pivot;
        set
        {
            var change = value - OffsetMin;
            SizeOffset -= change;
            AnchoredPosition += change * (Vector2.One - m_pivot);
        }
    }

    /// <summary>Distance of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + m_sizeOffset * (Vector2.One - m_pivot);
        set
        {
            var change = value - OffsetMax;
            SizeOffset += change;
            AnchoredPosition += change * m_pivot;
        }
    }

    /// <summary>In its own space, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            Layout.Settle();
            return RectNow;
        }
    }

    /// <summary>The upright rectangle around it in the world, which on screen canvases is the virtual screen.</summary>
    public Rect WorldRect
    {
        get
        {
            var (rect, world) = (Rect, WorldMatrix);
            var (right, up) = (new Vector2(world.M11, world.M12), new Vector2(world.M21, world.M22));
            var (a, b) = (right * rect.X, right * (rect.X + rect.Width));
            var (c, d) = (up * rect.Y, up * (rect.Y + rect.Height));
            var min = new Vector2(world.M41, world.M42) + Vector2.Min(a, b) + Vector2.Min(c, d);
            var max = new Vector2(world.M41, world.M42) + Vector2.Max(a, b) + Vector2.Max(c, d);
            return new Rect(min, max - min);
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            Layout.Settle();
            return new Vector3(AnchorPoint + m_anchoredPosition, m_depth);
        }
        set
        {
            var position = new Vector2(value.X, value.Y) - AnchorPoint;
            if (m_depth == value.Z && m_anchoredPosition == position) return;
            (m_depth, m_anchoredPosition) = (value.Z, position);
            MarkMoved();
        }
    }

    /// <summary>The canvas that this belongs to: its own, or the nearest one above.</summary>
    public Canvas? Canvas => Object.GetComponentInParent<Canvas>();

    /// <summary>The size that was last given by anyone but a layout group.</summary>
    internal Vector2 OwnSize { get; private set; } = new(100);

    internal Vector2 SizeNow
    {
        get
        {
            if (m_isSized) return m_size;
            m_isSized = true;
            return m_size = (m_anchorMax - m_anchorMin) * ParentSize + m_sizeOffset;
        }
    }

    internal Rect RectNow => new(-m_pivot * SizeNow, SizeNow);

    // The components on this object that matter to layout and drawing. Each adds itself while it is enabled.
    internal List<LayoutController> Controllers { get; } = [];

    internal bool IsLaidOut => Controllers.Count > 0;

    internal List<ILayoutSize> Sizes { get; } = [];

    internal LayoutHint? Hint { get; set; }

    internal Graphic? Graphic { get; set; }

    internal Mask? Mask { get; set; }

    internal UiGroup? Group { get; set; }

    internal Canvas? OwnCanvas { get; set; }

    /// <summary>A canvas lies here and is switched off: nothing below is drawn or touched.</summary>
    internal bool IsHidden { get; set; }

    /// <summary>The canvas that drew this last.</summary>
    internal Canvas? DrawnBy { get; set; }

    internal bool IsLayoutPending { get; set; }

    internal Vector2 ToldSize { get; set; }

    private Vector2 ParentSize => Parent is RectTransform parent ? parent.SizeNow : Vector2.Zero;

    /// <summary>From the parent's pivot to the point that the anchored position counts from.</summary>
    private Vector2 AnchorPoint =>
        Parent is RectTransform parent
            ? parent.SizeNow * (m_anchorMin + m_pivot * (m_anchorMax - m_anchorMin) - parent.m_pivot)
            : Vector2.Zero;

    /// <summary>Fills the parent up to these margins.</summary>
    public void Fill(float margin = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        AnchoredPosition = Vector2.Zero;
        SizeOffset = new Vector2(-2 * margin);
    }

    /// <summary>Ties one point of this rectangle to the same point of the parent.</summary>
    public void Pin(Vector2 point, Vector2 size, Vector2 offset = default)
    {
        AnchorMin = AnchorMax = Pivot = point;
        SizeOffset = size;
        AnchoredPosition = offset;
    }

    /// <summary>Makes the drawing of this anew, because something about it changed.</summary>
    internal void MarkDrawing()
    {
        for (Transform? at = this; at != null; at = at.Parent)
        {
            if (at is not RectTransform { DrawnBy: { } canvas }) continue;
            canvas.MarkChanged();
            return;
        }
    }

    /// <summary>Called by a layout group for one axis: sets where the left or lower edge lies in the parent, and the length.</summary>
    internal void Place(int axis, float start, float length)
    {
        var parent = (RectTransform)Parent!;
        var (pivot, size) = (m_pivot[axis], m_sizeOffset);
        size[axis] = length;
        var position = m_anchoredPosition;
        position[axis] = start + pivot * length - (axis == 0 ? 0 : parent.SizeNow.Y);
        var (anchorMin, anchorMax) = (m_anchorMin, m_anchorMax);
        anchorMin[axis] = anchorMax[axis] = axis;
        if (anchorMin != m_anchorMin || anchorMax != m_anchorMax || size != m_sizeOffset)
        {
            (m_anchorMin, m_anchorMax, m_sizeOffset) = (anchorMin, anchorMax, size);
            Resize();
        }
        if (position == m_anchoredPosition) return;
        m_anchoredPosition = position;
        MarkMoved();
    }

    /// <summary>Called by a component that fits this rectangle to something: sets its length on one axis.</summary>
    internal void SetLength(int axis, float length)
    {
        var size = m_sizeOffset;
        size[axis] = length - (m_anchorMax[axis] - m_anchorMin[axis]) * ParentSize[axis];
        SetSizing(ref m_sizeOffset, size);
    }

    internal override Transform CreateSame() => new RectTransform();

    internal override void CopyPlacement(Transform from)
    {
        if (from is not RectTransform rect) return;
        (m_anchorMin, m_anchorMax, m_pivot) = (rect.m_anchorMin, rect.m_anchorMax, rect.m_pivot);
        (m_anchoredPosition, m_sizeOffset, m_depth, OwnSize) = (rect.m_anchoredPosition, rect.m_sizeOffset, rect.m_depth, rect.OwnSize);
        LocalRotation = from.LocalRotation;
        LocalScale = from.LocalScale;
        Resize();
    }

    internal void TellSize()
    {
        if (ToldSize == SizeNow) return;
        ToldSize = SizeNow;
        try
        {
            SizeChanged?.Invoke();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
    }

    protected internal override void OnAttached()
    {
        IsHidden = GetComponent<Canvas>() is { Enabled: false };
        Layout.Changed(this);
        if (IsLaidOut || SizeChanged != null) Layout.Enqueue(this);
        MarkDrawing();
    }

    protected internal override void OnDetached()
    {
        Layout.Changed(this);
        MarkDrawing();
        DrawnBy = null;
    }

    protected override void OnParentChanged() => Resize();

    protected override void OnChildrenChanged()
    {
        if (IsLaidOut) Layout.Enqueue(this);
        MarkDrawing();
    }

    protected override void OnMoved() => DrawnBy?.MarkChanged();

    private void SetSizing(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Resize();
    }

    private void Resize()
    {
        ForgetSize();
        MarkMoved();
    }

    private void ForgetSize()
    {
        m_isSized = false;
        if (IsLaidOut || SizeChanged != null) Layout.Enqueue(this);
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is RectTransform child && child.m_anchorMin != child.m_anchorMax) child.ForgetSize();
        }
    }
}
