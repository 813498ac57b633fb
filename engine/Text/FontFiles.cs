using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Quarry.Engine.Text;

/// <summary>
/// The font files that come with the program. They are packed as resources of a library, which is only read as a file
/// and never run.
/// </summary>
internal static class FontFiles
{
    private const string Resources = "!AvaloniaResources";

    private static readonly Dictionary<string, byte[]> s_files = Read();

    public static byte[] Find(string name) => s_files[name];

    private static unsafe Dictionary<string, byte[]> Read()
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream("Fonts/Inter")!;
        using var library = new PEReader(stream, PEStreamOptions.PrefetchEntireImage);
        var metadata = library.GetMetadataReader();
        var resource = metadata.ManifestResources.Select(metadata.GetManifestResource).First(r => metadata.GetString(r.Name) == Resources);
        var section = library.GetSectionData(library.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
        var start = section.Pointer + resource.Offset;
        var data = new ReadOnlySpan<byte>(start + 4, *(int*)start).ToArray();
        return ReadIndex(data);
    }

    /// <summary>The index's length, its version and count, then path, offset and size of each file; the files follow.</summary>
    private static Dictionary<string, byte[]> ReadIndex(byte[] data)
    {
        var files = new Dictionary<string, byte[]>();
        using var reader = new BinaryReader(new MemoryStream(data));
        var filesStart = reader.ReadInt32() + 4;
        reader.ReadInt32();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var path = reader.ReadString();
            var (offset, size) = (reader.ReadInt32(), reader.ReadInt32());
            files[Path.GetFileNameWithoutExtension(path)] = data.AsSpan(filesStart + offset, size).ToArray();
        }
        return files;
    }
}
