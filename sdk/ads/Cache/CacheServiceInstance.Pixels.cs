using Ambervale.AdNetworkSDK.Mraid;

namespace Ambervale.AdNetworkSDK.Cache;

/// <summary>Pixels that couldn't be sent, in the order in which they failed.</summary>
public sealed class DeferredPixels
{
    public List<string> m_pixels = [];
}

public sealed partial class CacheServiceInstance
{
    /// <summary>All of them are sent at the next start.</summary>
    private const int MostDeferredPixels = 200;

    private string PixelFile => Path.Combine(Folder, "deferred_pixels.json");

    public DeferredPixels GetDeferredPixels() => Json.ReadFile<DeferredPixels>(PixelFile) ?? new DeferredPixels();

    public void AddDeferredPixel(string url) => AddDeferredPixels([url]);

    public void AddDeferredPixels(IEnumerable<string> urls)
    {
        var pixels = GetDeferredPixels();
        // Some bids name no address, or a forbidden one, and nothing can ever be sent there.
        pixels.m_pixels = [.. pixels.m_pixels.Concat(urls.Where(WebAddress.IsPublic)).TakeLast(MostDeferredPixels)];
        if (pixels.m_pixels.Count > 0) FileControlService.Try(() => FileControlService.WriteText(PixelFile, Json.Write(pixels)));
    }

    public void ClearDeferredPixels() => FileControlService.Try(() => File.Delete(PixelFile));
}
