using Ambervale.Lodestar.MVVM.Views;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>
/// Controllers form a tree: each has its windows inside of one window of its parent, its holder. What to go back to is
/// remembered twice, here the controllers and in each of them its windows.
/// </summary>
public sealed class SimpleUIService : IUIService
{
    private static readonly (Controllers Controller, Windows Window) s_none = default;

    private readonly HostCanvases m_hostCanvases = new();
    private readonly Dictionary<Controllers, IUIController> m_controllers = [];
    private readonly Stack<IUIController> m_controllersStack = new();
    private (Controllers Controller, Windows Window) m_current;
    private IAnalyticsService? m_analyticsService;

    public SimpleUIService(IEnumerable<IUIController> controllers)
    {
        foreach (var controller in controllers) RegisterController(controller);
    }

    public void RegisterController(IUIController controller) => m_controllers.TryAdd(controller.key, controller);

    public void ClearController(IUIController controller) => m_controllers.Remove(controller.key);

    public List<(Controllers Controller, Windows Window)> GetPathToController(Controllers key)
    {
        var path = new List<(Controllers, Windows)>();
        for (var at = m_controllers[key]; at.parentController is { } parent; at = parent)
        {
            if (at.connector is { window: { } holder } connector && !connector.IsActive()) path.Add((parent.key, holder.key));
        }
        path.Reverse();
        return path;
    }

    public IUIController? GetController(Controllers key) => m_controllers.GetValueOrDefault(key);

    public void Open(Controllers controllerKey, Windows windowKey) => Open(controllerKey, windowKey, isHolderNew: false);

    /// <param name="isHolderNew">
    /// The holder has just been opened for it: some then open a window by themselves, or still have the one of the last time.
    /// </param>
    private void Open(Controllers controllerKey, Windows windowKey, bool isHolderNew)
    {
        if (GetController(controllerKey) is not { } controller)
        {
            LogError($"Failed open {controllerKey}, {windowKey}. Controller not found");
            return;
        }
        // One holder at a time: each may take a while to appear.
        if (GetPathToController(controllerKey) is [var (holderController, holder), ..])
        {
            var outer = m_controllers[holderController];
            Remember(outer);
            outer.OpenWindow(holder, outer.GetCurrentWindow()?.needClosePreviousWindow == true,
                () => Open(controllerKey, windowKey, isHolderNew: true));
            return;
        }
        Remember(controller);
        if (!isHolderNew || !IsOpen(controller, windowKey))
        {
            controller.OpenWindow(windowKey, controller.GetWindow(windowKey)?.needClosePreviousWindow == true);
        }
        ChangeCurrent(controllerKey, windowKey);
    }

    public void OpenPreviousWindow()
    {
        if (!m_controllersStack.TryPeek(out var controller))
        {
            LogService.LogWarning("Cant open previous because controller stack is empty", nameof(SimpleUIService));
            return;
        }
        switch (controller.GetStack())
        {
            case [.., var previous, var last]:
                controller.CloseWindow(last, () => GoBack(controller, last, previous));
                break;
            case [var last]:
                controller.CloseCurrentWindow();
                m_controllersStack.Pop();
                m_current = (controller.key, last);
                if (m_controllersStack.Count > 0) OpenPreviousWindow();
                else OpenMainScreen();
                break;
            default:
                OpenMainScreen();
                break;
        }
    }

    public void Close(Controllers controllerKey, Windows windowKey)
    {
        if (GetController(controllerKey) is not { } controller) return;
        controller.CloseWindow(windowKey);
        if (m_current == (controllerKey, windowKey))
        {
            // Error messages and the loading screen lie over all other popups.
            var popups = new[] { Controllers.HELP_CONTROLLER, Controllers.POPUPS_CONTROLLER }.Select(GetController);
            var top = popups.FirstOrDefault(p => p?.GetCurrentWindow() != null);
            m_current = top != null ? (top.key, top.GetCurrentWindow()!.key) : CurrentOfStack();
        }
        LogMessage($"Close {controllerKey}-{windowKey}. Current screen: {m_current.Controller}-{m_current.Window}");
    }

    public void ClearCachedWindows() => m_controllersStack.Clear();

    public void ShiftUserCanvasesOrders() => m_hostCanvases.Hide();

    public void BackUserCanvasesOrders() => m_hostCanvases.Restore();

    public IWindow? GetCurrentWindow()
    {
        if (m_current == s_none) m_current = CurrentOfStack();
        return m_current == s_none ? null : GetController(m_current.Controller)?.GetWindow(m_current.Window);
    }

    public void LinkAnalytics(IAnalyticsService analyticsService) => m_analyticsService = analyticsService;

    public List<Controllers> GetStack() => [.. m_controllersStack.Reverse().Select(c => c.key)];

    private static bool IsOpen(IUIController controller, Windows window) =>
        controller.GetCurrentWindow() is { state: not WindowState.CLOSE } current && current.key == window;

    private void Remember(IUIController controller)
    {
        if (controller is not StackUIController || m_controllersStack.TryPeek(out var last) && last == controller) return;
        m_controllersStack.Push(controller);
    }

    private (Controllers, Windows) CurrentOfStack() =>
        m_controllersStack.TryPeek(out var top) && top.GetCurrentWindow() is { } window ? (top.key, window.key) : s_none;

    private void GoBack(IUIController controller, Windows closed, Windows previous)
    {
        if (controller.GetWindow(previous)?.connector == null)
        {
            controller.OpenWindow(previous, closePreviousWindow: false);
            ChangeCurrent(controller.key, previous);
            return;
        }
        // A holder alone shows nothing: what was open inside of it comes back, too. Some
        // open that themselves, and it must be next on the way back by then.
        m_controllersStack.Pop();
        if (!m_controllersStack.TryPeek(out var inner))
        {
            OpenMainScreen();
            return;
        }
        controller.OpenWindow(previous, closePreviousWindow: false);
        if (inner.GetCurrentWindow() is { } window)
        {
            if (!IsOpen(inner, window.key)) inner.OpenWindow(window.key, closePreviousWindow: false);
            ChangeCurrent(inner.key, window.key);
        }
        else
        {
            m_current = (controller.key, closed);
            OpenPreviousWindow();
        }
    }

    private void OpenMainScreen()
    {
        m_current = s_none;
        if (MetaManager.instance is { } manager) Open(manager.MainScreenController, manager.MainScreenWindow);
    }

    private void ChangeCurrent(Controllers controller, Windows window)
    {
        LogMessage($"Changed window from {m_current.Controller}-{m_current.Window} to {controller}-{window}");
        m_analyticsService?.ChangedWindow(m_current.Controller, m_current.Window, controller, window);
        m_current = (controller, window);
    }

    private static void LogMessage(string message) => LogService.LogMessage(message, nameof(SimpleUIService));

    private static void LogError(string message) => LogService.LogError(message, nameof(SimpleUIService));
}
