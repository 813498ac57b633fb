using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.Combat;

/// <summary>The world loses its colours while the player falls, and has them back once he is on his feet.</summary>
public sealed class FallenSight : KeelBehaviour
{
    [Authored(Meaning = "How it looks in the end")] private Material m_effect = null!;
    [Authored(Meaning = "Seconds until then")] private float m_duration = 1.5f;

    private CameraComponent m_camera = null!;
    private Material m_current = null!;
    private float m_share;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        m_camera = GetComponent<CameraComponent>()!;
        m_current = m_effect.Clone();
    }

    protected override void OnUpdate()
    {
        if (gameState.readOnlyPlayerState.health > 0)
        {
            // The picture's way through a material costs time, which nobody on his feet shall pay for.
            m_camera.Effect = null;
            m_share = 0;
            return;
        }
        m_share = Math.Min(1, m_share + Time.UnscaledDelta / m_duration);
        m_current.SetFloat("_Gray", m_effect.GetFloat("_Gray") * m_share);
        m_current.SetFloat("_Vignette", m_effect.GetFloat("_Vignette") * m_share);
        m_current.SetVector("_Tint", Vector4.Lerp(Vector4.One, m_effect.GetVector("_Tint"), m_share));
        m_camera.Effect = m_current;
    }
}
