/*
 * Warns of a weak password and runs the caller's action if the player keeps it all the same. Init
 * stores the action, and the button's handler reads the field at the press, so it runs the one
 * given last.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>The password is easily guessed; the player may keep it after a moment's thought.</summary>
public sealed class WeakPasswordPopupView : BasePopupView, IPopup<Action>
{
    [Authored] private ButtonWithTimerComponent m_acceptWeakPasswordButton = null!;

    private Action? m_acceptWeakPasswordAction;

    public void Init(Action accept)
    {
        BaseInit("ui_weakPassword_label", "ui_weakPassword_info");
        m_acceptWeakPasswordAction = accept;
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_acceptWeakPasswordButton.button.Clicked.Add(() =>
        {
            // Closing comes first, so the action doesn't start with this popup still to be closed.
            ClosePopupWindow();
            m_acceptWeakPasswordAction?.Invoke();
        });
    }
}
