using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>Loads and keeps everything of one type.</summary>
public class FetchHelper<T>(IConfigService configService, IAddressableService addressableService) : IFetchService where T : class
{
    private readonly Dictionary<string, AssetLoadResult<T>> m_loadResults = [];
    private readonly Dictionary<string, Task<object?>> m_activeLoadings = [];
    private readonly HashSet<string> m_onInitLoadedKeys = [];
    private readonly HashSet<string> m_onEnableLoadedKeys = [];

    protected IConfigService configService { get; } = configService;

    protected IAddressableService addressableService { get; } = addressableService;

    /// <summary>What couldn't be loaded ahead isn't tried again until its group is released.</summary>
    protected virtual bool keepsFailures => true;

    public IFetchService AddFetchHelper(Type type, IFetchService fetcher) => this;

    public async Task FetchResources(bool isEnable)
    {
        if (configService.GetConfig<FetchConfig>(ConfigsNames.FETCH) is not { } config) return;
        var watch = $"FetchResources <{typeof(T).FullName}> async";
        StopWatchService.StartRegister(watch);
        await Fetch(isEnable ? config.enablePreload : config.initPreload, isEnable);
        LogService.LogMessage("Fetched list:\n" + string.Join('\n', m_loadResults.Keys), nameof(FetchHelper<>));
        StopWatchService.StopRegister(watch);
    }

    public void ReleaseResources(bool isEnable)
    {
        var group = isEnable ? m_onEnableLoadedKeys : m_onInitLoadedKeys;
        foreach (var address in group) ReleaseResources(address, typeof(T));
        LogService.LogMessage("Released list:\n" + string.Join('\n', group), nameof(FetchHelper<>));
        group.Clear();
    }

    public void ReleaseResources(string address, Type type)
    {
        if (m_loadResults.Remove(address, out var result)) Assets.Release(result.m_object);
    }

    public object? GetResource(string address, Type type) => m_loadResults.GetValueOrDefault(address)?.m_object;

    public bool IsResourceReady(string address, Type type) => m_loadResults.ContainsKey(address);

    public async Task<object?> LoadResource(string address, Type type)
    {
        if (m_loadResults.ContainsKey(address)) return GetResource(address, type);
        if (m_activeLoadings.TryGetValue(address, out var loading)) return await loading;
        try
        {
            return await (m_activeLoadings[address] = Load(address));
        }
        finally
        {
            m_activeLoadings.Remove(address);
        }
    }

    protected virtual Task Fetch(IReadOnlyList<string> keys, bool isEnable) => FetchAll(keys, isEnable, static _ => { });

    /// <summary>Called when something was loaded because somebody asked for it.</summary>
    protected virtual void OnLoadedOnDemand(T asset) { }

    protected async Task FetchAll(IReadOnlyList<string> keys, bool isEnable, Action<T> loaded)
    {
        var locations = await addressableService.LoadLocations(keys, typeof(T));
        foreach (var address in locations.m_locations ?? [])
        {
            Join(address, isEnable);
            if (m_loadResults.ContainsKey(address)) continue;
            if ((await LoadAsset(address)).m_object is { } asset) loaded(asset);
            else if (!keepsFailures) m_loadResults.Remove(address);
        }
    }

    private async Task<object?> Load(string address)
    {
        var asset = (await LoadAsset(address)).m_object;
        m_onEnableLoadedKeys.Add(address);
        if (asset != null) OnLoadedOnDemand(asset);
        return asset;
    }

    private async Task<AssetLoadResult<T>> LoadAsset(string address)
    {
        var result = await addressableService.LoadAsset<T>(address);
        if (!result.m_success) LogService.LogWarning($"Cant load {address} because {result.m_error}", nameof(FetchHelper<>));
        // Failures are remembered, too, so that whoever asks again is answered at once.
        return m_loadResults[address] = result;
    }

    /// <summary>What the start-up loaded stays when the hub closes.</summary>
    private void Join(string address, bool isEnable)
    {
        if (!isEnable)
        {
            m_onInitLoadedKeys.Add(address);
            m_onEnableLoadedKeys.Remove(address);
        }
        else if (!m_onInitLoadedKeys.Contains(address))
        {
            m_onEnableLoadedKeys.Add(address);
        }
    }
}
