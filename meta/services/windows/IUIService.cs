namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>All windows of the hub.</summary>
public interface IUIService
{
    void RegisterController(IUIController controller);

    void ClearController(IUIController controller);

    /// <summary>The holders that have to open first, outermost first, each with its controller.</summary>
    List<(Controllers Controller, Windows Window)> GetPathToController(Controllers key);

    IUIController? GetController(Controllers key);

    /// <summary>Opens a window, and before it whatever holds it.</summary>
    void Open(Controllers controllerKey, Windows windowKey);

    void OpenPreviousWindow();

    void Close(Controllers controllerKey, Windows windowKey);

    /// <summary>Forgets which controllers to go back to.</summary>
    void ClearCachedWindows();

    /// <summary>Hides the host's own interface while the hub is shown.</summary>
    void ShiftUserCanvasesOrders();

    void BackUserCanvasesOrders();

    IWindow? GetCurrentWindow();

    /// <summary>From now on it hears of every change of windows.</summary>
    void LinkAnalytics(IAnalyticsService analyticsService);

    /// <summary>Controllers to go back to, oldest first.</summary>
    List<Controllers> GetStack();
}
