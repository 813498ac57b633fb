using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Asks before the account is left; a new guest takes its place.</summary>
public sealed class LogOutWarningPopupView : AccountSwitchPopupView, IPopup<string, string>
{
    [Authored] private Button m_acceptButton = null!;

    public void Init(string titleKey, string infoKey) => BaseInit(titleKey, infoKey, closesByBackground: false);

    protected override void OnWake()
    {
        base.OnWake();
        m_acceptButton.Clicked.Add(() => SwitchAccount(profile.logOut));
    }
}
