using AV.Q4.Client.Core.UI;
using AV.Q4.Client.Signals;
using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using Keel.UI;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Client.Tests.Hud;

/// <summary>The cards that say what was found.</summary>
public class FindsTests
{
    private readonly Yard m_yard = new();
    private readonly Access m_game;
    private readonly ContainerPanel m_panel;

    public FindsTests()
    {
        var scene = new SceneReader("Finds").ReadScene("""
            <scene name="Finds">
              <object name="Cards" rect="fill"><Canvas/><WindowCanvas/><use template="Ui/Windows/ContainerPanel"/></object>
            </scene>
            """);
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        m_game = new SceneObject("Access").AddComponent<Access>();
        m_panel = Scenes.Find<ContainerPanel>()!;
        m_yard.Run(0.2f);
    }

    [Fact]
    public void A_find_stays_shorter_while_another_waits()
    {
        Find("Wood");
        Find("Cloth");
        var first = SecondsUntil(() => m_panel.IsOpened()) + SecondsUntil(() => !m_panel.IsOpened());
        SecondsUntil(() => m_panel.IsOpened());
        var last = SecondsUntil(() => !m_panel.IsOpened());
        Assert.InRange(first, 1, 2.2f);
        Assert.InRange(last, 2.8f, 4);
    }

    [Fact]
    public void What_was_found_elsewhere_is_no_news()
    {
        Find("Wood");
        Find("Cloth");
        m_yard.Run(0.6f);
        Assert.True(m_panel.IsOpened());
        m_game.Signals.Fire(new BeforeLocationUnload());
        m_yard.Run(0.6f);
        Assert.False(m_panel.IsOpened());
        m_yard.Run(1, () => Assert.False(m_panel.IsOpened()));
    }

    [Theory]
    [InlineData(true, "found")]
    [InlineData(false, "found_for_home")]
    public void What_the_place_itself_needs_doesnt_wait_at_home(bool isNeededHere, string title)
    {
        ((GameState)m_game.State).currentLocationId = 2;
        m_panel.OpenAsync(new LocationItem(1, [m_game.Items.GetConfig("ForemansKey")!], isNeededHere));
        m_yard.Run(0.6f);
        Assert.Equal(new LocalizedString("UI", title).ToString(), m_panel.Object.FindChild("Title")!.GetComponent<Label>()!.Text);
    }

    /// <summary>He hears of it while he can still throw something away.</summary>
    [Fact]
    public void A_find_that_would_fit_alone_is_marked_when_the_others_leave_no_room()
    {
        var state = (GameState)m_game.State;
        state.currentLocationId = 2;
        var (gloves, cloth, tape) = (m_game.Items.GetConfig("Gloves_02")!, m_game.Items.GetConfig("Cloth")!, m_game.Items.GetConfig("Tape")!);
        m_game.Rules.TryReceiveItem(gloves, state.inventory.FindEmptyCells().Count() - 1, ItemGatheringType.DEFAULT_ITEM);
        state.rewards.containersRewards[cloth.serverId] = state.rewards.containersRewards[tape.serverId] = 1;
        m_panel.OpenAsync(new Dictionary<int, int> { [tape.serverId] = 1 });
        m_yard.Run(0.6f);
        Assert.Equal(new LocalizedString("UI", "found_without_room").ToString(), m_panel.Object.FindChild("Title")!.GetComponent<Label>()!.Text);
    }

    private void Find(string item) => m_panel.OpenAsync(m_game.Items.GetConfig(item)!, 2);

    private float SecondsUntil(Func<bool> condition)
    {
        var seconds = 0f;
        for (; seconds < 8 && !condition(); seconds += Yard.Frame) m_yard.Run(Yard.Frame);
        return seconds;
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public ISignalSender Signals { get; private set; } = null!;
        [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;
        [Dependency] public IReadOnlyGameState State { get; private set; } = null!;
        [Dependency] public IServerApi Rules { get; private set; } = null!;
    }
}
