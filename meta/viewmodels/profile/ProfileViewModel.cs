using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Who the player is: the account with its ways in and out, and the profile with its level, name and pictures. At most one
/// of the calls is under way; the player model is up to date before any answer is told.
/// </summary>
public sealed partial class ProfileViewModel : ViewModel
{
    private readonly ICommandFactory m_commandFactory;
    private readonly ICommandHandler m_commandHandler;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ILocalizationService m_localizationService;
    private readonly IConfigService m_configService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;

    public ProfileViewModel(
        IModel model, ICommandFactory commandFactory, ICommandHandler commandHandler, IErrorHandlingService errorHandlingService,
            IAnalyticsService analyticsService,
        ILocalizationService localizationService, IConfigService configService, IMetaOpeningService metaOpeningService, string metaVersion,
        ICombineSubscriptionService combineSubscriptionService) : base(model)
    {
        m_commandFactory = commandFactory;
        m_commandHandler = commandHandler;
        m_errorHandlingService = errorHandlingService;
        m_analyticsService = analyticsService;
        m_localizationService = localizationService;
        m_configService = configService;
        m_combineSubscriptionService = combineSubscriptionService;
        m_hostPlayerId = new(model.hostPlayerId);
        m_metaVersion = new(metaVersion);

        FollowAccountIntents();
        FollowRegistrationIntents(metaOpeningService);
        FollowPasswordIntents();
        FollowLevel();
        FollowVisualIntents();
        changeUserName.Subscribe(ChangeUserName);
        metaOpeningService.onMetaOpenedFirstTimeInSession.Subscribe(_ => UpdatePreviousData());
    }

    public ReactiveProperty<string?> m_hostPlayerId { get; }

    public ReactiveProperty<string> m_metaVersion { get; }

    public ReadOnlyReactiveProperty<string?> playerId => model.playerId;

    public ReadOnlyReactiveProperty<string?> userName => model.name;

    /// <summary>Sends the command and tells how it went.</summary>
    /// <param name="onFailure">Gets the command, or null when the answer belongs to another one, and the server's words.</param>
    private void Send<T>(T command, Action<T> onSuccess, Action<T?, string?> onFailure) where T : BaseMetaCommand =>
        m_commandHandler.HandleCommand(command, answer =>
    {
        if (answer.Succeeded("", out T? ours, out var message))
        {
            onSuccess(ours);
            return;
        }
        if (ours == null) LogError(message);
        onFailure(ours, ours == null ? message : answer.errorMessage);
    });

    /// <summary>For failures that the player hears of in a popup.</summary>
    private void Report(BaseMetaCommand? command, string message)
    {
        if (command != null) LogError(message + command.errorMessage);
        m_errorHandlingService.ShowErrorCommandPopup(command);
    }

    private static void LogError(string message) => LogService.LogError(message, nameof(ProfileViewModel));
}
