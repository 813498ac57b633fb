using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Startup;

public class HubAnalyticsTests
{
    private readonly Model m_model = new(((ModelFile)new ModelFile().GetDefaultData()).setupData);

    public HubAnalyticsTests()
    {
        GameLoop.Reset();
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
    }

    [Fact]
    public void Milestones_are_told_once_in_a_lifetime()
    {
        var sender = new AfStandaloneService(m_model);
        for (var i = 0; i < 6; i++) sender.AdsWatched("", "", "", "");
        foreach (var level in new[] { 3, 2, 2 }) sender.ProfileLevelUp(level);
        // One that the player never was in counts as finished from the beginning.
        sender.TutorialStatePassed("finish", "base");
        Assert.DoesNotContain("tutorial", m_model.afSentEvents);
        sender.TutorialStatePassed("merge", "a");
        sender.TutorialStatePassed("finish", "a");
        sender.TutorialStatePassed("finish", "b");
        sender.HostProjectStateChanged("quarry", HostGameAnalyticsAction.OPEN);
        sender.HostProjectStateChanged("avMetaGame", HostGameAnalyticsAction.INSTALL);
        Assert.Equal(["ads_05", "level_up_02", "tutorial"], m_model.afSentEvents);
        Assert.Equal(6, m_model.afAdsViewedCount.Value);
        sender.HostProjectStateChanged("quarry", HostGameAnalyticsAction.COLLECT_REWARD);
        Assert.Equal("app_click_first", m_model.afSentEvents[^1]);
    }

    [Fact]
    public void The_whole_is_ready_when_its_last_sender_is()
    {
        var library = new DmpAnalyticsService("quarry", "p", true, m_model, new ConfigService("", "", m_model));
        var all = new AnalyticsService([library, new AfStandaloneService(m_model)]);
        Assert.False(all.isAnalyticsReady.CurrentValue);
        library.SetReady();
        Assert.True(all.isAnalyticsReady.CurrentValue);
    }
}
