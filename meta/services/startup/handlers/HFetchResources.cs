namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Sounds and pictures that must be there when the hub opens.</summary>
public sealed class HFetchResources(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "FETCH_RESOURCES";

    protected override AVMetaErrorType errorType => AVMetaErrorType.ADDRESSABLE_ERROR;

    protected override Task Work(InitialisationData data) => data.m_fetchService.FetchResources(false);
}
