/*
 * Finishes the start: applies the sound, language, notification and banner settings, frees what
 * loading left behind, starts events and ads, and then announces success. Work does this in one go
 * without waiting, with TellHost as its last call. End sends the loading times to analytics.
 * SpeakChosenLanguage serves both the start and later account switches.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>The hub is there: the host's wishes are fulfilled, and from now on it hears of quests.</summary>
public sealed class HCompleteInit(InitChainProgressController progress) : InitHandler(progress)
{
    /// <summary>
    /// Exclusive bound: a model version of 2 is reported to MetaLoading as true, 3 as false.
    /// </summary>
    private const int KNOWN_PLAYER_VERSION = 3;

    public override string handlerId => "COMPLETE_INIT";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override string? stageId => null;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        data.m_spriteLoadService.ClearCacheFolder();
        data.m_audioViewModel.changeAudioStatusCommand.Execute(data.m_isInitSoundOn);
        SpeakChosenLanguage(data);
        data.m_applicationViewModel.setNotificationAvailableStatus.Execute(data.m_notificationAvailableStatus.Value);
        data.m_applicationViewModel.setEventsBannersAvailableStatus.Execute(data.m_eventsBannersAvailableStatus);
        ReportProgress("COMPLETE_INIT_STAGE", 1);
        // Resources are released before the unload, so that what the fetch service lets go of can
        // be unloaded as well.
        data.m_fetchService.ReleaseResources(true);
        Assets.UnloadUnused();
        data.m_dmpAnalyticsService.SetReady();
        ServiceLocator.Get<EventViewModel>().prepareEventsCommand.Execute();
        // Set only after the earlier value went to setNotificationAvailableStatus above.
        // HCreateInitErrorUI gave this same object to the error notice service.
        data.m_notificationAvailableStatus.Value = true;
        ServiceLocator.Get<AdViewModel>().loadAd.Execute();
        StopWatchService.LogResults();
        data.m_analyticsService.InitFinished(NetworkPaths.currentHost, NetworkPaths.GetCurrentHostPing());
        // Last, since a step that fails is repeated: nobody may hear of a success that becomes an error.
        LodestarAPI.FinishInit(null);
        SdkViewModel.RaiseInitialisationSuccess();
        TellHost(data);
        return Task.CompletedTask;
    }

    private static void TellHost(InitialisationData data)
    {
        LodestarAPI.events.OnInitComplete();
        // Another account may have spoken another language the last time, somewhere else.
        ServiceLocator.Get<ProfileViewModel>().onSwitchAccountSuccess.Subscribe(_ => SpeakChosenLanguage(data));
        // Quest reports are subscribed after OnInitComplete, so the host hears of the finished
        // start before this listener exists.
        new HostQuestReports(data.m_questsViewModel, data.m_model, data.m_configService, data.m_gameId).SubscribeApiListener();
    }

    /// <summary>
    /// ChosenLanguage is read at each call, so after an account switch the value of that moment
    /// counts. Without one, the start language is used.
    /// </summary>
    private static void SpeakChosenLanguage(InitialisationData data) =>
        data.m_languageViewModel.switchLanguage.Execute(ChosenLanguage.Value ?? data.m_startLanguage);

    protected override Task End(InitialisationData data)
    {
        StopWatchService.LogResultsInit();
        data.m_analyticsService.MetaLoading(data.m_model.modelVersion.Value < KNOWN_PLAYER_VERSION, 1, StopWatchService.GetResultsInit());
        return Task.CompletedTask;
    }
}
