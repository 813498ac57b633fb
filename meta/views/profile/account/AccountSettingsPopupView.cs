/*
 * Redirects as soon as its window starts to open, judging by the email and its confirmation in the
 * profile view model.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using static Ambervale.Controllers;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups.Account;

/// <summary>The door to the account: sends the player on to the screen that fits how far he has registered.</summary>
public sealed class AccountSettingsPopupView : Component
{
    [Authored] private BaseWindow m_window = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static IUIService m_uiService => ServiceLocator.Get<IUIService>();

    protected override void OnWake()
    {
        m_window.openStarted.Add(SendOn);
    }

    private void SendOn()
    {
        var isGuest = string.IsNullOrEmpty(m_profile.email.CurrentValue);
        ConfirmPasswordRestoreByEmailPopupView.GoOn();
        // Without an email the player gets the login screen, with an unconfirmed one the screen
        // for the code, and with a confirmed one RegistrationDoor.Leave. The confirmed flag alone
        // isn't enough: an empty email makes a guest in any case.
        if (m_profile.emailConfirmed.CurrentValue && !isGuest) RegistrationDoor.Leave();
        else m_uiService.Open(ACCOUNT_CONTROLLER, isGuest ? Windows.LOGIN_SCREEN : Windows.CONFIRM_REGISTRATION_POPUP);
    }
}
