using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

public enum DoorBehaviourType
{
    SCRIPTED,
    TIMELINE,
}

/// <summary>How a leaf moves.</summary>
public abstract class BaseDoorBehaviour : IAuthoredRecord, IDisposable
{
    public abstract DoorBehaviourType type { get; }

    public abstract void Awake(Door parent);

    public abstract void Open();

    public abstract void Close();

    public abstract void Dispose();

    public override string ToString() => type.ToString();
}
