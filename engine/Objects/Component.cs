namespace Quarry.Engine;

/// <summary>
/// Everything that is attached to a <see cref="SceneObject"/>. Override only the callbacks you need:
/// a class without <see cref="OnUpdate"/> costs nothing per frame.
/// </summary>
public abstract partial class Component
{
    private bool m_enabled = true;
    private bool m_attached;
    private List<IDisposable>? m_held;

    protected Component()
    {
        Class = ComponentClass.Of(GetType());
    }

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public string Name => Object.Name;

    /// <summary>Off: no per-frame callbacks. Event handlers and tasks go on, and every method may be called.</summary>
    [Authored]
    public bool Enabled
    {
        get => m_enabled;
        set
        {
            if (m_enabled == value) return;
            m_enabled = value;
            if (Object == null || IsDestroyed) return;
            RefreshAttachment();
            if (HasWoken) RefreshRunning();
        }
    }

    public bool IsActiveAndEnabled => m_enabled && !IsDestroyed && Object is { ActiveInHierarchy: true };

    public bool IsDestroyed { get; internal set; }

    /// <summary>True once <see cref="OnWake"/> was called.</summary>
    public bool HasWoken { get; private set; }

    internal ComponentClass Class { get; }

    internal bool HasStarted { get; set; }

    /// <summary>This component's index in the lists of <see cref="Callbacks"/>, one for each phase of the frame.</summary>
    internal int[] Slots { get; } = new int[3];

    /// <summary>Between the enable and the disable callback.</summary>
    internal bool IsRunning { get; private set; }

    /// <summary>Keeps something (a subscription, an asset reference) until the component is destroyed, awake or not.</summary>
    public T Hold<T>(T held) where T : IDisposable
    {
        if (IsDestroyed) held.Dispose();
        else (m_held ??= []).Add(held);
        return held;
    }

    public T? GetComponent<T>() where T : class => Object.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        Object.GetComponentInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => Object.GetComponentInParent<T>();

    /// <summary>Removes this component alone; its object stays.</summary>
    public void Destroy() => Destruction.Request(this);

    /// <summary>Once, the first time the object is active in its hierarchy, inside the call that made it so.</summary>
    protected virtual void OnWake() { }

    protected virtual void OnEnable() { }

    /// <summary>Once, before the first update, when everything that woke together is awake.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnFixedUpdate() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    protected virtual void OnApplicationPause(bool paused) { }

    protected virtual void OnApplicationFocus(bool focused) { }

    protected virtual void OnApplicationQuit() { }

    /// <summary>
    /// For engine parts that keep lists (renderers, lights, shapes, canvases): called the moment the component takes
    /// effect, before anything wakes.
    /// </summary>
    protected internal virtual void OnAttached() { }

    /// <summary>Called the moment it ceases to take effect: disabled, deactivated or destroyed.</summary>
    protected internal virtual void OnDetached() { }

    internal void RefreshAttachment()
    {
        var attached = IsActiveAndEnabled;
        if (attached == m_attached) return;
        m_attached = attached;
        if (attached) Guarded(static c => c.OnAttached());
        else Guarded(static c => c.OnDetached());
    }

    internal void WakeAndRun()
    {
        if (IsDestroyed || !Object.ActiveInHierarchy) return;
        if (!HasWoken)
        {
            HasWoken = true;
            Guarded(static c => c.OnWake());
        }
        RefreshRunning();
    }

    internal void RefreshRunning()
    {
        if (!HasWoken) return;
        var running = IsActiveAndEnabled;
        if (running == IsRunning) return;
        IsRunning = running;
        if (running)
        {
            Callbacks.Register(this);
            Guarded(static c => c.OnEnable());
        }
        else
        {
            Callbacks.Unregister(this);
            Guarded(static c => c.OnDisable());
        }
    }

    /// <summary>The last callbacks, after the component is already gone for everyone else.</summary>
    internal void Finish(bool withDisable)
    {
        if (IsRunning)
        {
            IsRunning = false;
            Callbacks.Unregister(this);
            if (withDisable) Guarded(static c => c.OnDisable());
        }
        Routines.StopAll(this);
        if (HasWoken) Guarded(static c => c.OnDestroy());
        if (m_held == null) return;
        foreach (var held in m_held) Guarded(_ => held.Dispose());
        m_held = null;
    }

    internal void RunStart()
    {
        HasStarted = true;
        Guarded(static c => c.OnStart());
    }

    internal void RunFixedUpdate() => Guarded(static c => c.OnFixedUpdate());

    internal void RunUpdate() => Guarded(static c => c.OnUpdate());

    internal void RunLateUpdate() => Guarded(static c => c.OnLateUpdate());

    internal void RunPause(bool paused) => Guarded(paused ? static c => c.OnApplicationPause(true) : static c => c.OnApplicationPause(false));

    internal void RunFocus(bool focused) => Guarded(focused ? static c => c.OnApplicationFocus(true) : static c => c.OnApplicationFocus(false));

    internal void RunQuit() => Guarded(static c => c.OnApplicationQuit());

    /// <summary>Logs an exception of a callback, so that the frame goes on with the next one.</summary>
    private void Guarded(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
    }
}
