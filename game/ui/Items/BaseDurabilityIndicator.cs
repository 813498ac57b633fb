using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Shows how worn something is that the player wears or holds.</summary>
public abstract class BaseDurabilityIndicator : KeelBehaviour
{
    private static readonly ILog m_log = new Log<BaseDurabilityIndicator>();

    [Authored] private Gradient? m_gradient;

    protected IReadOnlyEquipment m_equipment => gameState.readOnlyEquipment;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected abstract void OnEquipmentStateChanged();

    protected static float GetDurability(IItem? item)
    {
        if (item is IBreakableItem breakable) return breakable.GetNormalizedDurability();
        if (item != null) m_log.Debug("Trying to get the durability value for an item without durability: " + item.id);
        return 0;
    }

    protected void SetDurability(Image image, float value) => GradientBars.Show(image, m_gradient, value);

    protected override void OnCreated()
    {
        m_equipment.StateUpdated += OnEquipmentStateChanged;
        OnEquipmentStateChanged();
    }

    protected override void OnDestroy() => m_equipment.StateUpdated -= OnEquipmentStateChanged;
}
