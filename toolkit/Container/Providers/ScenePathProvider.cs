/*
 * Gives SceneProvider its search by a fixed path, answering with the object there or its component
 * of type T.
 */
namespace KeelDI.Providers;

public sealed class ScenePathProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, string path)
    : SceneProvider<T>(manager, lifeTime) where T : class
{
    protected override bool DisposesTheDead => true;

    protected override T? Find(bool strict)
    {
        // Without strict, a missing object gives null, but a malformed path still throws.
        var target = strict ? new MaskFinder().Find(path) : new MaskFinder().TryFind(path);
        if (target == null) return null;
        var found = target as T ?? target.GetComponent<T>();
        return found ?? (strict ? throw new ContainerException($"Can't find component \"{typeof(T).FullName}\" of game object \"{path}\"") : null);
    }
}
