using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Aligns what is being written in another way as soon as it is longer than its field.</summary>
public sealed class InputFieldHelper : Component
{
    [Authored] private TextField m_inputField = null!;
    [Authored(Meaning = "The room for the text")] private RectTransform m_textRect = null!;
    [Authored] private Alignment m_startAlignment = Alignment.Center;
    [Authored] private Alignment m_overflowAlignment = Alignment.Left;

    protected override void OnStart()
    {
        m_inputField.Changed += OnInputChanged;
        m_inputField.Selected += () => OnInputChanged("");
        m_inputField.Deselected += () => OnInputChanged("");
        OnInputChanged("");
    }

    private void OnInputChanged(string _)
    {
        var label = m_inputField.Label!;
        var wanted = m_inputField.IsFocused && label.PreferredWidth > m_textRect.Width ? m_overflowAlignment : m_startAlignment;
        if (label.Align == wanted) return;
        label.Align = wanted;
        // Lets the field bring its caret back into view.
        var (start, end) = m_inputField.Selection;
        m_inputField.Select(start, end);
    }
}
