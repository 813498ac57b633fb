/*
 * Joins the avatar's items, animations and filters for the screens. Outside code executes the
 * public commands, and the subscriptions made in the constructor pass them on to the handlers or
 * to the UI service. What comes back is read from reactive properties, from the animation commands
 * and from avatarItemsHandler. Whether the avatar counts as configured is worked out from the
 * finish state and the step of one tutorial.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The player's likeness: what it wears and how it moves.</summary>
public sealed class AvatarViewModel : ViewModel
{
    private const string TUTORIAL = TutorialConstants.AVATAR_TUTORIAL_ID;

    /// <summary>The level that the upgrade screen promises for the chosen item.</summary>
    public int tmpCurrLevel;

    private readonly ReactiveProperty<bool> m_isAvatarConfigured = new(true);
    private readonly ReactiveProperty<int> m_selectedCustomizationFilter = new(AvatarConstants.FILTER_ALL);
    /// <summary>
    /// Starts as true; only setAvatarLoadingCommand changes it.
    /// </summary>
    private readonly ReactiveProperty<bool> m_needShowAvatarLoading = new(true);
    private readonly AvatarAnimationHandler m_avatarAnimationHandler;
    private readonly AvatarFilterHandler m_avatarCustomizationFilterHandler = new();
    private readonly AvatarFilterHandler m_avatarInventoryFilterHandler = new();

    public AvatarViewModel(
        IModel model, IConfigService configService, IUIService uiService, ICommandFactory commandFactory, ICommandHandler commandHandler,
        IAnalyticsService analyticsService, IErrorHandlingService errorHandlingService) : base(model)
    {
        // The handlers have to exist before the subscriptions below, since a method group such as
        // m_avatarAnimationHandler.ChangeState takes its object at that moment.
        avatarItemsHandler = new AvatarItemsHandler(model, configService, commandFactory, commandHandler, analyticsService, errorHandlingService);
        m_avatarAnimationHandler = new AvatarAnimationHandler(configService);
        // The handler reports a repeated choice too, but the property passes on only a value that
        // differs, so its listeners don't hear of it.
        m_avatarCustomizationFilterHandler.onFilterChanged.Subscribe(key => m_selectedCustomizationFilter.Value = key);

        changeStateCommand.Subscribe(m_avatarAnimationHandler.ChangeState);
        onDefaultAnimationStartCommand.Subscribe(_ => m_avatarAnimationHandler.DefaultAnimationStartHandler());
        selectCustomizationFilterCommand.Subscribe(m_avatarCustomizationFilterHandler.SelectFilter);
        selectInventoryFilterCommand.Subscribe(m_avatarInventoryFilterHandler.SelectFilter);
        selectItemCommand.Subscribe(SelectItemCommandAction);
        avatarClickedCommand.Subscribe(_ => uiService.Open(Controllers.AVATAR_CONTROLLER, Windows.AVATAR_CUSTOMIZATION_SCREEN));
        playNewItemsConfirmedAnimationCommand.Subscribe(_ => m_avatarAnimationHandler.SendItemsConfirmedEvent());
        setAvatarLoadingCommand.Subscribe(isLoading => m_needShowAvatarLoading.Value = isLoading);
        // Both are watched, because a change of either one can alter the result.
        model.tutorialsFinishStates[TUTORIAL].Subscribe(_ => OnTutorialChanged());
        model.tutorialsSteps[TUTORIAL].Subscribe(_ => OnTutorialChanged());
    }

    /// <summary>
    /// Read again at each pick, so a handler set later gets the picks from then on.
    /// </summary>
    public IAvatarItemsHandler avatarItemsHandler { get; set; }

    /// <summary>False until the player was shown the wardrobe.</summary>
    public ReadOnlyReactiveProperty<bool> isAvatarConfigured => m_isAvatarConfigured;

    public ReadOnlyReactiveProperty<int> selectedCustomizationFilter => m_selectedCustomizationFilter;

    public ReadOnlyReactiveProperty<bool> needShowAvatarLoading => m_needShowAvatarLoading;

    /// <summary>Every trigger for the avatar goes out here.</summary>
    public Command<AvatarAnimationEventData> animationEventCommand => m_avatarAnimationHandler.animationEventCommand;

    public Command<AnimationBoolData> setAnimationBoolCommand => m_avatarAnimationHandler.setAnimationBoolCommand;

    /// <summary>Gets the name of a screen's state.</summary>
    public Command<string> changeStateCommand { get; } = new();

    /// <summary>
    /// Has to be executed whenever the default animation begins; the idle timer and a held-back
    /// screen change wait for it.
    /// </summary>
    public Command onDefaultAnimationStartCommand { get; } = new();

    public Command<int> selectCustomizationFilterCommand { get; } = new();

    public Command<int> selectInventoryFilterCommand { get; } = new();

    public Command<AvatarSelectItemData> selectItemCommand { get; } = new();

    public Command avatarClickedCommand { get; } = new();

    public Command playNewItemsConfirmedAnimationCommand { get; } = new();

    public Command<bool> setAvatarLoadingCommand { get; } = new();

    private void SelectItemCommandAction(AvatarSelectItemData data)
    {
        avatarItemsHandler.selectItemCommand.Execute(data);
        // The trigger goes out right after the pick, without waiting for the server to agree.
        m_avatarAnimationHandler.SendNewItemEvent();
    }

    /// <summary>
    /// A finished tutorial gives true whatever the step. While it is unfinished, the steps "start"
    /// and "open_custom_avatar_screen" give false and any other step gives true.
    /// </summary>
    private void OnTutorialChanged() => m_isAvatarConfigured.Value =
        model.tutorialsFinishStates[TUTORIAL].Value || model.tutorialsSteps[TUTORIAL].Value is not ("start" or "open_custom_avatar_screen");
}
