using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>The ring of a slam, and the ring of what it sets off.</summary>
public sealed class WaveVisualizer : Component
{
    [Authored(Meaning = "The front; one unit wide at scale 1")] private Transform m_wave = null!;
    [Authored(Meaning = "Grows while the enemy winds up; one unit wide at scale 1")] private Transform m_preparingProgress = null!;

    private Vector3 m_lockedPosition;
    private float m_delaySize;
    private float m_waveSize;

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    public void SetPosition(Vector3 position) => m_lockedPosition = position;

    public void SetSize(float delaySize, float waveSize)
    {
        (m_delaySize, m_waveSize) = (delaySize, waveSize);
        SetDelayProgress(0);
        m_wave.LocalScale = new Vector3(2 * delaySize);
    }

    public void SetDelayProgress(float time) => m_preparingProgress.LocalScale = new Vector3(2 * m_delaySize * time);

    public void SetWaveProgress(float time) => m_wave.LocalScale = new Vector3(2 * m_waveSize * time);

    protected override void OnWake() => Hide();

    protected override void OnLateUpdate() => Transform.Position = m_lockedPosition;
}
