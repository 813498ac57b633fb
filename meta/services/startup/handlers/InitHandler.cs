using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>
/// What all steps of the start-up share: their time is taken, whatever fails in them becomes an error that the chain can
/// try again after, and their end is progress.
/// </summary>
public abstract class InitHandler(InitChainProgressController progress) : BaseChainHandler<InitialisationData, AVMetaErrorData>
{
    /// <summary>What a failure counts as that doesn't say so itself.</summary>
    protected abstract AVMetaErrorType errorType { get; }

    /// <summary>Null when the work itself reports how far it is.</summary>
    protected virtual string? stageId => handlerId;

    /// <summary>Leaves the next step to the next frame, so that the game beside it goes on smoothly.</summary>
    protected virtual bool endsWithFrame => false;

    protected abstract Task Work(InitialisationData data);

    protected sealed override async Task<ChainDataHandlingResult<AVMetaErrorData>> HandleData(InitialisationData data)
    {
        var watch = StopWatchService.GetInitChainStopwatchKey(handlerId);
        StopWatchService.StartRegister(watch);
        var result = new ChainDataHandlingResult<AVMetaErrorData>();
        try
        {
            await Work(data);
        }
        catch (Exception e)
        {
            result.m_success = false;
            result.m_error = (e as MetaErrorException)?.error ?? new AVMetaErrorData(errorType, e.Message);
            LogService.LogError(e.Message, GetType().Name);
        }
        if (endsWithFrame) await Wait.Frame();
        if (stageId != null) ReportProgress(stageId, 1);
        StopWatchService.StopRegister(watch);
        await End(data);
        return result;
    }

    /// <summary>After everything, with the time taken.</summary>
    protected virtual Task End(InitialisationData data) => Task.CompletedTask;

    protected void ReportProgress(string stage, float value) => progress.CallUpdateProgressEvent(stage, value);
}
