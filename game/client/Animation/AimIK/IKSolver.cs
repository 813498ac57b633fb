using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.GenericIK
{
    /// <summary>Turns bones once the animation of the frame has posed them.</summary>
    public abstract class IKSolver : KeelBehaviour
    {
        [Authored(Meaning = "In the order in which they turn, from the hips to the hand")] protected List<Data.Bone> m_bones = [];
        [Authored(Meaning = "Poses the bones")] protected Animator m_animator = null!;

        /// <summary>Of all bones together.</summary>
        protected float m_solverWeight { get; set; } = 1;

        protected virtual void PrepareAnimatorWeight()
        {
            foreach (var bone in m_bones) bone.SetSolverWeight(m_solverWeight);
        }

        protected abstract void Solve();

        protected override void OnCreated() => this.CheckNotNull(m_animator);

        protected override void OnLateUpdate()
        {
            // An animator that is off makes no new pose, and the corrections would add up from frame to frame.
            if (!m_animator.IsAlive() || !m_animator.IsActiveAndEnabled) return;
            PrepareAnimatorWeight();
            Solve();
        }
    }
}

namespace AV.Q4.Client.Core.Animation.GenericIK.Data
{
    /// <summary>A bone with its share of the turn.</summary>
    public sealed class Bone : IAuthoredRecord
    {
        [Authored] private Transform? m_transform;
        [Authored(Meaning = "0 to 1, of what the bones before it have left over")] private float m_weight = 1;

        private float m_currentWeight = 1;

        public Transform? transform => m_transform;

        public float weight => m_weight * m_currentWeight;

        public void SetSolverWeight(float weight) => m_currentWeight = weight;

        /// <summary>On top of the pose, as the world sees it.</summary>
        public void AddRotation(Quaternion rotation) => m_transform!.Rotation = rotation * m_transform.Rotation;
    }
}
