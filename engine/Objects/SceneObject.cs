namespace Quarry.Engine;

/// <summary>
/// A named node of a scene: a transform, children and components. It is live while its root belongs to a scene;
/// outside of any scene it is a template, on which nothing ever wakes.
/// </summary>
public sealed partial class SceneObject
{
    private static readonly Stack<List<Component>> s_spareLists = new();
    private static int s_lastId;

    private readonly List<Component> m_components = [];
    private bool m_activeSelf = true;
    private int m_layer;

    /// <summary>A live object: below the parent, or a root of the active scene.</summary>
    public SceneObject(string name, Transform? parent = null, Transform? transform = null)
        : this(name, transform)
    {
        if (parent != null) Transform.SetParent(parent, keepWorld: false);
        else Scenes.Active.Add(this);
    }

    private SceneObject(string name, Transform? transform)
    {
        Id = ++s_lastId;
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Object = this;
        m_components.Add(Transform);
    }

    /// <summary>
    /// Makes an object outside of every scene, on which no callbacks run. Build it up, then clone it or add it to a
    /// scene.
    /// </summary>
    public static SceneObject CreateTemplate(string name, Transform? transform = null) => new(name, transform);

    public int Id { get; }

    public string Name { get; set; }

    public Transform Transform { get; }

    public SceneObject? Parent => Transform.Parent?.Object;

    public IReadOnlyList<Transform> Children => Transform.Children;

    public IReadOnlyList<Component> Components => m_components;

    /// <summary>The scene of the root, or null for templates.</summary>
    public Scene? Scene => Transform.Root.Object.RootScene;

    public bool IsDestroyed { get; internal set; }

    public bool ActiveSelf => m_activeSelf;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>A root that outlives scene loads, with everything below it.</summary>
    public bool IsKept => Transform.Root.Object.RootScene == Scenes.Kept;

    /// <summary>Number of the layer that cameras and ray casts choose by, see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => m_layer;
        set => m_layer = value & 31;
    }

    /// <summary>Names from the root down, joined by "/".</summary>
    public string Path => Transform.Parent is { } parent ? parent.Object.Path + "/" + Name : Name;

    internal Scene? RootScene { get; set; }

    /// <summary>Counts how often the object became active, so that a disabled component can find out later that it did.</summary>
    internal int Activations { get; private set; }

    public void SetActive(bool active)
    {
        if (m_activeSelf == active) return;
        m_activeSelf = active;
        RefreshActive();
    }

    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        foreach (var child in Children) child.Object.SetLayerRecursively(layer);
    }

    /// <summary>Authored wish of a root to outlive scene loads, fulfilled when it comes into a scene.</summary>
    public bool KeepOnLoad { get; set; }

    /// <summary>Makes this object's root outlive all scene loads.</summary>
    public void Keep() => Scenes.Kept.Add(Transform.Root.Object);

    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    public Component AddComponent(Type type) => AddComponent((Component)Activator.CreateInstance(type)!);

    /// <summary>Removes the object with everything below it: gone at once, its last callbacks run at the end of the frame.</summary>
    public void Destroy() => Destruction.Request(this);

    internal Component AddComponent(Component component)
    {
        if (component is Transform) throw new ArgumentException("An object has exactly one transform, given when it is made.");
        component.Object = this;
        m_components.Add(component);
        component.RefreshAttachment();
        component.WakeAndRun();
        return component;
    }

    internal void RemoveComponent(Component component) => m_components.Remove(component);

    /// <summary>After a change of parent or activity: updates which objects below this one are active, and runs their callbacks.</summary>
    internal void RefreshActive() => RefreshActiveTogether(this);

    /// <summary>The same for several roots at once. All are active before the first callback runs.</summary>
    internal static void RefreshActiveTogether(params ReadOnlySpan<SceneObject> roots)
    {
        // Callbacks may switch other objects and so call this method again, which then needs a list of its own. The lists are reused.
        var changed = s_spareLists.Count > 0 ? s_spareLists.Pop() : [];
        RefreshActiveTogether(roots, changed);
        changed.Clear();
        s_spareLists.Push(changed);
    }

    private static void RefreshActiveTogether(ReadOnlySpan<SceneObject> roots, List<Component> changed)
    {
        foreach (var root in roots)
        {
            var active = root.ComputeActive();
            if (active != root.ActiveInHierarchy) root.SetActiveFlags(active, changed);
        }
        if (changed.Count == 0) return;
        foreach (var component in changed) component.RefreshAttachment();
        ComponentClass.SortByOrder(changed);
        foreach (var component in changed)
        {
            if (component.IsDestroyed) continue;
            if (component.Object.ActiveInHierarchy)
            {
                component.WakeAndRun();
            }
            else
            {
                component.RefreshRunning();
                Routines.StopAll(component);
            }
        }
    }

    private bool ComputeActive() =>
        m_activeSelf && !IsDestroyed && (Transform.Parent is { } parent ? parent.Object.ActiveInHierarchy : RootScene != null);

    private void SetActiveFlags(bool active, List<Component> changed)
    {
        ActiveInHierarchy = active;
        if (active) Activations++;
        changed.AddRange(m_components);
        for (var i = 0; i < Children.Count; i++)
        {
            var child = Children[i].Object;
            var childActive = active && child.m_activeSelf;
            if (childActive != child.ActiveInHierarchy) child.SetActiveFlags(childActive, changed);
        }
    }

    public override string ToString() => Name;
}
