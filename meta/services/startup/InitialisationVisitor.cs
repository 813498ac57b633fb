/*
 * Keeps the state of a walk through the start-up: the step begun last, the error and whether the
 * end was reached. InitialisationChain uses one visitor for all its walks and reads from it where
 * to go on.
 */
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>Goes through the start-up and logs each step.</summary>
public sealed class InitialisationVisitor(InitialisationData data) : IChainHandlerVisitor<InitialisationData, AVMetaErrorData>
{
    public InitialisationData data { get; } = data;

    public AVMetaErrorData? error { get; private set; }

    public bool isVisitSuccess { get; private set; }

    public IChainHandler<InitialisationData, AVMetaErrorData>? lastVisitedHandler { get; private set; }

    public void OnStartVisitingHandler(IChainHandler<InitialisationData, AVMetaErrorData> handler)
    {
        // Has to be worked out before error is cleared below: an error left from the last walk is
        // the only sign of a restart. Without one, the start of this step proves that the previous
        // step succeeded.
        var isRestart = lastVisitedHandler != null && error != null;
        if (lastVisitedHandler != null && !isRestart) Log($"[{lastVisitedHandler.handlerId}] => Successful end handling");
        Log($"[{handler.handlerId}] => {(isRestart ? "Restart" : "Start")} handling");
        lastVisitedHandler = handler;
        error = null;
        isVisitSuccess = false;
    }

    public void OnEndVisitingChain(AVMetaErrorData? endError)
    {
        // lastVisitedHandler stays as it is, since the chain repeats from there.
        error = endError;
        isVisitSuccess = endError == null;
        Log(endError == null
            ? $"[{lastVisitedHandler?.handlerId}] => Chain visit successful ended"
            : $"[{lastVisitedHandler?.handlerId}] => Chain visit ended with error :\n{endError}");
    }

    private static void Log(string message) => LogService.LogMessage(message, nameof(InitialisationVisitor));
}
