/*
 * Keeps this object near the player's look-at point. Each late update measures how far the view
 * may lead, then either slides ahead or, without a direction, waits and returns; the height is
 * smoothed on its own at the end. The two movements share state: each resets the other's curve
 * time and stores the offset from which the other starts, so a change midway doesn't make the view
 * jump. ResetCamera() clears this when a location is initialized or the player teleports, and
 * takes the yaw from CameraLocationPreset.
 */
using System.Numerics;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>
/// Carries the camera after the player and shows more of what lies ahead: where the stick points, or where he walks.
/// When nothing happens any more it comes back to him.
/// </summary>
[ClassOrder(10)]
public sealed class CameraController : KeelBehaviour
{
    private static readonly Vector2 s_center = new(0.5f);

    [Authored(Meaning = "How the view moves ahead, from 0 to 1")] private Curve m_inCurve = Curve.Parse("smooth 0 0; 1 1");
    [Authored(Meaning = "Seconds that this takes")] private float m_inDuration = 0.6f;
    [Authored(Meaning = "How the view comes back to the player, from 0 to 1")] private Curve m_outCurve = Curve.Parse("smooth 0 0; 1 1");
    [Authored(Meaning = "Seconds that this takes")] private float m_outDuration = 1;
    [Authored(Meaning = "About how long the view takes to follow another direction")] private float m_smoothTime = 0.35f;
    [Authored(Meaning = "About how long the view takes to follow another height")] private float m_heightSmoothTime = 0.25f;
    [Authored(Meaning = "Seconds without input before the view comes back")] private float m_returnDelay = 0.6f;
    [Authored(Meaning = "How wide the view may move, as a share of the screen")] private float m_offsetZoneX = 0.2f;
    [Authored(Meaning = "How high the view may move, as a share of the screen")] private float m_offsetZoneY = 0.2f;


    /// <summary>
    /// Half axes of the ellipse in world units, measured by UpdateOffsets().
    /// </summary>
    private float m_rightLength;
    private float m_forwardLength;
    private Vector3 m_nextDir;
    private Vector3 m_currentDir;
    private Vector3 m_smoothVelocity;
    private float m_currentHeight;
    private float m_heightVelocity;
    private float m_inCurveTime;
    private float m_outCurveTime = 1;
    private float m_returnTime;
    /// <summary>
    /// Where the view stood relative to the player at the last step back; SlideAhead() starts from
    /// here.
    /// </summary>
    private Vector3 m_targetPointDelta;
    /// <summary>
    /// How far the view was from its lead point at the last step ahead; Return() starts from here.
    /// </summary>
    private Vector3 m_targetDirPointDelta;

    public float offsetZoneX => m_offsetZoneX;

    public float offsetZoneY => m_offsetZoneY;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private CombatJoystick joystickCombat { get; set; } = null!;
    [Dependency("JoystickPlayer")] private IJoystickController joystickController { get; set; } = null!;
    [Dependency] private PlayerMovementController playerMovementController { get; set; } = null!;
    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private CameraManager cameraManager { get; set; } = null!;

    private Vector3 targetPoint => playerMovementController.cameraLookAt.Position;

    /// <summary>Puts the view on the player at once, turned as the place wants it.</summary>
    public void ResetCamera()
    {
        m_targetDirPointDelta = m_targetPointDelta = m_smoothVelocity = m_currentDir = m_nextDir = Vector3.Zero;
        m_heightVelocity = m_returnTime = m_inCurveTime = 0;
        m_outCurveTime = 1;
        Transform.Position = targetPoint;
        // Without this, the height would glide over from the old place.
        m_currentHeight = targetPoint.Y;
        mainCamera.Object.SetActive(true);
        Transform.Rotation = Rotations.Yaw(Scenes.Find<CameraLocationPreset>()?.rotation ?? 0);
    }

    protected override void OnCreated()
    {
        signalBus.Subscribe<LocationInitialized>(ResetCamera);
        playerMovementController.Teleported += ResetCamera;
        ResetCamera();
    }

    protected override void OnLateUpdate()
    {
        UpdateOffsets();
        if (TryGetLeadDirection()) SlideAhead();
        else Return();
        // Both movements write the whole position, so the smoothed height must be put in after
        // them.
        m_currentHeight = Scalars.SmoothDamp(m_currentHeight, targetPoint.Y, ref m_heightVelocity, m_heightSmoothTime, Time.Delta);
        Transform.Position = Transform.Position.WithY(m_currentHeight);
    }

    protected override void OnDestroy()
    {
        // joystickCombat stands for the dependencies as a whole: while it is null, the others
        // aren't touched.
        if (joystickCombat == null) return;
        signalBus.Unsubscribe<LocationInitialized>(ResetCamera);
        playerMovementController.Teleported -= ResetCamera;
    }

    /// <summary>The view moves within an ellipse that keeps its size on the screen.</summary>
    private void UpdateOffsets()
    {
        // After a film it may still look along the horizon, where the edge of the screen lies endlessly far away.
        if (cameraManager.isFlying) return;
        var height = targetPoint.Y;
        var center = mainCamera.ConvertViewportToWorldPlane(s_center, height);
        // A zone of 0.2 reaches 0.1 to either side of the centre, so this measures from 0.5 to 0.6
        // of the screen, on the plane at the player's height.
        m_rightLength = Vector3.Distance(center, mainCamera.ConvertViewportToWorldPlane(s_center + new Vector2(m_offsetZoneX / 2, 0), height));
        m_forwardLength = Vector3.Distance(center, mainCamera.ConvertViewportToWorldPlane(s_center + new Vector2(0, m_offsetZoneY / 2), height));
    }

    private bool TryGetLeadDirection()
    {
        IJoystickController joystick = joystickCombat.isMove ? joystickCombat : joystickController;
        if (!joystick.screenDir.IsZero())
        {
            // Two keys at once make a vector longer than 1.
            var direction = joystick.screenDir.Normalized();
            var offset = new Vector3(m_rightLength * direction.X, 0, m_forwardLength * direction.Y);
            // Only the camera's yaw is applied, so the lead stays level however steeply the camera
            // looks down. A dirMagnitude of 0.5 leads half as far.
            var yaw = Rotations.Yaw(mainCamera.Transform.Rotation.ToEuler().Y);
            m_nextDir = Vector3.Transform(offset, yaw) * Math.Clamp(joystick.dirMagnitude, 0, 1);
            return true;
        }
        var walk = playerMovementController.isMoving
            ? playerMovementController.agentMovementVelocity
            : playerMovementController.transformMovementVelocity;
        // Only the direction counts: a walk leads by one unit, whatever its speed, and not by the
        // ellipse.
        walk = walk.Normalized();
        if (walk == Vector3.Zero) return false;
        m_nextDir = walk;
        return true;
    }

    private void SlideAhead()
    {
        m_returnTime = 0;
        m_currentDir = Vectors.SmoothDamp(m_currentDir, m_nextDir, ref m_smoothVelocity, m_smoothTime, Time.Delta);
        m_inCurveTime = Advance(m_inCurveTime, m_inDuration);
        var ahead = targetPoint + m_currentDir;
        // Both ends move along with the player. After m_inDuration the curve is at its end and the
        // view stays at the lead point.
        Transform.Position = Vectors.Lerp(targetPoint + m_targetPointDelta, ahead, m_inCurve.At(m_inCurveTime));
        m_outCurveTime = 0;
        m_targetDirPointDelta = Transform.Position - ahead;
    }

    private void Return()
    {
        m_returnTime += Time.Delta;
        // Until the delay is over only the height changes, so a short pause in the input doesn't
        // start the way back.
        if (m_returnTime >= m_returnDelay)
        {
            m_outCurveTime = Advance(m_outCurveTime, m_outDuration);
            // The first three terms give the place where SlideAhead() last left the view, relative
            // to the player. Once the curve is at its end, this line keeps the view on him.
            Transform.Position = Vectors.Lerp(targetPoint + m_currentDir + m_targetDirPointDelta, targetPoint, m_outCurve.At(m_outCurveTime));
            m_inCurveTime = 0;
            m_targetPointDelta = Transform.Position - targetPoint;
        }
        else if (Vector3.DistanceSquared(Transform.Position, targetPoint) < 0.0001f)
        {
            // The limit is squared: within 0.01 of the player the old lead is dropped.
            m_currentDir = Vector3.Zero;
        }
    }

    /// <summary>
    /// With a duration of 0.6, a frame of 0.03 seconds adds 0.05. A duration of 0 or less counts as
    /// over at once.
    /// </summary>
    private static float Advance(float time, float duration) => duration > 0 ? Math.Clamp(time + Time.Delta / duration, 0, 1) : 1;
}

/// <summary>From where a place is seen.</summary>
public sealed class CameraLocationPreset : Component
{
    [Authored(Meaning = "Degrees; 0 looks north, along z")] private float m_rotation;

    [Authored(Meaning = "How much farther away than elsewhere, seen from the player, while nobody hunts him")] private Vector3 m_offset;

    public float rotation => m_rotation;

    [Authored(Meaning = "Degrees by which it looks farther ahead than elsewhere, just as long")] private float m_tilt;

    public Vector3 offset => m_offset;

    public float tilt => m_tilt;

    /// <summary>
    /// Rotation doesn't count: a place that is only turned gives false.
    /// </summary>
    public bool wantsMore => m_offset != Vector3.Zero || m_tilt != 0;
}
