using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Gets the catalog of the hub's content from the first domain that answers, and whatever the screens need.</summary>
public sealed class HLoadAddressableForPreInit(InitChainProgressController progress) : InitHandler(progress)
{
    private const string STAGE = "PRE_INIT_ADDRESSABLE";

    public override string handlerId => "LOAD_ADDRESSABLE_FOR_PRE_INIT";

    protected override AVMetaErrorType errorType => AVMetaErrorType.ADDRESSABLE_ERROR;

    protected override string? stageId => null;

    protected override async Task Work(InitialisationData data)
    {
        var domains = data.m_configService.GetConfig<DomainLinks>(ConfigsNames.DOMAIN_LINKS)?.domains
            ?? throw new InvalidOperationException("Cannot load domain links");
        var catalog = await LoadCatalog(data, FindLink(data), domains);
        data.m_fileService.SaveDataInFile(catalog, AddressableData.CATALOG_NAME, false);
        var added = await data.m_addressableService.AddCatalog(
            Path.Combine(data.m_fileService.dataFolder, AddressableData.CATALOG_NAME), AddressableData.ASSETS_SUFFIX);
        if (!added.m_success) throw new InvalidOperationException("Cant add catalog.\n" + added.m_error);

        List<string> labels = [AddressableData.PRE_INIT_LABEL];
        await data.m_addressableService.GetDownloadSizeForAdressables(labels);
        var loaded = await data.m_addressableService.LoadDependency(labels, value => ReportProgress(STAGE, value));
        if (!loaded.m_success) throw new InvalidOperationException("Cant load dependency.\n" + loaded.m_error);
    }

    private static string FindLink(InitialisationData data)
    {
        var versions = data.m_configService.GetConfig<Dictionary<string, Dictionary<string, string>>>(ConfigsNames.ADDRESSABLE_CATALOG_LINKS);
        if (versions?.GetValueOrDefault(data.m_metaVersion) is not { } links)
            throw new InvalidOperationException("Cant find addressable catalog link for current META version " + data.m_metaVersion);
        var link = CatalogLinks.FindCurrentCatalogLink(links, Application.EngineVersion);
        if (string.IsNullOrEmpty(link))
            throw new InvalidOperationException("Cant find addressable catalog link for current ENGINE version " + Application.EngineVersion);
        // An old link names the domain itself; any other can take its place.
        return link.Replace(AddressableData.DEFAULT_MEDIA_DOMAIN, "{2}");
    }

    private static async Task<string> LoadCatalog(InitialisationData data, string link, List<string> domains)
    {
        var linkVersion = "v_" + data.m_metaVersion.Replace('.', '_');
        foreach (var domain in domains)
        {
            var address = string.Format(link, ConfigsNames.GetAddressableCatalogPlatformName(), linkVersion, domain);
            var catalog = await data.m_addressableService.LoadCatalog(address);
            if (string.IsNullOrEmpty(catalog)) continue;
            CdnStaticService.SetCurrentCdnDomain(domain);
            return catalog;
        }
        throw new InvalidOperationException("Cant find addressable catalog for link " + link);
    }
}
