using Quarry.Engine;

namespace KeelDI;

/// <summary>
/// Base of the game's scene components: injected before its own waking code runs. Override <see cref="OnCreated"/>
/// to wake.
/// </summary>
public abstract class KeelBehaviour : Component
{
    private static KeelContainer? s_rootContainer;

    /// <summary>True once injection has begun. If it fails, it isn't tried again.</summary>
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
