using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>Hands every question to whoever loads that type.</summary>
public sealed class FetchService : IFetchService
{
    private readonly OrderedDictionary<Type, IFetchService> m_fetchHelpers = [];

    public IFetchService AddFetchHelper(Type type, IFetchService fetcher)
    {
        m_fetchHelpers[type] = fetcher;
        return this;
    }

    public async Task FetchResources(bool isEnable)
    {
        StopWatchService.StartRegister("Main FetchResources async");
        foreach (var fetcher in m_fetchHelpers.Values.ToArray()) await fetcher.FetchResources(isEnable);
        StopWatchService.StopRegister("Main FetchResources async");
    }

    public void ReleaseResources(bool isEnable)
    {
        foreach (var fetcher in m_fetchHelpers.Values) fetcher.ReleaseResources(isEnable);
    }

    public void ReleaseResources(string address, Type type) => Find(type)?.ReleaseResources(address, type);

    public object? GetResource(string address, Type type) => Find(type)?.GetResource(address, type);

    public Task<object?> LoadResource(string address, Type type) => Find(type)?.LoadResource(address, type) ?? Task.FromResult<object?>(null);

    public bool IsResourceReady(string address, Type type) => Find(type)?.IsResourceReady(address, type) == true;

    private IFetchService? Find(Type type)
    {
        if (m_fetchHelpers.TryGetValue(type, out var fetcher)) return fetcher;
        LogService.LogError("Fetcher for _type doesnt exist", "FETCHSERVICE");
        return null;
    }
}
