using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

public sealed class HUpdateAllConfigs(InitChainProgressController progress) : InitHandler(progress)
{
    private const string STAGE = "CONFIGS_STAGE";

    public override string handlerId => "UPDATE_ALL_CONFIGS";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CONFIGS_UPDATE_ERROR;

    protected override string? stageId => null;

    protected override Task Work(InitialisationData data)
    {
        StopWatchService.StartRegister("InitChain UpdateAllConfigs");
        return data.m_configHelper.UpdateAllConfigs(value => ReportProgress(STAGE, value));
    }
}
