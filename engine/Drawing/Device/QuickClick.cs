using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>
/// On Windows, a tap on a touchpad presses the mouse button and lets it go at once. The drawing library only tells whether the button is down
/// between two frames, and so misses most taps. What Windows hands to the window tells of each.
/// </summary>
internal static unsafe partial class QuickClick
{
    private const int MessagesOfThread = 3;
    private const int IsTakenOut = 1;
    private const uint LeftButtonDown = 0x201;

    /// <summary>The button went down since somebody set this to false.</summary>
    public static bool HasCome { get; set; }

    /// <summary>On the thread that opened the window.</summary>
    public static void Watch()
    {
        if (OperatingSystem.IsWindows()) SetHook(MessagesOfThread, &See, 0, GetCurrentThreadId());
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint See(int code, nint use, Message* message)
    {
        if (code >= 0 && use == IsTakenOut && message->Kind == LeftButtonDown) HasCome = true;
        return CallNextHook(0, code, use, message);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowsHookExW")]
    private static partial nint SetHook(int kind, delegate* unmanaged[Stdcall]<int, nint, Message*, nint> hook, nint module, uint thread);

    [LibraryImport("user32", EntryPoint = "CallNextHookEx")]
    private static partial nint CallNextHook(nint hook, int code, nint use, Message* message);

    [LibraryImport("kernel32")]
    private static partial uint GetCurrentThreadId();

    /// <summary>The beginning of what Windows calls MSG.</summary>
    private struct Message
    {
        public nint Window;
        public uint Kind;
    }
}
