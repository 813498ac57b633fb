/*
 * Plays the clicker through a signed-in HubSession, from single taps to collected rewards. The
 * constructor builds the view model on the session's model and queue, taps once too early and only
 * then delivers the configs that the tests need. Taps are handled at once, but answers from the
 * server arrive only while the session runs frames, so tests wait with Run or Await before they
 * look at experience, level or rewards.
 */
using System.Numerics;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

/// <summary>The first level takes 30 taps, and has a reward half way.</summary>
public sealed class ClickerViewModelTests : IDisposable
{
    private readonly HubSession m_hub = new();
    private readonly CombineSubscriptionService m_gates = new();
    private readonly ClickerViewModel m_clicker;
    private int m_counted;

    public ClickerViewModelTests()
    {
        var configs = new ConfigService("", "", m_hub.Model);
        m_clicker = new ClickerViewModel(m_hub.Model, m_hub.Factory, m_hub.Queue, configs, m_hub, m_gates, m_hub);
        m_clicker.onClickHandledCommand.Subscribe(_ => m_counted++);
        // Before the level config has arrived a tap must not count, so this has to stay ahead of
        // FinishUpdating.
        Tap(1);
        Assert.Equal(0, m_counted);
        // The levels come from the hub's own file, while the batch size is fixed here at 10, which
        // the tap counts below rely on.
        configs.FinishUpdating(new ManifestSettingsResponse
        {
            manifest =
            [
                new Manifest { name = "clickerLevels", json = File.ReadAllText(Path.Combine(HubFiles.Folder, "Configs", "clickerLevels.json")) },
                new Manifest { name = "clickerSettingsUI", json = """{"v1": {"clicksToSyncCount": 10} }""" },
            ],
        });
    }

    public void Dispose() => m_hub.Dispose();

    [Fact]
    public void Taps_go_out_in_tens_and_the_rest_when_asked_for()
    {
        // Nine taps are one short of a batch, so the queue is still free. Four more make 13: the
        // tenth sends ten, and three stay unsynced.
        Tap(9);
        Assert.True(m_hub.Queue.IsAvailable());
        Tap(4);
        m_hub.Run(() => m_clicker.currentExp.CurrentValue > 0);
        Assert.Equal((10, 3), (m_clicker.currentExp.CurrentValue, m_clicker.unsyncedClickCount.CurrentValue));
        // An explicit sync does not wait for a full batch. It sends the three left over, and 10 +
        // 3 gives 13.
        m_clicker.syncCommand.Execute();
        m_hub.Run(() => m_clicker.unsyncedClickCount.CurrentValue == 0);
        Assert.Equal(13, m_clicker.currentExp.CurrentValue);
    }

    [Fact]
    public void Collecting_sends_what_is_left_and_brings_everything_at_once()
    {
        var counters = new List<int>();
        m_gates.CombinedProperty(m_hub.Model.currencies["tickets"], "CAN_CHANGE_TICKETS_COUNT", true).Subscribe(c => counters.Add(c!.amount ?? 0));
        var seenOnArrival = 0;
        m_clicker.onRewardsReceivedCommand.Subscribe(_ => seenOnArrival = counters.Count);
        // The level is full after 30 taps, so the other five are not handled.
        Tap(35);
        Assert.Equal(30, m_counted);

        var (_, value) = m_hub.Await(() => m_clicker.collectRewardsCommand.Execute(), m_clicker.onRewardsReceivedCommand.Select(r => (object?)r));
        Assert.True(((List<RewardEntity>)value!).Count >= 2);
        Assert.Equal((1, 0, ClickerLevelState.NOT_AVAILABLE), (m_clicker.level.CurrentValue, m_clicker.currentExp.CurrentValue, m_clicker.levelState.CurrentValue));
        // The order matters: both marks are reported as completed before either is reported as
        // claimed.
        Assert.Equal(["100% of level 0 completed", "50% of level 0 completed", "50% of level 0 claimed", "100% of level 0 claimed"], m_hub.Reports.Where(r => r.Contains("% of level")));
        // The view that shows the rewards may hold the counters back. Without one they go on at once.
        Assert.Equal(1, seenOnArrival);
        Assert.True(counters[^1] > counters[0]);

        var known = counters.Count;
        // There is no reward left to collect, so nothing may wait for one.
        m_clicker.collectRewardsCommand.Execute();
        // Twenty frames of 0.05 make one second of game time, in which a wrongly started second
        // collection could still move the counter or raise a popup.
        for (var i = 0; i < 20; i++) GameLoop.RunFrame(0.05f);
        Assert.Equal(known, counters.Count);
        Assert.Empty(m_hub.ErrorPopups);
    }

    [Fact]
    public void The_strongest_buff_counts_and_ends_with_its_item()
    {
        // Two braces in a row would end a hole in a $$ string, so the closing braces of the JSON
        // are kept apart.
        m_hub.Model.UpdateCoreModel(Core.Hub.Read($$"""
            {"buffs": {"map": {"property__generatorClickExpX2": "1", "property__generatorClickExpX4": "1"} },
             "items": {"map": {"a": {"cId": "buff__clickerX4", "type": "buff", "rarity": "", "killTime": {{m_hub.Model.serverTime.Value + 60}} } } } }
            """));
        m_clicker.refreshClickerMultiplier.Execute();
        Assert.Equal((ClickerBuffMultiplier.X4, m_hub.Model.serverTime.Value + 60), (m_clicker.clickerBuffMultiplier.Value, m_clicker.clickerBuffKillTime.Value));
        // No refresh is asked for this time: the emptied buff map alone has to bring back X1 and
        // an end time of 0.
        m_hub.Model.UpdateCoreModel(Core.Hub.Read("""{"buffs": {"map": {} } }"""));
        Assert.Equal((ClickerBuffMultiplier.X1, 0), (m_clicker.clickerBuffMultiplier.Value, m_clicker.clickerBuffKillTime.Value));
    }

    private void Tap(int count)
    {
        for (var i = 0; i < count; i++) m_clicker.clickCommand.Execute(Vector3.Zero);
    }
}
