using System.Numerics;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

public sealed class CameraManager : ICameraProvider, IInitializable, IDisposable
{
    private Flight? m_flight;

    public event Action? CameraChanged;

    public CameraComponent currentCamera { get; private set; } = null!;

    /// <summary>It is still on its way from where the last one stood.</summary>
    public bool isFlying => m_flight != null;

    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize()
    {
        currentCamera = mainCamera;
        // Every place begins with the camera that follows the player.
        signalBus.Subscribe<BeforeLocationUnload>(SetDefaultCamera);
        SetCamera(mainCamera);
    }

    public void Dispose() => signalBus.Unsubscribe<BeforeLocationUnload>(SetDefaultCamera);

    public void SetDefaultCamera() => SetCamera(mainCamera);

    public void SetDefaultCameraSmoothly(float duration) => SetCameraSmoothly(mainCamera, duration);

    public void SetCamera(CameraComponent camera)
    {
        EndFlight();
        Show(camera);
    }

    public void SetCameraSmoothly(CameraComponent camera, float duration)
    {
        var start = currentCamera.IsAlive() ? currentCamera.Transform : camera.Transform;
        var (position, rotation) = (start.Position, start.Rotation);
        // A camera that is still on its way has its own place back before the next flight is planned.
        EndFlight();
        Show(camera);
        m_flight = new Flight(camera.Transform, position, rotation, duration);
        Fly(m_flight).Forget(this);
    }

    private void Show(CameraComponent camera)
    {
        if (currentCamera.IsAlive()) currentCamera.Object.SetActive(false);
        camera.Object.SetActive(true);
        currentCamera = camera;
        CameraChanged?.Invoke();
    }

    private void EndFlight()
    {
        m_flight?.Land();
        m_flight = null;
    }

    private async Task Fly(Flight flight)
    {
        while (m_flight == flight && flight.TryAdvance()) await Wait.Frame();
        if (m_flight != flight) return;
        EndFlight();
        CameraChanged?.Invoke();
    }

    /// <summary>From one pose in the world to the camera's own place, wherever its parent has carried that meanwhile.</summary>
    private sealed class Flight(Transform camera, Vector3 fromPosition, Quaternion fromRotation, float duration)
    {
        private readonly Vector3 m_homePosition = camera.GetCalmPosition();
        private readonly Quaternion m_homeRotation = camera.LocalRotation;
        private float m_progress;

        public bool TryAdvance()
        {
            if (!camera.Object.IsAlive() || m_progress >= 1 || duration <= 0) return false;
            Land();
            camera.Position = Vectors.Lerp(fromPosition, camera.Position, m_progress);
            camera.Rotation = Quaternion.Slerp(fromRotation, camera.Rotation, m_progress * (2 - m_progress));
            m_progress += Time.Delta / duration;
            return true;
        }

        public void Land()
        {
            if (!camera.Object.IsAlive()) return;
            (camera.LocalPosition, camera.LocalRotation) = (m_homePosition, m_homeRotation);
        }
    }
}
