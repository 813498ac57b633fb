using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Where every button leads that says "Register".</summary>
internal static class RegistrationDoor
{
    /// <summary>Whoever has given an address already still owes the code, for which the account's own page asks.</summary>
    public static void Open()
    {
        var isGuest = string.IsNullOrEmpty(ServiceLocator.Get<ProfileViewModel>().email.CurrentValue);
        ServiceLocator.Get<IUIService>().Open(Controllers.ACCOUNT_CONTROLLER, isGuest ? Windows.REGISTRATION_SCREEN : Windows.ACCOUNT_SETTINGS);
    }
}
