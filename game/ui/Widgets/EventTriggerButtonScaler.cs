/*
 * Scales a button down on pointer down and back on pointer up. `Initialize`, run at start, finds
 * the button and works out both scales; until then pointer events are ignored.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Shrinks the button on its object while it is pressed.</summary>
public class EventTriggerButtonScaler : UiComponent, IPointerHandler
{
    private const float PRESSED_SCALE_MULTIPLAYER = 0.95f;
    /// <summary>
    /// Shared with subclasses so that their effects end together with the scaling.
    /// </summary>
    protected const float ANIMATION_DURATION = 0.1f;

    private Button? m_button;
    private Vector3 m_originalScale;
    private Vector3 m_pressedScale;

    public PointerKinds Hears => PointerKinds.Down | PointerKinds.Up;

    public void OnPointer(in PointerEvent e)
    {
        if (m_button is not { IsInteractable: true }) return;
        if (e.Kind == PointerKinds.Down) OnPointerDown();
        if (e.Kind == PointerKinds.Up) OnPointerUp();
    }

    /// <summary>
    /// Call it while the button is at rest, since the present scale becomes the normal one. A scale
    /// of 2 and a factor of 0.95 give 1.9.
    /// </summary>
    public virtual void Initialize(float scale)
    {
        m_button = GetComponent<Button>();
        m_originalScale = Transform.LocalScale;
        m_pressedScale = m_originalScale * scale;
    }

    protected virtual void OnPointerDown() => Transform.ScaleTo(m_pressedScale, ANIMATION_DURATION).InRealTime();

    protected virtual void OnPointerUp() => Transform.ScaleTo(m_originalScale, ANIMATION_DURATION).InRealTime();

    protected override void OnStart() => Initialize(PRESSED_SCALE_MULTIPLAYER);
}
