using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.Animation;

/// <summary>Lets a figure's idle clip begin anywhere, so that several figures don't move as one.</summary>
public sealed class AVMetaRandomCycleOffset : StateBehaviour
{
    [Authored(Meaning = "The number by which the animator's states choose where to begin")] private string m_offsetID = "cycleoffset";

    public override void OnStateEnter(Animator animator, StateInfo info, int layer) => animator.SetFloat(m_offsetID, Luck.Looks.NextSingle());
}
