using Ambervale.AdNetworkSDK;
using AV.Q4.Client.Content;
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Shows what the loader has, and says whether it was watched to the end.</summary>
public sealed class AdDisplayer(AdType adType, AdLoader loader, string placementId, IGameplayStateMachine gameplayStateMachine) : IAdShowListener
{
    private const float PATIENCE = 20;

    private static readonly ILog m_log = new Log<AdDisplayer>();

    private bool m_isRewarded;
    private string m_error = "";
    private bool m_isOver;

    /// <param name="isCancelled">Whether the player no longer wants to wait for it.</param>
    /// <returns>Whether it pays, and why there was none; empty when the player chose so himself.</returns>
    public async Task<(bool isRewarded, string error)> Show(Func<bool> isCancelled)
    {
        (m_isRewarded, m_isOver, m_error) = (false, false, "");
        if (!loader.isLoaded) await WaitForOne(isCancelled);
        if (!loader.isLoaded) return (false, isCancelled() ? "" : nameof(ShowErrorType.NO_LOADED_CONTENT));
        AdNetworkSDK.Show(adType, this, placementId);
        await Wait.Until(() => m_isOver);
        return (m_isRewarded, m_error);
    }

    private async Task WaitForOne(Func<bool> isCancelled)
    {
        // The running request may fail although the next one succeeds, so the player waits for two.
        var (end, tries) = (Time.RealNow + PATIENCE, loader.hasFailed ? 1 : 2);
        loader.Failed += Count;
        loader.Hurry();
        await Wait.Until(() => loader.isLoaded || isCancelled() || tries == 0 || Time.RealNow >= end);
        loader.Failed -= Count;

        void Count(LoadErrorType errorType, string message) => tries--;
    }

    /// <summary>The next one loads while this one plays.</summary>
    public void OnShowStart(AdType shownType) => loader.Load();

    public void OnShowComplete(AdType shownType, ShowCompletionState state, string? platformId, string? validationId)
    {
        m_log.Debug($"Show {shownType} complete with state: {state}");
        m_isRewarded = state == ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON;
        m_isOver = true;
        TurnScreenBack().Forget(this);
    }

    public void OnShowError(AdType shownType, ShowErrorType errorType, string message)
    {
        m_log.Error($"Error ({errorType}) while show {shownType}: {message}");
        // Otherwise the loader would go on believing that it has an advertisement.
        if (errorType == ShowErrorType.NO_LOADED_CONTENT) loader.Load();
        (m_error, m_isOver) = (errorType.ToString(), true);
    }

    /// <summary>Advertisements turn the screen as they like.</summary>
    private async Task TurnScreenBack()
    {
        await Wait.Frame();
        Screen.Orientation = gameplayStateMachine.currentGameplayType == GameplayStateType.AV_META
            ? ScreenOrientation.Portrait
            : ProjectConst.defaultOrientation;
    }
}
