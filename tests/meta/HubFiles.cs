/*
 * Derives the folder from the path that the compiler records for this source file, whatever the
 * working directory.
 */
using System.Runtime.CompilerServices;

namespace Quarry.Meta.Tests;

/// <summary>Where the hub's data lies.</summary>
internal static class HubFiles
{
    public static string Folder { get; } = Path.GetFullPath("../../content/Hub", Path.GetDirectoryName(ThisFile())!);

    private static string ThisFile([CallerFilePath] string path = "") => path;
}
