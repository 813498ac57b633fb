using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>What is drawn of a usable object.</summary>
public interface IInteractiveObjectView
{
    IInteractiveObject interactiveObject { get; }

    /// <summary>With the number of parts of each.</summary>
    IReadOnlyDictionary<Renderer, int> renderers { get; }

    float highlightDistance { get; }
}

public interface IInteractiveOutlineRegistry
{
    void RegisterInteractiveObjectView(IInteractiveObjectView view);

    void UnregisterInteractiveObjectView(IInteractiveObjectView view);
}

public interface IInteractiveOutlineProvider
{
    /// <summary>The one that would be used now.</summary>
    IInteractiveObjectView? GetCurrentObject();

    IEnumerable<IInteractiveObjectView> GetNearestObjects();
}

/// <summary>A sign above a usable object.</summary>
public interface IInteractiveIndicator
{
    void SetTarget(IInteractiveObject? target);

    void UpdateInteractionProgress(float progress);
}
