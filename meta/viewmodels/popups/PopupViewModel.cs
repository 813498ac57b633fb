using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Every popup of the hub opens through one of these commands: the popup that stands on the window is told what to show, then
/// the window opens. It also tells the player of failed calls, and holds him back while the hub is busy.
/// </summary>
public sealed partial class PopupViewModel : ViewModel, IErrorHandlingService, IBlockingScreenService
{
    private const string LOG_PREFIX = nameof(PopupViewModel);

    private readonly IUIService m_uiService;
    private readonly IConfigService m_configService;

    public PopupViewModel(IModel model, IUIService uiService, IConfigService configService) : base(model)
    {
        m_uiService = uiService;
        m_configService = configService;
        SubscribeMessages();
        SubscribeRewards();
        SubscribeAccount();
        model.blockingCommand.Subscribe(_ => UpdateLoadingScreenState());
        configService.isUpdating.Subscribe(_ => UpdateLoadingScreenState());
    }

    public void ShowErrorCommandPopup(BaseMetaCommand? command) => showErrorPopupCommand.Execute(command switch
    {
        null => ErrorType.UNKNOWN,
        { metaErrorStatus: { } status } => status,
        { commandProcessSuccess: false } => ErrorType.CONNECTION_PROBLEMS,
        _ => ErrorType.UNKNOWN,
    });

    public BaseWindow? GetWindow(Controllers controllerKey, Windows windowKey) =>
        m_uiService.GetController(controllerKey)?.GetWindow(windowKey) as BaseWindow;

    private void Open<T>(Controllers controllerKey, Windows windowKey, Action<T> init) where T : class
    {
        // What comes when the player has left waits for his return. Only events may speak over the game.
        if (controllerKey != Controllers.EVENTS_CONTROLLER && !model.isMetaOpened.Value)
        {
            model.isMetaOpened.Where(isOpened => isOpened).Take(1).Subscribe(_ => Open(controllerKey, windowKey, init));
            return;
        }
        if (Find<T>(controllerKey, windowKey) is not { } popup) return;
        init(popup);
        m_uiService.Open(controllerKey, windowKey);
    }

    private async Task OpenWhenReady<T>(Controllers controllerKey, Windows windowKey, Func<T, Task> init) where T : class
    {
        if (Find<T>(controllerKey, windowKey) is not { } popup) return;
        await init(popup);
        m_uiService.Open(controllerKey, windowKey);
    }

    /// <summary>For popups that need no data.</summary>
    private void OpenPlain(Controllers controllerKey, Windows windowKey) => Open<BasePopupView>(controllerKey, windowKey, _ => { });

    private T? Find<T>(Controllers controllerKey, Windows windowKey) where T : class
    {
        if (GetWindow(controllerKey, windowKey) is not { } window)
        {
            LogService.LogError($"{windowKey} not {nameof(BaseWindow)}", LOG_PREFIX);
            return null;
        }
        var popup = window.GetComponent<T>();
        if (popup == null) LogService.LogError("No popup component on object", LOG_PREFIX);
        return popup;
    }

    private void ShowLoadingScreen(bool withDelay)
    {
        if (!model.isMetaOpened.Value) return;
        // The overlay may be there already, then it only has to know of the delay.
        if (GetWindow(Controllers.HELP_CONTROLLER, Windows.BLOCKING_SCREEN) is { state: WindowState.OPEN } shown)
            shown.GetComponent<BlockingScreenPopupView>()?.Init(withDelay);
        else
            Open<BlockingScreenPopupView>(Controllers.HELP_CONTROLLER, Windows.BLOCKING_SCREEN, popup => popup.Init(withDelay));
    }

    private void HideLoadingScreen()
    {
        if (GetWindow(Controllers.HELP_CONTROLLER, Windows.BLOCKING_SCREEN) is { state: WindowState.OPEN })
            m_uiService.Close(Controllers.HELP_CONTROLLER, Windows.BLOCKING_SCREEN);
    }

    private void UpdateLoadingScreenState()
    {
        if (!LodestarAPI.isInitializedSuccess || !model.isMetaOpened.Value) return;
        var isUpdating = m_configService.isUpdating.CurrentValue;
        if (model.blockingCommand.Value == null && !isUpdating) HideLoadingScreen();
        else ShowLoadingScreen(withDelay: !isUpdating);
    }
}
