/*
 * Tests the content service against a local MediaHost, from reading a catalog to fetching the
 * bundles it lists. AddCatalog must come before any fetch: it puts bundles and catalog on the
 * host, downloads the catalog and registers the saved copy. Tests then remove files, limit the
 * free space or start a queue, and compare results, requests and logged problems. A registered
 * catalog is visible to other service instances too, which the test about free space relies on.
 */
using System.Security.Cryptography;
using System.Text;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using R3;

namespace Quarry.Meta.Tests.Content;

public sealed class AddressableServiceTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in order, so the host has reset the game loop and set the data folder
    /// before the service is created.
    /// </summary>
    private readonly MediaHost m_host = new();
    private readonly AddressableService m_service = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void What_a_catalog_lists_is_fetched_from_beside_it()
    {
        AddCatalog(("Sign", "The road is closed."), ("Note", "Gone fishing."));
        // The two texts have 19 and 13 bytes, together 32. "texts" is the label that both assets
        // carry, not an address.
        Assert.Equal(32, MediaHost.Await(m_service.GetDownloadSizeForAdressables(["texts"])));
        Assert.Equal(["Sign", "Note"], MediaHost.Await(m_service.LoadLocations(["texts"], typeof(TextAsset))).m_locations);
        // The label exists, but none of its assets is of this type.
        Assert.Equal("NO CONTENT", MediaHost.Await(m_service.LoadLocations(["texts"], typeof(SceneObject))).m_error);

        var progress = new List<float>();
        Assert.True(MediaHost.Await(m_service.LoadDependency(["Sign", "Note"], progress.Add)).m_success);
        Assert.Equal(1, progress[^1]);
        // A list equal to its sorted self never falls, so progress may not jump back.
        Assert.Equal(progress.Order(), progress);
        Assert.Equal(32, m_service.sizeDownloadedAddressable.CurrentValue);
        Assert.Equal("Gone fishing.", MediaHost.Await(m_service.LoadAsset<TextAsset>("Note")).m_object!.Text);
        // The bundles are kept now, so nothing is left to download.
        Assert.Equal(0, MediaHost.Await(m_service.GetDownloadSizeForAdressables(["texts"])));
        Assert.Empty(m_host.Problems);
    }

    [Fact]
    public void A_host_without_the_catalog_gives_none()
    {
        Assert.Null(MediaHost.Await(m_service.LoadCatalog(m_host.Address + "other.json")));
        Assert.Equal([$"Cant load catalog by {m_host.Address}other.json because request was canceled or not success with status 404"], m_host.Problems);
    }

    [Fact]
    public void A_damaged_catalog_is_refused()
    {
        // A lone brace is incomplete JSON, which the service has to answer with a failed result
        // and not with an exception.
        File.WriteAllText(Path.Combine(m_host.Folder.FullName, "catalog.json"), "{");
        Assert.False(MediaHost.Await(m_service.AddCatalog(Path.Combine(m_host.Folder.FullName, "catalog.json"), "_meta")).m_success);
    }

    [Fact]
    public void What_cant_be_fetched_is_tried_three_times()
    {
        AddCatalog(("Sign", "The road is closed."));
        // The catalog is already registered and still lists the bundle, so the service asks for it
        // and gets a 404.
        m_host.Files.Remove("Sign.bundle");
        // Drops the request for the catalog, so that only the tries are counted.
        m_host.Requests.Clear();
        // Together the tries are 25 seconds apart.
        Assert.False(MediaHost.Await(m_service.LoadDependency(["Sign"]), frame: 0.1f).m_success);
        Assert.Equal(3, m_host.Requests.Count);
    }

    [Fact]
    public void Nothing_is_fetched_that_has_no_room()
    {
        AddCatalog(("Sign", "The road is closed."));
        // One byte less than the 19 that the bundle needs.
        var full = new AddressableService { FreeSpace = () => 18 };
        Assert.Equal("Dont have enough space", MediaHost.Await(full.TryLoadDependency(["Sign"])).m_error);
        // The queue behind it goes on.
        var gone = new AddressableService { FreeSpace = () => throw new IOException("No such disk") };
        // An exception from the space check becomes the error of the result and doesn't escape
        // through the task.
        Assert.Equal("No such disk", MediaHost.Await(gone.TryLoadDependency(["Sign"])).m_error);
    }

    [Fact]
    public void The_queue_goes_on_past_what_cant_be_fetched()
    {
        AddCatalog(("Sign", "The road is closed."), ("Note", "Gone fishing."));
        m_host.Files.Remove("Sign.bundle");
        long? shownSize = null;
        using var viewer = m_service.currentAddressableLoadQueueInfo.Subscribe(shown => shownSize = shown?.currentDependencySize.CurrentValue);
        // Isn't awaited, so the queue is still busy when the next call comes and is turned away.
        var loading = m_service.LoadDependenciesQueue(["Sign", "Note"]);
        m_service.LoadDependenciesQueue(["Note"]);
        Assert.Equal("Can not load dependencies queue because it is not empty", m_host.Problems[^1]);

        // No frame has run yet, but the viewer already sees the size of the first entry.
        Assert.Equal(19, shownSize);
        var queue = m_service.currentAddressableLoadQueueInfo.CurrentValue!;
        // The continuation turns a plain task into one with a result, which Await needs. It also
        // completes if the queue's task fails, so the assertions below decide.
        MediaHost.Await(loading.ContinueWith(_ => true, TaskContinuationOptions.ExecuteSynchronously), frame: 0.1f);
        // The index counts from zero: the queue got past the missing Sign to Note with its 13
        // bytes, and finished.
        Assert.Equal((1, 13, true), (queue.currentDependencyIndex.CurrentValue, queue.currentDependencySize.CurrentValue, queue.isFinished.CurrentValue));
        Assert.Equal(0, Assets.DownloadSize("Note"));
    }

    /// <summary>Each text lies in a bundle of its own.</summary>
    private void AddCatalog(params (string Address, string Text)[] texts)
    {
        var bundles = new List<BundleInfo>();
        foreach (var (address, text) in texts)
        {
            var data = Encoding.UTF8.GetBytes(text);
            m_host.Files[address + ".bundle"] = data;
            // Size and hash are taken from the real bytes, so a served bundle matches what the
            // catalog says about it.
            bundles.Add(new BundleInfo(address, address + ".bundle", data.Length, Convert.ToHexStringLower(SHA256.HashData(data)), true, []));
        }
        // Every asset starts at offset 0 and fills its whole bundle.
        var assets = bundles.Select(b => new AssetInfo(b.Name, ".txt", b.Name, 0, (int)b.Size, ["texts"]));
        m_host.Files["catalog.json"] = Encoding.UTF8.GetBytes(new Catalog("Hub", [.. bundles], [.. assets]).Write());

        var path = Path.Combine(m_host.Folder.FullName, "catalog.json");
        // LoadCatalog returns the catalog's text, and AddCatalog reads it from a file, so it is
        // stored in between.
        File.WriteAllText(path, MediaHost.Await(m_service.LoadCatalog(m_host.Address + "catalog.json")));
        Assert.True(MediaHost.Await(m_service.AddCatalog(path, "_meta")).m_success);
    }
}
