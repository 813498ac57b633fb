/*
 * Lets the player choose between taking over the account that was found and keeping the present
 * one: accepting hands the login command to SwitchAccount, while registering runs clearTempData,
 * closes the popup and opens registration.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>The account was found; says what is lost when it takes over.</summary>
public sealed class LoginWarningPopupView : AccountSwitchPopupView, IPopup<string, string>
{
    [Authored] private Button m_acceptButton = null!;
    [Authored(Meaning = "Keeps the present player, who then registers")] private Button m_registerButton = null!;

    public void Init(string titleKey, string infoKey) => BaseInit(titleKey, infoKey, profile.clearTempData.Execute, closesByBackground: false);

    protected override void OnWake()
    {
        base.OnWake();
        m_acceptButton.Clicked.Add(() => SwitchAccount(profile.loginByLastLoginData));
        m_registerButton.Clicked.Add(() =>
        {
            // The temporary data is cleared before registration is opened, so that registering
            // doesn't begin with it still in place.
            profile.clearTempData.Execute();
            ClosePopupWindow();
            RegistrationDoor.Open();
        });
    }
}
