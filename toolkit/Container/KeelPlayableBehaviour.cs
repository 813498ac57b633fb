using Quarry.Engine.Timelines;

namespace KeelDI;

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
