using AV.Q4.Client.AVMeta;
using AV.Q4.Server.MetaServerNet;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Craft;
using KeelDI;
using Quarry.App.Checking;
using Quarry.App.Publishing;
using Quarry.Engine;
using Quarry.Online.Tests;
using static Quarry.Online.Tests.ProcessMemory;

namespace Quarry.Content.Tests;

public sealed class PublisherTests : IDisposable
{
    private const int Bench = 181;

    private readonly ServicesFixture m_services = new();

    public PublisherTests()
    {
        // Preparing makes the process forget where servers are.
        m_services.Restart(meanwhile: GameCheck.Prepare);
        // What the maker works on.
        var source = Path.GetFullPath(Path.Combine(Application.ContentPath, "../../content/Configs"));
        foreach (var file in Directory.GetFiles(source, "*.json", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(Folder, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private string Folder => Path.Combine(m_services.Folder, "content", "Configs");

    public void Dispose() => m_services.Dispose();

    [Fact]
    public void What_one_version_brought_is_still_there_in_the_next()
    {
        Change("InventoryItems.json", "[", """
            [{ "id": 900, "name": "Tin", "type": "resource", "tier": 1, "title": "Wood", "description": "Wood_info",
               "icon": "Icons/Items/Wood", "dropPrefab": "Items/Wood", "meta": { "maxStackCount": 999 } },
            """);
        Change("Locations/Home.json", "\"191\"", "\"192\"");
        Publish("1.1");
        Play((configs, rules) =>
        {
            rules.SetLastVisitedLocation(1, 1);
            Assert.True(rules.gameState.GetReadOnlyHomeLocationState()!.TryGetContainer(192, out _));
            foreach (var name in (string[])["Tin", "Wood", "ScrapMetal"])
            {
                rules.TryReceiveItem(configs.Resolve<IConfigStorage<ItemConfig>>().GetConfig(name)!, 5, ItemGatheringType.DEFAULT_ITEM);
            }
        });

        Change("CraftRecipes.json", "\"name\": \"Wood\", \"count\": 3", "\"name\": \"Tin\", \"count\": 3");
        Publish("1.2");
        Play((configs, rules) =>
        {
            rules.gameState.GetReadOnlyHomeLocationState()!.TryGetCraftMachine(Bench, out IReadOnlyCraftMachine? bench);
            rules.UpgradeEntity(bench!);
            rules.StartCraft(bench!, configs.Resolve<IConfigStorage<CraftRecipeConfig>>().GetConfig("PlanksRecipe")!, 1);
            Assert.Equal(5 - 3, rules.gameState.GetAvailableItemsCount("Tin"));
        });
    }

    [Fact]
    public void Data_with_mistakes_is_not_sent()
    {
        Change("Shop.json", "Icons/", "Icons/Gone/");
        var reasons = ServicesFixture.Run(() => Publisher.Publish(Path.GetDirectoryName(Folder)!, "1.1", ServicesFixture.ApiToken));
        Assert.Contains(reasons, r => r.StartsWith("content/Configs/Shop.json(") && r.Contains("There is nothing at \"Icons/Gone/"));
        Play((_, _) => Assert.False(File.Exists(Path.Combine(Application.DataPath, "Configs", "Shop.json.txt"))));
    }

    /// <summary>Starts the game without its window, with all that the servers offer.</summary>
    private static void Play(Action<KeelContainer, IServerApi> play)
    {
        ForgetProcess();
        using var client = new KeelContainer();
        client.RegisterSingleton<AVAuth>();
        client.RegisterInstance<IConfigProvider>(new ConfigProvider(new PersistentDataSource("Configs"), new ResourceSource("Configs")));
        client.RegisterSingleton<JsonObjectReader>();
        ServicesFixture.Run(client.Resolve<AVAuth>().AuthAsync);
        using var servers = new MetaServerMain();
        servers.Init(client, useRemoteConfigs: true);
        ServicesFixture.Run(async () =>
        {
            await servers.ConnectAsync();
            await servers.UpdateConfigsAsync(null);
        });
        ConfigInitializer.LoadConfigs(client);
        play(client, servers.GetServerApi());
        // Until the save has arrived.
        for (var i = 0; i < 100; i++) GameLoop.RunFrame(0.02f);
    }

    private void Publish(string version) =>
        Assert.Null(ServicesFixture.Run(() => Publisher.Send(Folder, version, ServicesFixture.ApiToken)));

    private void Change(string file, string old, string changed)
    {
        var path = Path.Combine(Folder, file);
        var text = File.ReadAllText(path);
        var at = text.IndexOf(old, StringComparison.Ordinal);
        File.WriteAllText(path, text[..at] + changed + text[(at + old.Length)..]);
    }
}
