/*
 * Draws a blinking caret and one box per selected line, placed by asking the followed label where
 * each text index lies. Follow has to come first, since without a label Draw paints nothing. Show
 * and Blink only change state and mark the graphic; Draw reads that state later.
 */
using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>Draws caret and selection behind a field's text.</summary>
internal sealed class CaretGraphic : Graphic
{
    private const double BlinkTime = 0.53;
    private const float CaretWidth = 2.5f;

    private Label? m_label;
    private TextEdit m_edit = null!;
    private bool m_isShown;
    private bool m_isLit;
    private double m_movedAt;

    public CaretGraphic()
    {
        Color = Theme.Accent;
        Hits = Hits.None;
    }

    public void Follow(Label label, TextEdit edit) => (m_label, m_edit) = (label, edit);

    /// <summary>
    /// Restarts the blink in its lit half, so a shown caret is visible right after each call.
    /// </summary>
    public void Show(bool shown)
    {
        (m_isShown, m_isLit, m_movedAt) = (shown, true, Time.RealNow);
        MarkChanged();
    }

    public void Blink()
    {
        // At 0.6 seconds after the last Show, 0.6 / 0.53 is cut to 1, which is odd, so the caret
        // is dark.
        var lit = (int)((Time.RealNow - m_movedAt) / BlinkTime) % 2 == 0;
        if (lit == m_isLit) return;
        m_isLit = lit;
        MarkChanged();
    }

    protected internal override void Draw(Painter painter)
    {
        if (!m_isShown || m_label == null) return;
        var slide = m_label.Rect.LocalPosition - Rect.LocalPosition;
        var move = new Vector2(slide.X, slide.Y);
        for (var line = m_label.LineOf(m_edit.Start); m_edit.Start != m_edit.End && line <= m_label.LineOf(m_edit.End); line++)
        {
            var first = m_label.Block.Lines[line].First;
            var (from, to) = (m_label.StrokeAt(Math.Max(m_edit.Start, first)), m_label.StrokeAt(first));
            // Measured from the start of the line, while the box may begin further in, hence to.X
            // + width - from.X below.
            var width = m_label.Block.Offset(m_label.Block.Lines[line], Math.Min(m_edit.End, first + m_label.Block.Lines[line].Count));
            painter.Box(new Rect(from.Min + move, new Vector2(to.X + width - from.X, from.Height)), 4, 0, 0, Color.WithAlpha(0.35f));
        }
        if (!m_isLit) return;
        var stroke = m_label.StrokeAt(m_edit.Caret);
        painter.Fill(new Rect(stroke.Min + move - new Vector2(1, 0), new Vector2(CaretWidth, stroke.Height)), Color);
    }
}
