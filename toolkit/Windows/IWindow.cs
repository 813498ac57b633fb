namespace Keel.UI;

public enum WindowState
{
    Opening,
    Opened,
    Closing,
    Closed,
}

/// <summary>A screen, panel, popup or fader. Its state is already the new one when an event is raised.</summary>
public interface IWindow
{
    event Action? WindowOpening;
    event Action? WindowOpened;
    event Action? WindowClosing;
    event Action? WindowClosed;

    WindowState state { get; }

    /// <summary>Covers the whole screen.</summary>
    bool fullscreen { get; }

    /// <summary>Ends when the window is open. Cancelled if the window is closed before that.</summary>
    Task OpenAsync();

    Task CloseAsync();

    void OpenNow();

    void CloseNow();
}

/// <summary>A window that reacts to Escape.</summary>
public interface IBackButtonHandler
{
    void BackButtonPressed();
}

public interface IWindowRegistry
{
    void RegisterWindows(IEnumerable<IWindow> windows);

    void UnregisterWindows(IEnumerable<IWindow> windows);
}

/// <summary>Knows every window that is loaded, from the lowest to the topmost.</summary>
public interface IWindowManager
{
    event Action? FullscreenWindowOpening;
    event Action? FullscreenWindowClosing;
    event Action? FullscreenWindowOpened;
    event Action? FullscreenWindowClosed;

    internal IReadOnlyList<WindowManager.Entry> windows { get; }

    IWindow? GetTopMostOpenedWindow();

    IWindow? GetTopmostOpenedFullscreenWindow();

    IWindow? FindWindowByName(string name);

    T? FindWindowByName<T>(string name) where T : class;

    T? FindWindow<T>() where T : class;

    /// <summary>Draws a window directly above another one of its canvas.</summary>
    void PlaceWindowAbove(IWindow targetWindow, IWindow under);
}
