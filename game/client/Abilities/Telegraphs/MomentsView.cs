using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Effects for the moments of a boss's ability.</summary>
public abstract class MomentsView : Component
{
    [Authored] private ParticleSystem? m_prepare;
    [Authored] private ParticleSystem? m_start;
    [Authored] private ParticleSystem? m_complete;

    public void PlayPrepare() => m_prepare?.Play();

    public void PlayStart() => m_start?.Play();

    public void PlayComplete() => m_complete?.Play();
}

/// <summary>Also marks the way on which he will run, and turns the mark with him.</summary>
public sealed class TargetedDashAbilityView : MomentsView
{
    [Authored] private DirectionVisualizer? m_way;

    /// <param name="progress">0 to 1, as far as he has wound up.</param>
    public void ShowWay(Vector3 from, Quaternion rotation, float length, float progress)
    {
        if (m_way == null) return;
        if (!m_way.Object.ActiveSelf) m_way.Show();
        m_way.SetPosition(from);
        m_way.SetRotation(rotation);
        m_way.SetLength(length);
        m_way.SetProgress(progress);
    }

    public void HideWay() => m_way?.Hide();
}

public sealed class SummonAbilityView : MomentsView
{
    [Authored] private ParticleSystem? m_loopAttack;

    public void PlayLoopAttack() => m_loopAttack?.Play();
}
