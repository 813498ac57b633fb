/*
 * Adds a colour change to the base class's press and release scaling, over the same duration.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Darkens the button's image, too.</summary>
public sealed class EventTriggerButtonScalerAndTint : EventTriggerButtonScaler
{
    private const float PRESSED_SCALE_MULTIPLAYER = 0.97f;

    private static readonly Color m_tintColor = new(0.74f, 0.74f, 0.74f);

    private Image? m_image;

    public override void Initialize(float scale)
    {
        // The `scale` passed in is ignored: this class always shrinks to 0.97.
        base.Initialize(PRESSED_SCALE_MULTIPLAYER);
        m_image = GetComponent<Image>();
    }

    protected override void OnPointerDown()
    {
        base.OnPointerDown();
        // Without an image only the scaling is seen.
        m_image?.ColorTo(m_tintColor, ANIMATION_DURATION).InRealTime();
    }

    protected override void OnPointerUp()
    {
        base.OnPointerUp();
        // Goes back to white, not to a colour noted earlier.
        m_image?.ColorTo(Color.White, ANIMATION_DURATION).InRealTime();
    }
}
