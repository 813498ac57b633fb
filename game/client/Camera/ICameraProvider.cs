using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>Which camera shows the place.</summary>
public interface ICameraProvider
{
    event Action? CameraChanged;

    CameraComponent currentCamera { get; }

    void SetDefaultCamera();

    void SetDefaultCameraSmoothly(float duration);

    void SetCamera(CameraComponent camera);

    /// <summary>Flies to the camera from where the current one is.</summary>
    void SetCameraSmoothly(CameraComponent camera, float duration);
}

public interface ICameraShaker
{
    void ShakeCameraExplosion();

    void ShakeCameraAttack();
}
