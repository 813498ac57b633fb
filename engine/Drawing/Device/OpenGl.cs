using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>What the drawing library doesn't pass on, asked of the driver itself. Only while a window is open.</summary>
internal static unsafe class OpenGl
{
    private const int Texture2D = 0x0DE1;
    private const int Triangles = 4;
    private const int UnsignedInt = 0x1405;
    private const int UnsignedShort = 0x1403;
    private const int Depth = 0x1902;
    private const int Depth16 = 0x81A5;
    private const int CompareMode = 0x884C;
    private const int CompareWithTexture = 0x884E;

    private static readonly nint s_library = NativeLibrary.Load(
        OperatingSystem.IsWindows()
            ? "opengl32.dll"
            : OperatingSystem.IsMacOS()
            ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
            : "libGL.so.1");

    private static readonly delegate* unmanaged<int, nint> s_getString =
        (delegate* unmanaged<int, nint>)NativeLibrary.GetExport(s_library, "glGetString");

    private static readonly delegate* unmanaged<int, int, int, void> s_setParameter =
        (delegate* unmanaged<int, int, int, void>)NativeLibrary.GetExport(s_library, "glTexParameteri");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void> s_copy =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void>)NativeLibrary.GetExport(s_library, "glCopyTexSubImage2D");

    private static readonly delegate* unmanaged<int, int, int, nint, void> s_draw =
        (delegate* unmanaged<int, int, int, nint, void>)NativeLibrary.GetExport(s_library, "glDrawElements");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void> s_setPicture =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void>)NativeLibrary.GetExport(s_library, "glTexImage2D");

    public static string Text(int what) => Marshal.PtrToStringUTF8(s_getString(what)) ?? "";

    /// <summary>Makes the bound depth texture one of 16 bits: half as much to read and to copy.</summary>
    public static void ShortenDepth(int width, int height) => s_setPicture(Texture2D, 0, Depth16, width, height, 0, Depth, UnsignedShort, 0);

    /// <summary>From now on, shaders hear from the bound depth texture whether something lies before a place, not how far away it is.</summary>
    public static void CompareDepth() => s_setParameter(Texture2D, CompareMode, CompareWithTexture);

    /// <summary>From what is being drawn into, to the bound texture: colours or distances, by the texture's kind.</summary>
    public static void CopyDrawn(int x, int y, int width, int height, int toX = 0, int toY = 0) =>
        s_copy(Texture2D, 0, toX, toY, x, y, width, height);

    /// <summary>Triangles of the enabled geometry by indices of 32 bits; the library's own call knows only 16.</summary>
    public static void DrawWide(int first, int count) => s_draw(Triangles, count, UnsignedInt, first * sizeof(int));
}
