namespace AV.Q4.Client.Core;

/// <summary>Part of an object that the game state knows: takes its looks from there when the place is entered.</summary>
public interface IRuntimeLocationObject
{
    void RestoreStateFrom(int serverId, IReadOnlyLocationState state);
}

/// <summary>Can be put back to what the layout says.</summary>
public interface IRestorableLocationObject
{
    void RestoreDefaults(int serverId);
}
