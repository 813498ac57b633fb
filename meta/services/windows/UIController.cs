using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>What both kinds of controller share: they know their windows and refuse what makes no sense.</summary>
public abstract class UIController(Controllers key, IUIController? parentController) : IUIController
{
    private readonly Dictionary<Windows, IWindow> m_controlledWindows = [];

    public Controllers key { get; } = key;

    public IUIController? parentController { get; } = parentController;

    public IControllerConnector? connector { get; private set; }

    protected IEnumerable<IWindow> controlledWindows => m_controlledWindows.Values;

    private string sender => GetType().Name;

    public void OpenWindow(Windows key, bool closePreviousWindow, Action? callback = null)
    {
        if (GetWindow(key) is not { } window)
        {
            LogService.LogWarning($"Cant openWindow {key} because it not registered", sender);
            return;
        }
        var current = GetCurrentWindow();
        if (current == window)
        {
            if (window.state != WindowState.CLOSE)
            {
                LogService.LogWarning($"Cant openWindow {key} because it is already opened", sender);
                return;
            }
            window.Open();
        }
        else if (current != null && closePreviousWindow)
        {
            ReplaceWindow(current, window, callback);
            return;
        }
        else
        {
            Remember(window);
            window.Open();
        }
        callback?.Invoke();
    }

    public void CloseWindow(Windows key, Action? callback = null)
    {
        if (GetWindow(key) is not { } window)
        {
            LogService.LogError($"Cant closeWindow {key} because it not registered", sender);
            return;
        }
        if (window.state == WindowState.CLOSE)
        {
            LogService.LogWarning($"Cant closeWindow {key} because it already closed or closing", sender);
            return;
        }
        // Removed from the list first, since listeners to the closing may open the next window at once.
        Forget(window);
        window.Close(callback);
    }

    public abstract void CloseAllWindows();

    public void RegisterWindow(IWindow window) => m_controlledWindows.TryAdd(window.key, window);

    public void ClearWindow(IWindow window) => m_controlledWindows.Remove(window.key);

    public void SetConnector(IControllerConnector connector) => this.connector = connector;

    public IWindow? GetWindow(Windows key) => m_controlledWindows.GetValueOrDefault(key);

    public abstract IWindow? GetCurrentWindow();

    public void CloseCurrentWindow()
    {
        if (GetCurrentWindow() is { } current) CloseWindow(current.key);
    }

    public abstract List<Windows> GetStack();

    public abstract void ClearStack();

    /// <summary>The window opens over the others and is the current one from now on.</summary>
    protected abstract void Remember(IWindow window);

    /// <summary>The window closes by itself, not to make room for another one.</summary>
    protected abstract void Forget(IWindow window);

    /// <summary>Called before the current window makes room for another one.</summary>
    protected virtual void PrepareReplacing(IWindow next) { }

    /// <summary>Called when the earlier window has made room.</summary>
    protected virtual void FinishReplacing(IWindow previous) { }

    private void ReplaceWindow(IWindow current, IWindow next, Action? callback)
    {
        current.connector?.controller?.CloseAllWindows();
        PrepareReplacing(next);
        if (current.state == WindowState.CLOSE) OpenNext();
        else current.Close(OpenNext);

        void OpenNext()
        {
            FinishReplacing(current);
            OpenWindow(next.key, closePreviousWindow: false);
            callback?.Invoke();
        }
    }
}
