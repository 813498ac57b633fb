/*
 * Sets an int parameter to a random number and redraws while that equals what the parameter holds
 * now.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>Draws a whole number from the value up to below the maximum, another one than last time if it can.</summary>
public sealed class RandomizeIntParameter : SetIntParameter
{
    private const int MostRedraws = 10;

    [Authored(Meaning = "The maximum is a parameter too")] private bool m_useParameter = false;
    [Authored] private int m_parameterMaxValue = 0;
    [Authored] private string m_parameterMaxName = "";

    private int m_maxParameterHash;

    protected override void OnStateStarted(Animator animator)
    {
        m_useParameter &= m_parameterMaxName.Length > 0;
        if (m_useParameter) m_maxParameterHash = Animator.Hash(m_parameterMaxName);
    }

    protected override void SetValue(Animator animator)
    {
        var (from, to) = (m_parameterValue, m_useParameter ? animator.GetInt(m_maxParameterHash) : m_parameterMaxValue);
        var current = animator.GetInt(m_parameterHash);
        var drawn = Draw();
        // A range from 2 to 3 holds only the number 2, so a redraw needs a width of at least 2.
        // The limit ends the loop if luck keeps repeating, and then the old number stays.
        for (var i = 0; i < MostRedraws && to - from >= 2 && drawn == current; i++) drawn = Draw();
        animator.SetInt(m_parameterHash, drawn);

        // The upper end is never drawn; an empty or reversed range gives the lower one.
        int Draw() => to > from ? Luck.Fate.Next(from, to) : from;
    }
}
