using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Where every button leads that says "Register", and where the player arrives when he has.</summary>
internal static class RegistrationDoor
{
    /// <summary>Whether he has no account, nor has begun to make one.</summary>
    public static bool isGuest => string.IsNullOrEmpty(ServiceLocator.Get<ProfileViewModel>().email.CurrentValue);

    /// <summary>Opens the profile, and takes the forms that the player has filled in out of the way back.</summary>
    public static void Leave()
    {
        var ui = ServiceLocator.Get<IUIService>();
        ui.ClearCachedWindows();
        ui.Open(Controllers.PROFILE_CONTROLLER, Windows.PROFILE_SCREEN);
    }

    /// <summary>Whoever has given an address already still owes the code, for which the account's own page asks.</summary>
    public static void Open() =>
        ServiceLocator.Get<IUIService>().Open(Controllers.ACCOUNT_CONTROLLER, isGuest ? Windows.REGISTRATION_SCREEN : Windows.ACCOUNT_SETTINGS);
}
