using Quarry.Engine.Files;
using Raylib_cs;

namespace Quarry.Engine.Drawing;

/// <summary>Puts the window where the player had it last: its place and size, maximised or over the whole screen.</summary>
internal static class WindowPlace
{
    private const string PreferenceKey = "window";
    private const string Maximised = "maximised";
    private const string FullScreen = "full";

    private static Area s_free;
    private static Area s_seen;

    private static bool IsFullScreen => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    /// <summary>For a window that is still hidden. Shows it.</summary>
    public static void Restore()
    {
        var last = Preferences.GetString(PreferenceKey).Split(' ');
        s_free = s_seen = Read(last) ?? First();
        Raylib.SetWindowSize(s_free.Width, s_free.Height);
        Raylib.SetWindowPosition(s_free.X, s_free.Y);
        Window.Show();
        if (last.Contains(Maximised)) Raylib.MaximizeWindow();
        if (last.Contains(FullScreen)) Raylib.ToggleBorderlessWindowed();
    }

    /// <summary>Remembers the size that a maximised window goes back to.</summary>
    public static void Watch()
    {
        if (IsFullScreen || Raylib.IsWindowMaximized() || Raylib.IsWindowMinimized()) return;
        var position = Raylib.GetWindowPosition();
        var now = new Area((int)position.X, (int)position.Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        // The system may tell the new size one frame before it says that the window is maximised.
        if (now == s_seen) s_free = now;
        s_seen = now;
    }

    public static void Keep()
    {
        var state = IsFullScreen ? FullScreen : Raylib.IsWindowMaximized() ? Maximised : "";
        Preferences.Set(PreferenceKey, $"{s_free.X} {s_free.Y} {s_free.Width} {s_free.Height} {state}".TrimEnd());
    }

    /// <summary>The stored place; null if it no longer lies on a monitor, because that was removed or is smaller now.</summary>
    private static Area? Read(string[] words)
    {
        if (words.Length < 4) return null;
        var numbers = new int[4];
        for (var i = 0; i < 4; i++)
        {
            if (!int.TryParse(words[i], out numbers[i])) return null;
        }
        var area = new Area(numbers[0], numbers[1], numbers[2], numbers[3]);
        return Enumerable.Range(0, Raylib.GetMonitorCount()).Any(m => area.FitsOn(Monitor(m))) ? area : null;
    }

    private static Area First()
    {
        var monitor = Monitor(Raylib.GetCurrentMonitor());
        var height = monitor.Height * 3 / 4;
        var width = Math.Min(height * 16 / 9, monitor.Width);
        return new Area(monitor.X + (monitor.Width - width) / 2, monitor.Y + (monitor.Height - height) / 2, width, height);
    }

    private static Area Monitor(int number)
    {
        var position = Raylib.GetMonitorPosition(number);
        return new Area((int)position.X, (int)position.Y, Raylib.GetMonitorWidth(number), Raylib.GetMonitorHeight(number));
    }

    private readonly record struct Area(int X, int Y, int Width, int Height)
    {
        /// <summary>Whether a window in this place lies on the monitor and can be moved by its title bar.</summary>
        public bool FitsOn(Area monitor) =>
            Width > 0 && Height > 0 && Width <= monitor.Width && Height <= monitor.Height &&
            X + Width / 2 >= monitor.X && X + Width / 2 < monitor.X + monitor.Width && Y >= monitor.Y && Y < monitor.Y + monitor.Height;
    }
}
