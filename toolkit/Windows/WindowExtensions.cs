/*
 * Shortcuts for opening and closing windows, directly or by looking them up in the manager by name
 * or type. Callbacks hang on the window's events through handlers that remove themselves at the
 * first call. Methods that return no task start the animation and come back at once, while those
 * that return one end when the window has arrived.
 */
using Quarry.Engine;

namespace Keel.UI;

public static class WindowExtensions
{
    /// <summary>
    /// A window that is still opening counts as open; one that is closing doesn't.
    /// </summary>
    public static bool IsOpened(this IWindow window) => window.state is WindowState.Opened or WindowState.Opening;

    /// <summary>Opens the window without animations, also when it is just opening or closing.</summary>
    public static void OpenIfClosed(this IWindow? window)
    {
        if (window is { state: not WindowState.Opened }) window.OpenNow();
    }

    /// <summary>
    /// Skips the closing animation, also for a window that is just opening or already closing. Null
    /// is ignored.
    /// </summary>
    public static void CloseIfOpen(this IWindow? window)
    {
        if (window is { state: not WindowState.Closed }) window.CloseNow();
    }

    /// <summary>Runs the action the next time the window opens, and only then.</summary>
    public static void WhenOpened(this IWindow window, Action action)
    {
        window.WindowOpened += Once;

        void Once()
        {
            // Removed before the action runs, so an action that opens the window again isn't
            // called a second time.
            window.WindowOpened -= Once;
            action();
        }
    }

    public static void WhenClosing(this IWindow window, Action action)
    {
        window.WindowClosing += Once;

        void Once()
        {
            window.WindowClosing -= Once;
            action();
        }
    }

    public static void WhenClosed(this IWindow window, Action action)
    {
        window.WindowClosed += Once;

        void Once()
        {
            window.WindowClosed -= Once;
            action();
        }
    }

    public static void CloseWithHandler(this IWindow window, Action action)
    {
        // A closed window raises no further event, so the action has to run right here.
        if (window.state == WindowState.Closed)
        {
            action();
            return;
        }
        // Subscribed before closing starts, because a window without animations is closed before
        // CloseAsync returns.
        window.WhenClosed(action);
        window.CloseAsync().Forget(window);
    }

    /// <summary>Closes the window after this many seconds of game time.</summary>
    public static void CloseAfter(this IWindow window, int seconds)
    {
        Close().Forget(window);

        async Task Close()
        {
            await Wait.Seconds(seconds, window as Component);
            await window.CloseAsync();
        }
    }

    public static IWindow? OpenWindowByName(this IWindowManager manager, string name)
    {
        var window = manager.FindWindowByName(name);
        window?.OpenAsync().Forget(window);
        // Handed back at once, often while the window is still opening; null if the name is
        // unknown.
        return window;
    }

    public static void OpenWindowByName(this IWindowManager manager, string name, Action callback)
    {
        // With an unknown name the callback is never called.
        if (manager.FindWindowByName(name) is not { } window) return;
        if (window.state == WindowState.Opened)
        {
            callback();
            return;
        }
        // If the window is closed before it has opened, the callback stays subscribed and runs at
        // the next opening that completes.
        window.WhenOpened(callback);
        window.OpenAsync().Forget(window);
    }

    public static void CloseWindowAsync(this IWindowManager manager, string name)
    {
        if (manager.FindWindowByName(name) is { } window) window.CloseAsync().Forget(window);
    }

    public static async Task<T?> OpenWindowAsync<T>(this IWindowManager manager) where T : class, IWindow
    {
        var window = manager.FindWindow<T>();
        if (window != null) await window.OpenAsync();
        return window;
    }

    /// <summary>
    /// Gives null, without calling back, if there is no such window. The callback runs at once for
    /// an open window, otherwise when it has opened. If a TweenedWindow is closed on the way, the
    /// await throws OperationCanceledException.
    /// </summary>
    public static async Task<T?> OpenWindowAsync<T>(this IWindowManager manager, Action callback) where T : class, IWindow
    {
        if (manager.FindWindow<T>() is not { } window) return null;
        if (window.state == WindowState.Opened)
        {
            callback();
            return window;
        }
        window.WhenOpened(callback);
        await window.OpenAsync();
        return window;
    }

    public static async Task<T?> CloseWindowAsync<T>(this IWindowManager manager) where T : class, IWindow
    {
        var window = manager.FindWindow<T>();
        if (window != null) await window.CloseAsync();
        return window;
    }

    /// <summary>
    /// Also true while such a window is still opening, but no longer once it starts to close.
    /// </summary>
    public static bool AnyFullscreenWindowOpened(this IWindowManager manager) => manager.windows.Any(e => e.Window.fullscreen && e.Window.IsOpened());
}
