using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Reminds players without an account to register once they have something to lose, but not every day.</summary>
public static class RegistrationOffer
{
    private const long SECONDS_IN_DAY = 86400;

    public static void MakeIfDue(bool isTutorialFinished, string sender)
    {
        if (ServiceLocator.Get<ProfileViewModel>().registrationStatus.CurrentValue == RegistrationStatus.REGISTERED || !isTutorialFinished) return;
        if (ServiceLocator.Get<IConfigService>().GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS) is not { } settings)
        {
            LogService.LogError("Cant find config gameSettings", sender);
            return;
        }
        var application = ServiceLocator.Get<ApplicationViewModel>();
        if (application.modelVersion.CurrentValue < (ulong)settings.modelVersionForRegisterOffer) return;
        var due = application.lastRegistrationOfferPopupShowingDate.CurrentValue + settings.registerOfferDaysTimeout * SECONDS_IN_DAY;
        if (application.currentTime.CurrentValue >= due) ServiceLocator.Get<PopupViewModel>().openRegistrationOfferPopupCommand.Execute();
    }
}
