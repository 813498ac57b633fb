using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>
/// The usual C library on Linux keeps most memory that was freed, in case the same thread needs as much again. Each thread that reads pictures
/// would add to it, and the game would grow by hundreds of MB in an evening. Here the library is told to keep little.
/// </summary>
internal static partial class FreedMemory
{
    // The numbers by which the library knows its options.
    private const int LargeBlock = -3;
    private const int KeptOfSmallBlocks = -1;

    public static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            // From this size on, blocks are given back at once. Films and web pages need smaller ones for each picture, and getting those from
            // the system every time would take longer than unpacking the picture.
            SetOption(LargeBlock, 4 << 20);
            // So much each thread may keep. Drawing takes and frees about 1 MB in each frame.
            SetOption(KeptOfSmallBlocks, 8 << 20);
        }
        catch (TypeLoadException)
        {
            // Other C libraries have no such options, and keep less by themselves.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
