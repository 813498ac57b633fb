using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarry.Engine.Drawing;

/// <summary>
/// On Windows and macOS, a tap on a touchpad presses the mouse button and lets it go at once. The drawing library only tells whether the button
/// is down between two frames, and so misses most taps. What Windows hands to the window tells of each; macOS counts them.
/// </summary>
internal static unsafe partial class QuickClick
{
    private const int MessagesOfThread = 3;
    private const int IsTakenOut = 1;
    private const uint LeftButtonDown = 0x201;

    private const int AllSources = 0;
    private const uint LeftMouseDown = 1;

    private static uint s_count;
    private static bool s_isCounted;

    /// <summary>The button went down since somebody set this to false.</summary>
    public static bool HasCome { get; set; }

    /// <summary>On the thread that opened the window.</summary>
    public static void Watch()
    {
        if (OperatingSystem.IsWindows()) SetHook(MessagesOfThread, &See, 0, GetCurrentThreadId());
        if (OperatingSystem.IsMacOS()) s_count = CountEvents(AllSources, LeftMouseDown);
    }

    /// <summary>Before each frame.</summary>
    public static void Count()
    {
        if (!OperatingSystem.IsMacOS()) return;
        // The library may hear of a press one frame after it was counted. If the button is still up then, it was a tap.
        HasCome = s_isCounted;
        var count = CountEvents(AllSources, LeftMouseDown);
        s_isCounted = count != s_count && IsPointerHere();
        s_count = count;
    }

    /// <summary>While the window is minimised, presses belong to others. The one that brings it back does, too.</summary>
    public static void Forget()
    {
        if (!OperatingSystem.IsMacOS()) return;
        s_count = CountEvents(AllSources, LeftMouseDown);
        s_isCounted = false;
    }

    /// <summary>Presses in other windows and on the title bar are counted, too.</summary>
    private static bool IsPointerHere()
    {
        var pointer = Raylib.GetMousePosition();
        return Raylib.IsWindowFocused()
            && pointer is { X: >= 0, Y: >= 0 } && pointer.X < Raylib.GetScreenWidth() && pointer.Y < Raylib.GetScreenHeight();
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

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices", EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint CountEvents(int source, uint kind);

    /// <summary>The beginning of what Windows calls MSG.</summary>
    private struct Message
    {
        public nint Window;
        public uint Kind;
    }
}
