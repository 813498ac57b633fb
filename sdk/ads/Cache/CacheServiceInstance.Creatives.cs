using Ambervale.AdNetworkSDK.Model;
using Ambervale.AdNetworkSDK.Mraid;
using Ambervale.AdNetworkSDK.Player;

namespace Ambervale.AdNetworkSDK.Cache;

/// <summary>An advertisement that can be shown at once.</summary>
public readonly record struct CreativeCacheInfo(bool m_isMraid, string m_id);

/// <summary>
/// The advertisements that a channel keeps on disk: those that are ready, those that can be made ready, and expired ones.
/// </summary>
public sealed partial class CacheServiceInstance
{
    private const string VideoFile = "video.mp4";
    private const string VideoRecord = "video_data.json";
    private const string PageFile = "mraid.html";
    private const string PageRecord = "mraid_data.json";

    /// <summary>
    /// Advertisements shown or deleted since the program began. Their files may still be there, when the disk refuses to change them.
    /// </summary>
    private readonly HashSet<string> m_gone = [];

    /// <summary>Advertisements of one kind to keep ready. Every bid may change it.</summary>
    public int m_maxCachedVideoCount { get; private set; } = DefaultValues.CACHE_SIZE_START;

    /// <summary>The open pages by the id of their advertisement.</summary>
    public Dictionary<string, MraidController> WebViews { get; } = [];

    /// <summary>What can be shown, videos first. Deletes what is too old on the way.</summary>
    public List<CreativeCacheInfo> GetActualLoadedIds(AdType adType)
    {
        var ready = new List<CreativeCacheInfo>();
        foreach (var video in All(isMraid: false).Where(v => v.IsLoaded))
        {
            if (video.IsExpired) video.Delete();
            else if (video.AdType == adType && IsFresh(video)) ready.Add(new CreativeCacheInfo(false, video.Id));
        }
        foreach (var page in All(isMraid: true).Where(p => p.IsLoaded))
        {
            if (page.IsExpired)
            {
                page.Delete();
                if (WebViews.TryGetValue(page.Id, out var controller) && controller.DestroyByExpire()) WebViews.Remove(page.Id);
            }
            else if (page.AdType == adType && page.IsContentLoaded)
            {
                if (!WebViews.ContainsKey(page.Id)) page.ForgetContent();
                else if (IsFresh(page)) ready.Add(new CreativeCacheInfo(true, page.Id));
            }
        }
        return ready;
    }

    /// <summary>Whether there is room for one more.</summary>
    public bool CanLoadVideo(AdType adType)
    {
        var count = GetActualLoadedIds(adType).Count(c => !m_outdated.Contains(c.m_id));
        if (adType is AdType.INTERSTITIAL or AdType.REWARDED) count += Loadings[adType].Count;
        return count < m_maxCachedVideoCount;
    }

    /// <summary>A page that was kept from an earlier run and only has to be opened.</summary>
    public string? GetFreeMraidDataId(AdType adType) => All(isMraid: true)
        .Where(page => page.IsLoaded && page.AdType == adType)
        .FirstOrDefault(page => !m_gone.Contains(page.Id) && !Loadings[adType].ContainsKey(page.Id) && !WebViews.ContainsKey(page.Id))?.Id;

    public void SaveVideoData(VideoData data)
    {
        m_maxCachedVideoCount = Math.Min(data.m_cacheMax, DefaultValues.CACHE_SIZE_MAX);
        Video(data.m_id).Save(VideoRecord, data, data.m_cacheTimeout, data.m_isRewarded, isBanner: false);
    }

    public void SaveMraidData(MraidData data)
    {
        m_maxCachedVideoCount = Math.Min(data.m_cacheMax, DefaultValues.CACHE_SIZE_MAX);
        Page(data.m_id).Save(PageRecord, data, data.m_cacheTimeout, data.m_isRewarded, data.m_adType == AdType.BANNER);
    }

    public void SaveVideoCreativeFile(string id, byte[] bytes) => FileControlService.Write(GetVideoFilePath(id), bytes);

    public void SaveMraidCreative(string id, string html)
    {
        FileControlService.Write(Page(id)["Close.png"], Resources.closeMraidButton);
        FileControlService.WriteText(GetMraidFilePath(id), MraidPage.AddBridge(html));
    }

    public VideoData? GetVideoData(string id) => Video(id).Read<VideoData>(VideoRecord);

    public MraidData? GetMraidData(string id) => Page(id).Read<MraidData>(PageRecord);

    public string GetVideoFilePath(string id) => Video(id)[VideoFile];

    public string GetMraidFilePath(string id) => Page(id)[PageFile];

    /// <summary>The place for a page's bridge script. Ours stands within the page itself.</summary>
    public string GetMraidJsFilePath(string id) => Page(id)["mraid.js"];

    public void MarkAsDisplayed(string id, bool isMraid)
    {
        m_gone.Add(id);
        Creative(id, isMraid).MarkAsDisplayed();
    }

    public void MarkAsLoaded(string id, bool isMraid) => Creative(id, isMraid).MarkAsLoaded();

    public void CleanCreativeCache(string id, bool isMraid)
    {
        m_gone.Add(id);
        Creative(id, isMraid).Delete();
        WebViews.Remove(id);
    }

    /// <summary>Deletes all that the channel has stored; what can't be deleted stays.</summary>
    public void CleanAllCache()
    {
        if (Directory.Exists(Folder)) FileControlService.Try(() => Directory.Delete(Folder, recursive: true));
    }

    /// <summary>What an earlier run began and never finished.</summary>
    public void CleanAllNotFinishedLoadings() => DeleteAll(c => !c.IsLoaded);

    /// <summary>What an earlier run showed and had no time to delete.</summary>
    public void ClearAllDisplayedCreatives() => DeleteAll(c => c.IsDisplayed);

    /// <summary>No page stays open from one run to the next.</summary>
    public void ClearAllMraidContentLoadedIndicators()
    {
        foreach (var page in All(isMraid: true)) page.ForgetContent();
    }

    private bool IsFresh(CreativeFolder creative) => !creative.IsDisplayed && !m_gone.Contains(creative.Id);

    private void DeleteAll(Func<CreativeFolder, bool> condition)
    {
        foreach (var isMraid in (bool[])[false, true])
        {
            foreach (var creative in All(isMraid).Where(condition))
            {
                FinishLoading(creative.Id, isMraid, success: false);
                creative.Delete();
            }
        }
    }

    private CreativeFolder Video(string id) => Creative(id, isMraid: false);

    private CreativeFolder Page(string id) => Creative(id, isMraid: true);

    private CreativeFolder Creative(string id, bool isMraid) => new(Path.Combine(Folder, Kind(isMraid), id), isMraid);

    private List<CreativeFolder> All(bool isMraid)
    {
        var folder = Path.Combine(Folder, Kind(isMraid));
        return Directory.Exists(folder) ? [.. Directory.GetDirectories(folder).Select(path => new CreativeFolder(path, isMraid))] : [];
    }

    private static string Kind(bool isMraid) => isMraid ? "mraid_cache" : "video_cache";
}
