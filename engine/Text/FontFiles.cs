using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Quarry.Engine.Text;

/// <summary>
/// The font files that come with the program. They are packed as resources of a library, which is only read as a file
/// and never run.
/// </summary>
internal static unsafe class FontFiles
{
    private const string Resources = "!AvaloniaResources";

    /// <summary>Each lies in the program's own memory, where it stays. Only few of them are ever asked for.</summary>
    private static readonly Dictionary<string, (nint Start, int Size)> s_files = Read();

    public static byte[] Find(string name) => new ReadOnlySpan<byte>((void*)s_files[name].Start, s_files[name].Size).ToArray();

    private static Dictionary<string, (nint, int)> Read()
    {
        var packed = (UnmanagedMemoryStream)Assembly.GetExecutingAssembly().GetManifestResourceStream("Fonts/Inter")!;
        using var library = new PEReader(packed.PositionPointer, (int)packed.Length);
        var metadata = library.GetMetadataReader();
        var resource = metadata.ManifestResources.Select(metadata.GetManifestResource).First(r => metadata.GetString(r.Name) == Resources);
        var section = library.GetSectionData(library.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
        var start = section.Pointer + resource.Offset;
        return ReadIndex(start + 4, *(int*)start);
    }

    /// <summary>The index's length, its version and count, then path, offset and size of each file; the files follow.</summary>
    private static Dictionary<string, (nint, int)> ReadIndex(byte* data, int length)
    {
        var files = new Dictionary<string, (nint, int)>();
        using var reader = new BinaryReader(new UnmanagedMemoryStream(data, length));
        var filesStart = reader.ReadInt32() + 4;
        reader.ReadInt32();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var path = reader.ReadString();
            var (offset, size) = (reader.ReadInt32(), reader.ReadInt32());
            files[Path.GetFileNameWithoutExtension(path)] = ((nint)(data + filesStart + offset), size);
        }
        return files;
    }
}
