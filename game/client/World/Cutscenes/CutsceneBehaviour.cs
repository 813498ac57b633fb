using AV.Q4.Client.Gameplay;
using Quarry.Engine;
using Quarry.Engine.Timelines;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.Cutscene;

public enum CutsceneStateType
{
    /// <summary>Not played yet, or made ready for another time.</summary>
    NONE,
    PLAYING,
    COMPLETE,
}

/// <summary>
/// A scene that plays once, as soon as all its conditions are met: it takes the view from the player and gives it back.
/// Its camera hangs below the timeline's object; where the view flies to it, the timeline moves an object between the two.
/// </summary>
public sealed class CutsceneBehaviour : KeelBehaviour
{
    private const float FLIGHT_DURATION = 0.5f;

    private static readonly ILog m_log = new Log<CutsceneBehaviour>();

    [Authored] private bool m_isHidePlayer;
    [Authored(Meaning = "The view flies there and back; otherwise it cuts, with the fades below")] private bool m_smoothCameraInOut;
    [Authored(Meaning = "Darkens before the cut; the timeline has to let light in again")] private bool m_fadeIn;
    [Authored(Meaning = "Lightens after the cut back; the timeline has to end in the dark")] private bool m_fadeOut;
    [Authored] private List<BaseCondition> m_conditions = [];
    [Authored] private AuthoredEvents m_onStartedPlaying = new();
    [Authored] private AuthoredEvents m_onFinishedPlaying = new();

    private TimelinePlayer m_playableDirector = null!;

    /// <summary>The player sees through his own camera again.</summary>
    public event Action? Finished;

    public CutsceneStateType state { get; private set; }

    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IBuilder<BaseCondition> conditionBuilder { get; set; } = null!;
    [Dependency] private IFadeController fadeController { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;

    [AuthoredAction]
    public void SetManualMet(bool isMet)
    {
        foreach (var condition in m_conditions.OfType<ManualCondition>()) condition.SetMet(isMet);
    }

    /// <summary>At once, whatever it waits for.</summary>
    public void PlayDebug() => Play().Forget(this);

    public void SetState(CutsceneStateType value) => state = value;

    protected override void OnCreated()
    {
        m_playableDirector = GetComponent<TimelinePlayer>()!;
        this.CheckNotNull(m_playableDirector);
        m_playableDirector?.PlayOnWake = false;
        foreach (var camera in Object.GetComponentsInChildren<CameraComponent>())
        {
            camera.Object.SetActive(false);
            camera.Mask = cameraProvider.currentCamera.Mask;
            camera.ShowsHints = false;
        }
        foreach (var condition in m_conditions)
        {
            conditionBuilder.BuildUp(condition);
            condition.Init();
        }
    }

    protected override void OnUpdate()
    {
        // A film would close the window in which a dead player chooses how to go on, and nothing would open it again.
        if (state != CutsceneStateType.NONE || gameplayStateMachine.currentGameplayType == GameplayStateType.DEAD) return;
        if (m_conditions.TrueForAll(c => c.IsMet())) Play().Forget(this);
    }

    protected override void OnDestroy()
    {
        cameraProvider?.CameraChanged -= OnCutsceneCameraShown;
        cameraProvider?.CameraChanged -= OnDefaultCameraShown;
        m_playableDirector?.Stopped -= OnStopped;
        foreach (var condition in m_conditions) condition.Dispose();
    }

    private async Task Play()
    {
        gameplayStateMachine.SwitchTo(GameplayStateType.CUTSCENE);
        state = CutsceneStateType.PLAYING;
        if (m_playableDirector == null || GetComponentInChildren<CameraComponent>(includeInactive: true) is not { } camera)
        {
            m_log.Error($"The cutscene {Object.Name} has no timeline or no camera", this);
            Finish();
            return;
        }
        if (m_fadeIn && !m_smoothCameraInOut) await fadeController.FadeIn();
        if (!this.IsAlive()) return;
        cameraProvider.CameraChanged += OnCutsceneCameraShown;
        if (m_smoothCameraInOut) cameraProvider.SetCameraSmoothly(camera, FLIGHT_DURATION);
        else cameraProvider.SetCamera(camera);
    }

    private void OnCutsceneCameraShown()
    {
        cameraProvider.CameraChanged -= OnCutsceneCameraShown;
        m_onStartedPlaying.Invoke();
        playerCharacter.Object.SetActive(!m_isHidePlayer);
        Object.SetActive(true);
        m_playableDirector.Stopped += OnStopped;
        m_playableDirector.Position = 0;
        m_playableDirector.Play();
    }

    private void OnStopped(TimelinePlayer player)
    {
        player.Stopped -= OnStopped;
        // The place is being left, and its cameras with it.
        if (!this.IsAlive()) return;
        cameraProvider.CameraChanged += OnDefaultCameraShown;
        if (m_smoothCameraInOut) cameraProvider.SetDefaultCameraSmoothly(FLIGHT_DURATION);
        else cameraProvider.SetDefaultCamera();
    }

    private void OnDefaultCameraShown()
    {
        cameraProvider.CameraChanged -= OnDefaultCameraShown;
        Object.SetActive(false);
        Finish();
    }

    private void Finish()
    {
        state = CutsceneStateType.COMPLETE;
        playerCharacter.Object.SetActive(true);
        m_onFinishedPlaying.Invoke();
        Finished?.Invoke();
        GivePlayBack().Forget();
    }

    private async Task GivePlayBack()
    {
        // Seen from a camera that is still on its way, he would walk anywhere.
        if (m_smoothCameraInOut) await Wait.Seconds(FLIGHT_DURATION);
        else if (m_fadeOut) await fadeController.FadeOut();
        // The player may have left, or died, since the film ended.
        if (gameplayStateMachine.currentGameplayType == GameplayStateType.CUTSCENE) gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT);
    }
}
