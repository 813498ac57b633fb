using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Asks whether the player wants to go back to the game.</summary>
public sealed class ExitPopupView : BasePopupView, IPopup
{
    [Authored] private Button m_confirmExitButton = null!;

    public void Init() => BaseInit();

    protected override void OnWake()
    {
        base.OnWake();
        m_confirmExitButton.Clicked.Add(Exit);
    }

    private void Exit()
    {
        ClosePopupWindow();
        LodestarAPI.CloseMeta();
    }
}
