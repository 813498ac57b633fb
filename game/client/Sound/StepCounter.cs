namespace AV.Q4.Client;

/// <summary>Finds the steps in a curve that peaks when a foot lands: one for each rise, however the curve trembles.</summary>
public struct StepCounter
{
    /// <summary>Above this the foot is on the ground.</summary>
    private const float FOOTSTEP_DELTA = 0.51f;

    private float m_prevStepCurve;
    private bool m_canPlayStep;

    /// <summary>Wants the curve's value once a frame.</summary>
    public bool IsStep(float curve)
    {
        var isStep = m_canPlayStep && curve > FOOTSTEP_DELTA && curve > m_prevStepCurve;
        if (isStep) m_canPlayStep = false;
        if (curve == 0 || curve < FOOTSTEP_DELTA && curve < m_prevStepCurve) m_canPlayStep = true;
        m_prevStepCurve = curve;
        return isStep;
    }
}
