namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Opens and closes the windows of one group.</summary>
public interface IUIController
{
    Controllers key { get; }

    IUIController? parentController { get; }

    IControllerConnector? connector { get; }

    void OpenWindow(Windows key, bool closePreviousWindow, Action? callback = null);

    void CloseWindow(Windows key, Action? callback = null);

    void CloseAllWindows();

    /// <summary>The first window of a key stays.</summary>
    void RegisterWindow(IWindow window);

    void ClearWindow(IWindow window);

    void SetConnector(IControllerConnector connector);

    IWindow? GetWindow(Windows key);

    IWindow? GetCurrentWindow();

    void CloseCurrentWindow();

    /// <summary>Windows to go back to, oldest first.</summary>
    List<Windows> GetStack();

    void ClearStack();
}

/// <summary>Ties a controller to its place on the screen: the window, within the parent controller, that holds all of its own.</summary>
public interface IControllerConnector
{
    IUIController? controller { get; }

    IWindow? window { get; }

    /// <summary>Windows that are a fresh start: opening one forgets the way back.</summary>
    List<Windows> windowsToClearStack { get; }

    void Register();

    bool IsActive();
}
