using Ambervale.Lodestar;
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;
using Newtonsoft.Json.Linq;
using R3;

namespace Quarry.Meta.Tests.Startup;

public class ConfigHelperTests : ICommandHandler
{
    private readonly Model m_model = new(((ModelFile)new ModelFile().GetDefaultData()).setupData);
    private readonly ConfigService m_configs;
    private readonly ConfigHelper m_helper;
    private readonly List<string> m_loaded = [];
    private readonly List<string> m_results = [];
    private readonly HashSet<string> m_broken = [];
    private ManifestSettingsResponse m_manifest = null!;
    private string m_bundle = "{}";

    public ConfigHelperTests()
    {
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
        m_configs = new ConfigService(Consumers.CLIENT, Compressions.GZIP, m_model);
        m_helper = new ConfigHelper(m_configs, new CommandFactory(m_model), m_model);
        m_helper.SetCommandHandler(this);
    }

    [Fact]
    public async Task Only_what_changed_is_downloaded()
    {
        var updated = 0;
        m_configs.onConfigsUpdated.Subscribe(_ => updated++);
        Serve("v1", ("colors", "a"), ("rarity", "b"));
        Assert.Equal("0 0.5 1 ok", await UpdateAll());
        Assert.Equal(["https://one/colors", "https://one/rarity"], m_loaded);
        Assert.Equal(("v1", true, false, 1), (m_configs.etag, m_configs.isAllConfigsLoaded.CurrentValue, m_configs.isUpdating.CurrentValue, updated));

        m_loaded.Clear();
        Serve("v1", ("rarity", "b"), ("colors", "a"));
        Assert.Equal("1 ok", await UpdateAll());
        Assert.Empty(m_loaded);

        Serve("v2", ("rarity", "b2"), ("domainLinks", "c"));
        Assert.Equal("0 0.5 1 ok", await UpdateAll());
        Assert.Equal(["https://one/rarity", "https://one/domainLinks"], m_loaded);
        Assert.Equal(["rarity", "domainLinks"], m_model.configManifest!.manifest!.ConvertAll(entry => entry.name));
        Assert.Equal(3, updated);

        // When a config was only removed, nothing is downloaded, but the new state is remembered.
        m_loaded.Clear();
        Serve("v3", ("rarity", "b2"));
        Assert.Equal("1 ok", await UpdateAll());
        Assert.Empty(m_loaded);
        Assert.Equal(("v3", "v3"), (m_configs.etag, m_model.configManifest.etag));
    }

    [Fact]
    public async Task After_a_failure_the_next_server_brings_the_rest()
    {
        Serve("v1", ("colors", "a"), ("rarity", "b"));
        m_broken.Add("https://one/rarity");
        Assert.Equal("0 0.5 0 CONNECTION_ERROR:Connection error while loading config rarity. Try later", await UpdateAll());
        Assert.False(m_configs.isUpdating.CurrentValue);
        m_loaded.Clear();
        Assert.Equal("0 0.5 1 ok", await UpdateAll(withManifest: false));
        Assert.Equal(["https://two/rarity"], m_loaded);
        Assert.False(m_configs.isUpdating.CurrentValue);
    }

    [Fact]
    public async Task A_new_version_whose_first_download_fails_arrives_with_the_second_try()
    {
        Serve("v1", (ConfigsNames.DOMAIN_LINKS, "a"));
        m_bundle = """{"domains": ["old"]}""";
        await UpdateAll();
        Serve("v2", (ConfigsNames.DOMAIN_LINKS, "b"));
        m_broken.Add("https://one/" + ConfigsNames.DOMAIN_LINKS);
        Assert.StartsWith("0 0 CONNECTION_ERROR", await UpdateAll());
        Assert.Equal(["old"], m_configs.GetConfig<DomainLinks>(ConfigsNames.DOMAIN_LINKS)!.domains);
        m_bundle = """{"domains": ["new"]}""";
        Assert.Equal("0 1 ok", await UpdateAll(withManifest: false));
        Assert.Equal(["new"], m_configs.GetConfig<DomainLinks>(ConfigsNames.DOMAIN_LINKS)!.domains);
    }

    [Fact]
    public async Task The_first_start_takes_everything_from_one_file_and_the_rest_one_by_one()
    {
        Serve("bundle", ("all", "x"));
        await m_helper.UpdateBundleManifest();
        var bundle = m_helper.GetManifestSettings();
        Serve("v1", (ConfigsNames.ADDRESSABLE_CATALOG_LINKS, "a"), (ConfigsNames.DOMAIN_LINKS, "b"));
        await m_helper.UpdateManifest();
        m_bundle = """{"domainLinks": {"content": {"domains": ["media"]}}, "unknown": {"content": 1}}""";
        await m_helper.UpdateAllConfigsWithBundle(bundle);
        Assert.Equal(["media"], m_configs.GetConfig<DomainLinks>(ConfigsNames.DOMAIN_LINKS)!.domains);

        m_loaded.Clear();
        await m_helper.UpdatePreInitConfigs();
        Assert.Equal(["https://one/" + ConfigsNames.ADDRESSABLE_CATALOG_LINKS], m_loaded);
    }

    [Fact]
    public async Task An_unreadable_bundle_holds_nobody_up()
    {
        Serve("v1", (ConfigsNames.ADDRESSABLE_CATALOG_LINKS, "a"), (ConfigsNames.DOMAIN_LINKS, "b"));
        await m_helper.UpdateManifest();
        m_bundle = "[1]";
        await m_helper.UpdateAllConfigsWithBundle(m_manifest);
        await m_helper.UpdatePreInitConfigs();
        Assert.Equal("https://two/domainLinks", m_loaded[^1]);
    }

    [Fact]
    public async Task Nothing_is_updated_without_a_manifest()
    {
        await Note(m_helper.UpdateAllConfigs());
        await Note(m_helper.UpdatePreInitConfigs());
        await Note(m_helper.UpdateAllConfigsWithBundle(null));
        Assert.Equal(
        [
            "CONFIGS_UPDATE_ERROR:You need load manifest before update configs",
            "CONFIGS_UPDATE_ERROR:You need load manifest before update configs",
            "CONFIGS_UPDATE_ERROR:You need load bundle manifest before update configs",
        ], m_results);
    }

    bool ICommandHandler.IsAvailable() => true;

    void ICommandHandler.HandleCommand(BaseMetaCommand _command, Action<BaseMetaCommand>? _callback)
    {
        if (_command is ManifestSettingsCommand) _command.ApplyResponse(JToken.FromObject(new { success = true, data = m_manifest }));
        else
        {
            m_loaded.Add(_command.method);
            _command.ApplyResponse(JToken.Parse(m_bundle));
            _command.commandProcessSuccess = !m_broken.Contains(_command.method);
            m_bundle = "{}";
        }
        _callback?.Invoke(_command);
    }

    private void Serve(string etag, params (string Name, string Etag)[] entries) => m_manifest = new ManifestSettingsResponse
    {
        etag = etag,
        cdnUrls = ["https://one/", "https://two/"],
        cdnUrl = "https://one/",
        manifest = [.. entries.Select(e => new Manifest { name = e.Name, key = "/" + e.Name, etag = e.Etag })],
    };

    private async Task<string> UpdateAll(bool withManifest = true)
    {
        m_results.Clear();
        if (withManifest) await m_helper.UpdateManifest();
        await Note(m_helper.UpdateAllConfigs(value => m_results.Add(value.ToString())));
        return string.Join(' ', m_results);
    }

    private async Task Note(Task update)
    {
        try
        {
            await update;
            m_results.Add("ok");
        }
        catch (MetaErrorException e)
        {
            m_results.Add($"{e.error.errorType}:{e.error.errorMessage}");
        }
    }
}
