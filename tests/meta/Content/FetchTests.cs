/*
 * Tests how the fetch service loads, shares and releases resources by group. The constructor
 * registers a catalog with three one-letter texts from one local bundle, feeds in a config that
 * names the labels to preload, and adds a helper for TextAsset. Fetch and LoadResource then bring
 * texts in, GetResource looks at what is there without loading, and ReleaseResources lets them go.
 */
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Content;

public sealed class FetchTests : IDisposable
{
    private static readonly Type s_text = typeof(TextAsset);

    private readonly ConfigService m_configs = new("", "", Core.Hub.CreateModel());
    private readonly MediaHost m_host = new();
    private readonly IFetchService m_service;

    public FetchTests()
    {
        // The addresses of all bundles lead to one local file.
        File.WriteAllText(Path.Combine(m_host.Folder.FullName, "all"), "abc");
        // Offset and length cut one letter each out of "abc": A is "a", B is "b" and C is "c". C
        // has no label, so no preload reaches it.
        AssetInfo[] assets = [new("A", ".txt", "All", 0, 1, ["early"]), new("B", ".txt", "All", 1, 1, ["late"]), new("C", ".txt", "All", 2, 1, [])];
        Assets.Add(new Catalog("Hub", [new BundleInfo("All", "all", 3, new string('0', 64), false, [])], assets) { Location = m_host.Folder.FullName });
        m_configs.FinishPreUpdating(new ManifestSettingsResponse
        {
            manifest = [new Manifest { name = "fetch", json = """{"initPreload": ["early"], "enablePreload": ["early", "late"]}""" }],
        });
        m_service = new FetchService().AddFetchHelper(s_text, new FetchHelper<TextAsset>(m_configs, new AddressableService()));
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void What_the_config_names_is_there_for_as_long_as_its_group()
    {
        // With false only "initPreload" is loaded, so B is still missing; with true
        // "enablePreload" follows.
        Fetch(isEnable: false);
        Assert.Equal(("a", null), (Text("A"), Text("B")));
        Fetch(isEnable: true);
        Assert.Equal("c", ((TextAsset?)MediaHost.Await(m_service.LoadResource("C", s_text)))!.Text);
        m_service.ReleaseResources(true);
        // Releasing with true drops B and the singly loaded C but keeps A, although "early" stands
        // in both lists. Releasing with false then drops A.
        Assert.Equal(("a", null, null), (Text("A"), Text("B"), Text("C")));
        m_service.ReleaseResources(false);
        Assert.Null(Text("A"));
        Assert.Empty(m_host.Problems);
    }

    [Fact]
    public void Two_who_ask_at_once_share_what_is_loaded()
    {
        // Both calls are made before a frame runs, so the second finds the first under way.
        var (one, other) = (m_service.LoadResource("B", s_text), m_service.LoadResource("B", s_text));
        Assert.Same(MediaHost.Await(one), MediaHost.Await(other));
        // One reference for two callers: the second joined the load and took no reference of its
        // own.
        Assert.Equal(1, Assets.ReferencesTo(m_service.GetResource("B", s_text)!));
    }

    [Fact]
    public void A_failure_is_an_answer_until_it_is_released()
    {
        Assert.Null(MediaHost.Await(m_service.LoadResource("D", s_text)));
        Assert.Null(MediaHost.Await(m_service.LoadResource("D", s_text)));
        Assert.True(m_service.IsResourceReady("D", s_text));
        // Two requests but one message, so the second was answered from the remembered failure.
        Assert.Equal(["Cant load D because NO CONTENT"], m_host.Problems);
        m_service.ReleaseResources(true);
        Assert.False(m_service.IsResourceReady("D", s_text));
        // No helper was added for this type, which gives null and a logged problem, not an
        // exception.
        Assert.Null(m_service.GetResource("D", typeof(SceneObject)));
        Assert.Equal("Fetcher for _type doesnt exist", m_host.Problems[^1]);
    }

    /// <summary>
    /// The continuation gives the plain task a result, as Await requires.
    /// </summary>
    private void Fetch(bool isEnable) => MediaHost.Await(m_service.FetchResources(isEnable).ContinueWith(_ => true, TaskContinuationOptions.ExecuteSynchronously));

    private string? Text(string address) => ((TextAsset?)m_service.GetResource(address, s_text))?.Text;
}
