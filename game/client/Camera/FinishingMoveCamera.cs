using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Brings the camera near while the player deals or suffers a finishing move: from afar, slowed time looks like a halt.</summary>
public sealed class FinishingMoveCamera : KeelBehaviour
{
    [Authored(Meaning = "How much nearer, seen from the player")] private Vector3 m_offset;
    [Authored(Meaning = "About how long this takes, in real time")] private float m_smoothTime = 0.22f;

    private Vector3 m_velocity;

    [Dependency] private PlayerStateMachine player { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        var wanted = player.currentStateType is AIStateType.PERFORM_FATALITY or AIStateType.RECEIVE_FATALITY ? m_offset : Vector3.Zero;
        if (wanted == Transform.LocalPosition) return;
        Transform.LocalPosition = Vectors.SmoothDamp(Transform.LocalPosition, wanted, ref m_velocity, m_smoothTime, Time.UnscaledDelta);
    }
}
