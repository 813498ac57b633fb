namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Learns which configs there are, and on a first start also where they come all at once.</summary>
public sealed class HUpdateManifest(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "UPDATE_MANIFEST";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CONFIGS_UPDATE_ERROR;

    protected override async Task Work(InitialisationData data)
    {
        var bundleError = data.m_model.configManifest == null ? await UpdateBundleManifest(data) : null;
        await data.m_configHelper.UpdateManifest();
        if (bundleError != null) throw new MetaErrorException(AVMetaErrorType.CONFIGS_UPDATE_ERROR, bundleError.errorMessage);
    }

    /// <summary>The ordinary manifest is asked for in any case, and its error counts more.</summary>
    private static async Task<AVMetaErrorData?> UpdateBundleManifest(InitialisationData data)
    {
        try
        {
            await data.m_configHelper.UpdateBundleManifest();
            data.m_bundleManifestResponse = data.m_configHelper.GetManifestSettings();
            return null;
        }
        catch (MetaErrorException e)
        {
            return e.error;
        }
    }
}
