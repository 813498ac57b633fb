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

    protected void SwitchAccount(Command intent)
    {
        popups.showBlockingWindowCommand.Execute(false);
        m_waiting?.Dispose();
        m_waiting = profile.onSwitchAccountSuccess.Merge(profile.onSwitchAccountError.Select(_ => Unit.Default)).Take(1).Subscribe(_ => Finish());
        intent.Execute();
    }

    private void Finish()
    {
        popups.hideBlockingWindowCommand.Execute();
        ClosePopupWindow();
        if (MetaManager.instance is { } manager) uiService.Open(manager.MainScreenController, manager.MainScreenWindow);
    }
}
