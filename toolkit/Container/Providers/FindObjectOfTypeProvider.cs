/*
 * Gives SceneProvider its search by type alone.
 */
using Quarry.Engine;

namespace KeelDI.Providers;

public sealed class FindObjectOfTypeProvider<T>(ILifeTimeManager manager, LifeTime lifeTime) : SceneProvider<T>(manager, lifeTime) where T : class
{
    protected override bool DisposesTheDead => false;

    protected override T? Find(bool strict)
    {
        // Scene objects are not searched for by type: the first active root is taken, or null if
        // there is none.
        var found = typeof(T) == typeof(SceneObject) ? Scenes.ActiveRoots().FirstOrDefault() as T : Scenes.Find<T>();
        return found ?? (strict ? throw new ContainerException($"Can't find object of type \"{typeof(T).FullName}\"") : null);
    }
}
