using Ambervale.Lodestar.Helpers.Utilities;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Net;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>Loads one picture after the other, and remembers those that were used last.</summary>
public sealed class SpriteLoaderService : ISpriteLoaderService
{
    private const int MAX_LOAD_TRY_COUNT = 3;
    private const int MAX_UNUSED_RUNS = 3;
    private const string PREFIX = nameof(SpriteLoaderService);

    private readonly SpriteFiles m_files = new(Path.Combine(Application.DataPath, FolderNames.DATA_FOLDER_NAME, FolderNames.SPRITE_CASH_FOLDER));
    private readonly LruCache<string, SpriteLoadData> m_spriteFileCache;
    private readonly LruCache<string, Sprite> m_spriteCache;
    private readonly TaskSemaphore m_taskSemaphore = new(1);

    public SpriteLoaderService(int capacity)
    {
        var stored = m_files.ReadIndex();
        foreach (var (_, data) in stored) data.IncreaseLaunchCountWithoutAccess();
        m_spriteFileCache = new LruCache<string, SpriteLoadData>(capacity, stored);
        m_spriteCache = new LruCache<string, Sprite>(capacity);
    }

    public async Task<Sprite?> GetSprite(SpriteLoadData data)
    {
        if (string.IsNullOrEmpty(data.key) || string.IsNullOrEmpty(data.url)) return null;
        await m_taskSemaphore.WaitAsync();
        try
        {
            return await Find(m_spriteFileCache.TryGet(data.key, out var known) ? known : data);
        }
        catch (Exception e)
        {
            LogService.LogError("Tried get sprite with error: " + e.Message, PREFIX);
            return null;
        }
        finally
        {
            m_taskSemaphore.Release();
        }
    }

    public void ClearCacheFolder()
    {
        if (!m_files.Exist) return;
        foreach (var (key, data) in m_spriteFileCache.values.ToArray())
        {
            if (data.m_launchCountWithoutAccess > MAX_UNUSED_RUNS && data.m_expireTime < Time.UtcNow.ToLocalTime()) m_spriteFileCache.Remove(key);
        }
        m_files.DeleteAllBut(m_spriteFileCache.values.Select(v => v.Key));
        m_spriteFileCache.onCacheChanged += SaveMetaData;
    }

    public void SaveMetaData()
    {
        try
        {
            m_files.WriteIndex(m_spriteFileCache.GetSerializedData());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogService.LogError("Cant save sprite metadata. " + e.Message, PREFIX);
        }
    }

    public void ClearMetaSprites()
    {
        foreach (var (key, data) in m_spriteFileCache.values.ToArray())
        {
            if (data.usedByHost) continue;
            m_spriteFileCache.Remove(key);
            m_spriteCache.Remove(key);
        }
    }

    private async Task<Sprite?> Find(SpriteLoadData data)
    {
        data.MakeAccess();
        if (!m_spriteCache.TryGet(data.key, out var sprite))
        {
            var stored = await Unpack(() => m_files.Read(data.key));
            if (stored != null) LogService.LogMessage($"Load {data.key} from cache", PREFIX);
            if ((stored ?? await Load(data)) is not { } picture)
            {
                m_spriteFileCache.Remove(data.key);
                return null;
            }
            sprite = new Sprite(picture, data.key);
            m_spriteCache.Add(data.key, sprite);
        }
        m_spriteFileCache.Add(data.key, data);
        return sprite;
    }

    private async Task<Picture?> Load(SpriteLoadData data)
    {
        for (var number = 1; number <= MAX_LOAD_TRY_COUNT; number++)
        {
            if (await Download(data) is { } picture) return picture;
            await Wait.RealSeconds(1 << (number + 2));
        }
        LogService.LogError($"Cant load {data.key} from cdn", PREFIX);
        return null;
    }

    /// <summary>None when what arrived is no picture. Throws when nothing arrived: trying again at once wouldn't help.</summary>
    private async Task<Picture?> Download(SpriteLoadData data)
    {
        // Addresses may name the usual host, though another one may be nearer.
        var url = data.url.Replace(AddressableData.DEFAULT_MEDIA_DOMAIN, "{0}").Replace("{0}", CdnStaticService.CurrentCdnDomain);
        LogService.LogMessage($"Try load {data.key} from url {url}", PREFIX);
        var reply = await Http.Get(url);
        if (!reply.IsSuccess) throw new IOException(reply.Error);
        return await Unpack(() =>
        {
            var picture = Picture.Decode(reply.Body);
            if (picture != null) m_files.Write(data.key, picture);
            return picture;
        });
    }

    /// <summary>Unpacking, packing and scaling a picture take longer than a frame, so other threads do that.</summary>
    private static Task<Picture?> Unpack(Func<Picture?> read) =>
        BackgroundWork.Run(() => Task.FromResult(read() is { } picture ? SpriteSize.Fit(picture) : null));
}
