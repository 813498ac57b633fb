using System.Runtime.InteropServices;
using Quarry.Engine;

namespace Quarry.App;

/// <summary>Tells the player why no game begins. On Windows a program without a console would otherwise only vanish.</summary>
internal static partial class StartFailure
{
    public const string Title = "Quarry";

    // The windowing library's class of windows: a file manager's window can have the same title as the game.
    private const string WindowKind = "GLFW30";
    private const uint ErrorIcon = 0x10;
    private const int Restore = 9;

    public static void Show(string reason)
    {
        Console.Error.WriteLine(reason);
        if (!OperatingSystem.IsWindows()) return;
        MessageBox(0, $"{reason}\n\nMore is written in {LogFile.PathIn(Application.DataPath)}", Title, ErrorIcon);
    }

    /// <summary>
    /// Brings the window of the running game to the front: somebody who starts the game twice probably can't see it
    /// behind others.
    /// </summary>
    public static void ShowRunningGame()
    {
        Console.Error.WriteLine("The game is running already.");
        if (!OperatingSystem.IsWindows() || FindWindow(WindowKind, Title) is not (not 0 and var window)) return;
        if (IsMinimised(window)) ShowWindow(window, Restore);
        SetForegroundWindow(window);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);

    [LibraryImport("user32", EntryPoint = "FindWindowW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint FindWindow(string kind, string title);

    [LibraryImport("user32", EntryPoint = "IsIconic")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool IsMinimised(nint window);

    [LibraryImport("user32")]
    private static partial int ShowWindow(nint window, int how);

    [LibraryImport("user32")]
    private static partial int SetForegroundWindow(nint window);
}
