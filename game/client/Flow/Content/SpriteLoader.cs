/*
 * Shares loaded sprites among callers by counting the users of each address. LoadSpriteAsync
 * raises the count and UnloadSprite lowers it, so each successful load needs one unload; at zero,
 * Drop releases the asset and forgets the address. A node enters the dictionary before its load
 * ends, so callers that come meanwhile await the same task. Dispose releases what is left, and
 * after it unloading does nothing.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Content;

/// <summary>Icons by address: each is loaded once and kept for as long as anybody shows it.</summary>
public sealed class SpriteLoader : IDisposable
{
    private static readonly ILog m_log = new Log<SpriteLoader>();

    private readonly Dictionary<string, Node> m_preloadedSprites = [];
    private bool m_isDisposed;

    public async Task<Sprite?> LoadSpriteAsync(string address)
    {
        if (m_preloadedSprites.TryGetValue(address, out var node))
        {
            node.Count++;
            return await node.Loading;
        }
        node = new Node { Count = 1 };
        m_preloadedSprites[address] = node;
        node.Loading = LoadSprite(address);
        var sprite = await node.Loading;
        // A failed load is forgotten, so the next request for the address tries again.
        if (sprite == null) m_preloadedSprites.Remove(address);
        // The caller gave the sprite back while it was still loading.
        else if (node.Count <= 0) Drop(address, node);
        return sprite;
    }

    public void UnloadSprite(Sprite? sprite)
    {
        // Dispose has given the sprites back already, so a window that closes later must not
        // release them again.
        if (m_isDisposed) return;
        if (sprite == null) m_log.Warning("Trying to unload NULL sprite");
        else UnloadSprite(m_preloadedSprites.FirstOrDefault(s => s.Value.Sprite == sprite).Key ?? "");
    }

    public void UnloadSprite(string address)
    {
        if (m_isDisposed) return;
        if (!m_preloadedSprites.TryGetValue(address, out var node))
        {
            m_log.Error($"Sprite {address} is not loaded");
            return;
        }
        if (--node.Count > 0) return;
        // While the sprite is still loading there is nothing to release. The node stays, and
        // LoadSpriteAsync drops it afterwards, unless a new request has raised the count again.
        if (node.Sprite != null) Drop(address, node);
    }

    public void DumpSprites()
    {
        m_log.Info("Preloaded sprites:");
        foreach (var (address, node) in m_preloadedSprites) m_log.Info($"{address} - {node.Count}");
    }

    /// <summary>The game quits with its windows still there, so what they show is given back here.</summary>
    public void Dispose()
    {
        m_isDisposed = true;
        foreach (var (address, node) in m_preloadedSprites)
        {
            m_log.Debug($"Still loaded: {address}, refcount: {node.Count}");
            Assets.Release(node.Sprite);
        }
        m_preloadedSprites.Clear();
    }

    /// <summary>
    /// Turns a failure into null, so the shared task doesn't throw at those who await it.
    /// </summary>
    private static async Task<Sprite?> LoadSprite(string address)
    {
        try
        {
            var sprite = await Assets.LoadAsync<Sprite>(address);
            if (sprite == null) m_log.Error("Can't load sprite " + address);
            return sprite;
        }
        catch (Exception e)
        {
            m_log.Error("Exception when loading sprite " + address, e);
            return null;
        }
    }

    private void Drop(string address, Node node)
    {
        Assets.Release(node.Sprite);
        m_preloadedSprites.Remove(address);
        m_log.Info($"Sprite {address} unloaded");
    }

    private sealed class Node
    {
        public int Count { get; set; }

        public Task<Sprite?> Loading { get; set; } = Task.FromResult<Sprite?>(null);

        /// <summary>
        /// Null while the load runs and after it has failed; the check keeps Result from blocking.
        /// </summary>
        public Sprite? Sprite => Loading.IsCompletedSuccessfully ? Loading.Result : null;
    }
}
