using System.Diagnostics;
using System.Text.RegularExpressions;
using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Player;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;
using Quarry.Engine.Video;
using Quarry.Services;

namespace Quarry.Sdk.Tests.Ads;

/// <summary>From the wish for an advertisement to its end, with the real server, cache and player.</summary>
public sealed class VideoAdTests : IDisposable
{
    private readonly AdFixture m_fixture = new();
    private readonly Listener m_listener = new();

    public void Dispose() => m_fixture.Dispose();

    private string[] Heard => File.Exists(LogFile) ? [.. File.ReadAllLines(LogFile).Select(line => line.Split(' ')[^1])] : [];

    private string LogFile => Path.Combine(m_fixture.Folder, "ads.log");

    [Fact]
    public void A_video_that_ran_to_its_end_pays_and_leaves_nothing_behind()
    {
        var window = new SceneObject("Window", transform: new RectTransform()).AddComponent<Canvas>();
        window.SortingOrder = 32767;
        Time.Scale = 0;
        Load(seconds: 7);
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Last == "started REWARDED");
        AdFixture.RunUntil(() => Scenes.Find<VideoPlayer>()!.IsPlaying);
        Assert.True(SoundOutput.IsPaused);
        Assert.Equal(32766, window.SortingOrder);
        AdFixture.Run(1);
        Assert.Equal("3", Find<Label>("ad_timer_frameText").Text);
        Assert.Null(Button("ad_cancel_button"));
        AdFixture.Run(7);
        Click("ad_cancel_button");

        Assert.StartsWith("REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON StravaneSDK", m_listener.Last);
        Assert.Null(Scenes.Find<VideoPlayer>());
        Assert.False(SoundOutput.IsPaused);
        Assert.Equal(32767, window.SortingOrder);
        Assert.Empty(Directory.GetDirectories(Path.Combine(m_fixture.Folder, "avad_cache", "default", "video_cache")));
        AdFixture.RunUntil(() => Heard.Length == 8);
        string[] expected = ["win", "start", "firstQuartile", "midpoint", "thirdQuartile", "impression", "complete", "close"];
        Assert.Equal(expected.Order(), Heard.Order());
    }

    [Theory]
    [InlineData(8, "REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON StravaneSDK")]
    [InlineData(2, "started REWARDED")]
    public void Whoever_ends_the_game_on_the_last_picture_has_watched_it(float seconds, string heard)
    {
        Load(seconds: 7);
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => Scenes.Find<VideoPlayer>()!.IsPlaying);
        AdFixture.Run(seconds);
        GameLoop.Shutdown();
        Assert.StartsWith(heard, m_listener.Last);
    }

    [Fact]
    public void What_was_kept_too_long_is_replaced_before_anybody_is_offered_it()
    {
        m_fixture.OfferFilm(7);
        Start();
        var (loader, heard) = (new AdLoader(AdType.REWARDED, ""), new List<string>());
        loader.Loaded += () => heard.Add("loaded");
        loader.Expired += () => heard.Add("expired");
        loader.Load();
        AdFixture.RunUntil(() => loader.isLoaded);
        // The loader checks its advertisement now and then, and reports nothing as long as it is there.
        Time.ShiftUtc(TimeSpan.FromHours(1));
        AdFixture.Run(3);
        Assert.Equal(["loaded"], heard);
        Time.ShiftUtc(TimeSpan.FromDays(1));
        AdFixture.RunUntil(() => heard.Count == 3);
        Assert.Equal(["loaded", "expired", "loaded"], heard);
    }

    [Fact]
    public void Leaving_early_asks_first_and_costs_the_reward()
    {
        Load(seconds: 20);
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => Scenes.Find<VideoPlayer>() is { IsPlaying: true });
        AdFixture.Run(6);
        Click("ad_cancel_button");
        Assert.False(Scenes.Find<VideoPlayer>()!.IsPlaying);
        // A click beside the question doesn't close it.
        Click("ad_popup_container");
        Click("popup_continue");
        Assert.True(Scenes.Find<VideoPlayer>()!.IsPlaying);
        Click("ad_cancel_button");
        Click("popup_close");
        Assert.StartsWith("REWARDED SHOW_COMPLETE_BY_SKIP_BUTTON StravaneSDK", m_listener.Last);
        AdFixture.RunUntil(() => Heard.Contains("skip"));
    }

    /// <summary>The hub stops the game behind it, and shows films.</summary>
    [Fact]
    public void The_controls_slide_out_of_the_film_although_the_game_stands_still()
    {
        Load(seconds: 20);
        new SceneObject("Hub").AddComponent<TimeStop>();
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => Scenes.Find<VideoPlayer>() is { IsPlaying: true });
        Assert.InRange(Button("ad_sound_button")!.Transform.Position.Y, 0, Screen.Height);
        AdFixture.Run(4);
        Assert.True(Button("ad_sound_button")!.Transform.Position.Y < 0);
    }

    [Fact]
    public void A_film_that_pays_after_ten_seconds_may_be_left_after_twelve()
    {
        Load(seconds: 20);
        var record = Assert.Single(Directory.GetFiles(m_fixture.Folder, "video_data.json", SearchOption.AllDirectories));
        File.WriteAllText(record, Regex.Replace(File.ReadAllText(record), "(?<=\"m_impTimeout\":)\\d+", "10000"));
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => Scenes.Find<VideoPlayer>() is { IsPlaying: true });
        AdFixture.Run(12);
        Click("ad_cancel_button");
        Assert.StartsWith("REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON", m_listener.Last);
    }

    [Fact]
    public void The_pauses_between_vain_requests_grow()
    {
        Start();
        var (loader, times) = (new AdLoader(AdType.REWARDED, ""), new List<double>());
        loader.Failed += (_, _) => times.Add(Time.RealNow);
        loader.Load();
        AdFixture.RunUntil(() => times.Count == 4, frame: 0.1f);
        Assert.True(times[3] - times[2] > times[1] - times[0] + 2, string.Join(' ', times));

        // When the player waits for an advertisement, the loader doesn't wait for the end of its pause.
        loader.Hurry();
        AdFixture.RunUntil(() => times.Count == 5, frame: 0.1f);
        Assert.True(times[4] - times[3] < times[1] - times[0], string.Join(' ', times));
    }

    [Fact]
    public void The_controls_hide_and_a_touch_brings_them_back()
    {
        Load(seconds: 20);
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => Scenes.Find<VideoPlayer>() is { IsPlaying: true });
        var bar = (RectTransform)Find<RectTransform>("ad_botContainer");
        AdFixture.Run(3);
        Assert.True(bar.AnchorMax.Y < 0);
        Click("ad_viewport");
        AdFixture.Run(0.5f);
        Assert.Equal(0.15f, bar.AnchorMax.Y, 0.001f);
        Click("ad_pause_button");
        AdFixture.Run(4);
        Assert.Equal(0.15f, bar.AnchorMax.Y, 0.001f);
    }

    [Fact]
    public void A_folder_that_somebody_holds_costs_neither_the_film_nor_the_next_ones()
    {
        Load(seconds: 7);
        var id = Assert.Single(CacheService.avad.GetActualLoadedIds(AdType.REWARDED)).m_id;
        using (new HeldFolder(Path.GetDirectoryName(CacheService.avad.GetVideoFilePath(id))!))
        {
            AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
            AdFixture.RunUntil(() => Scenes.Find<VideoPlayer>() is { IsPlaying: true });
            AdFixture.Run(8);
            Click("ad_cancel_button");
            Assert.StartsWith("REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON", m_listener.Last);
            Assert.Null(Scenes.Find<VideoPlayer>());
            Assert.Empty(CacheService.avad.GetActualLoadedIds(AdType.REWARDED));

            Time.ShiftUtc(TimeSpan.FromDays(2));
            AdFixture.Restart();
            Start();
            AdNetworkSDK.Load(AdType.REWARDED, m_listener, null);
            AdFixture.RunUntil(() => m_listener.Last == "loaded REWARDED");
        }
        Assert.Single(CacheService.avad.GetActualLoadedIds(AdType.REWARDED));
        Assert.False(File.Exists(CacheService.avad.GetVideoFilePath(id)));
    }

    [Fact]
    public void A_damaged_film_ends_with_an_error()
    {
        Load(seconds: 7);
        var id = Assert.Single(CacheService.avad.GetActualLoadedIds(AdType.REWARDED)).m_id;
        File.WriteAllText(CacheService.avad.GetVideoFilePath(id), "RIFF and nothing more");
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Last.Contains("VIDEO_PLAYER_ERROR"));
        Assert.Null(Scenes.Find<VideoPlayer>());
    }

    [Fact]
    public void A_film_that_takes_too_long_to_begin_ends_with_one_error()
    {
        Load(seconds: 7);
        var id = Assert.Single(CacheService.avad.GetActualLoadedIds(AdType.REWARDED)).m_id;
        File.WriteAllText(CacheService.avad.GetVideoFilePath(id), "RIFF and nothing more");
        VideoAdPlayer.MostPreparation = -1;
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        VideoAdPlayer.MostPreparation = 10;
        Assert.Contains("VIDEO_PLAYER_ERROR", m_listener.Last);
        // Time for the thread that reads the film to find the damage, too. That must not be reported as a second end.
        Thread.Sleep(50);
        string[] heard = [.. m_listener.Heard];
        AdFixture.Run(1);
        Assert.Equal(heard, m_listener.Heard);
        Assert.Null(Scenes.Find<VideoPlayer>());
    }

    [Fact]
    public void Where_nobody_bids_there_is_nothing_to_show()
    {
        Start();
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, null);
        // The SDK asks a second time after five seconds before it gives up.
        AdFixture.RunUntil(() => m_listener.Heard.Count == 2, frame: 0.1f);
        Assert.Equal("REWARDED AVAILABLE_VIDEO_NOT_FOUND: Ads provider not found video for you", m_listener.Last);

        m_fixture.OfferFilm(1);
        m_fixture.Services.SetFault("media", Fault.Parse("refuse"));
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Heard.Count == 3);
        Assert.Contains("PROTOCOL_ERROR", m_listener.Last);
        Assert.Empty(CacheService.avad.Loadings[AdType.REWARDED]);
    }

    [Fact]
    public void After_a_change_of_language_the_old_film_stays_until_there_is_a_new_one()
    {
        Load(seconds: 7);
        var old = Assert.Single(CacheService.avad.GetActualLoadedIds(AdType.REWARDED));
        Localization.Language = "ru";
        Assert.Equal([old], CacheService.avad.GetActualLoadedIds(AdType.REWARDED));
        m_fixture.OfferFilm(7, "MattressRu");
        AdFixture.RunUntil(() => CacheService.avad.Loadings[AdType.REWARDED].Count == 0, frame: 0.1f);
        Assert.NotEqual(old, Assert.Single(CacheService.avad.GetActualLoadedIds(AdType.REWARDED)));
    }

    [Theory]
    [InlineData("", "Beans Doors Clock Beans")]
    [InlineData(", \"banner\": { \"ext\": { \"rewarded\": 1 } }", "Beans Slippers Doors Slippers Clock Slippers Beans")]
    public void Nobody_is_sold_the_same_film_twice_in_a_row(string page, string names)
    {
        foreach (var film in (string[])["Beans", "Doors", "Clock"]) m_fixture.OfferFilm(1, film);
        foreach (var name in names.Split(' ')) Assert.Contains($"/pixel/{name}/win", Bid(AskForFilm(page)));
    }

    [Fact]
    public void Another_evening_begins_with_another_film()
    {
        foreach (var film in (string[])["Beans", "Doors"]) m_fixture.OfferFilm(1, film);
        Assert.Contains("/pixel/Beans/win", Bid(AskForFilm("")));
        m_fixture.RestartServices();
        Assert.Contains("/pixel/Doors/win", Bid(AskForFilm("")));
    }

    [Fact]
    public void The_players_browser_finds_the_shop()
    {
        Assert.Contains("Valley Beans", Http.GetBlocking($"{m_fixture.Services.Address}shop/Beans").Text);
        Assert.Equal(404, Http.GetBlocking($"{m_fixture.Services.Address}shop/Nothing").Status);
        Assert.Equal(404, Http.GetBlocking($"{m_fixture.Services.Address}chk_app?key=1").Status);
        Assert.False(Application.OpenUrl("file:///etc/passwd"));
    }

    /// <param name="page">What is said of pages, if they are taken, too.</param>
    private static string AskForFilm(string page) =>
        $$"""{ "id": "1", "app": { "id": "quarry-hub" }, "imp": [{ "instl": 1, "video": { "ext": { "rewarded": 1 } }{{page}} }] }""";

    private static string Bid(string request) => Task.Run(() => Http.Post("https://ads.quarry.test/rtb", request)).GetAwaiter().GetResult().Text;

    private static T Find<T>(string name) where T : Component => Scenes.FindAll<T>().Single(c => c.Name == name);

    private static Button? Button(string name) => Scenes.FindAll<Button>().Find(b => b.Name == name);

    private static void Click(string name) => Button(name)!.Click();

    /// <summary>A folder in which nothing can be written or deleted, as when another program has its files open.</summary>
    private sealed class HeldFolder : IDisposable
    {
        private readonly string m_path;

        public HeldFolder(string path)
        {
            m_path = path;
            Change(UnixFileMode.None);
            Hold("+i");
        }

        public void Dispose()
        {
            Hold("-i");
            Change(UnixFileMode.UserWrite);
        }

        private void Change(UnixFileMode write)
        {
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(m_path, UnixFileMode.UserRead | UnixFileMode.UserExecute | write);
        }

        /// <summary>Locks the folder for root as well, who may write to any folder that is only write-protected.</summary>
        private void Hold(string flag)
        {
            if (!OperatingSystem.IsLinux()) return;
            using var change = Process.Start("chattr", [flag, m_path]);
            change.WaitForExit();
        }
    }

    private void Start()
    {
        AdFixture.TakeAnswers();
        AdNetworkSDK.Initialize(new AdNetworkInitParams("game"), m_listener);
        AdFixture.RunUntil(() => m_listener.Last == "ready");
    }

    private void Load(int seconds)
    {
        m_fixture.OfferFilm(seconds);
        Start();
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Last == "loaded REWARDED");
    }
}
