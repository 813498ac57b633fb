/*
 * Injects the other components of its object when it wakes, then itself, using the root container
 * that EngineStarter sets.
 */
using Quarry.Engine;

namespace KeelDI;

/// <summary>Injects the plain components of its object, which don't inject themselves.</summary>
public sealed class KeelBuilder : Component
{
    private static KeelContainer? s_rootContainer;

    public bool BuiltUp { get; private set; }

    public static void SetRootContainer(KeelContainer container) => RootContainers.Set(ref s_rootContainer, container);

    public void BuildUp()
    {
        if (BuiltUp) return;
        // Set before the work, so a nested call returns at once and a failed build-up isn't
        // repeated.
        BuiltUp = true;
        var container = RootContainers.Ensure(ref s_rootContainer);
        // Loops over a copy, so that injection may add or remove components.
        foreach (var component in Object.Components.ToArray())
        {
            if (component is not (KeelBehaviour or KeelBuilder or Quarry.Engine.Transform)) container.BuildUp(component);
        }
        container.BuildUp(this);
    }

    protected override void OnWake() => BuildUp();

    internal static void Reset() => s_rootContainer = null;
}
