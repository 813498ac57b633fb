/*
 * Sets a float parameter to a random point between m_parameterValue and a maximum, which is a
 * fixed number or is read from another parameter at the moment of drawing.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>Draws a number between the value and the maximum.</summary>
public sealed class RandomizeFloatParameter : SetFloatParameter
{
    [Authored(Meaning = "The maximum is a parameter too")] private bool m_useParameter = false;
    [Authored] private int m_parameterMaxValue = 0;
    [Authored] private string m_parameterMaxName = "";

    private int m_maxParameterHash;

    protected override void OnStateStarted(Animator animator)
    {
        // An empty name falls back to the fixed maximum.
        m_useParameter &= m_parameterMaxName.Length > 0;
        if (m_useParameter) m_maxParameterHash = Animator.Hash(m_parameterMaxName);
    }

    protected override void SetValue(Animator animator)
    {
        var to = m_useParameter ? animator.GetFloat(m_maxParameterHash) : m_parameterMaxValue;
        // From 1 to 3, a draw of 0.25 gives 1.5. A maximum below the value works as well.
        animator.SetFloat(m_parameterHash, m_parameterValue + (to - m_parameterValue) * Luck.Fate.NextSingle());
    }
}
