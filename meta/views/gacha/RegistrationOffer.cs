using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Who has something to lose by now is reminded to register, but not every day.</summary>
public static class RegistrationOffer
{
    private const long SECONDS_IN_DAY = 86400;

    public static void MakeIfDue(bool isTutorialFinished, string sender)
    {
        var services = ServiceLocator.instance!;
        if (services.Resolve<ProfileViewModel>().registrationStatus.CurrentValue == RegistrationStatus.REGISTERED || !isTutorialFinished) return;
        if (services.Resolve<IConfigService>().GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS) is not { } settings)
        {
            LogService.LogError("Cant find config gameSettings", sender);
            return;
        }
        var application = services.Resolve<ApplicationViewModel>();
        if (application.modelVersion.CurrentValue < (ulong)settings.modelVersionForRegisterOffer) return;
        var due = application.lastRegistrationOfferPopupShowingDate.CurrentValue + settings.registerOfferDaysTimeout * SECONDS_IN_DAY;
        if (application.currentTime.CurrentValue >= due) services.Resolve<PopupViewModel>().openRegistrationOfferPopupCommand.Execute();
    }
}
