using AV.Q4.Client.Signals;

namespace AV.Q4.Client.Core.UI;

/// <summary>Gives every enemy of a place its bar.</summary>
public sealed class EnemyHealthbarsPanel : KeelBehaviour
{
    private readonly List<HealthbarPanel> m_spawnedPanels = [];

    [Dependency] private IUniversalPool<HealthbarPanel> healthbarPool { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    protected override void OnCreated()
    {
        signalBus.Subscribe<LocationInitialized>(ShowBars);
        signalBus.Subscribe<BeforeLocationUnload>(HideBars);
    }

    protected override void OnDestroy()
    {
        signalBus.Unsubscribe<LocationInitialized>(ShowBars);
        signalBus.Unsubscribe<BeforeLocationUnload>(HideBars);
    }

    private void ShowBars()
    {
        foreach (var machine in stateMachinesMediator.aliveEnemyStateMachines.Where(m => m.config.healthbarType == HealthbarType.SEGMENTED).ToList())
        {
            if (machine.characterAI.character is not IEnemyCombatCharacter enemy || healthbarPool.GetObject() is not { } panel) continue;
            panel.Transform.SetParent(Transform, keepWorld: false);
            panel.AttachCamera(cameraProvider.currentCamera);
            panel.Show(enemy);
            m_spawnedPanels.Add(panel);
        }
    }

    private void HideBars()
    {
        foreach (var panel in m_spawnedPanels)
        {
            panel.Hide();
            healthbarPool.Release(panel);
        }
        m_spawnedPanels.Clear();
    }
}
