using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace KeelDI;

/// <summary>
/// Base of the game's scene components: injected before its own waking code runs. Override <see cref="OnCreated"/>
/// to wake.
/// </summary>
public abstract class KeelBehaviour : Component
{
    private static KeelContainer? s_rootContainer;

    /// <summary>True once injection has begun, also if it failed: it isn't tried again.</summary>
    public bool BuiltUp { get; private set; }

    public static void SetRootContainer(KeelContainer container) => RootContainers.Set(ref s_rootContainer, container);

    public void BuildUp()
    {
        if (BuiltUp) return;
        BuiltUp = true;
        RootContainers.Ensure(ref s_rootContainer).BuildUp(this);
    }

    protected sealed override void OnWake()
    {
        BuildUp();
        OnCreated();
    }

    /// <summary>Once, the first time the object is active, with every dependency in place.</summary>
    protected virtual void OnCreated() { }

    internal static void Reset() => s_rootContainer = null;
}

/// <summary>Injects the plain components of its object, which don't inject themselves.</summary>
public sealed class KeelBuilder : Component
{
    private static KeelContainer? s_rootContainer;

    public bool BuiltUp { get; private set; }

    public static void SetRootContainer(KeelContainer container) => RootContainers.Set(ref s_rootContainer, container);

    public void BuildUp()
    {
        if (BuiltUp) return;
        BuiltUp = true;
        var container = RootContainers.Ensure(ref s_rootContainer);
        foreach (var component in Object.Components.ToArray())
        {
            if (component is not (KeelBehaviour or KeelBuilder or Quarry.Engine.Transform)) container.BuildUp(component);
        }
        container.BuildUp(this);
    }

    protected override void OnWake() => BuildUp();

    internal static void Reset() => s_rootContainer = null;
}

/// <summary>Base of what plays on a timeline and needs dependencies.</summary>
public abstract class KeelPlayableBehaviour : PlayableBehaviour
{
    private static KeelContainer? s_rootContainer;

    public bool BuiltUp { get; private set; }

    public static void SetRootContainer(KeelContainer container) => RootContainers.Set(ref s_rootContainer, container);

    /// <summary>Called by the timeline when it makes the playable, long after the boot scene made the container.</summary>
    public override void OnPlayableCreate()
    {
        if (BuiltUp) return;
        BuiltUp = true;
        (s_rootContainer ?? throw new ContainerException("Root container is not set")).BuildUp(this);
    }

    internal static void Reset() => s_rootContainer = null;
}

internal static class RootContainers
{
    public static void Set(ref KeelContainer? root, KeelContainer container)
    {
        if (root != null) throw new ContainerException("Root container already set");
        root = container;
    }

    public static KeelContainer Ensure(ref KeelContainer? root)
    {
        // The first component to wake may come before the starter: then it is the one to set everything up.
        if (root == null) ((IInternalContainerBuilder)EngineStarter.Instance).CreateRootContainer();
        return root!;
    }
}
