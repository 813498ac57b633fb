/*
 * Listens to each listed tab and gives the mark that tab's holder as parent, from where
 * MoveUIToParent glides it into place. Closing a tab sends nothing here, so the mark stays with
 * the last one selected.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Sends one mark to whichever tab is open.</summary>
public sealed class ButtonsAnimationController : Component
{
    [Authored] private List<ButtonAnimationInstance> m_buttons = [];
    [Authored(Meaning = "Moves the mark")] private MoveUIToParent m_buttonSelectedMoveComponent = null!;

    protected override void OnWake()
    {
        foreach (var button in m_buttons) button.buttonSelectEvent += SelectButton;
    }

    private void SelectButton(ButtonAnimationInstance selectedButton) =>
        m_buttonSelectedMoveComponent.SetParent(selectedButton.backgroundHolderTransform);
}
