using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

public sealed class WaveAbilityView : MomentsView
{
    [Authored] private WaveVisualizer m_waveVisualizer = null!;

    public void Prepare(Vector3 startPoint, float startDamageRadius, float maxWaveRadius)
    {
        m_waveVisualizer.SetPosition(startPoint);
        m_waveVisualizer.SetSize(startDamageRadius, maxWaveRadius);
    }

    public void SetPreparingProgress(float time) => m_waveVisualizer.SetDelayProgress(time);

    public void SetWaveProgress(float time) => m_waveVisualizer.SetWaveProgress(time);

    public void StartView() => m_waveVisualizer.Show();

    public void StopView() => m_waveVisualizer.Hide();
}
