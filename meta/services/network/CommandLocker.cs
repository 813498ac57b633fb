namespace Ambervale.Lodestar.Services.Network;

/// <summary>Gives out locks. While anybody holds one, the player isn't refreshed from the servers.</summary>
public interface ICommandLocker
{
    bool isAnyActiveLocker { get; }

    void AddLocker(string _id);

    void RemoveLocker(string _id);
}

public sealed class CommandLocker : ICommandLocker
{
    private readonly HashSet<string> m_lockers = [];

    public bool isAnyActiveLocker => m_lockers.Count > 0;

    public void AddLocker(string _id) => m_lockers.Add(_id);

    public void RemoveLocker(string _id) => m_lockers.Remove(_id);
}
