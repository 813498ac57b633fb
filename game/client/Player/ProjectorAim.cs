using System.Numerics;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>
/// Keeps a projector in the light ray above its parent, so that its picture falls where the shadow would. It stands in for
/// the shadow on machines that draw none.
/// </summary>
public sealed class ProjectorAim : KeelBehaviour
{
    private static readonly ILog m_log = new Log<ProjectorAim>();

    [Authored(Meaning = "How far up the light ray")] private float m_offsetDistance = 3;
    [Authored(Meaning = "How high above the parent the ray passes")] private float m_offsetY = 1.5f;

    private Projector? m_projector;
    private Vector3 m_lightDir;
    private Quaternion m_lightOrientation = Quaternion.Identity;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    protected override void OnCreated()
    {
        m_projector = GetComponent<Projector>();
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    protected override void OnLateUpdate()
    {
        m_projector?.Enabled = Quality.Current.ShadowSize == 0;
        Transform.Position = Transform.Parent!.Position + Vector3.UnitY * m_offsetY - m_offsetDistance * m_lightDir;
        Transform.Rotation = m_lightOrientation;
    }

    protected override void OnDestroy() => signalBus?.Unsubscribe<LocationInitialized>(OnLocationInitialized);

    private void OnLocationInitialized(LocationInitialized signal)
    {
        var scene = signal.locationConfig.sceneName;
        if (Scenes.FindAll<Light>().Find(l => l.Kind == LightKind.Sun && l.Object.Scene?.Name == scene) is not { } sun)
        {
            m_log.Warning("Directional light not found for scene " + scene);
            return;
        }
        m_lightDir = sun.Transform.Forward;
        m_lightOrientation = Rotations.Look(m_lightDir);
    }
}
