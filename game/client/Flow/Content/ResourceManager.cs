using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Content;

/// <summary>
/// Loads and clones by content address. What can't be had is logged and gives nothing. Objects made here give their
/// template back when they are destroyed; what was loaded is released by whoever loaded it.
/// </summary>
public interface IResourceManager
{
    /// <param name="setUp">Runs before anything on the new object wakes.</param>
    Task<SceneObject?> LoadAsyncAndInstantiate(
        string address, Vector3 position, Quaternion rotation, Action<SceneObject>? setUp = null, Transform? parent = null, bool active = true);

    Task<SceneObject?> InstantiateAsync(string address, Vector3 position, Quaternion rotation, Transform? parent = null);

    /// <summary>Only for what is on this machine already.</summary>
    SceneObject? Instantiate(string address, Vector3 position, Quaternion rotation, Transform? parent = null);

    Task<SceneObject?> InstantiateAsync(string address, Transform? parent = null);

    Task<SceneObject?> LoadTemplateAsync(string address);

    void UnloadTemplate(SceneObject template);

    /// <summary>For whoever gives the clone back himself, whatever came of it.</summary>
    Task<InstantiationHandle> InstantiateAsyncWithHandle(string address, Transform? parent = null);

    Task<T?> Load<T>(string address) where T : class;

    void Release<T>(T asset) where T : class;

    bool IsAddressExists(string address);
}

public sealed class ResourceManager : IResourceManager
{
    private static readonly ILog m_log = new Log<ResourceManager>();

    public async Task<SceneObject?> LoadAsyncAndInstantiate(
        string address, Vector3 position, Quaternion rotation, Action<SceneObject>? setUp = null, Transform? parent = null, bool active = true)
    {
        if (await LoadTemplateAsync(address) is not { } template) return null;
        return Instantiate(address, template, () => template.Clone(position, rotation, parent, made =>
        {
            setUp?.Invoke(made);
            made.SetActive(active);
        }));
    }

    public async Task<SceneObject?> InstantiateAsync(string address, Vector3 position, Quaternion rotation, Transform? parent = null) =>
        await LoadTemplateAsync(address) is { } template ? Instantiate(address, template, () => template.Clone(position, rotation, parent)) : null;

    public SceneObject? Instantiate(string address, Vector3 position, Quaternion rotation, Transform? parent = null) =>
        Assets.Load<SceneObject>(address) is { } template ? Instantiate(address, template, () => template.Clone(position, rotation, parent)) : null;

    public async Task<SceneObject?> InstantiateAsync(string address, Transform? parent = null) =>
        await LoadTemplateAsync(address) is { } template ? Instantiate(address, template, () => template.Clone(parent)) : null;

    public Task<SceneObject?> LoadTemplateAsync(string address) => Load<SceneObject>(address);

    public void UnloadTemplate(SceneObject template) => Assets.Release(template);

    public async Task<InstantiationHandle> InstantiateAsyncWithHandle(string address, Transform? parent = null) =>
        new(await InstantiateAsync(address, parent));

    public async Task<T?> Load<T>(string address) where T : class
    {
        try
        {
            var asset = await Assets.LoadAsync<T>(address);
            if (asset == null) m_log.Error($"Instance of {address} is NULL");
            return asset;
        }
        catch (BundleFetchException e)
        {
            m_log.Error($"Object {address} was not instantiated, reason {e.Message}");
            return null;
        }
    }

    public void Release<T>(T asset) where T : class => Assets.Release(asset);

    public bool IsAddressExists(string address) => Assets.Exists(address);

    private static SceneObject Instantiate(string address, SceneObject template, Func<SceneObject> clone)
    {
        try
        {
            var made = clone();
            made.AddComponent<AutoReleaser>().Init(template);
            return made;
        }
        catch
        {
            m_log.Error($"Object {address} was not instantiated");
            Assets.Release(template);
            throw;
        }
    }
}

/// <summary>A clone on loan.</summary>
/// <param name="Result">Null if there is nothing at the address.</param>
public readonly record struct InstantiationHandle(SceneObject? Result)
{
    /// <summary>Does nothing if the clone has gone with its scene.</summary>
    public void Release() => Result?.Destroy();
}

/// <summary>Gives the template's reference back when the object is destroyed.</summary>
public sealed class AutoReleaser : Component
{
    private SceneObject? m_instance;

    public void Init(SceneObject template) => m_instance = template;

    protected override void OnDestroy() => Assets.Release(m_instance);
}
