using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Aligns a field's text in another way while it is longer than its room, so that its beginning can be read.</summary>
public sealed class InputFieldHelper : Component
{
    [Authored] private TextField m_inputField = null!;
    [Authored(Meaning = "The room for the text")] private RectTransform m_textRect = null!;
    [Authored] private Alignment m_startAlignment = Alignment.Center;
    [Authored] private Alignment m_overflowAlignment = Alignment.Left;

    protected override void OnLateUpdate()
    {
        var label = m_inputField.Label!;
        var wanted = label.PreferredWidth > m_textRect.Width ? m_overflowAlignment : m_startAlignment;
        if (label.Align == wanted) return;
        label.Align = wanted;
        // Lets the field bring its caret back into view.
        var (start, end) = m_inputField.Selection;
        m_inputField.Select(start, end);
    }
}
