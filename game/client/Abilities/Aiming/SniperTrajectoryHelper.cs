/*
 * Lets the player aim at a spot on the ground through a camera of its own. Show and Hide each take
 * a quarter of a second for the camera's flight and may overlap when the player changes his mind,
 * so both draw a number from m_changes and finish their work only if no later change began. In
 * between, TryMoveDestinationPoint moves the mark, and the camera follows at a fixed offset.
 */
using System.Numerics;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Hangs a camera over the mark on the ground that is being aimed at, and slows the game down for that time.</summary>
public sealed class SniperTrajectoryHelper : KeelBehaviour, IAbilityTrajectoryHelper
{
    private const float CHANGE_CAMERA_TIME = 0.25f;
    private const float SLOW = 0.3f;

    [Authored(Meaning = "From the mark to the camera; the shot reaches 15 units from there")] private Vector3 m_cameraOffset = new(0, 9, -5);
    [Authored(Meaning = "How far from the player one can aim")] private float m_maxAimDistance = 14;
    [Authored] private CameraComponent m_sniperCamera = null!;
    [Authored(Meaning = "The mark on the ground")] private SceneObject m_sniperAimVisualizer = null!;

    private Vector3 m_startPosition;
    private Vector3 m_endPosition;
    /// <summary>
    /// Grows with each showing or hiding. A waiting task compares it with its own number to learn
    /// whether it is out of date.
    /// </summary>
    private int m_changes;

    /// <summary>
    /// Stays true during the flight back, because Hide switches the mark off only after its wait.
    /// </summary>
    public bool isActive => m_sniperAimVisualizer.ActiveSelf;

    public Vector3 endPosition => m_endPosition;

    [Dependency] private IGameTimeScaleProvider gameTimeScaleProvider { get; set; } = null!;
    [Dependency] private CameraManager cameraManager { get; set; } = null!;

    /// <summary>
    /// Taken from the sniper camera, as its picture is what the player aims in.
    /// </summary>
    private float yaw => m_sniperCamera.Transform.Rotation.ToEuler().Y;

    public void ShowTrajectory(Vector3 start, Vector3 end, float explosionRadius) => Show(start, end).Forget(this);

    public void SetPositions(Vector3 start, Vector3 end)
    {
        (m_startPosition, m_endPosition) = (start, end);
        m_sniperAimVisualizer.Transform.Position = end;
    }

    public void HideTrajectory() => Hide().Forget(this);

    public Vector3 GetAim(Vector3 point) => AbilityUtils.ToAim(point - m_startPosition, yaw, m_maxAimDistance);

    public bool TryMoveDestinationPoint(Vector3 aim, out Vector3 realEndPoint)
    {
        // With a reach of 14, an aim of X 0.75 and Z 0.5 lies 7 units to the side, before it is
        // turned by the yaw. There is no minimum distance here, so the move succeeds for every
        // aim.
        realEndPoint = m_startPosition + Vector3.Transform(AbilityUtils.ToOffset(aim, m_maxAimDistance), Rotations.Yaw(yaw));
        SetPositions(m_startPosition, realEndPoint);
        PlaceCamera();
        return true;
    }

    public Vector3 GetPointOnTrajectory(float share) => throw new NotImplementedException("Don't use in this ability trajectory helper");

    protected override void OnCreated()
    {
        m_sniperCamera.Object.SetActive(false);
        m_sniperAimVisualizer.SetActive(false);
        PlaceCamera();
    }

    private async Task Show(Vector3 start, Vector3 end)
    {
        // If showing is 1, hiding 2 and showing again 3, all within the wait, the hiding wakes up
        // with 2 against 3 and leaves the mark on.
        var change = ++m_changes;
        SetPositions(start, end);
        PlaceCamera();
        m_sniperAimVisualizer.SetActive(true);
        gameTimeScaleProvider.ScaleIn(SLOW, CHANGE_CAMERA_TIME).Forget(this);
        cameraManager.SetCameraSmoothly(m_sniperCamera, CHANGE_CAMERA_TIME);
        await Wait.Seconds(CHANGE_CAMERA_TIME, this);
        // The flight ends where the camera stood when it began.
        if (change == m_changes) PlaceCamera();
    }

    private async Task Hide()
    {
        var change = ++m_changes;
        gameTimeScaleProvider.ScaleOut(SLOW, CHANGE_CAMERA_TIME).Forget(this);
        cameraManager.SetDefaultCameraSmoothly(CHANGE_CAMERA_TIME);
        await Wait.Seconds(CHANGE_CAMERA_TIME, this);
        // If the player is aiming again already, the camera stays with him.
        if (change == m_changes) m_sniperAimVisualizer.SetActive(false);
    }

    /// <summary>
    /// Depends on the mark's position, so the mark must be moved first. With the default offset, a
    /// mark at (4, 0, 6) puts the camera at (4, 9, 1).
    /// </summary>
    private void PlaceCamera() => m_sniperCamera.Transform.Position = m_sniperAimVisualizer.Transform.Position + m_cameraOffset;
}
