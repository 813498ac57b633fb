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

public sealed class TargetedDashAbilityView : MomentsView;

public sealed class SummonAbilityView : MomentsView
{
    [Authored] private ParticleSystem? m_loopAttack;

    public void PlayLoopAttack() => m_loopAttack?.Play();
}
