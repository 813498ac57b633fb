using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>A popup whose answer puts another player into the hub: nothing can be pressed until that one is there.</summary>
public abstract class AccountSwitchPopupView : BasePopupView
{
    private IDisposable? m_waiting;

    protected static ProfileViewModel profile => ServiceLocator.Get<ProfileViewModel>();

    protected static PopupViewModel popups => ServiceLocator.Get<PopupViewModel>();

    /// <summary>Whether the player can try again here.</summary>
    protected virtual bool staysAfterFailure => false;

    protected void SwitchAccount(Command intent)
    {
        popups.showBlockingWindowCommand.Execute(false);
        m_waiting?.Dispose();
        m_waiting = profile.onSwitchAccountSuccess.Select(_ => true).Merge(profile.onSwitchAccountError.Select(_ => false)).Take(1).Subscribe(Finish);
        intent.Execute();
    }

    private void Finish(bool hasSwitched)
    {
        popups.hideBlockingWindowCommand.Execute();
        if (!hasSwitched && staysAfterFailure) return;
        ClosePopupWindow();
        // Whoever has closed the hub meanwhile would see its screen over the game.
        if (!popups.model.isMetaOpened.Value) return;
        if (MetaManager.instance is not { } manager || uiService.GetCurrentWindow()?.key == manager.MainScreenWindow) return;
        uiService.Open(manager.MainScreenController, manager.MainScreenWindow);
    }
}
