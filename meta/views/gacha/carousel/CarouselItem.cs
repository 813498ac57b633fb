/*
 * Brings the content of a carousel page from one holder to another, either gliding over
 * m_lerpDuration or at once. Both ways change the parent first and then make the content fill it,
 * and a move that completes calls its onFinish, which CarouselView counts to learn that a turn is
 * over. Derived pages supply the content and react to entering or leaving the middle.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Carousel;

/// <summary>A page of a carousel. It fills whichever holder it hangs in.</summary>
public abstract class CarouselItem : Component
{
    [Authored(Meaning = "What moves from holder to holder")] private RectTransform m_contentHolder = null!;
    [Authored(Meaning = "Seconds from one holder to the next")] private float m_lerpDuration = 1;

    private bool m_isLerping;
    private float m_timeElapsed;
    private Vector2 m_initialPosition;
    private Vector2 m_initialSizeDelta;
    private Action? m_onAnimationFinish;

    public abstract void InitContent(string id);

    public abstract string GetDataId();

    /// <summary>The page came into the middle.</summary>
    public virtual void EnableFrame() { }

    public virtual void DisableFrame() { }

    public virtual void TurnIndicatorsOff() { }

    public void MoveToNewParent(SceneObject holder, Action onFinish)
    {
        // The size is restored after the change of parent, and only then are position and offset
        // read, because they are the start that OnUpdate brings to zero.
        var size = m_contentHolder.Size;
        m_contentHolder.SetParent(holder.Transform);
        m_contentHolder.Size = size;
        (m_initialPosition, m_initialSizeDelta) = (m_contentHolder.AnchoredPosition, m_contentHolder.SizeOffset);
        (m_onAnimationFinish, m_timeElapsed, m_isLerping) = (onFinish, 0, true);
    }

    public void MoveWithoutAnimation(SceneObject holder, Action onFinish)
    {
        // Ends a glide that is still under way; the callback of that glide is not called any more.
        m_isLerping = false;
        m_contentHolder.SetParent(holder.Transform, keepWorld: false);
        m_contentHolder.Fill();
        m_contentHolder.LocalRotation = Quaternion.Identity;
        m_contentHolder.LocalScale = Vector3.One;
        onFinish();
    }

    protected override void OnUpdate()
    {
        if (!m_isLerping) return;
        m_timeElapsed += Time.UnscaledDelta;
        // A duration of zero or less finishes on the first update. With 0.5 seconds, 0.1 elapsed
        // gives a share of 0.2, and the cap at 1 keeps a long frame from overshooting.
        var share = m_lerpDuration > 0 ? MathF.Min(1, m_timeElapsed / m_lerpDuration) : 1;
        m_contentHolder.AnchoredPosition = Vector2.Lerp(m_initialPosition, Vector2.Zero, share);
        m_contentHolder.SizeOffset = Vector2.Lerp(m_initialSizeDelta, Vector2.Zero, share);
        if (share < 1) return;
        // Cleared before the callback, or a new move started from within it would be stopped
        // again.
        m_isLerping = false;
        m_onAnimationFinish?.Invoke();
    }
}
