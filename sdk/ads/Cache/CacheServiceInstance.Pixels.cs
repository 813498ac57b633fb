namespace Ambervale.AdNetworkSDK.Cache;

/// <summary>Pixels that couldn't be sent, in the order in which they failed.</summary>
public sealed class DeferredPixels
{
    public List<string> m_pixels = [];
}

public sealed partial class CacheServiceInstance
{
    private string PixelFile => Path.Combine(Folder, "deferred_pixels.json");

    public DeferredPixels GetDeferredPixels() => Json.ReadFile<DeferredPixels>(PixelFile) ?? new DeferredPixels();

    public void AddDeferredPixel(string url) => AddDeferredPixels([url]);

    public void AddDeferredPixels(IEnumerable<string> urls)
    {
        var pixels = GetDeferredPixels();
        pixels.m_pixels.AddRange(urls);
        FileControlService.WriteText(PixelFile, Json.Write(pixels));
    }

    public void ClearDeferredPixels() => File.Delete(PixelFile);
}
