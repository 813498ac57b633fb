using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>What a graphic does to pointers over it.</summary>
public enum Hits
{
    /// <summary>Pointers don't notice it.</summary>
    None,

    /// <summary>Hit tests report it, pointer events go through it.</summary>
    TestOnly,

    /// <summary>It swallows pointer events, whether or not anyone handles them.</summary>
    Take,
}

/// <summary>Something visible on a canvas.</summary>
public abstract class Graphic : UiComponent
{
    private Color m_color = Color.White;
    private Color m_tint = Color.White;
    private Material? m_material;

    [Authored]
    public Color Color
    {
        get => m_color;
        set => Set(ref m_color, value);
    }

    [Authored(Meaning = "Draws with a shader of its own")]
    public Material? Material
    {
        get => m_material;
        set => Set(ref m_material, value);
    }

    [Authored] public Hits Hits { get; set; } = Hits.Take;

    /// <summary>Laid over the colour by the state of a button, so that both can be set alone.</summary>
    public Color Tint
    {
        get => m_tint;
        set => Set(ref m_tint, value);
    }

    /// <summary>Draws within the rectangle, in whose own space the painter works.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>Whether a point of the rectangle's own space counts as hit.</summary>
    protected internal virtual bool IsHit(Vector2 local) => Rect.Rect.Contains(local);

    protected void MarkChanged()
    {
        if (Object != null && Transform is RectTransform rect) rect.MarkDrawing();
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    protected internal override void OnAttached()
    {
        if (!HasRect(out var rect)) return;
        if (rect.Graphic != null) EngineLog.Warning("Only one graphic can be on an object.", this);
        rect.Graphic = this;
        rect.MarkDrawing();
    }

    protected internal override void OnDetached()
    {
        if (Transform is not RectTransform rect) return;
        if (rect.Graphic == this) rect.Graphic = null;
        rect.MarkDrawing();
    }
}

/// <summary>Draws nothing and takes hits: blockers, and larger areas to touch.</summary>
public sealed class HitArea : Graphic
{
    protected internal override void Draw(Painter painter) { }
}
