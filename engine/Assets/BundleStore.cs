using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Microsoft.Win32.SafeHandles;
using Quarry.Engine.Files;
using Quarry.Engine.Net;

namespace Quarry.Engine;

/// <summary>A bundle that couldn't be fetched, which the player can do something about: everything else is our mistake.</summary>
public sealed class BundleFetchException(string message) : Exception(message);

/// <summary>Opens bundles: built-in ones where they lie, remote ones from a cache that survives restarts.</summary>
internal static class BundleStore
{
    /// <summary>A download may take any time, but is given up after this long without any data.</summary>
    private static readonly TimeSpan s_longestSilence = TimeSpan.FromSeconds(20);

    private static readonly Dictionary<string, byte[]> s_open = [];

    /// <summary>Downloaded bundles that couldn't be written to the cache. They stay in memory until the program ends.</summary>
    private static readonly Dictionary<string, byte[]> s_unstored = [];

    /// <summary>
    /// Bundles that came with the program stay open as files instead of being read whole, since only few of their assets
    /// are needed at a time.
    /// </summary>
    private static readonly Dictionary<string, SafeFileHandle> s_builtIn = [];
    private static readonly Dictionary<string, Task> s_fetching = [];

    /// <summary>Stored files that were found sound, with the time of their last change.</summary>
    private static readonly Dictionary<string, DateTime> s_sound = [];

    /// <summary>Changes the address of a file just before it is fetched.</summary>
    public static Func<string, string>? TransformLocation { get; set; }

    /// <summary>Told an address that failed. True when the file can be had elsewhere, at what <see cref="TransformLocation"/> names now.</summary>
    public static Func<string, bool>? LeaveLocation { get; set; }

    private static string CachePath => Path.Combine(Application.DataPath, "Bundles");

    public static bool IsHere(BundleInfo bundle) =>
        !bundle.IsRemote || s_open.ContainsKey(bundle.Hash) || s_unstored.ContainsKey(bundle.Hash) || IsStored(bundle);

    /// <summary>
    /// Returns a function that reads the first bytes of an asset. It works later, too, even if the downloaded file is
    /// gone by then.
    /// </summary>
    public static Func<int, ReadOnlyMemory<byte>> Open(Catalog catalog, BundleInfo bundle, AssetInfo asset)
    {
        var data = bundle.IsRemote ? ReadFetched(bundle, asset) : default;
        return asset.Deflated == 0 ? Read : count => Inflate(Read(asset.Deflated), count);

        ReadOnlyMemory<byte> Read(int count) =>
            bundle.IsRemote ? data[..count] : ReadBuiltIn(Path.Combine(catalog.Location, bundle.File), asset, count);
    }

    /// <summary>Two callers share one download.</summary>
    public static Task Fetch(Catalog catalog, BundleInfo bundle, Action<long>? progress)
    {
        if (IsHere(bundle)) return Task.CompletedTask;
        if (s_fetching.TryGetValue(bundle.Hash, out var running) && !running.IsCompleted) return running;
        return s_fetching[bundle.Hash] = Download(catalog, bundle, progress);
    }

    /// <summary>Forgets the contents of open bundles; they are read again when needed.</summary>
    public static void CloseAll()
    {
        s_open.Clear();
        foreach (var file in s_builtIn.Values) file.Dispose();
        s_builtIn.Clear();
    }

    public static void Reset()
    {
        CloseAll();
        s_unstored.Clear();
        s_fetching.Clear();
        s_sound.Clear();
        TransformLocation = null;
        LeaveLocation = null;
    }

    private static ReadOnlyMemory<byte> Inflate(ReadOnlyMemory<byte> packed, int size)
    {
        MemoryMarshal.TryGetArray(packed, out var stored);
        using var stream = new DeflateStream(new MemoryStream(stored.Array!, stored.Offset, stored.Count), CompressionMode.Decompress);
        var data = GC.AllocateUninitializedArray<byte>(size);
        stream.ReadExactly(data);
        return data;
    }

    private static ReadOnlyMemory<byte> ReadBuiltIn(string path, AssetInfo asset, int size)
    {
        if (!s_builtIn.TryGetValue(path, out var file)) s_builtIn[path] = file = File.OpenHandle(path);
        CheckRange(asset, RandomAccess.GetLength(file));
        var data = GC.AllocateUninitializedArray<byte>(size);
        for (var done = 0; done < data.Length;)
        {
            var count = RandomAccess.Read(file, data.AsSpan(done), asset.Offset + done);
            if (count == 0) throw new EndOfStreamException();
            done += count;
        }
        return data;
    }

    private static ReadOnlyMemory<byte> ReadFetched(BundleInfo bundle, AssetInfo asset)
    {
        if (!s_open.TryGetValue(bundle.Hash, out var data) && !s_unstored.TryGetValue(bundle.Hash, out data))
        {
            data = FileReader.ReadBytes(CachedFile(bundle));
            if (data == null || Hash(data) != bundle.Hash)
            {
                FileReader.SetAside(CachedFile(bundle));
                throw new InvalidDataException($"The stored bundle \"{bundle.Name}\" is damaged and will be fetched anew.");
            }
            s_open[bundle.Hash] = data;
        }
        CheckRange(asset, data.Length);
        return data.AsMemory((int)asset.Offset, asset.StoredSize);
    }

    private static void CheckRange(AssetInfo asset, long length)
    {
        if (asset.Offset < 0 || asset.Size < 0 || asset.Deflated < 0 || asset.Offset + asset.StoredSize > length)
        {
            throw new InvalidDataException($"The bundle \"{asset.Bundle}\" is too short.");
        }
    }

    private static async Task Download(Catalog catalog, BundleInfo bundle, Action<long>? progress)
    {
        var address = catalog.Location.TrimEnd('/') + "/" + bundle.File;
        var url = TransformLocation?.Invoke(address) ?? address;
        byte[] data;
        try
        {
            data = await DownloadFrom(url, bundle, progress);
        }
        catch (BundleFetchException) when (LeaveLocation?.Invoke(url) == true)
        {
            data = await DownloadFrom(TransformLocation?.Invoke(address) ?? address, bundle, progress);
        }
        var isStored = await Tasks.OnWorker(() => AtomicFile.TryWrite(CachedFile(bundle), data, isLasting: false));
        if (!isStored) s_unstored[bundle.Hash] = data;
    }

    private static async Task<byte[]> DownloadFrom(string url, BundleInfo bundle, Action<long>? progress)
    {
        var reply = await Get(url, bundle.Size, progress);
        if (!reply.IsSuccess) throw new BundleFetchException($"\"{bundle.Name}\" can't be fetched: {reply.Error}");
        if (reply.Body.Length != bundle.Size || Hash(reply.Body) != bundle.Hash)
            throw new BundleFetchException($"\"{bundle.Name}\" arrived damaged.");
        return reply.Body;
    }

    private static async Task<HttpReply> Get(string url, long size, Action<long>? progress)
    {
        using var silence = new CancellationTokenSource(s_longestSilence);
        try
        {
            return await Http.Get(url, seconds: 0, progress: Report, mostBytes: size, token: silence.Token);
        }
        catch (OperationCanceledException)
        {
            throw new BundleFetchException($"{url} sends nothing any more.");
        }

        void Report(long received)
        {
            silence.CancelAfter(s_longestSilence);
            progress?.Invoke(received);
        }
    }

    /// <summary>Damaged files count as missing, so that they are fetched again.</summary>
    private static bool IsStored(BundleInfo bundle)
    {
        var file = new FileInfo(CachedFile(bundle));
        if (!file.Exists || file.Length != bundle.Size) return false;
        // Checking a large file takes a while, so it is done only once for each.
        if (s_sound.GetValueOrDefault(bundle.Hash) == file.LastWriteTimeUtc) return true;
        if (FileReader.ReadBytes(file.FullName) is not { } data || Hash(data) != bundle.Hash) return false;
        s_sound[bundle.Hash] = file.LastWriteTimeUtc;
        return true;
    }

    private static string CachedFile(BundleInfo bundle) => Path.Combine(CachePath, bundle.Hash);

    private static string Hash(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data));
}
