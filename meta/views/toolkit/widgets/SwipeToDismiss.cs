using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Sends its object away when it is swiped up or down.</summary>
public sealed class SwipeToDismiss : UiComponent, IPointerHandler
{
    [Authored(Meaning = "Units of the screen in one movement")] private float m_swipeThreshold = 5;
    [Authored] private Animator? m_animator;
    [Authored(Meaning = "State that shows it leaving")] private string m_swipeAnimationName = "";
    [Authored(Meaning = "Seconds into that state at which it leaves")] private float m_animTimeToStart;

    private Vector2 m_startTouchPosition;

    [Authored] public AuthoredEvents m_onSwipeAction { get; private set; } = new();

    public bool isSwiping { get; private set; }

    public PointerKinds Hears => PointerKinds.BeginDrag | PointerKinds.Drag | PointerKinds.EndDrag;

    public void OnPointer(in PointerEvent e)
    {
        var moved = MathF.Abs(e.Position.Y - m_startTouchPosition.Y);
        m_startTouchPosition = e.Position;
        if (e.Kind != PointerKinds.BeginDrag && moved >= m_swipeThreshold) TriggerSwipeAction();
    }

    protected override void OnEnable() => isSwiping = false;

    private void TriggerSwipeAction()
    {
        if (m_animator?.CurrentState(0).Length is > 0 and var length) m_animator.Play(m_swipeAnimationName, 0, m_animTimeToStart / length);
        isSwiping = true;
        m_onSwipeAction.Invoke();
        Enabled = false;
    }
}
