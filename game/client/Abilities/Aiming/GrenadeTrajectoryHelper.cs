/*
 * Shows where a throw will land and turns the player's aim into that point. ShowTrajectory sets
 * both ends, makes the line visible and slows time; TryMoveDestinationPoint then moves the end
 * while the start stays fixed, and HideTrajectory brings time back. The two positions are the
 * shared state: the arc, the circle and GetAim are worked out from them, so each change of them is
 * followed by Redraw.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Draws the arc of a throw, with a circle where it will explode, and slows the game down for the time of aiming.</summary>
public sealed class GrenadeTrajectoryHelper : KeelBehaviour, IAbilityTrajectoryHelper
{
    private const float SLOW = 0.3f;
    private const float SLOW_DURATION = 0.5f;

    [Authored(Meaning = "Corners of the line")] private int m_trajectoryPointsCount = 24;
    [Authored(Meaning = "How high the arc goes")] private float m_maxYOffset = 2.5f;
    [Authored(Meaning = "Nearer than this the landing point stays where it is")] private float m_minThrowDistance = 1.5f;
    [Authored(Meaning = "How far one can throw")] private float m_maxThrowDistance = 10;
    [Authored(Meaning = "Height along the way, both from 0 to 1")]
    private Curve m_trajectory = Curve.Parse("0 0; 0.1 0.36; 0.2 0.64; 0.3 0.84; 0.4 0.96; 0.5 1; 0.6 0.96; 0.7 0.84; 0.8 0.64; 0.9 0.36; 1 0");
    [Authored] private ExplosionHelper m_explosionHelper = null!;

    private LineRenderer m_lineRenderer = null!;
    private Vector3[] m_trajectoryPoint = [];
    private Vector3 m_startPosition;
    private Vector3 m_endPosition;

    public bool isActive => m_lineRenderer.Enabled;

    public Vector3 endPosition => m_endPosition;

    [Dependency] private IGameTimeScaleProvider gameTimeScaleProvider { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    /// <summary>
    /// Read anew on each call, so aiming follows the current camera if it turns.
    /// </summary>
    private float yaw => cameraProvider.currentCamera.Transform.Rotation.ToEuler().Y;

    public void ShowTrajectory(Vector3 start, Vector3 end, float explosionRadius)
    {
        m_explosionHelper.Show(explosionRadius);
        // The start has to be set before any aiming, because GetAim and TryMoveDestinationPoint
        // measure from it.
        SetPositions(start, end);
        m_lineRenderer.Enabled = true;
        gameTimeScaleProvider.ScaleIn(SLOW, SLOW_DURATION).Forget(this);
    }

    public void SetPositions(Vector3 start, Vector3 end)
    {
        (m_startPosition, m_endPosition) = (start, end);
        Redraw();
    }

    public void HideTrajectory()
    {
        // The positions are kept, so endPosition still gives the last landing point after hiding.
        m_lineRenderer.Enabled = false;
        m_explosionHelper.Hide();
        gameTimeScaleProvider.ScaleOut(SLOW, SLOW_DURATION).Forget(this);
    }

    public Vector3 GetAim(Vector3 point) => AbilityUtils.ToAim(point - m_startPosition, yaw, m_maxThrowDistance);

    public bool TryMoveDestinationPoint(Vector3 aim, out Vector3 realEndPoint)
    {
        realEndPoint = default;
        var offset = AbilityUtils.ToOffset(aim, m_maxThrowDistance);
        // With a reach of 10, an aim of X 0.55 and Z 0.5 is an offset of 1 unit, below the minimum
        // of 1.5, so the old landing point stays and the out value is only the default. X 0.6
        // gives 2 units and moves it.
        if (offset.LengthSquared() < m_minThrowDistance.Pow2()) return false;
        var end = m_startPosition + Vector3.Transform(offset, Rotations.Yaw(yaw));
        // Slightly upwards, so that low things don't stop a throw.
        realEndPoint = m_endPosition = AbilityUtils.Cast(m_startPosition, end - m_startPosition + Vector3.UnitY, end);
        Redraw();
        return true;
    }

    /// <summary>
    /// A straight line between the ends, raised by the curve. With the default values, share 0.5
    /// lies halfway along and 2.5 units above that line.
    /// </summary>
    public Vector3 GetPointOnTrajectory(float share) =>
        Vectors.Lerp(m_startPosition, m_endPosition, Math.Clamp(share, 0, 1)) + Vector3.UnitY * (m_maxYOffset * m_trajectory.At(share));

    protected override void OnCreated()
    {
        m_lineRenderer = GetComponent<LineRenderer>()!;
        this.CheckNotNull(m_lineRenderer);
        m_lineRenderer.Enabled = false;
        // The array gets its size once, here, and Redraw refills it, so a later change of the
        // count has no effect.
        m_trajectoryPoint = new Vector3[m_trajectoryPointsCount];
        m_explosionHelper.Hide();
    }

    private void Redraw()
    {
        for (var i = 0; i < m_trajectoryPoint.Length; i++) m_trajectoryPoint[i] = GetPointOnTrajectory((float)i / m_trajectoryPoint.Length);
        m_lineRenderer.SetPoints(m_trajectoryPoint);
        m_explosionHelper.SetPosition(m_endPosition);
    }
}
