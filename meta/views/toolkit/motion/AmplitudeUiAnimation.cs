/*
 * Moves its transform along a sine wave around the local position it had at the start. OnStart
 * records that centre and may replace the authored amplitude and speed with drawn ones; OnUpdate
 * then adds up unscaled time and works out the place from it.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Lets a picture bob up and down.</summary>
public sealed class AmplitudeUiAnimation : Component
{
    [Authored] private Image? m_image;
    [Authored(Meaning = "How far it goes to either side")] private float m_amplitude = 20;
    [Authored] private float m_speed = 1;
    [Authored(Meaning = "Draws the way from the range below")] private bool m_randomAmplitude;
    [Authored] private Vector2 m_randomAmplitudeRange;
    [Authored(Meaning = "Draws the speed from the range below")] private bool m_randomSpeed;
    [Authored] private Vector2 m_randomSpeedRange;

    private Vector3 m_startPosition;
    private float m_animationTime;

    public Image? image => m_image;

    protected override void OnStart()
    {
        m_startPosition = Transform.LocalPosition;
        if (m_randomAmplitude) m_amplitude = Draw(m_randomAmplitudeRange);
        if (m_randomSpeed) m_speed = Draw(m_randomSpeedRange);
    }

    protected override void OnUpdate()
    {
        m_animationTime += Time.UnscaledDelta;
        // Reckoned from the start position each frame, so no error builds up. Amplitude 20 at
        // speed 1 reaches its top of +20 after about 1.57 seconds.
        Transform.LocalPosition = m_startPosition + new Vector3(0, m_amplitude * MathF.Sin(m_animationTime * m_speed), 0);
    }

    private static float Draw(Vector2 range) => float.Lerp(range.X, range.Y, Luck.Looks.NextSingle());
}
