/*
 * Finds the ClipPlayer on the same object once, on waking, and passes the Play calls on to it;
 * without one, they do nothing.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation;

/// <summary>Lets authored events play clips.</summary>
public sealed class LegacyAnimationHandler : Component
{
    private ClipPlayer? m_animation;

    [AuthoredAction]
    public void Play() => m_animation?.Play();

    public void Play(AnimationClip clip)
    {
        if (m_animation == null) return;
        // The clip stays set on the player after this call.
        m_animation.Clip = clip;
        m_animation.Play();
    }

    [AuthoredAction]
    public void Play(string clipName) => m_animation?.Play(clipName);

    protected override void OnWake()
    {
        m_animation = GetComponent<ClipPlayer>();
        this.CheckNotNull(m_animation);
    }
}
