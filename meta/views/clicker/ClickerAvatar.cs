/*
 * Turns tapping speed and the state of the bar into animation commands for the avatar. Without
 * settings there are no bands, and both methods do nothing.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.Scene3D;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>How the avatar takes part in the tapping: it moves the wilder the faster the taps come, and celebrates a full bar.</summary>
internal sealed class ClickerAvatar(AvatarViewModel avatarViewModel, AvatarSceneObject avatar, ClickerSettingsUI? settings)
{
    private readonly List<ClickerAnimationSettings> m_bands = settings?.gameAnimations ?? [];

    private bool IsTapping => m_bands.Exists(band => band.startTriggerName == avatar.lastTrigger);

    public void ShowSpeed(float clicksPerSecond)
    {
        if (m_bands.Count == 0) return;
        // The upper bound belongs to the next band: with bands 1 to 3 and 3 to 6, a speed of 3
        // takes the second. A speed that fits none, such as 8, takes the last.
        if (clicksPerSecond < m_bands[0].minCPS) Calm();
        else Move((m_bands.Find(band => band.minCPS <= clicksPerSecond && clicksPerSecond < band.maxCPS) ?? m_bands[^1]).startTriggerName);
    }

    public void ShowFill(bool isFull)
    {
        if (settings == null) return;
        if (isFull) Calm();
        avatarViewModel.setAnimationBoolCommand.Execute(new AnimationBoolData(settings.finishLevelAnimation, isFull));
    }

    private void Calm()
    {
        // The exit trigger is sent only if a band's trigger was the last one, so other animations
        // aren't interrupted.
        if (IsTapping) Move(m_bands[0].exitTriggerName);
    }

    private void Move(string trigger) => avatarViewModel.animationEventCommand.Execute(new AvatarAnimationEventData(trigger));
}
