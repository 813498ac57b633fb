using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>Repaints a button and what lies on it while it is disabled.</summary>
public sealed class DisabledLook : IAuthoredRecord
{
    private readonly Dictionary<Graphic, Color> m_own = [];
    private Color m_ownEdge;

    [Authored] public Color Fill { get; set; } = Color.Parse("#232C33");

    [Authored] public Color Text { get; set; } = Color.Parse("#8A959C");

    internal void Show(Control control, bool isDisabled)
    {
        // The control fades its content with every state. A disabled one shows it in grey instead, so that is undone.
        if (isDisabled && control.Content.IsAlive()) control.Content.Alpha = 1;
        if (isDisabled == m_own.Count > 0) return;
        if (!isDisabled)
        {
            foreach (var (graphic, color) in m_own) graphic.Color = color;
            if (FindGround(control) is Image own) own.Edge = m_ownEdge;
            m_own.Clear();
            return;
        }
        if (control.Content.IsAlive())
        {
            foreach (var graphic in control.Content.Object.GetComponentsInChildren<Graphic>(includeInactive: true)) Paint(graphic, Text);
        }
        if (FindGround(control) is not { } ground) return;
        Paint(ground, Fill);
        if (ground is not Image box) return;
        m_ownEdge = box.Edge;
        if (box.Edge.A > 0) box.Edge = Theme.Line;
    }

    private static Graphic? FindGround(Control control) => (control.Background ?? control.GetComponent<Graphic>()).OrNull();

    private void Paint(Graphic graphic, Color color)
    {
        m_own[graphic] = graphic.Color;
        // Keeps the opacity, so that a faint graphic stays faint.
        graphic.Color = color.WithAlpha(color.A * graphic.Color.A);
    }
}
