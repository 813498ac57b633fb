using Quarry.Engine;

namespace KeelDI;

public interface ILifeTimeManager
{
    void Add(IDisposable disposable, LifeTime lifeTime);
}

/// <summary>Disposes what was handed over: with its scene, with the container, or never.</summary>
internal sealed class LifeTimeManager : ILifeTimeManager
{
    // The groups in the order in which they were made; they are disposed in the same order.
    private readonly List<(int SceneHandle, List<IDisposable> Disposables)> m_scenes = [];
    private readonly List<IDisposable> m_global = [];

    public LifeTimeManager() => Scenes.Unloaded += OnSceneUnloaded;

    public void Add(IDisposable disposable, LifeTime lifeTime)
    {
        if (lifeTime == LifeTime.Global) m_global.Add(disposable);
        else if (lifeTime == LifeTime.Scene) GroupOf(Scenes.Active).Add(disposable);
    }

    public void DisposeAll()
    {
        var scenes = m_scenes.ToArray();
        var global = m_global.ToArray();
        m_scenes.Clear();
        m_global.Clear();
        foreach (var (_, disposables) in scenes) Dispose(disposables);
        Dispose(global);
    }

    private List<IDisposable> GroupOf(Scene scene)
    {
        var known = m_scenes.Find(s => s.SceneHandle == scene.Handle);
        if (known.Disposables == null) m_scenes.Add(known = (scene.Handle, []));
        return known.Disposables;
    }

    private void OnSceneUnloaded(Scene scene)
    {
        DILog.Log($"[LifetimeManager] Scene unloaded: {scene.Name} ({scene.Handle})");
        var at = m_scenes.FindIndex(s => s.SceneHandle == scene.Handle);
        if (at < 0) return;
        var disposables = m_scenes[at].Disposables;
        m_scenes.RemoveAt(at);
        Dispose(disposables);
    }

    private static void Dispose(IEnumerable<IDisposable> disposables)
    {
        foreach (var disposable in disposables.ToArray())
        {
            try
            {
                disposable.Dispose();
            }
            catch (Exception e)
            {
                // The other objects must be disposed even if this one fails.
                DILog.LogError($"Exception in Dispose: {e}");
            }
        }
    }
}
