using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using static Ambervale.Lodestar.Services.ServiceLocator;

namespace Ambervale.Lodestar;

/// <summary>Puts the hub over the host game, and takes it away again.</summary>
public static partial class LodestarAPI
{
    private static bool m_hostMultiTouchValue;
    private static bool m_isOpening;
    private static bool m_closesAfterOpening;

    public static void ShowMetaMainScreen()
    {
        if (!isInitialized) LogError("Cant open meta without initialisation");
        else if (initializedError is { } error)
        {
            Find<IInitErrorNoticeService>()?.RegisterNoticeWithoutQueue(InitErrorNoticeConstants.For(error));
            LogError($"Cant open meta with initialisation error {error.errorType}: {error.errorMessage}");
        }
        else if (!m_isOpening && !Get<Model>().isMetaOpened.Value) Open().Forget();
    }

    /// <summary>
    /// Nothing while a chest shows what was in it: that would be lost from sight. As long as the server hasn't said what it is, nobody has to
    /// wait for that. Closing in mid-opening waits for its end.
    /// </summary>
    public static void CloseMeta()
    {
        if (!isInitializedSuccess || Get<Model>() is { isGachaOpening.Value: true, blockingCommand.Value: not RollGachaCommand }) return;
        if (m_isOpening) m_closesAfterOpening = true;
        else if (Get<Model>().isMetaOpened.Value) Close();
    }

    private static async Task Open()
    {
        m_isOpening = true;
        try
        {
            await Show();
        }
        catch (Exception e)
        {
            // The host has made room already and would wait for ever.
            LogError(e.ToString());
            m_closesAfterOpening = true;
        }
        m_isOpening = false;
        if (m_closesAfterOpening) Close();
    }

    /// <summary>Nothing changes on screen before the host is ready for it.</summary>
    private static async Task Show()
    {
        m_hostMultiTouchValue = Input.IsMultiTouch;
        await events.OnMetaOpened();
        Get<DmpAnalyticsService>().StartSession();
        Get<IAnalyticsService>().OpenMeta(AnalyticsConstants.OPEN_FROM_CUSTOM_CODE);
        Get<IRenderPipelineSwitcher>().SwitchPipeline(PipelineContext.META);
        var ui = Get<IUIService>();
        ui.ShiftUserCanvasesOrders();
        OpenFirstScreen();
        ui.Open(Controllers.MAIN_CONTROLLER, Windows.HELP_HOLDER);
        Get<ApplicationViewModel>().setMetaVisibility.Execute(true);
        // The player chose it in the host while the server couldn't be reached.
        var isLanguageRefused = Get<LanguageViewModel>().refusedLanguage == m_data.m_startLanguage;
        if (isLanguageRefused && ChosenLanguage.Value == null) SetLanguage(m_data.m_startLanguage);
        Get<ISceneObjectViewService>().PrepareSceneForMetaSwitch(true);

        var blockingScreen = Get<IBlockingScreenService>();
        blockingScreen.showBlockingWindowCommand.Execute(false);
        Get<GamesViewModel>().prepareGamesCommand.Execute();
        await Get<IFetchService>().FetchResources(true);
        var audio = Get<IAudioService<AudioServiceItem>>();
        audio.PlayEvent(AudioEventsConstants.BACKGROUND_MUSIC_EVENT);
        audio.PlayEvent(AudioEventsConstants.OPEN_LODESTAR_SOUND_EVENT);
        blockingScreen.hideBlockingWindowCommand.Execute();
        Input.IsMultiTouch = false;
    }

    private static void Close()
    {
        m_closesAfterOpening = false;
        events.OnMetaClosed();
        Get<ApplicationViewModel>().setMetaVisibility.Execute(false);
        Get<IRenderPipelineSwitcher>().SwitchPipeline(PipelineContext.HOST);
        var ui = Get<IUIService>();
        // The player can leave in front of any of them. Left open, they would lie over the game, or under the next one on his return.
        foreach (var popups in (Controllers[])[Controllers.POPUPS_CONTROLLER, Controllers.EVENTS_CONTROLLER, Controllers.HELP_CONTROLLER])
            ui.GetController(popups)?.CloseAllWindows();
        ui.BackUserCanvasesOrders();
        var scene = Get<ISceneObjectViewService>();
        scene.PrepareSceneForMetaSwitch(false);
        scene.DisableAllScenesObjects();
        foreach (var holder in (Windows[])[Windows.MENU_HOLDER, Windows.POPUP_HOLDER, Windows.HELP_HOLDER])
        {
            if (ui.GetController(Controllers.MAIN_CONTROLLER)?.GetWindow(holder) is { state: not WindowState.CLOSE })
                ui.Close(Controllers.MAIN_CONTROLLER, holder);
        }
        Get<TutorialViewModel>().LetGo();
        var audio = Get<IAudioService<AudioServiceItem>>();
        audio.StopPlayAllEvents(SoundType.SOUND);
        audio.StopPlayAllEvents(SoundType.MUSIC);
        Get<IFetchService>().ReleaseResources(true);
        Get<ISpriteLoaderService>().ClearMetaSprites();
        Assets.UnloadUnused();
        Input.IsMultiTouch = m_hostMultiTouchValue;
    }

    /// <summary>The main one, or the one where a lesson goes on: on any other its shade would leave nothing to touch.</summary>
    internal static void OpenFirstScreen()
    {
        var ui = Get<IUIService>();
        var model = Get<Model>();
        var tutorial = model.currentTutorial.Value;
        if (string.IsNullOrEmpty(tutorial) || (model.tutorialsFinishStates.TryGetValue(tutorial, out var isFinished) && isFinished.Value))
            ui.Open(Controllers.MENU_CONTROLLER, Windows.CLICKER_SCREEN);
        else OpenScreenByTutorialStep(ui, tutorial);
    }

    /// <summary>A tutorial goes on where the player left it.</summary>
    private static void OpenScreenByTutorialStep(IUIService _uiService, string _tutorId)
    {
        var step = Get<Model>().tutorialsSteps.TryGetValue(_tutorId, out var current) ? current.Value : null;
        var config = Get<IConfigService>().GetConfig<List<TutorialConfigUI>>(ConfigsNames.TUTORIALS_UI)
            ?.Find(tutorial => tutorial.id == _tutorId)?.steps?.Find(s => s.id == step);
        if (config is { controller: not Controllers.NONE, screen: not Windows.NONE }) _uiService.Open(config.controller, config.screen);
        else _uiService.Open(MetaManager.instance!.MainScreenController, MetaManager.instance.MainScreenWindow);
    }
}
