using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Helpers.Loaders;

/// <summary>Puts pictures of the hub's content where they are shown.</summary>
public static class AddressableImageLoader
{
    /// <param name="image">None to have the picture ready for later.</param>
    /// <returns>Whether it is shown.</returns>
    public static async Task<bool> LoadSprite(string address, Image? image, IFetchService fetchService, CancellationTokenSource? cancellation = null)
    {
        var found = fetchService.GetResource(address, typeof(Sprite)) ?? await fetchService.LoadResource(address, typeof(Sprite));
        if (cancellation?.IsCancellationRequested == true)
        {
            LogService.LogWarning($"load asset {address} is cancelled", nameof(AddressableImageLoader));
            return false;
        }
        if (found == null)
        {
            LogService.LogError("Cant load asset " + address, nameof(AddressableImageLoader));
            return false;
        }
        if (!image.IsAlive()) return false;
        image.Sprite = (Sprite)found;
        return true;
    }

    /// <summary>Whether it can be shown without waiting.</summary>
    public static bool IsResourceReady(string address, IFetchService fetchService) => fetchService.IsResourceReady(address, typeof(Sprite));
}
