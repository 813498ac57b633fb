/*
 * Turns the screen to portrait and swaps the game's sound for the hub's while the hub covers the
 * game. Enter and Exit mirror each other and change static engine settings, so a change made in
 * one needs its counterpart in the other.
 */
using AV.Q4.Client.Content;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Gameplay;

public sealed class AVMetaState : GameplayState
{
    private const string HUB_TAP = "Tap";

    private static readonly ILog m_log = new Log("AVMetaModule");

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public override void Enter()
    {
        Turn(ScreenOrientation.Portrait);
        audioSystem.DisableSound();
        // The hub's sounds don't come from the game's banks, but its buttons are of the same kit.
        AudioSource.ListenerVolume = 1;
        // Looks the service up at each call, so a tap without one is silent.
        Control.CommonSound = static () => ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent(HUB_TAP);
    }

    public override void Exit()
    {
        Turn(ProjectConst.defaultOrientation);
        audioSystem.EnableSound();
        AudioSource.ListenerVolume = 0;
        Control.CommonSound = null;
    }

    private static void Turn(ScreenOrientation orientation)
    {
        Screen.Orientation = orientation;
        m_log.Info($"Applied screen orientation: {orientation} [{Screen.Orientation}]");
    }
}
