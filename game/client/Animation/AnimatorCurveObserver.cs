/*
 * Finds an animator and hashes the authored parameter name once in OnCreated, so that each read of
 * parameterValue is a lookup by number.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation;

/// <summary>Lets others read a number that the clips of an animator write.</summary>
public sealed class AnimatorCurveObserver : KeelBehaviour
{
    [Authored(Meaning = "Left out: the one on this object or below")] private Animator? m_animator;
    [Authored] private string m_parameterName = "";

    private int m_parameterHash;

    /// <summary>
    /// Gives 0 without an animator, which a reader can't tell from a real 0.
    /// </summary>
    public float parameterValue => m_animator?.GetFloat(m_parameterHash) ?? 0;

    protected override void OnCreated()
    {
        m_animator ??= GetComponentInChildren<Animator>(includeInactive: true);
        m_parameterHash = Animator.Hash(m_parameterName);
    }
}
