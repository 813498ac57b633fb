using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Quarry.Engine;

namespace Quarry.App;

/// <summary>Tells the player why no game begins. Started from the desktop, it has no console, and would otherwise only vanish.</summary>
internal static partial class StartFailure
{
    public const string Title = "Quarry";

    private const uint ErrorIcon = 0x10;

    /// <summary>What shows a message on Linux. Each desktop brings one of them.</summary>
    private static readonly string[][] s_messengers =
        [["zenity", "--error", "--no-markup", "--text"], ["kdialog", "--error"], ["xmessage", "-center"]];

    /// <param name="isDriven">A script plays, and nobody is there to close a window.</param>
    public static void Show(string reason, bool isDriven)
    {
        Console.Error.WriteLine(reason);
        if (isDriven) return;
        var text = $"{reason}\n\nMore is written in {LogFile.PathIn(Application.DataPath)}";
        if (OperatingSystem.IsWindows()) MessageBox(0, text, Title, ErrorIcon);
        else if (OperatingSystem.IsLinux() && Console.IsErrorRedirected) ShowOnDesktop(text);
    }

    private static void ShowOnDesktop(string text)
    {
        foreach (var messenger in s_messengers)
        {
            try
            {
                using var window = Process.Start(messenger[0], [.. messenger[1..], text]);
                window.WaitForExit();
                return;
            }
            catch (Win32Exception)
            {
                // It isn't installed.
            }
        }
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
