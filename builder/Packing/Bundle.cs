using System.IO.Compression;
using System.Security.Cryptography;
using Quarry.Engine;

namespace Quarry.Builder.Packing;

/// <summary>A written bundle, as the catalog describes it.</summary>
internal sealed record Bundle(BundleInfo Info, AssetInfo[] Assets)
{
    public static Bundle Write(string folder, string name, IEnumerable<ContentFile> files, bool isRemote = false, string[]? needs = null)
    {
        var assets = new List<AssetInfo>();
        using var data = new MemoryStream();
        foreach (var file in files)
        {
            // A third is left of models. Pictures, sounds and films hardly get smaller, and texts are small as they are.
            var deflated = file.Extension == ".glb" ? Deflate(file.Data) : [];
            assets.Add(new AssetInfo(file.Address, file.Extension, name, data.Length, file.Data.Length, file.Labels ?? [], deflated.Length));
            data.Write(deflated.Length > 0 ? deflated : file.Data);
        }
        var bytes = data.ToArray();
        var info = new BundleInfo(name, name + ".bundle", bytes.Length, Convert.ToHexStringLower(SHA256.HashData(bytes)), isRemote, needs ?? []);
        File.WriteAllBytes(Path.Combine(folder, info.File), bytes);
        return new Bundle(info, [.. assets]);
    }

    private static byte[] Deflate(byte[] data)
    {
        using var packed = new MemoryStream();
        using (var stream = new DeflateStream(packed, CompressionLevel.Optimal)) stream.Write(data);
        return packed.ToArray();
    }
}
