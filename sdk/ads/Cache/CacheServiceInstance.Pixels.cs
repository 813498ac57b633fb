using Newtonsoft.Json;

namespace Ambervale.AdNetworkSDK.Cache;

/// <summary>Pixels that couldn't be sent, in the order in which they failed.</summary>
public sealed class DeferredPixels
{
    public List<string> m_pixels = [];
}

public sealed partial class CacheServiceInstance
{
    private string PixelFile => Path.Combine(Folder, "deferred_pixels.json");

    public DeferredPixels GetDeferredPixels()
    {
        try
        {
            return File.Exists(PixelFile) ? Json.Read<DeferredPixels>(FileControlService.ReadText(PixelFile)) : new DeferredPixels();
        }
        catch (JsonException)
        {
            return new DeferredPixels();
        }
    }

    public void AddDeferredPixel(string url) => AddDeferredPixels([url]);

    public void AddDeferredPixels(IEnumerable<string> urls)
    {
        var pixels = GetDeferredPixels();
        pixels.m_pixels.AddRange(urls);
        FileControlService.WriteText(PixelFile, Json.Write(pixels));
    }

    public void ClearDeferredPixels() => File.Delete(PixelFile);
}
