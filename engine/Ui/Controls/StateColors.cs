/*
 * Holds one authored colour for each state of a control, along with a multiplier and a fade time,
 * and picks the colour for a given state.
 */
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>What each state lays over the colour of the control's graphic.</summary>
public sealed class StateColors : IAuthoredRecord
{
    [Authored] public Color Normal { get; set; } = Color.White;

    [Authored] public Color Highlighted { get; set; } = new(1.18f, 1.18f, 1.18f, 1.1f);

    [Authored] public Color Pressed { get; set; } = new(0.8f, 0.8f, 0.8f);

    [Authored] public Color Selected { get; set; } = new(1.1f, 1.1f, 1.1f);

    [Authored] public Color Disabled { get; set; } = new(0.75f, 0.75f, 0.75f, 0.45f);

    [Authored] public float Multiplier { get; set; } = 1;

    [Authored(Meaning = "Seconds from one colour to the next, in real time")]
    public float FadeTime { get; set; } = 0.1f;

    /// <summary>
    /// Gives the authored colour as it is: Multiplier and FadeTime play no part here. A state
    /// without a case of its own gets Normal.
    /// </summary>
    public Color Of(ControlState state) => state switch
    {
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };
}
