using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>Shows a long interaction through a camera of its own.</summary>
public sealed class CameraShotSwitcher : KeelBehaviour, IInteractionListener
{
    private const float FLIGHT_DURATION = 0.5f;

    [Authored] private CameraComponent? m_destinationCamera;
    [Authored(Meaning = "There only for this view; may be missing")] private SceneObject? m_sight;
    [Authored(Meaning = "Seconds that the view stays when it is over")] private float m_exitDelay = 2;

    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private CameraManager cameraManager { get; set; } = null!;

    public void OnInitialize() { }

    public void OnStartInteraction()
    {
        m_sight?.SetActive(true);
        if (m_destinationCamera.IsAlive()) cameraManager.SetCameraSmoothly(m_destinationCamera, FLIGHT_DURATION);
    }

    public void OnEndInteraction()
    {
        if (m_destinationCamera.IsAlive() && mainCamera.IsAlive()) ReturnToPlayer().Forget(this);
    }

    private async Task ReturnToPlayer()
    {
        mainCamera.GetComponentInParent<CameraController>()?.ResetCamera();
        mainCamera.Object.SetActive(false);
        await Wait.Frame(this);
        await Wait.Seconds(m_exitDelay, this);
        m_sight?.SetActive(false);
        // Another camera may have taken over the view meanwhile.
        if (cameraManager.currentCamera == m_destinationCamera) cameraManager.SetDefaultCameraSmoothly(FLIGHT_DURATION);
    }
}
