using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>
/// What concerns the account and happened outside of the hub, asked when it opens: whether to follow a link into another account,
/// and whether to sign in again after the account was closed to this device.
/// </summary>
public sealed class AccountQuestions : Component
{
    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static PopupViewModel m_popups => ServiceLocator.Get<PopupViewModel>();

    protected override void OnWake() => Hold(m_profile.onLinkedAccountFound.Subscribe(_ => m_popups.showLinkWarningPopupCommand.Execute()));

    protected override void OnEnable()
    {
        var model = m_popups.model;
        m_profile.getLinkedLoginData.Execute();
        if (!model.wasSignedOut) return;
        model.wasSignedOut = false;
        m_popups.showConfirmActionPopupCommand.Execute(new ConfirmActionPopupData("ui_signedOut_header", "ui_signedOut_text", SignIn, null));
    }

    private static void SignIn() => ServiceLocator.Get<IUIService>().Open(Controllers.ACCOUNT_CONTROLLER, Windows.LOGIN_SCREEN);
}
