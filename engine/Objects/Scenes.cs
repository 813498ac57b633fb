namespace Quarry.Engine;

/// <summary>
/// What is loaded: the roots that are kept for the whole run, and the one active scene that every load replaces.
/// </summary>
public static class Scenes
{
    /// <summary>Home of the roots that outlive scene loads. Every search looks here first.</summary>
    public static Scene Kept { get; private set; } = new("Kept");

    public static Scene Active { get; private set; } = new("");

    /// <summary>The old scene is gone, the new one not yet there.</summary>
    public static event Action<Scene>? Unloaded;

    public static event Action<Scene>? ActiveChanged;

    /// <summary>
    /// Replaces the active scene by the given roots (templates so far). When it returns, all of them woke and started.
    /// </summary>
    public static Scene Replace(string name, IEnumerable<SceneObject> roots)
    {
        var old = Active;
        foreach (var root in old.Roots.ToArray()) Destruction.RunNow(root);
        old.IsLoaded = false;
        // The last callbacks may have made or destroyed further objects, which go with the old scene as well.
        Destruction.RunPending();
        foreach (var root in old.Roots.ToArray()) Destruction.RunNow(root);
        Raise(Unloaded, old);

        Active = new Scene(name);
        var added = roots.ToArray();
        // All roots are added to the scene before the first one wakes, since its callbacks may look for any of the
        // others.
        foreach (var root in added) (root.KeepOnLoad ? Kept : Active).Attach(root);
        SceneObject.RefreshActiveTogether(added);
        Raise(ActiveChanged, Active);
        Callbacks.RunStarts();
        return Active;
    }

    /// <summary>The first active component of a class or interface, kept objects first.</summary>
    public static T? Find<T>() where T : class => FindIn<T>(Kept) ?? FindIn<T>(Active);

    public static List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in (ReadOnlySpan<Scene>)[Kept, Active])
        {
            foreach (var root in scene.Roots)
            {
                if (includeInactive || root.ActiveSelf) root.GetComponentsInChildren(found, includeInactive);
            }
        }
        return found;
    }

    /// <summary>Active roots of all loaded scenes, kept ones first.</summary>
    public static IEnumerable<SceneObject> ActiveRoots() => Kept.Roots.Concat(Active.Roots).Where(r => r.ActiveSelf);

    /// <summary>Forgets everything without a callback, for tests.</summary>
    internal static void Reset()
    {
        Unloaded = null;
        ActiveChanged = null;
        Kept = new Scene("Kept");
        Active = new Scene("");
    }

    private static T? FindIn<T>(Scene scene) where T : class
    {
        foreach (var root in scene.Roots)
        {
            if (root.ActiveSelf && root.GetComponentInChildren<T>() is { } found) return found;
        }
        return null;
    }

    private static void Raise(Action<Scene>? handlers, Scene scene)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(scene);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, scene);
            }
        }
    }
}
