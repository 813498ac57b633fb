/*
 * Lets the player claim the reward for an installed game and loads the pictures for the list of
 * games. A claim is first checked against the model's hosts and then sent, and its outcome is told
 * through onInstallRewardClaimed or onInstallRewardClaimError. Refusals made here and failed
 * replies share Fail, so a view can treat both alike.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The maker's other games: which of them the player has, and the reward for getting one.</summary>
public sealed class GamesViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(GamesViewModel);

    private readonly ISpriteLoaderService m_spriteLoaderService;
    private readonly IConfigService m_configService;
    private readonly ICommandFactory m_commandFactory;
    private readonly ICommandHandler m_commandHandler;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;

    public GamesViewModel(
        IModel model, ISpriteLoaderService spriteLoaderService, IConfigService configService, ICommandFactory commandFactory,
        ICommandHandler commandHandler, IErrorHandlingService errorHandlingService, IAnalyticsService analyticsService,
        ICombineSubscriptionService combineSubscriptionService) : base(model)
    {
        (m_spriteLoaderService, m_configService, m_commandFactory) = (spriteLoaderService, configService, commandFactory);
        (m_commandHandler, m_errorHandlingService, m_analyticsService) = (commandHandler, errorHandlingService, analyticsService);
        m_combineSubscriptionService = combineSubscriptionService;
        // The loading isn't awaited, so the command returns while pictures are still on their way.
        prepareGamesCommand.Subscribe(_ => LoadPictures().Forget());
        claimInstallReward.Subscribe(ClaimInstallReward);
    }

    /// <summary>Games by id. One that isn't here, or doesn't say whether it was rewarded, isn't installed.</summary>
    public IReadOnlyReactiveDictionary<string, HostModel> hostsStatuses => model.hosts;

    /// <summary>Fetches the pictures of all games, so that their list is there at once.</summary>
    public Command prepareGamesCommand { get; } = new();

    /// <summary>Takes the game's id.</summary>
    public Command<string> claimInstallReward { get; } = new();

    public Command<List<RewardEntity>> onInstallRewardClaimed { get; } = new();

    public Command onInstallRewardClaimError { get; } = new();

    private async Task LoadPictures()
    {
        if (m_configService.GetConfig<List<GameUIConfig>>(ConfigsNames.GAMES_UI) is not { } games)
        {
            LogService.LogError("Can`t find configs in gamesUI", LOG_SENDER);
            return;
        }
        // Three pictures per game, so ten games give up to 30 requests; a picture that the config
        // leaves out is skipped.
        foreach (var picture in games.SelectMany(g => new[] { g.iconAsset, g.bannerBigAsset, g.bannerSmallAsset }))
        {
            // Awaited one by one, so the pictures load in turn; the sprite itself isn't used here.
            if (picture != null) await m_spriteLoaderService.GetSprite(picture);
        }
    }

    private void ClaimInstallReward(string id)
    {
        // Only a host whose rewarded is false can be claimed: it falls through to null, which
        // means no problem. A missing host, an unset status and a reward already given each get a
        // message of their own.
        var problem = hostsStatuses.GetValueOrDefault(id) switch
        {
            null => $"Can`t find host with id {id} in installed hosts",
            { rewarded: null } => $"Can`t find host with id {id} reward status",
            { rewarded: true } => $"Host with id {id} already rewarded",
            _ => null,
        };
        if (problem != null)
        {
            // No command has been created yet, so there is none to pass on.
            Fail(null, problem);
            return;
        }
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimAppInstallRewardCommand(id), answer =>
        {
            // In the failed branch command is null if the answer was of another type, and message
            // then speaks of the cast instead of the server's error.
            if (!answer.Succeeded("Can`t get install reward because of error: ", out ClaimAppInstallRewardCommand? command, out var message))
            {
                Fail(command, message);
                return;
            }
            // Reached only after a successful reply, so analytics counts no reward that the server
            // refused.
            m_analyticsService.ResourceAdded(command.response.rewardEntities, "install", id);
            onInstallRewardClaimed.Execute(command.response.rewardEntities);
        });
    }

    /// <summary>
    /// Listeners hear of the error before the popup is asked for. The command is null when the
    /// claim was refused before sending or the answer had another type.
    /// </summary>
    private void Fail(BaseMetaCommand? command, string message)
    {
        LogService.LogError(message, LOG_SENDER);
        onInstallRewardClaimError.Execute();
        m_errorHandlingService.ShowErrorCommandPopup(command);
    }
}
