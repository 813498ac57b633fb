namespace Quarry.Engine;

/// <summary>The roots that were loaded together. Name and handle stay readable after the scene is gone.</summary>
public sealed class Scene
{
    private static int s_lastHandle;

    private readonly List<SceneObject> m_roots = [];

    internal Scene(string name)
    {
        Name = name;
        Handle = ++s_lastHandle;
    }

    public string Name { get; }

    public int Handle { get; }

    public bool IsLoaded { get; internal set; } = true;

    public IReadOnlyList<SceneObject> Roots => m_roots;

    /// <summary>Brings a root (a template so far, or a root of another scene) into this scene; it wakes inside this call.</summary>
    public void Add(SceneObject root)
    {
        if (root.RootScene == this) return;
        Attach(root);
        root.RefreshActive();
    }

    internal void Attach(SceneObject root)
    {
        root.RootScene?.Detach(root);
        root.RootScene = this;
        m_roots.Add(root);
    }

    internal void Detach(SceneObject root)
    {
        m_roots.Remove(root);
        root.RootScene = null;
    }

    internal void MoveRoot(SceneObject root, int index)
    {
        m_roots.Remove(root);
        m_roots.Insert(Math.Clamp(index, 0, m_roots.Count), root);
    }

    public override string ToString() => Name;
}
