using AV.Q4.Client.Core.Animation.Instances.Data;

namespace AV.Q4.Client.Core.Animation.Instances;

/// <summary>Plays the baked clips of one unit: plain numbers that the card turns into a pose.</summary>
public sealed class InstancedAnimator(AnimationData[] animations)
{
    private const int NONE = -1;

    private AnimationData? m_currentAnimation;
    private AnimationData? m_prevAnimation;
    private int m_animationIndex = NONE;
    private int m_prevAnimationIndex = NONE;
    private float m_currentFrame;
    private float m_prevAnimationFrame;
    private bool m_isInTransition;
    private float m_transitionDuration;
    private float m_transitionTimer;
    private float m_transitionProgress;

    /// <summary>Which picture of the file holds the clip.</summary>
    public int animationTextureIndex { get; private set; } = NONE;

    public bool isPause { get; private set; }

    public bool canPlay => m_animationIndex >= 0;

    /// <summary>A clip that is playing goes on.</summary>
    /// <param name="offset">In frames.</param>
    public void PlayAnimation(int index, float offset)
    {
        if (index == m_animationIndex) return;
        (m_isInTransition, m_transitionDuration, m_transitionProgress) = (false, 0, 1);
        if (index < 0 || index >= animations.Length) return;
        m_prevAnimationIndex = m_animationIndex;
        if (m_animationIndex >= 0) m_prevAnimation = m_currentAnimation;
        m_prevAnimationFrame = MathF.Floor(m_currentFrame + 0.5f);
        (m_animationIndex, m_currentAnimation, m_currentFrame) = (index, animations[index], offset);
        isPause = false;
        animationTextureIndex = m_currentAnimation.m_textureIndex;
    }

    /// <summary>The pose of the moment fades out while the new clip plays.</summary>
    public void CrossFade(int index, float duration, float offset)
    {
        PlayAnimation(index, offset);
        m_isInTransition = duration > 0;
        m_transitionProgress = m_isInTransition ? 0 : 1;
        (m_transitionDuration, m_transitionTimer) = (duration, 0);
    }

    public void UpdateAnimation(float delta)
    {
        if (isPause || m_currentAnimation == null) return;
        if (m_isInTransition) UpdateTransition(delta);
        var next = m_currentFrame + m_currentAnimation.m_fps * delta;
        var last = m_currentAnimation.m_framesCount - 1;
        if (!m_currentAnimation.m_isLoop && (next < 0 || next > last)) isPause = true;
        else m_currentFrame = next > last ? 0 : next;
    }

    /// <param name="frame">Within the picture, as is the other one.</param>
    /// <param name="previousFrame">Below 0 when nothing fades out.</param>
    public void GetProgressData(out float frame, out float previousFrame, out float progress)
    {
        frame = m_currentFrame + (m_currentAnimation?.m_animationIndex ?? 0);
        previousFrame = m_prevAnimationIndex >= 0 && m_prevAnimation != null ? m_prevAnimationFrame + m_prevAnimation.m_animationIndex : NONE;
        progress = m_transitionProgress;
    }

    private void UpdateTransition(float delta)
    {
        m_transitionTimer += delta;
        m_transitionProgress = MathF.Min(m_transitionTimer / m_transitionDuration, 1);
        if (m_transitionProgress < 1) return;
        m_isInTransition = false;
        (m_prevAnimationIndex, m_prevAnimationFrame) = (NONE, NONE);
    }
}
