using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>
/// On Windows and macOS, a tap on a touchpad presses the mouse button and lets it go at once. The drawing library only tells whether the button
/// is down between two frames, and so misses most taps. What the system hands to the window tells of each.
/// </summary>
internal static unsafe partial class QuickClick
{
    private const int MessagesOfThread = 3;
    private const int IsTakenOut = 1;
    private const uint LeftButtonDown = 0x201;

    private static delegate* unmanaged[Cdecl]<nint, nint, nint, void> s_handOn;

    /// <summary>The button went down since somebody set this to false.</summary>
    public static bool HasCome { get; set; }

    /// <summary>On the thread that opened the window.</summary>
    public static void Watch()
    {
        if (OperatingSystem.IsWindows()) SetHook(MessagesOfThread, &See, 0, GetCurrentThreadId());
        if (!OperatingSystem.IsMacOS()) return;
        try
        {
            // macOS calls this method of the drawing library's window for each press in it.
            s_handOn = Replace(FindMethod(FindClass("GLFWContentView"), FindName("mouseDown:")), &Press);
        }
        catch (TypeLoadException e)
        {
            EngineLog.Warning("Window: taps on a touchpad may be missed. " + e.Message);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint See(int code, nint use, Message* message)
    {
        if (code >= 0 && use == IsTakenOut && message->Kind == LeftButtonDown) HasCome = true;
        return CallNextHook(0, code, use, message);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Press(nint window, nint name, nint press)
    {
        HasCome = true;
        s_handOn(window, name, press);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowsHookExW")]
    private static partial nint SetHook(int kind, delegate* unmanaged[Stdcall]<int, nint, Message*, nint> hook, nint module, uint thread);

    [LibraryImport("user32", EntryPoint = "CallNextHookEx")]
    private static partial nint CallNextHook(nint hook, int code, nint use, Message* message);

    [LibraryImport("kernel32")]
    private static partial uint GetCurrentThreadId();

    [LibraryImport("/usr/lib/libobjc.A.dylib", EntryPoint = "objc_getClass", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindClass(string name);

    [LibraryImport("/usr/lib/libobjc.A.dylib", EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindName(string name);

    [LibraryImport("/usr/lib/libobjc.A.dylib", EntryPoint = "class_getInstanceMethod")]
    private static partial nint FindMethod(nint kind, nint name);

    [LibraryImport("/usr/lib/libobjc.A.dylib", EntryPoint = "method_setImplementation")]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, nint, void> Replace(
        nint method, delegate* unmanaged[Cdecl]<nint, nint, nint, void> replacement);

    /// <summary>The beginning of what Windows calls MSG.</summary>
    private struct Message
    {
        public nint Window;
        public uint Kind;
    }
}
