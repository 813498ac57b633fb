/*
 * Joins TimedBehaviour's timing to the animator's typed setters: CompleteBehaviour hands over to
 * SetValue, which a subclass fills in for its type. The name is hashed once, in OnInitialize.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>Writes an animator parameter at the behaviour's moment.</summary>
public abstract class SetParameter<T> : TimedBehaviour
{
    [Authored] protected string m_parameterName = "";
    [Authored] protected T m_parameterValue = default!;

    protected int m_parameterHash = -1;

    protected abstract void SetValue(Animator animator);

    protected internal override void OnInitialize(Animator animator, StateInfo info, int layer)
    {
        // The base call settles which layer counts; without it m_requiredLayerIndex could stay at
        // -1, and OnEnter, OnUpdate and OnExit would ignore the state.
        base.OnInitialize(animator, info, layer);
        m_parameterHash = Animator.Hash(m_parameterName);
    }

    protected sealed override void CompleteBehaviour(Animator animator) => SetValue(animator);
}

public sealed class SetBoolParameter : SetParameter<bool>
{
    protected override void SetValue(Animator animator) => animator.SetBool(m_parameterHash, m_parameterValue);
}

/// <summary>
/// RandomizeIntParameter derives from this and takes m_parameterValue as its lower bound.
/// </summary>
public class SetIntParameter : SetParameter<int>
{
    protected override void SetValue(Animator animator) => animator.SetInt(m_parameterHash, m_parameterValue);
}

public class SetFloatParameter : SetParameter<float>
{
    protected override void SetValue(Animator animator) => animator.SetFloat(m_parameterHash, m_parameterValue);
}
