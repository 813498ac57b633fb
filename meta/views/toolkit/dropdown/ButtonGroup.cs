/*
 * Makes one button of a group stand out by repainting all members at each click. Nothing is
 * painted on waking, so the authored colours stay until a click or a call of ChangeVisual.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Buttons of which the last one that was pressed stands out.</summary>
public sealed class ButtonGroup : Component
{
    [Authored] private List<ButtonGroupMember> m_buttons = [];

    public void ChangeVisual(ButtonGroupMember clickedButton)
    {
        // Members are compared by reference; one from outside the list leaves all unselected.
        foreach (var member in m_buttons) member.SetSelected(member == clickedButton);
    }

    protected override void OnWake()
    {
        // Each round has its own member variable, so each handler keeps the right one.
        foreach (var member in m_buttons) member.button.Clicked.Add(() => ChangeVisual(member));
    }
}

public sealed class ButtonGroupMember : IAuthoredRecord
{
    [Authored] private Graphic m_selectedObj = null!;
    [Authored] private Color m_selectedColor = Color.White;
    [Authored] private Color m_normalColor = Color.White;

    [Authored] public Button button { get; private set; } = null!;

    public void SetSelected(bool isSelected) => m_selectedObj.Color = isSelected ? m_selectedColor : m_normalColor;
}
