using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Model;
using Quarry.Engine;

namespace Quarry.Sdk.Tests.Ads;

public sealed class CacheTests : IDisposable
{
    private readonly AdFixture m_fixture = new();

    public void Dispose() => m_fixture.Dispose();

    private static CacheServiceInstance Cache => CacheService.avad;

    [Fact]
    public void What_is_ready_stays_so_until_it_is_shown_or_too_old()
    {
        Add("a", AdType.REWARDED);
        Add("b", AdType.INTERSTITIAL);
        Add("c", AdType.REWARDED, isLoaded: false);
        AdFixture.Restart();
        Assert.Equal(["a"], Ready(AdType.REWARDED));
        Assert.Equal(["b"], Ready(AdType.INTERSTITIAL));
        Assert.Empty(CacheService.meta.GetActualLoadedIds(AdType.REWARDED));
        Cache.MarkAsDisplayed("b", isMraid: false);
        Assert.Empty(Ready(AdType.INTERSTITIAL));

        Cache.CleanAllNotFinishedLoadings();
        Cache.ClearAllDisplayedCreatives();
        Assert.Equal(["a"], Folders());
        Time.ShiftUtc(TimeSpan.FromSeconds(61));
        Assert.Empty(Ready(AdType.BANNER));
        Assert.Empty(Folders());
    }

    [Theory]
    [InlineData(2, AdType.REWARDED, false)]
    [InlineData(3, AdType.REWARDED, true)]
    [InlineData(25, AdType.REWARDED, true)]
    [InlineData(2, AdType.INTERSTITIAL, true)]
    public void There_is_room_for_as_many_as_the_last_bid_allows(int most, AdType adType, bool hasRoom)
    {
        Add("a", AdType.REWARDED, cacheMax: most);
        Cache.Loadings[AdType.REWARDED].Add("b", new AdNetworkConnectorLoadListener());
        Assert.Equal(hasRoom, Cache.CanLoadVideo(adType));
        Assert.True(Cache.m_maxCachedVideoCount <= 10);
    }

    [Fact]
    public void A_channel_can_forget_everything_it_stored()
    {
        Add("a", AdType.REWARDED);
        Cache.AddDeferredPixel("https://a");
        CacheService.meta.SaveVideoData(new VideoData { m_id = "b" });
        Cache.CleanAllCache();
        Cache.CleanAllCache();
        Assert.Empty(Ready(AdType.REWARDED));
        Assert.Empty(Cache.GetDeferredPixels().m_pixels);
        Assert.NotNull(CacheService.meta.GetVideoData("b"));
        Assert.Equal(Path.GetDirectoryName(Cache.GetMraidFilePath("a")), Path.GetDirectoryName(Cache.GetMraidJsFilePath("a")));
    }

    [Fact]
    public void Damaged_files_cost_no_more_than_their_advertisement()
    {
        Add("a", AdType.REWARDED);
        var folder = Path.GetDirectoryName(Cache.GetVideoFilePath("a"))!;
        File.WriteAllText(Path.Combine(folder, "video_data.json"), "{");
        Assert.Null(Cache.GetVideoData("a"));
        File.WriteAllText(Path.Combine(folder, "expired_token"), "tomorrow");
        Assert.Empty(Ready(AdType.REWARDED));
    }

    private static void Add(string id, AdType adType, bool isLoaded = true, int cacheMax = 3)
    {
        Cache.SaveVideoData(new VideoData { m_id = id, m_adType = adType, m_isRewarded = adType == AdType.REWARDED, m_cacheTimeout = 60, m_cacheMax = cacheMax });
        if (isLoaded) Cache.MarkAsLoaded(id, isMraid: false);
    }

    private static IEnumerable<string> Ready(AdType adType) => Cache.GetActualLoadedIds(adType).Select(c => c.m_id);

    private static IEnumerable<string?> Folders() => Directory.GetDirectories(Path.GetDirectoryName(Path.GetDirectoryName(Cache.GetVideoFilePath("a")))!).Select(Path.GetFileName);
}
