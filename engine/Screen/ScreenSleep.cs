using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Quarry.Engine;

/// <summary>
/// Keeps the system from darkening the screen. It does so when neither keys nor mouse are used, even while the player
/// uses a gamepad or watches a film.
/// </summary>
public static unsafe partial class ScreenSleep
{
    private const string Saver = "org.freedesktop.ScreenSaver";

    // Flags of the Windows call: the display is needed for as long as the calling thread lives.
    private const uint Continuous = 0x80000000;
    private const uint NeedsDisplay = 2;

    private static bool s_isPrevented;

    /// <summary>From here on, the screen stays bright for as long as the program runs. For the main thread.</summary>
    public static void Prevent()
    {
        if (s_isPrevented) return;
        s_isPrevented = true;
        if (OperatingSystem.IsWindows()) SetThreadExecutionState(Continuous | NeedsDisplay);
        else if (OperatingSystem.IsMacOS()) Process.Start("caffeinate", ["-d", "-w", Environment.ProcessId.ToString()]).Dispose();
        else if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 }) Task.Run(AskDesktop);
    }

    /// <summary>Asks the desktop to keep the screen bright. It does so until the connection is closed, so that is left open.</summary>
    private static void AskDesktop()
    {
        try
        {
            var bus = ConnectBus(0, 0);
            if (bus == 0) return;
            // Otherwise the library would kill the program when the desktop ends, before the game has saved.
            SetExitOnDisconnect(bus, 0);
            var message = NewCall(Saver, "/org/freedesktop/ScreenSaver", Saver, "Inhibit");
            // Room for the library's iterator, which is smaller than this.
            var position = stackalloc long[32];
            BeginArguments(message, position);
            Append("Quarry");
            Append("A game is running");
            Send(bus, message, null);
            Flush(bus);
            Release(message);

            void Append(string text)
            {
                var bytes = Marshal.StringToCoTaskMemUTF8(text);
                AppendArgument(position, 's', &bytes);
                Marshal.FreeCoTaskMem(bytes);
            }
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            EngineLog.Info("The desktop can't be asked to keep the screen bright.");
        }
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_bus_get_private")]
    private static partial nint ConnectBus(int kind, nint error);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_connection_set_exit_on_disconnect")]
    private static partial void SetExitOnDisconnect(nint bus, int exits);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_message_new_method_call", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint NewCall(string service, string path, string kind, string method);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_message_iter_init_append")]
    private static partial void BeginArguments(nint message, void* position);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_message_iter_append_basic")]
    private static partial int AppendArgument(void* position, int type, void* value);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_connection_send")]
    private static partial int Send(nint bus, nint message, uint* number);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_connection_flush")]
    private static partial void Flush(nint bus);

    [LibraryImport("libdbus-1.so.3", EntryPoint = "dbus_message_unref")]
    private static partial void Release(nint message);
}
