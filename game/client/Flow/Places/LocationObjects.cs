using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Part of an object that the game state knows: takes its looks from there when the place is entered.</summary>
public interface IRuntimeLocationObject
{
    void RestoreStateFrom(int serverId, IReadOnlyLocationState state);
}

/// <summary>The number under which the layout and the game state know this object.</summary>
public sealed class SynchronizableObjectId : Component
{
    [Authored] private int m_serverId;

    public int serverId => m_serverId;

    public void RestoreStateFrom(IReadOnlyLocationState state)
    {
        var parts = Object.Components.OfType<IRuntimeLocationObject>().ToList();
        if (parts.Count == 0) throw new InvalidOperationException("Runtime location object not found on " + Object.Name);
        foreach (var part in parts) part.RestoreStateFrom(m_serverId, state);
    }
}
