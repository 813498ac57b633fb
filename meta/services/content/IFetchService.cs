namespace Ambervale.Lodestar.Services.Content;

/// <summary>
/// Loaded content by address and type. What the "fetch" config names is there ahead of time: one group from the start-up on,
/// the other while the hub is open.
/// </summary>
public interface IFetchService
{
    /// <summary>Says who loads a type; a later one takes its place.</summary>
    IFetchService AddFetchHelper(Type type, IFetchService fetcher);

    /// <param name="isEnable">The group of the open hub, else that of the start-up.</param>
    Task FetchResources(bool isEnable);

    void ReleaseResources(bool isEnable);

    void ReleaseResources(string address, Type type);

    /// <summary>What is there already; never loads.</summary>
    object? GetResource(string address, Type type);

    /// <summary>Loads what isn't there. It stays until the hub closes.</summary>
    Task<object?> LoadResource(string address, Type type);

    /// <summary>True as well when loading it failed: asking again wouldn't help.</summary>
    bool IsResourceReady(string address, Type type);
}
