using R3;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>
/// The hub's way to its content on the net. Keys are addresses or labels. Failures come back as results and as lines in the
/// log, never as exceptions.
/// </summary>
public interface IAddressableService
{
    /// <summary>What is fetched in the background; none before the first time.</summary>
    ReadOnlyReactiveProperty<AddressableLoadQueueInfo?> currentAddressableLoadQueueInfo { get; }

    /// <summary>Makes a stored catalog known.</summary>
    Task<CatalogAddResult> AddCatalog(string path, string prefix);

    /// <summary>Bytes still to be fetched.</summary>
    Task<long> GetDownloadSizeForAdressables(IReadOnlyList<string> keys);

    /// <summary>Fetches what the keys need, with three tries.</summary>
    /// <param name="progress">0 to 1 over all keys.</param>
    Task<DependencyLoadResult> LoadDependency(IReadOnlyList<string> keys, Action<float>? progress = null, CancellationToken token = default);

    /// <summary>Fetches key after key in the background, one queue at a time.</summary>
    Task LoadDependenciesQueue(IReadOnlyList<string> keys, CancellationToken token = default);

    /// <summary>Addresses of everything of a type behind any of the keys.</summary>
    Task<LocationLoadResult> LoadLocations(IEnumerable<string> keys, Type type);

    Task<AssetLoadResult<T>> LoadAsset<T>(string key) where T : class;

    /// <summary>The text of a catalog on the net, or none.</summary>
    Task<string?> LoadCatalog(string link, CancellationToken token = default);
}

public sealed record CatalogAddResult(bool m_success, string? m_error);

public sealed record DependencyLoadResult(bool m_success, string? m_error);

public sealed record LocationLoadResult(bool m_success, string? m_error, IReadOnlyList<string>? m_locations);

public sealed record AssetLoadResult<T>(bool m_success, string? m_error, T? m_object) where T : class;
