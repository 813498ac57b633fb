/*
 * Tells the host that the first part of the start is done, and only then reports its stage as
 * full, so an exception out of the event leaves the stage unreported.
 */
namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

public sealed class HCompletePreInit(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "COMPLETE_PRE_INIT";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override string? stageId => null;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        LodestarAPI.events.OnPreInitComplete();
        ReportProgress("PRE_INIT_STAGE", 1);
        return Task.CompletedTask;
    }
}
