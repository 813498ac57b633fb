/*
 * Moves a rectangle's anchored height from where it began to that of a target, by a progress value
 * that an animation drives. Setup must come first: it stores both heights and sets isSetuped,
 * without which OnLateUpdate does nothing. Clear ends the movement and destroys the moved object,
 * not this one.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Lets something rise or sink to the height of something else beside it, as far as an animation says.</summary>
public sealed class TransformMoveComponent : Component
{
    [Authored(Meaning = "Driven by an animation: 0 where it started, 1 at the target")] private float m_progress;

    private RectTransform m_movedRectTransform = null!;
    private float m_startOffset;
    private float m_targetOffset;

    public bool isSetuped { get; private set; }

    /// <summary>
    /// Both heights are read once, so a target that moves later isn't followed.
    /// </summary>
    public void Setup(RectTransform movedRectTransform, RectTransform targetRectTransform)
    {
        m_movedRectTransform = movedRectTransform;
        (m_startOffset, m_targetOffset) = (movedRectTransform.AnchoredPosition.Y, targetRectTransform.AnchoredPosition.Y);
        isSetuped = true;
    }

    /// <summary>What was moved is gone.</summary>
    [AuthoredAction]
    public void Clear()
    {
        isSetuped = false;
        m_movedRectTransform.OrNull()?.Object.Destroy();
    }

    protected override void OnLateUpdate()
    {
        if (!isSetuped || m_progress is 0 or 1 || !m_movedRectTransform.IsAlive()) return;
        // Only Y changes: from 100 to a target at 300, progress 0.25 gives 150.
        m_movedRectTransform.AnchoredPosition =
            m_movedRectTransform.AnchoredPosition with { Y = float.Lerp(m_startOffset, m_targetOffset, Math.Clamp(m_progress, 0, 1)) };
    }
}
