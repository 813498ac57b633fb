using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

public sealed class HSetupMainVariables(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "SETUP_MAIN_VARIABLES";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        data.m_metaVersion = MetaVersion.Current.ToString();
        LogService.LogMessage("Meta version was defined as " + data.m_metaVersion, nameof(HSetupMainVariables));
        return Task.CompletedTask;
    }
}
