/*
 * Holds the entry points and shared helpers of the badge logic. The constructor subscribes each
 * area to the model; a change then runs that area's check, which usually ends in Set, where a path
 * is resolved to a node and its status changed. The tree is held by the model, and nodes are
 * looked up anew for each change. Many checks are held back by an unfinished tutorial, so
 * OnTutorialFinished repeats them once it is done. Badges go out when a check finds the reason
 * gone or when turnIndicatorOff is executed with their path.
 */
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Keeps the red dots of the whole hub: one lights where something waits for the player or is new. What lights a badge is said
/// here, area by area; screens only name the node that they show.
/// </summary>
public sealed partial class IndicatorViewModel : ViewModel, IIndicatorsController
{
    private const string LOG_PREFIX = "IndicatorsViewModel";

    private readonly IConfigService m_configService;
    private readonly ITimeService m_timeService;

    public IndicatorViewModel(IModel model, IConfigService configService, ITimeService timeService) : base(model)
    {
        // Both services must be set before the subscriptions: a reactive property reports its
        // current value at once, so a tutorial that is already finished runs its checks inside
        // this constructor.
        m_configService = configService;
        m_timeService = timeService;
        turnIndicatorOff.Subscribe(path => baseTreeIndicator.CurrentValue?.GetChildById(path)?.SetSelfIndicatorStatus(false));

        foreach (var (id, state) in model.tutorialsFinishStates) FollowTutorial(id, state);
        // Tutorials that enter the model later get the same treatment as those already there.
        model.tutorialsFinishStates.ObserveAdd().Subscribe(added => FollowTutorial(added.Key, added.Value));
        model.currentTutorial.Subscribe(OnCurrentTutorChanged);
        SubscribeQuests();
        SubscribeProfile();
        SubscribeCollections();
        SubscribeHosts();
        SubscribeChests();
        SubscribeMainScreen();
    }

    public ReadOnlyReactiveProperty<ReactiveTreeIndicator?> baseTreeIndicator => model.baseTreeIndicator;

    /// <summary>The player has seen or taken what the badge at this path announced.</summary>
    public Command<List<string>> turnIndicatorOff { get; } = new();

    /// <summary>
    /// Execute it once per event, since each execution adds another subscription to the event's
    /// currency.
    /// </summary>
    public Command<GameEventConfig> subscribeEventIndicatorToCurrenciesCommand { get; } = new();

    private bool isClickerTutorDone => IsFinished(TutorialConstants.CLICKER_TUTORIAL_ID);

    private bool isGachaTutorDone => IsFinished(TutorialConstants.GACHA_TUTORIAL_ID);

    private bool isTaskTutorDone => IsFinished(TutorialConstants.TASKS_TUTORIAL_ID);

    /// <summary>
    /// A tutorial that the model does not know counts as unfinished.
    /// </summary>
    private bool IsFinished(string tutorialId) => model.tutorialsFinishStates.TryGetValue(tutorialId, out var state) && state.Value;

    private void FollowTutorial(string id, ReactiveProperty<bool> state) => state.Subscribe(isFinished => OnTutorialFinished(id, isFinished));

    /// <summary>Badges of an area stay dark until the player knows it, so they have to be caught up with.</summary>
    private void OnTutorialFinished(string id, bool isFinished)
    {
        // Runs for an unfinished tutorial as well, because ShowAfterClicker handles both cases.
        OnRegistrationStatusChanged();
        if (!isFinished) return;
        switch (id)
        {
            case TutorialConstants.GACHA_TUTORIAL_ID:
                foreach (var type in new[] { GachaType.REGULAR, GachaType.FREE, GachaType.ADV, GachaType.RARE, GachaType.EPIC })
                    UpdateGachaIndicator(type);
                // Must follow the loop: UpdateGachaIndicator may have put the ADV badge out for
                // lack of currency, and a timer that has run out lights it again.
                UpdateTimerIndicatorsOnAppStart();
                foreach (var gameEvent in model.readyEvents) UpdateGachaIndicator(gameEvent.id);
                break;
            case TutorialConstants.CLICKER_TUTORIAL_ID:
                OnHostChanged();
                UpdateMainScreen();
                break;
            case TutorialConstants.MERGE_TUTORIAL_ID:
                // Only lights the badge; while no merge is available the node stays as it is.
                if (model.isMergeAvailable.Value) UpdateMerge();
                break;
            case TutorialConstants.TASKS_TUTORIAL_ID:
                OnDailyQuestsUpdated();
                OnSingleQuestsUpdated();
                OnRewardExpLineUpdated();
                OnAdQuestProgressUpdated();
                break;
        }
    }

    private void SubscribeMainScreen()
    {
        model.clickerUnclaimedPointsRewards.ObserveAddRange().Subscribe(_ => UpdateMainScreen());
        model.clickerUnclaimedPointsRewards.ObserveCountChanged().Subscribe(_ => UpdateMainScreen());
        model.clickerLevelState.Subscribe(_ => UpdateMainScreen());
        // Without an inbox the comparison with null is false, and the badge goes out.
        model.inbox.Subscribe(inbox => Show(inbox?.unreadCount > 0, "main_screen_node", "top_panel_menu_node", "inbox_node"));
        model.items.ObserveAddRange().Subscribe(added => UpdateItemsIndicator(added.Items));
    }

    private void UpdateMainScreen()
    {
        if (isClickerTutorDone)
            Show(model.clickerLevelState.Value == ClickerLevelState.AVAILABLE || model.clickerUnclaimedPointsRewards.Count > 0, "main_screen_node");
    }

    /// <summary>A badge that also goes out by itself, when its reason is gone.</summary>
    private void Show(bool isActive, params string[] path) => Set(isActive, TreeIndicatorSelfResolveCondition.BY_CODE_CONDITION, path);

    /// <param name="condition">Null leaves the node's own.</param>
    private void Set(bool isActive, TreeIndicatorSelfResolveCondition? condition, params string[] path)
    {
        // Without a tree, or a node at this path, the change is dropped and not kept for later.
        if (baseTreeIndicator.CurrentValue?.GetChildById(path) is not { } node) return;
        node.resolveCondition = condition ?? node.resolveCondition;
        node.SetSelfIndicatorStatus(isActive);
    }

    private static bool IsReady(QuestModel? quest) => quest?.status == QuestSlotStatus.READY_FOR_REWARD;
}
