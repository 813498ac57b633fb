/*
 * Runs the chain of start-up steps until it succeeds or its attempts are used up.
 * StartChainHandling walks from m_startHandler, and after a failure CanTryAgain decides by the
 * failed step whether to repeat and makes that step the new start. The visitor and its data last
 * through all walks, so results of finished steps are kept. SetupStartHandler has to be called
 * first.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>
/// Walks the start-up and goes on from the step that failed: at once while little has been built, later after waits
/// that double. The host hears of an error only when all attempts are used up.
/// </summary>
public sealed class InitialisationChain(InitialisationData data)
{
    private const int MAX_PRE_INIT_RETRIES = 3;
    private const int MAX_INIT_RETRIES = 10;
    private const int AV_META_GAME_MAX_INIT_RETRIES = 4;
    private const int MAX_WAIT_EXPONENT = 6;

    private readonly InitialisationVisitor m_visitor = new(data);
    private IChainHandler<InitialisationData, AVMetaErrorData> m_startHandler = null!;
    private string m_failedHandlerId = "";
    private int m_preInitRetries;
    private int m_initRetries;
    private double m_nextAttempt;

    public void SetupStartHandler(IChainHandler<InitialisationData, AVMetaErrorData> handler) => m_startHandler = handler;

    /// <summary>Ends the present wait.</summary>
    public void Hurry() => m_nextAttempt = 0;

    public async Task StartChainHandling()
    {
        do
        {
            await Walk();
            if (m_visitor.isVisitSuccess)
            {
                LogService.LogMessage("Init chain successful finished", nameof(InitialisationChain));
                return;
            }
        }
        while (await CanTryAgain());
        LogError($"Init chain finished with error: \n{m_visitor.error}");
        LodestarAPI.FinishInit(m_visitor.error);
    }

    /// <summary>
    /// An exception counts as a failure of the step begun last, so that CanTryAgain can repeat it
    /// like any other.
    /// </summary>
    private async Task Walk()
    {
        try
        {
            await m_startHandler.Handle(m_visitor);
        }
        catch (Exception e)
        {
            // Steps catch their own failures. Whatever escapes must not leave the hub starting for ever.
            m_visitor.OnEndVisitingChain(new AVMetaErrorData(AVMetaErrorType.CREATE_UI_ERROR, e.Message));
        }
    }

    private async Task<bool> CanTryAgain()
    {
        var handler = m_visitor.lastVisitedHandler!;
        // An id that GetInitialisationStateById doesn't list gives NONE and so takes the branch
        // with waits.
        var isPreInit = InitialisationExtensions.GetInitialisationStateById(handler.handlerId) == InitialisationState.PRE_INITIALISATION;
        if (!(isPreInit ? CanRepeatPreInit() : await CanRepeatInit(handler.handlerId))) return false;
        m_startHandler = handler;
        return true;
    }

    /// <summary>
    /// One count serves all steps of this half and isn't reset: three repeats in total, and the
    /// fourth failure ends the start-up.
    /// </summary>
    private bool CanRepeatPreInit()
    {
        if (m_preInitRetries >= MAX_PRE_INIT_RETRIES)
        {
            LogError($"{m_preInitRetries} attempt to preinit was failed. Finish trying");
            return false;
        }
        m_preInitRetries++;
        LogError($"{m_preInitRetries} attempt to preinit was failed. Trying once again");
        return true;
    }

    private async Task<bool> CanRepeatInit(string handlerId)
    {
        // Each step gets its own attempts: the count starts anew when a different step fails.
        if (handlerId != m_failedHandlerId) m_initRetries = 0;
        m_failedHandlerId = handlerId;
        m_initRetries++;
        var isMetaApp = ExternalLibrariesConstants.isMetaApp;
        // The failure just counted is included, so a limit of 10 allows nine repeats and one of 4
        // allows three.
        if (m_initRetries >= (isMetaApp ? AV_META_GAME_MAX_INIT_RETRIES : MAX_INIT_RETRIES))
        {
            LogError($"{m_initRetries} attempt to init was failed. Finish trying");
            return false;
        }
        // Within a host game the waits are 2, 4, 8, 16, 32 and then 64 seconds; in the hub's own
        // app 4, 16 and 64.
        var seconds = 1 << Math.Min(isMetaApp ? m_initRetries * 2 : m_initRetries, MAX_WAIT_EXPONENT);
        LogError($"Attempt {m_initRetries} to init was failed. Trying once again after {seconds} seconds delay");
        m_nextAttempt = Time.RealNow + seconds;
        // Reads the field anew at each check, which is how Hurry can end a wait that has begun.
        await Wait.Until(() => Time.RealNow >= m_nextAttempt);
        return true;
    }

    private static void LogError(string message) => LogService.LogError(message, nameof(InitialisationChain));
}
