using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Look at something for a while, or just read.</summary>
public sealed class HighlightLimitedTimeUIStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored(Meaning = "Seconds of the game")] private float m_duration;

    private float m_timeRemaining;

    public override TutorialStepType type => m_stepType;

    public override void Enter()
    {
        base.Enter();
        m_timeRemaining = m_duration;
        ShowHint();
    }

    public override void Update()
    {
        m_timeRemaining -= Time.Delta;
        if (m_timeRemaining <= 0) CompleteStep();
    }

    public override void Exit() => HideHint();
}
