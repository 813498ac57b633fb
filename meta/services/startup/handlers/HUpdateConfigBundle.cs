namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>All configs in one file, on a first start.</summary>
public sealed class HUpdateConfigBundle(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "UPDATE_BUNDLE_CONFIGS";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CONFIGS_UPDATE_ERROR;

    protected override Task Work(InitialisationData data) => data.m_bundleManifestResponse == null
        ? Task.CompletedTask
        : data.m_configHelper.UpdateAllConfigsWithBundle(data.m_bundleManifestResponse);
}
