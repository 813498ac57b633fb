using System.Runtime.InteropServices;
using Quarry.Engine;

namespace Quarry.App;

/// <summary>Tells the player why no game begins. On Windows a program without a console would otherwise only vanish.</summary>
internal static partial class StartFailure
{
    public const string Title = "Quarry";

    private const uint ErrorIcon = 0x10;

    public static void Show(string reason)
    {
        Console.Error.WriteLine(reason);
        if (!OperatingSystem.IsWindows()) return;
        MessageBox(0, $"{reason}\n\nMore is written in {LogFile.PathIn(Application.DataPath)}", Title, ErrorIcon);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
