using Quarry.Engine;

namespace AV.Q4.Client.Core;

public sealed class CameraShaker : KeelBehaviour, ICameraShaker
{
    [Authored(Meaning = "Seconds that an explosion shakes")] private float m_duration = 0.75f;
    [Authored(Meaning = "How far it shakes, in units")] private float m_strength = 0.18f;
    [Authored(Meaning = "Shakes a second")] private int m_vibrato = 12;

    [Authored(Meaning = "Seconds that an attack shakes")] private float m_attackDuration = 0.1f;
    [Authored(Meaning = "How far it shakes, in units")] private float m_attackStrength = 0.05f;
    [Authored(Meaning = "Shakes a second")] private int m_attackVibrato = 5;

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public void ShakeCameraExplosion() => cameraProvider.currentCamera.Transform.Shake(m_duration, m_strength, m_vibrato);

    public void ShakeCameraAttack() => cameraProvider.currentCamera.Transform.Shake(m_attackDuration, m_attackStrength, m_attackVibrato);
}

/// <summary>Turns its object as the camera is turned, seen from above; in a film, as the film's is.</summary>
public sealed class CameraYawFollower : Component
{
    protected override void OnLateUpdate()
    {
        if (Quarry.Engine.Drawing.Camera.Main is { } camera) Transform.Rotation = Rotations.Yaw(camera.Transform.Rotation.ToEuler().Y);
    }
}
