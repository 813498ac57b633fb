/*
 * Lets one button change the tint, sprite and scale of several objects as its state changes. On
 * waking, each element notes the normal look of its object, and `OnStateChanged` then passes every
 * new state to all elements. Each element applies only the transitions chosen for it, so one
 * button can tint its label and shrink its icon.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// Each value is its own bit, so they combine: tint and scale together are 1 + 4 = 5.
/// </summary>
[Flags]
public enum CustomButtonTransition
{
    NONE = 0,
    COLOR_TINT = 1,
    SPRITE_SWAP = 2,
    SCALE = 4,
}

/// <summary>A button whose states move, colour and exchange any number of other objects.</summary>
public sealed class CustomButton : Button
{
    [Authored] private List<CustomButtonElement> m_elements = [];

    protected override void OnWake()
    {
        base.OnWake();
        foreach (var element in m_elements) element.Prepare();
    }

    protected override void OnStateChanged(ControlState state, bool instant)
    {
        foreach (var element in m_elements) element.Apply(state, instant);
    }
}

public sealed class CustomButtonElement : IAuthoredRecord
{
    [Authored] private SceneObject? m_gameObject;
    [Authored] private CustomButtonTransition m_transition;
    /// <summary>
    /// An absolute local scale, not a factor on the normal one.
    /// </summary>
    [Authored] private Vector3 m_pressedScale = new(0.95f);
    [Authored(Meaning = "Seconds")] private float m_scaleDuration = 0.1f;
    [Authored] private StateColors m_colors = new();
    [Authored] private StateSprites m_sprites = new();

    private Vector3 m_normalScale;
    private Sprite? m_normalSprite;
    private Graphic? m_graphic;
    private Image? m_image;

    public SceneObject? gameObject => m_gameObject;

    /// <summary>
    /// Must run before `Apply`, which returns to the scale and sprite noted here.
    /// </summary>
    internal void Prepare()
    {
        if (!m_gameObject.IsAlive()) return;
        m_normalScale = m_gameObject.Transform.LocalScale;
        m_graphic = m_gameObject.GetComponent<Graphic>();
        m_image = m_graphic as Image;
        m_normalSprite = m_image?.Sprite;
    }

    internal void Apply(ControlState state, bool instant)
    {
        if (!m_gameObject.IsAlive()) return;
        if (m_transition.HasFlag(CustomButtonTransition.COLOR_TINT) && m_graphic != null)
        {
            // Starts from the present tint, so a change of state halfway through a fade goes on
            // without a jump.
            var color = m_colors.Of(state).Times(m_colors.Multiplier);
            Tween.Run(m_graphic, m_graphic.Tint, color, instant ? 0 : m_colors.FadeTime, static (g, c) => g.Tint = c).InRealTime();
        }
        if (m_transition.HasFlag(CustomButtonTransition.SCALE))
        {
            // Every state but pressed goes back to the normal scale.
            m_gameObject.Transform.ScaleTo(state == ControlState.Pressed ? m_pressedScale : m_normalScale,
                instant ? 0 : m_scaleDuration).InRealTime();
        }
        // Elements whose graphic isn't an image are passed over. A state without a sprite shows
        // the normal one.
        if (m_transition.HasFlag(CustomButtonTransition.SPRITE_SWAP)) m_image?.OverrideSprite = m_sprites.Of(state) ?? m_normalSprite;
    }
}

public sealed class StateSprites : IAuthoredRecord
{
    [Authored] public Sprite? Highlighted { get; set; }

    [Authored] public Sprite? Pressed { get; set; }

    [Authored] public Sprite? Selected { get; set; }

    [Authored] public Sprite? Disabled { get; set; }

    /// <summary>
    /// Null for an empty slot as well as for a state not listed; `Apply` then falls back to the
    /// normal sprite.
    /// </summary>
    public Sprite? Of(ControlState state) => state switch
    {
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => null,
    };
}
