using System.Runtime.InteropServices;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace Quarry.App;

/// <summary>
/// Somebody who starts the game twice probably can't see its window, so it comes to the front: on Windows, the second start fetches it,
/// as only the program that was used last may do that. Elsewhere the second start leaves a file, which the running game looks out for.
/// </summary>
internal sealed partial class SecondStart : IDisposable
{
    // The windowing library's class of windows: a file manager's window can have the same title as the game.
    private const string WindowKind = "GLFW30";
    private const int Restore = 9;

    private readonly FileSystemWatcher? m_watcher;
    private volatile bool m_hasAsked;

    /// <summary>For the running game.</summary>
    public SecondStart()
    {
        if (OperatingSystem.IsWindows()) return;
        try
        {
            m_watcher = new FileSystemWatcher(Application.DataPath, Path.GetFileName(Request));
            m_watcher.Created += (_, _) => m_hasAsked = true;
            m_watcher.EnableRaisingEvents = true;
            // Somebody may have asked while the game was still starting.
            m_hasAsked = File.Exists(Request);
        }
        catch (Exception e) when (e is IOException or ArgumentException)
        {
            // The folder can't be used, or other programs already watch as much as the system allows.
            EngineLog.Exception(e);
        }
    }

    private static string Request => Path.Combine(Application.DataPath, "show");

    /// <summary>For the second start, which then waits until it <see cref="IsAnswered"/>.</summary>
    public static void Ask()
    {
        if (!OperatingSystem.IsWindows()) LeaveRequest();
    }

    /// <summary>Whether the running game has come to the front. One that is ending doesn't.</summary>
    public static bool IsAnswered()
    {
        if (!OperatingSystem.IsWindows()) return !File.Exists(Request);
        if (FindWindow(WindowKind, StartFailure.Title) is not (not 0 and var window)) return false;
        if (IsMinimised(window)) ShowWindow(window, Restore);
        SetForegroundWindow(window);
        return true;
    }

    /// <summary>True once for each second start.</summary>
    public bool HasAsked()
    {
        if (!m_hasAsked) return false;
        m_hasAsked = false;
        FileReader.TryDelete(Request);
        return true;
    }

    public void Dispose()
    {
        m_watcher?.Dispose();
        FileReader.TryDelete(Request);
    }

    private static void LeaveRequest()
    {
        try
        {
            // One that is still there was never seen, and only a new file is noticed.
            File.Delete(Request);
            File.Create(Request).Dispose();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(e.Message);
        }
    }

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
