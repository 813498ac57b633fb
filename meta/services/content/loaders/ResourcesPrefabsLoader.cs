using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.Loaders;

/// <summary>What comes with the program, so that it is there before anything was fetched.</summary>
public static class ResourcesPrefabsLoader
{
    public static T? LoadResource<T>(string path) where T : class => Assets.Exists(path) ? Assets.Load<T>(path) : null;
}
