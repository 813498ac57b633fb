using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>
/// Shows more of a place that wants it, such as the roof of one's own house, as long as nobody hunts the player. Then it
/// comes as near as everywhere else.
/// </summary>
public sealed class PeacefulCamera : KeelBehaviour
{
    [Authored(Meaning = "About how long the way there and back takes")] private float m_smoothTime = 0.7f;

    private CameraLocationPreset? m_preset;
    private float m_share;
    private float m_speed;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    protected override void OnCreated()
    {
        signalBus.Subscribe<LocationInitialized>(Reset);
        Reset();
    }

    protected override void OnLateUpdate()
    {
        if (m_preset is not { wantsMore: true }) return;
        var wanted = stateMachinesMediator.isPlayerHunted ? 0 : 1;
        if (m_share == wanted) return;
        m_share = Scalars.SmoothDamp(m_share, wanted, ref m_speed, m_smoothTime, Time.Delta);
        if (MathF.Abs(m_share - wanted) < 0.001f) m_share = wanted;
        Apply();
    }

    protected override void OnDestroy() => signalBus?.Unsubscribe<LocationInitialized>(Reset);

    private void Reset()
    {
        m_preset = Scenes.Find<CameraLocationPreset>();
        (m_share, m_speed) = (1, 0);
        Apply();
    }

    private void Apply()
    {
        Transform.LocalPosition = (m_preset?.offset ?? default) * m_share;
        Transform.LocalRotation = Rotations.Euler(-(m_preset?.tilt ?? 0) * m_share, 0, 0);
    }
}
