using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>
/// Carries a part of the interface. On the screen, one unit of the world is one unit of the virtual screen, counted from
/// the bottom left. A canvas below another one belongs to it, until it is told to sort itself.
/// </summary>
public sealed class Canvas : UiComponent
{
    /// <summary>On the upright screen everything is 1.5 times as large, so that the smallest text stays readable.</summary>
    private const float PortraitScale = 1.5f;

    private static readonly List<Canvas> s_active = [];
    private static bool s_isSorted;

    private readonly CanvasMesh m_mesh = new();
    private int m_sortingOrder;
    private bool m_sortsItself;
    private bool m_isListed;
    private bool m_isPainted;
    private int m_atlasVersion;

    [Authored(Meaning = "Higher numbers are drawn later and touched first")]
    public int SortingOrder
    {
        get => m_sortingOrder;
        set
        {
            m_sortingOrder = value;
            s_isSorted = false;
        }
    }

    [Authored(Meaning = "A canvas below another one is drawn by its own sorting order")]
    public bool SortsItself
    {
        get => m_sortsItself;
        set
        {
            if (m_sortsItself == value) return;
            m_sortsItself = value;
            if (Object != null && Transform is RectTransform rect) rect.MarkDrawing();
            m_isListed = m_isPainted = false;
        }
    }

    [Authored] public bool TakesHits { get; set; } = true;

    [Authored(Meaning = "Tab stops at its controls; off for what lies over the running game")]
    public bool TakesKeys { get; set; } = true;

    [Authored(Meaning = "Stands in the world instead of covering the screen")]
    public bool InWorld { get; set; }

    [Authored(Meaning = "Screen size at which one unit is one unit of the screen; 0 0 for the usual scale")]
    public Vector2 ReferenceSize
    {
        get;
        set
        {
            field = value;
            if (Object != null && IsActiveAndEnabled) Fit();
        }
    }

    [Authored(Meaning = "With a reference size: 0 goes by the width, 1 by the height")]
    public float Match { get; set; } = 0.5f;

    /// <summary>Units of the virtual screen per unit of this canvas.</summary>
    public float Scale => IsRoot ? Rect.LocalScale.X : Root.Scale;

    public bool IsRoot => Transform.Parent?.Object.GetComponentInParent<Canvas>() == null;

    public Canvas Root
    {
        get
        {
            var root = this;
            while (root.Transform.Parent?.Object.GetComponentInParent<Canvas>() is { } above) root = above;
            return root;
        }
    }

    /// <summary>Grows with every change of any canvas, so that what lies under a resting pointer is looked up again.</summary>
    internal static int Changes { get; private set; }

    internal CanvasMesh Mesh => m_mesh;

    /// <summary>Drawn on its own, not as a part of the canvas above.</summary>
    internal bool IsSeparate => m_sortsItself || IsRoot;

    /// <summary>Everything that is drawn on its own, lowest first.</summary>
    internal static IReadOnlyList<Canvas> Active
    {
        get
        {
            if (s_isSorted) return s_active;
            s_isSorted = true;
            // An insertion sort: it keeps the order of equal ones and costs nothing if the list is sorted already.
            for (var i = 1; i < s_active.Count; i++)
            {
                var canvas = s_active[i];
                var at = i;
                for (; at > 0 && s_active[at - 1].m_sortingOrder > canvas.m_sortingOrder; at--) s_active[at] = s_active[at - 1];
                s_active[at] = canvas;
            }
            return s_active;
        }
    }

    /// <summary>Graphics in the order in which they are drawn. Asking for it paints nothing.</summary>
    internal IReadOnlyList<Graphic> Graphics
    {
        get
        {
            Layout.Settle();
            if (!m_isListed) m_mesh.List(this);
            m_isListed = true;
            return m_mesh.Graphics;
        }
    }

    internal void MarkChanged()
    {
        m_isListed = m_isPainted = false;
        Changes++;
    }

    /// <summary>Builds what is drawn anew if anything on this canvas changed.</summary>
    internal void Refresh()
    {
        Layout.Settle();
        if (m_isPainted && m_atlasVersion == Atlas.Version) return;
        m_isListed = m_isPainted = true;
        m_atlasVersion = Atlas.Version;
        m_mesh.Build(this);
        if (m_atlasVersion == Atlas.Version) return;
        // The atlas became full during the build and was emptied, so the pieces placed before that are missing. Build once more.
        m_atlasVersion = Atlas.Version;
        m_mesh.Build(this);
    }

    /// <summary>Makes root canvases as large as the screen.</summary>
    internal static void FitAll()
    {
        foreach (var canvas in s_active)
        {
            canvas.Fit();
            canvas.MarkChanged();
        }
    }

    internal static void Reset()
    {
        s_active.Clear();
        s_isSorted = false;
    }

    protected internal override void OnAttached()
    {
        if (!HasRect(out var rect)) return;
        rect.OwnCanvas = this;
        rect.IsHidden = false;
        rect.DrawnBy = this;
        s_active.Add(this);
        s_isSorted = false;
        (rect.Parent as RectTransform)?.MarkDrawing();
        Fit();
        MarkChanged();
    }

    protected internal override void OnDetached()
    {
        if (Transform is not RectTransform rect) return;
        rect.OwnCanvas = null;
        rect.IsHidden = !IsDestroyed;
        rect.DrawnBy = null;
        s_active.Remove(this);
        m_mesh.Release();
        (rect.Parent as RectTransform)?.MarkDrawing();
        Changes++;
    }

    private void Fit()
    {
        if (InWorld || !IsRoot) return;
        var scale = Screen.Orientation == ScreenOrientation.Portrait ? PortraitScale : 1;
        if (ReferenceSize is { X: > 0, Y: > 0 } reference)
        {
            scale = MathF.Pow(Screen.Width / reference.X, 1 - Match) * MathF.Pow(Screen.Height / reference.Y, Match);
        }
        Rect.LocalScale = new Vector3(scale);
        (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(0.5f));
        Rect.SizeOffset = Screen.Size / scale;
        Rect.Position = new Vector3(Screen.Size / 2, 0);
    }
}
