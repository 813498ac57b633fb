namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>The few configs that say where content comes from.</summary>
public sealed class HUpdatePreInitConfigs(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "UPDATE_PRE_INIT_CONFIGS";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CONFIGS_UPDATE_ERROR;

    protected override Task Work(InitialisationData data) => data.m_configHelper.UpdatePreInitConfigs();
}
