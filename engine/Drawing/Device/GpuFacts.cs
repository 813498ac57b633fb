using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>The graphics card as its driver names it.</summary>
/// <param name="Api">How we speak to it.</param>
/// <param name="MemoryMb">0 where the driver doesn't tell.</param>
public sealed record GpuFacts(string Name, string Api, string Vendor, string Version, int MemoryMb = 0)
{
    private const int VendorText = 0x1F00;
    private const int NameText = 0x1F01;
    private const int VersionText = 0x1F02;

    public static readonly GpuFacts None = new("None", "None", "", "");

    private static string Library =>
        OperatingSystem.IsWindows() ? "opengl32.dll" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";

    /// <summary>Asks the driver itself: the drawing library keeps these texts to its log.</summary>
    internal static unsafe GpuFacts OfOpenGl()
    {
        if (!NativeLibrary.TryLoad(Library, out var library) || !NativeLibrary.TryGetExport(library, "glGetString", out var address))
        {
            return None with { Api = "OpenGL" };
        }
        var read = (delegate* unmanaged<int, nint>)address;
        string Text(int what) => Marshal.PtrToStringUTF8(read(what)) ?? "";
        return new GpuFacts(Text(NameText), "OpenGL", Text(VendorText), Text(VersionText));
    }
}
