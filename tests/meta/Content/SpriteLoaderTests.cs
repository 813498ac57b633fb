/*
 * Tests how pictures from the net become sprites and how their files are cached on disk. Offer
 * puts a PNG on the host and Get loads it through a service. A second service on the same data
 * folder plays the part of a restart: it knows only what SaveMetaData wrote before. The number
 * given to the service limits how many sprites it keeps.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.Meta.Tests.Content;

public sealed class SpriteLoaderTests : IDisposable
{
    private readonly MediaHost m_host = new();

    public void Dispose() => m_host.Dispose();

    /// <summary>
    /// Worked out on each use, since MediaHost changes the data path.
    /// </summary>
    private string CacheFolder => Path.Combine(Application.DataPath, "MetaLocalData", "SpriteCache");

    /// <summary>
    /// Wanted sides are multiples of 4 and at most 1024, with the proportions roughly kept. For 98
    /// × 50 the height drops to 48; the width would be 94.08 and drops to 92. A 3 × 3 picture grows
    /// to 4, since 0 would leave nothing.
    /// </summary>
    [Theory]
    [InlineData(100, 60, 100, 60)]
    [InlineData(98, 50, 92, 48)]
    [InlineData(640, 481, 636, 480)]
    [InlineData(3, 3, 4, 4)]
    [InlineData(2000, 1000, 1024, 512)]
    [InlineData(1030, 2050, 512, 1024)]
    public void Pictures_get_a_size_that_cards_can_pack(int width, int height, int wantedWidth, int wantedHeight)
    {
        Offer("picture", width, height);
        var sprite = Get(new SpriteLoaderService(2), "picture")!;
        Assert.Equal((wantedWidth, wantedHeight), (sprite.Width, sprite.Height));
    }

    [Fact]
    public void A_picture_is_fetched_once_and_survives_a_restart()
    {
        Offer("banner", 8, 8);
        var service = new SpriteLoaderService(2);
        Assert.Same(Get(service, "banner"), Get(service, "banner"));
        service.SaveMetaData();
        Assert.NotNull(Get(new SpriteLoaderService(2), "banner"));
        // One request covers all three loads: the second came from memory, the third from the
        // disk.
        Assert.Single(m_host.Requests);
        // The host's port differs between runs, so the address is replaced before comparing.
        Assert.Equal("""[{"Key":"banner","Value":{"key":"banner","url":"URL","usedByHost":false}}]""",
            File.ReadAllText(Path.Combine(CacheFolder, "SpriteCacheData")).Replace(m_host.Address + "banner", "URL"));
    }

    [Fact]
    public void What_fell_out_of_use_loses_its_file_at_the_next_start()
    {
        var service = new SpriteLoaderService(2);
        // There is room for two, so loading "host" pushes out "old".
        foreach (var name in (string[])["old", "hub", "host"])
        {
            Offer(name, 4, 4);
            Get(service, name, usedByHost: name == "host");
        }
        // Drops "hub" as well, which wasn't loaded for the host. Only "host" is left for the saved
        // list.
        service.ClearMetaSprites();
        service.SaveMetaData();
        // The new service reads the saved list and deletes the pictures that it doesn't name.
        new SpriteLoaderService(2).ClearCacheFolder();
        Assert.Equal(["host.png", "SpriteCacheData"], Directory.EnumerateFiles(CacheFolder).Select(Path.GetFileName).OrderDescending());
    }

    [Fact]
    public void Names_from_the_net_never_lead_out_of_the_folder()
    {
        Offer("picture", 4, 4);
        var service = new SpriteLoaderService(2);
        // The key would climb two folders up if it were used as a file name unchanged.
        Assert.NotNull(MediaHost.Await(service.GetSprite(new SpriteLoadData { key = "../../picture", url = m_host.Address + "picture" })));
        Assert.Single(Directory.EnumerateFiles(Application.DataPath, "*.png", SearchOption.AllDirectories), f => f.StartsWith(CacheFolder));
    }

    [Fact]
    public void A_failure_holds_nobody_up()
    {
        Offer("there", 4, 4);
        var service = new SpriteLoaderService(2);
        // Left unawaited, so that the failing request is still open when the next sprite is asked
        // for.
        var missing = service.GetSprite(new SpriteLoadData { key = "missing", url = m_host.Address + "missing" });
        Assert.NotNull(Get(service, "there"));
        Assert.Null(MediaHost.Await(missing));
        Assert.StartsWith("Tried get sprite with error: ", Assert.Single(m_host.Problems));
        // Without a url the answer is null too, and the task still completes.
        Assert.Null(MediaHost.Await(service.GetSprite(new SpriteLoadData { key = "none" })));
    }

    /// <summary>
    /// Every byte is 200, with four bytes to a pixel.
    /// </summary>
    private void Offer(string name, int width, int height) =>
        m_host.Files[name] = new Picture(width, height, [.. Enumerable.Repeat((byte)200, width * height * 4)]).ToPng();

    private Sprite? Get(SpriteLoaderService service, string name, bool usedByHost = false) =>
        MediaHost.Await(service.GetSprite(new SpriteLoadData { key = name, url = m_host.Address + name, usedByHost = usedByHost }));
}
