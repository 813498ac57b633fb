/*
 * Times one operation of the game's rules, and turning a game state into text and back. Each of
 * the three figures opens a game of its own through OpenFullGame, which fills the state before the
 * clock starts. NoSave stands where the cloud would be, so uploads cost nothing.
 */
using AV.Q4.Server;
using AV.Q4.Server.Serialization;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Location;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Measuring;

namespace Quarry.App.Bench;

/// <summary>A player who owns much and has been everywhere: what one change of his state costs, and its text.</summary>
internal static class RulesBench
{
    /// <summary>Milliseconds a change, the text of the save included.</summary>
    public static double Operation()
    {
        using var container = OpenFullGame();
        var rules = container.Resolve<IServerApi>();
        var (here, there) = (new CellInfo { containerType = ContainerType.INVENTORY },
            new CellInfo { containerType = ContainerType.INVENTORY, cellIndex = 1 });
        // Swapping the same two cells again undoes the swap before, so the state doesn't drift
        // however many calls are made.
        return Measure.Milliseconds(() => rules.TrySwapItems(here, there), calls: 50);
    }

    /// <summary>Milliseconds for 100 KB of save text.</summary>
    public static double Write()
    {
        using var container = OpenFullGame();
        var (serializer, state) = (container.Resolve<GameStateSerializer>(), (GameState)container.Resolve<IServerApi>().gameState);
        // Scales the time to 100,000 characters, so that the figure stays comparable when the
        // state grows: 4 ms for a text of 200,000 characters count as 2 ms. The text is made once
        // more just for its length.
        return Measure.Milliseconds(() => serializer.Serialize(state), calls: 20) * 1e5 / serializer.Serialize(state).Length;
    }

    /// <summary>Milliseconds for 100 KB of save text.</summary>
    public static double Read()
    {
        using var container = OpenFullGame();
        var serializer = container.Resolve<GameStateSerializer>();
        // Made once before the measurement, so that only the reading is timed.
        var text = serializer.Serialize((GameState)container.Resolve<IServerApi>().gameState);
        return Measure.Milliseconds(() => serializer.DeserializeGameState(text), calls: 20) * 1e5 / text.Length;
    }

    private static KeelContainer OpenFullGame()
    {
        EngineParts.Start();
        Assets.AddFolder(Application.ContentPath);
        // Two containers are at work: this one holds the configs and must have them loaded before
        // the items are taken from it below, while the one returned holds the rules.
        var client = new KeelContainer();
        client.RegisterInstance<IConfigProvider>(new ConfigProvider(new ResourceSource("Configs"))).RegisterSingleton<JsonObjectReader>();
        ConfigInitializer.LoadConfigs(client);
        var container = new KeelContainer().RegisterInstance<ICloudSave>(new NoSave()).RegisterRules(client);
        var rules = container.Resolve<IServerApi>();

        var state = (GameState)rules.gameState;
        rules.SetLastVisitedLocation(1, AV.Q4.Shared.Utilities.LocationUtils.HOME_LOCATION_ID);
        // Passes 200 locations in groups of ten; location 57, for example, is entered under 57 /
        // 10 = 5.
        for (var location = 0; location < 200; location++)
            state.locationsPassing.SetLevelPassing(location / 10, location, LocationDifficultType.EASY, Time.UtcNow);
        // Offers the player one of each configured item. The results aren't looked at, so a
        // refused item doesn't stop the setup.
        foreach (var item in client.Resolve<IConfigStorage<ItemConfig>>().GetConfigs()) rules.TryReceiveItem(item, 1, ItemGatheringType.DEFAULT_ITEM);
        return container;
    }

    /// <summary>
    /// Finds no copies and drops what it is given, which keeps disk and network out of the figures.
    /// </summary>
    private sealed class NoSave : ICloudSave
    {
        public bool isInitialised => true;

        public bool TryGetData(string key, out string json) => (json = "").Length > 0;

        public Task UploadData(string key, string json) => Task.CompletedTask;

        public void KeepCopy(string key, string json) { }

        public string? FindCopy(string key) => null;
    }
}
