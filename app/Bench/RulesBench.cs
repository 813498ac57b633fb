using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Location;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Measuring;

namespace Quarry.App.Bench;

/// <summary>One change of a player who owns much and has been everywhere, the text of his save included.</summary>
internal static class RulesBench
{
    public static double Operation()
    {
        EngineParts.Start();
        Assets.AddFolder(Application.ContentPath);
        var client = new KeelContainer();
        client.RegisterInstance<IConfigProvider>(new ConfigProvider(new ResourceSource("Configs"))).RegisterSingleton<JsonObjectReader>();
        ConfigInitializer.LoadConfigs(client);
        using var container = new KeelContainer().RegisterInstance<ICloudSave>(new NoSave()).RegisterRules(client);
        var rules = container.Resolve<IServerApi>();

        var state = (GameState)rules.gameState;
        rules.SetLastVisitedLocation(1, AV.Q4.Shared.Utilities.LocationUtils.HOME_LOCATION_ID);
        for (var location = 0; location < 200; location++) state.locationsPassing.SetLevelPassing(location / 10, location, LocationDifficultType.EASY, Time.UtcNow);
        foreach (var item in client.Resolve<IConfigStorage<ItemConfig>>().GetConfigs()) rules.TryReceiveItem(item, 1, ItemGatheringType.DEFAULT_ITEM);

        var (here, there) = (new CellInfo { containerType = ContainerType.INVENTORY }, new CellInfo { containerType = ContainerType.INVENTORY, cellIndex = 1 });
        return Measure.Milliseconds(() => rules.TrySwapItems(here, there), calls: 50);
    }

    private sealed class NoSave : ICloudSave
    {
        public bool isInitialised => true;

        public bool TryGetData(string key, out string json) => (json = "").Length > 0;

        public Task UploadData(string key, string json) => Task.CompletedTask;
    }
}
