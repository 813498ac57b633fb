using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Net;
using R3;

namespace Ambervale.Lodestar.Services.Content;

public sealed class AddressableService : IAddressableService
{
    private const string PREFIX = nameof(AddressableService);
    private const int MaxTries = 3;
    private const double SecondsBetweenTries = 5;

    private static readonly DependencyLoadResult s_canceled = new(false, "Canceled");

    private readonly ReactiveProperty<AddressableLoadQueueInfo?> m_currentAddressableLoadQueueInfo = new(null);
    private readonly ReactiveProperty<long> m_currentAddressablesSize = new(0);
    private readonly ReactiveProperty<long> m_sizeDownloadedAddressable = new(0);
    private string m_catalogFolder = "";
    private string? m_fetchedCatalog;
    private Catalog? m_catalog;

    public ReadOnlyReactiveProperty<AddressableLoadQueueInfo?> currentAddressableLoadQueueInfo => m_currentAddressableLoadQueueInfo;

    /// <summary>Bytes that the latest question for a size found missing.</summary>
    public ReadOnlyReactiveProperty<long> currentAddressablesSize => m_currentAddressablesSize;

    /// <summary>Bytes received by the present try.</summary>
    public ReadOnlyReactiveProperty<long> sizeDownloadedAddressable => m_sizeDownloadedAddressable;

    /// <summary>Room for what is fetched.</summary>
    public Func<long> FreeSpace { get; init; } = static () => Application.FreeSpace;

    public async Task<string?> LoadCatalog(string link, CancellationToken token = default)
    {
        LogService.LogMessage("Try to load from link " + link, PREFIX);
        try
        {
            var reply = await Http.Get(link, seconds: 10, token: token);
            if (reply.IsSuccess)
            {
                // The bundles lie beside their catalog.
                m_catalogFolder = link[..(link.LastIndexOf('/') + 1)];
                return m_fetchedCatalog = reply.Text;
            }
            LogService.LogError(
                reply.Status > 0
                    ? $"Cant load catalog by {link} because request was canceled or not success with status {reply.Status}"
                    : $"Cant load catalog by {link} because of error: {reply.Error}",
                PREFIX);
        }
        catch (OperationCanceledException e)
        {
            LogService.LogError($"Cant load catalog by {link} because of error: {e.Message}", PREFIX);
        }
        return null;
    }

    public async Task<CatalogAddResult> AddCatalog(string path, string prefix)
    {
        try
        {
            // The fetched text comes first: where the disk refuses to store it, the file is missing or old.
            var catalog = Catalog.Read(m_fetchedCatalog ?? await File.ReadAllTextAsync(path));
            catalog.Location = m_catalogFolder;
            // A start that is tried again brings the same catalog again.
            if (m_catalog != null) Assets.Remove(m_catalog);
            Assets.Add(m_catalog = catalog);
            return new CatalogAddResult(true, null);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            LogService.LogError("Can not add catalog.\n" + e.Message, PREFIX);
            return new CatalogAddResult(false, e.Message);
        }
    }

    public Task<long> GetDownloadSizeForAdressables(IReadOnlyList<string> keys) =>
        Task.FromResult(m_currentAddressablesSize.Value = Assets.DownloadSize(keys));

    public async Task<DependencyLoadResult> LoadDependency(IReadOnlyList<string> keys, Action<float>? progress = null,
        CancellationToken token = default)
    {
        for (var number = 1; ; number++)
        {
            // Counts real time, since the host may have stopped the game's.
            if (number > 1) await Wait.RealSeconds(number * SecondsBetweenTries, token: token);
            LogService.LogMessage($"Try №{number} to load dependency", PREFIX);
            var result = await TryLoadDependency(keys, progress, token);
            if (result.m_success || number == MaxTries) return result;
            if (token.IsCancellationRequested) return s_canceled;
        }
    }

    /// <summary>One try, key after key.</summary>
    public async Task<DependencyLoadResult> TryLoadDependency(IReadOnlyList<string> keys, Action<float>? progress = null,
        CancellationToken token = default)
    {
        long received = 0;
        for (var i = 0; i < keys.Count; i++)
        {
            if (token.IsCancellationRequested) return s_canceled;
            var (key, size) = (keys[i], Assets.DownloadSize(keys[i]));
            if (size < 1)
            {
                LogService.LogMessage($"{key} not need updates", PREFIX);
                continue;
            }
            try
            {
                if (FreeSpace() < size)
                {
                    LogService.LogError($"Dont have enough space to download {key}", PREFIX);
                    return new DependencyLoadResult(false, "Dont have enough space");
                }
                LogService.LogMessage($"{key} need updates for {size} bytes", PREFIX);
                await Assets.Download([key], (done, all) => Report(done, all, i)).WaitAsync(token);
            }
            catch (OperationCanceledException)
            {
                return s_canceled;
            }
            catch (Exception e)
            {
                LogService.LogError($"{key} updated with {(e is BundleFetchException ? "error:" : "exception.")}\n{e.Message}", PREFIX);
                return new DependencyLoadResult(false, e.Message);
            }
            LogService.LogMessage($"{key} updated successfully", PREFIX);
            m_sizeDownloadedAddressable.Value = received += size;
        }
        if (token.IsCancellationRequested) return s_canceled;
        progress?.Invoke(1);
        return new DependencyLoadResult(true, null);

        void Report(long done, long all, int index)
        {
            if (token.IsCancellationRequested) return;
            m_sizeDownloadedAddressable.Value = received + done;
            progress?.Invoke(((float)done / all + index) / keys.Count);
        }
    }

    public async Task LoadDependenciesQueue(IReadOnlyList<string> keys, CancellationToken token = default)
    {
        if (m_currentAddressableLoadQueueInfo.Value is { isFinished.CurrentValue: false })
        {
            LogService.LogError("Can not load dependencies queue because it is not empty", PREFIX);
            return;
        }
        var queue = new AddressableLoadQueueInfo(keys);
        // Whoever shows the queue writes the first size down at once.
        if (keys.Count > 0) queue.SetupDependencyInfo(0);
        m_currentAddressableLoadQueueInfo.Value = queue;
        try
        {
            for (var i = 0; i < keys.Count; i++)
            {
                queue.SetupDependencyInfo(i);
                // What fails is fetched when somebody needs it; the others go on.
                await LoadDependency([keys[i]], queue.UpdateCurrentDependencyProgress, token);
            }
        }
        finally
        {
            queue.Finish();
        }
    }

    public Task<LocationLoadResult> LoadLocations(IEnumerable<string> keys, Type type)
    {
        var found = Assets.Locate(keys, type);
        return Task.FromResult(found.Count > 0 ? new LocationLoadResult(true, null, found) : new LocationLoadResult(false, "NO CONTENT", null));
    }

    public async Task<AssetLoadResult<T>> LoadAsset<T>(string key) where T : class
    {
        try
        {
            var asset = await Assets.LoadAsync<T>(key);
            return asset != null ? new AssetLoadResult<T>(true, null, asset) : new AssetLoadResult<T>(false, "NO CONTENT", null);
        }
        catch (BundleFetchException e)
        {
            return new AssetLoadResult<T>(false, e.Message, null);
        }
    }
}
