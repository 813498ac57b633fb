using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Hides its object at once: for notes and guides that only help to build a scene.</summary>
public sealed class HideInProduction : Component
{
    protected override void OnWake() => Object.SetActive(false);
}
