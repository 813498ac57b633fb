using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Tells when it is held for a while, and when the finger then leaves.</summary>
public sealed class LongClickButton : UiComponent, IPointerHandler
{
    [Authored(Meaning = "Seconds")] private float m_clickDuration = 2;

    private bool m_clicked;
    private bool m_clicking;
    private float m_totalDownTime;

    [Authored] public AuthoredEvents onLongClick { get; private set; } = new();

    [Authored] public AuthoredEvents onLongClickFinished { get; private set; } = new();

    /// <summary>The latest touch was a long one. A button in the same place hears of its end as of any other.</summary>
    public bool wasHeld { get; private set; }

    public PointerKinds Hears => PointerKinds.Down | PointerKinds.Up | PointerKinds.Exit;

    public void OnPointer(in PointerEvent e)
    {
        if (e.Kind == PointerKinds.Down)
        {
            (m_totalDownTime, m_clicking, wasHeld) = (0, true, false);
            return;
        }
        Release();
    }

    /// <summary>Nobody tells of the finger that leaves when the window has closed under it.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        Release();
    }

    protected override void OnUpdate()
    {
        if (!m_clicking) return;
        m_totalDownTime += Time.UnscaledDelta;
        if (m_totalDownTime < m_clickDuration) return;
        (m_clicked, m_clicking, wasHeld) = (true, false, true);
        onLongClick.Invoke();
    }

    private void Release()
    {
        m_clicking = false;
        if (!m_clicked) return;
        m_clicked = false;
        onLongClickFinished.Invoke();
    }
}
