using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.Loaders;

public static class AddressablePrefabsLoader
{
    /// <summary>The template at an address, or none.</summary>
    public static Task<SceneObject?> LoadPrefab(string address, IFetchService fetchService) =>
        AddressableLoader.Load<SceneObject>(address, fetchService, nameof(AddressablePrefabsLoader));
}

public static class AddressableScriptableLoader
{
    /// <summary>The data at an address, or none.</summary>
    public static Task<T?> LoadScriptable<T>(string address, IFetchService fetchService) where T : DataAsset =>
        AddressableLoader.Load<T>(address, fetchService, nameof(AddressableScriptableLoader));
}

internal static class AddressableLoader
{
    /// <summary>What the fetch service has, or else can get.</summary>
    public static async Task<T?> Load<T>(string address, IFetchService fetchService, string sender) where T : class
    {
        var found = fetchService.GetResource(address, typeof(T)) ?? await fetchService.LoadResource(address, typeof(T));
        if (found == null) LogService.LogError("Cant load asset " + address, sender);
        return found as T;
    }
}
