using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>Shows any texture, also one that a camera is drawing into; without one, a box of its colour.</summary>
public sealed class TextureImage : Graphic
{
    private Texture? m_texture;
    private Rect m_part = new(0, 0, 1, 1);

    [Authored]
    public Texture? Texture
    {
        get => m_texture;
        set => Set(ref m_texture, value);
    }

    [Authored(Meaning = "The part that is shown, 0 to 1 from the lower left")]
    public Rect Part
    {
        get => m_part;
        set => Set(ref m_part, value);
    }

    protected internal override void Draw(Painter painter)
    {
        if (m_texture == null) painter.Fill(Rect.Rect, Color * Tint);
        else painter.Texture(Rect.Rect, m_texture, m_part, Color * Tint);
    }
}
