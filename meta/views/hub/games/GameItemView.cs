/*
 * Draws one row for a game and chooses what it offers from two inputs: the game's entry in
 * hostsStatuses and whether it is the game that shows the hub. GameScreenView calls Init, which
 * reads both configs, draws, and subscribes to the statuses, so that DrawStatus runs again after
 * an added or replaced entry. Taps on install, redirect and claim pass through Report, which
 * refuses them when the UI config is missing, and then go on to GameLink or the reward popup. The
 * banner is loaded separately, when the row is enabled.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.MVVM.Views.Quests;
using Ambervale.Lodestar.MVVM.Views.RewardBubbleView;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GamesViews;

/// <summary>One game with the one thing to do about it: get it, take the reward for that, or open it.</summary>
public sealed class GameItemView : Component
{
    private const string LOG_SENDER = nameof(GameItemView);

    [Authored] private Button m_installButton = null!;
    [Authored] private Button m_claimRewardButton = null!;
    [Authored] private Button m_redirectToHostButton = null!;
    [Authored(Meaning = "Shows what can be done in that game")] private Button m_questsButton = null!;
    [Authored(Meaning = "Says that this is the game that shows the hub")] private SceneObject m_installedObject = null!;
    [Authored(Meaning = "What the player gets for installing the game, first of all")] private RewardItem m_rewardItem = null!;
    [Authored(Meaning = "Over the reward: holding it shows all of it")] private LongClickButton m_rewardPopupButton = null!;
    [Authored] private BubbleRewardView m_bubbleRewardView = null!;
    [Authored] private Image m_backgroundImage = null!;
    [Authored] private Sprite? m_defaultSprite;
    [Authored] private SceneObject m_loaderObject = null!;
    [Authored] private AVLocalisedRichText m_nameText = null!;

    /// <summary>
    /// Disabling the row cancels it, so an authorization code that arrives afterwards no longer
    /// takes the player to the game.
    /// </summary>
    private readonly GameLink m_link = new();
    private string m_gameId = "";
    private GameUIConfig? m_gameUIConfig;
    /// <summary>
    /// Null for a game that the GAMES config doesn't list; such a row has neither a reward nor a
    /// claim button.
    /// </summary>
    private GameConfig? m_gameConfig;

    private enum RewardStatus
    {
        NOT_INSTALLED,
        NOT_CLAIMED,
        CLAIMED,
    }

    private static GamesViewModel gamesViewModel => ServiceLocator.Get<GamesViewModel>();

    /// <summary>
    /// Without an entry for the game the whole expression is null, which counts as not installed.
    /// An entry with rewarded false means installed, with the reward still to be taken.
    /// </summary>
    private RewardStatus CurrentStatus => gamesViewModel.hostsStatuses.GetValueOrDefault(m_gameId)?.rewarded switch
    {
        null => RewardStatus.NOT_INSTALLED,
        false => RewardStatus.NOT_CLAIMED,
        true => RewardStatus.CLAIMED,
    };

    /// <summary>Once, right after it was made.</summary>
    public void Init(string gameId)
    {
        m_gameId = gameId;
        ReadConfigs();
        // Needs the configs read just before, since the claim button and the reward depend on
        // m_gameConfig.
        DrawStatus();
        // Listeners are added and not replaced, so a second Init on the same row would make one
        // tap act twice.
        m_installButton.Clicked.Add(() => Open(HostGameAnalyticsAction.INSTALL, "install"));
        m_redirectToHostButton.Clicked.Add(() => Open(HostGameAnalyticsAction.OPEN, "redirect"));
        m_claimRewardButton.Clicked.Add(ClaimReward);
        // Null and an empty list both hide the button. It is checked only here; a config update
        // gets through because GameScreenView then builds new rows.
        m_questsButton.Object.SetActive(ServiceLocator.Get<IConfigService>().GetGameQuests(gameId) is { Count: > 0 });
        m_questsButton.Clicked.Add(OpenQuests);
        m_rewardPopupButton.onLongClick.Add(() => ChangeRewardBubbleVisibility(true));
        m_rewardPopupButton.onLongClickFinished.Add(() => ChangeRewardBubbleVisibility(false));
        Hold(gamesViewModel.hostsStatuses.ObserveAdd().Subscribe(_ => DrawStatus()));
        Hold(gamesViewModel.hostsStatuses.ObserveReplace().Subscribe(_ => DrawStatus()));
    }

    public void ChangeRewardBubbleVisibility(bool isShown) => m_bubbleRewardView.SetVisibility(isShown);

    /// <summary>
    /// The banner comes from the config that Init reads. Enabled before Init, the row gets only the
    /// default sprite and the loader.
    /// </summary>
    protected override void OnEnable() => LoadBanner().Forget(this);

    protected override void OnDisable() => m_link.Cancel();

    private void ReadConfigs()
    {
        var configs = ServiceLocator.Get<IConfigService>();
        m_gameUIConfig = configs.FindGame(m_gameId);
        m_gameConfig = configs.GetConfig<List<GameConfig>>(ConfigsNames.GAMES)?.Find(g => g.appId == m_gameId);
        m_nameText.SetKey(m_gameUIConfig?.gameNameLocale);
        if (m_gameUIConfig == null) LogService.LogError("Cant find gamesUI config with id " + m_gameId, LOG_SENDER);
        if (m_gameConfig != null) m_bubbleRewardView.Init(m_gameConfig.rewardId, configs, ServiceLocator.Get<IFetchService>());
    }

    private void DrawStatus()
    {
        var status = CurrentStatus;
        var isHost = m_gameId == ServiceLocator.Get<ApplicationViewModel>().gameId.CurrentValue;
        // The host never gets the install or redirect button. For example, a host with a game
        // config and status NOT_CLAIMED shows the claim button, and once CLAIMED the installed
        // mark instead; a host without a game config shows that mark in every status.
        m_installButton.Object.SetActive(status == RewardStatus.NOT_INSTALLED && !isHost);
        m_claimRewardButton.Object.SetActive(status == RewardStatus.NOT_CLAIMED && m_gameConfig != null);
        m_redirectToHostButton.Object.SetActive(status == RewardStatus.CLAIMED && !isHost);
        m_installedObject.SetActive(isHost && (status == RewardStatus.CLAIMED || m_gameConfig == null));
        // The game that shows the hub brings no reward for being installed.
        var reward = FindReward()?[0];
        m_rewardItem.Object.SetActive(reward != null);
        // A claimed reward stays visible, but can no longer be held to open the bubble.
        m_rewardPopupButton.Object.SetActive(reward != null && status != RewardStatus.CLAIMED);
        if (reward != null) m_rewardItem.Init(reward, isClaimed: status == RewardStatus.CLAIMED);
    }

    private async Task LoadBanner()
    {
        m_loaderObject.SetActive(true);
        m_backgroundImage.Sprite = m_defaultSprite;
        if (m_gameUIConfig?.bannerBigAsset is not { } banner) return;
        var picture = await ServiceLocator.Get<ISpriteLoaderService>().GetSprite(banner);
        // The row may have been destroyed during the wait, for instance by a config update that
        // rebuilds the list.
        if (!this.IsAlive()) return;
        if (picture == null)
        {
            LogService.LogError($"Cant load sprite for host {m_gameId} whith key {banner.key} and url {banner.url}", LOG_SENDER);
            return;
        }
        m_backgroundImage.Sprite = picture;
        m_loaderObject.SetActive(false);
    }

    private void Open(HostGameAnalyticsAction action, string wish)
    {
        if (!Report(action, wish)) return;
        // Report returned true, so the config isn't null here.
        m_link.Open(m_gameUIConfig!);
    }

    private void OpenQuests()
    {
        // The window is given the game before it opens, so that it doesn't come up with the one
        // from an earlier visit.
        var screen = ServiceLocator.Get<PopupViewModel>().GetWindow(Controllers.QUESTS_CONTROLLER, Windows.PROJECT_QUESTS_SCREEN);
        screen?.GetComponent<ProjectQuestScreenView>()?.Init(m_gameId);
        ServiceLocator.Get<IUIService>().Open(Controllers.QUESTS_CONTROLLER, Windows.PROJECT_QUESTS_SCREEN);
    }

    /// <summary>
    /// Only opens the popup; the claim is sent when the popup runs its collect action. The row is
    /// redrawn by a change in hostsStatuses, not from here.
    /// </summary>
    private void ClaimReward()
    {
        if (!Report(HostGameAnalyticsAction.COLLECT_REWARD, "claim reward")) return;
        ServiceLocator.Get<PopupViewModel>().showRewardPopupCommand.Execute(new RewardPopupData
        {
            m_rewardPositions = FindReward(),
            m_onCollectButtonAction = () => gamesViewModel.claimInstallReward.Execute(m_gameId),
        });
    }

    /// <summary>
    /// Returns whether the caller may go on. Without a UI config it logs the refused wish and sends
    /// nothing to analytics.
    /// </summary>
    private bool Report(HostGameAnalyticsAction action, string wish)
    {
        if (m_gameUIConfig == null) LogService.LogError($"Cant {wish} because cant find gamesUI config with id {m_gameId}", LOG_SENDER);
        else ServiceLocator.Get<IAnalyticsService>().HostProjectStateChanged(m_gameId, action);
        return m_gameUIConfig != null;
    }

    private List<RewardPosition>? FindReward() =>
        m_gameConfig == null ? null : ServiceLocator.Get<IConfigService>().FindRewardPositions(m_gameConfig.rewardId, LOG_SENDER);
}
