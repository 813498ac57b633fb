using Quarry.Engine;

namespace AV.Q4.Client.Core.Dressing;

/// <summary>Keeps the clothes of the figure it sits on in step with what the player has put on.</summary>
public sealed class PlayerClothingChanger : KeelBehaviour
{
    private PlayerClothingInstantiator m_instantiator = null!;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    private IReadOnlyEquipment equipment => gameState.readOnlyEquipment;

    protected override void OnCreated()
    {
        m_instantiator = GetComponent<PlayerClothingInstantiator>()!;
        equipment.ShirtChanged += OnShirtChanged;
        equipment.PantsChanged += OnPantsChanged;
        equipment.BootsChanged += OnBootsChanged;
        equipment.HelmetChanged += OnHelmetChanged;
        equipment.GlovesChanged += OnGlovesChanged;
    }

    protected override void OnStart() => ApplyCurrentItems().Forget(this);

    protected override void OnDestroy()
    {
        if (gameState == null) return;
        equipment.ShirtChanged -= OnShirtChanged;
        equipment.PantsChanged -= OnPantsChanged;
        equipment.BootsChanged -= OnBootsChanged;
        equipment.HelmetChanged -= OnHelmetChanged;
        equipment.GlovesChanged -= OnGlovesChanged;
    }

    private async Task ApplyCurrentItems()
    {
        (BodyPartType, ArmorItem?)[] worn =
        [
            (BodyPartType.TORSO, equipment.shirt), (BodyPartType.LEGS, equipment.pants), (BodyPartType.FEET, equipment.boots),
            (BodyPartType.HANDS, equipment.gloves), (BodyPartType.HEAD, equipment.helmet),
        ];
        foreach (var (part, item) in worn)
        {
            if (item != null) await m_instantiator.SetClothing(part, item.config.prefab);
        }
    }

    private void OnShirtChanged() => Change(BodyPartType.TORSO, equipment.shirt);

    private void OnPantsChanged() => Change(BodyPartType.LEGS, equipment.pants);

    private void OnBootsChanged() => Change(BodyPartType.FEET, equipment.boots);

    private void OnHelmetChanged() => Change(BodyPartType.HEAD, equipment.helmet);

    private void OnGlovesChanged() => Change(BodyPartType.HANDS, equipment.gloves);

    private void Change(BodyPartType part, ArmorItem? item)
    {
        if (item != null) m_instantiator.SetClothing(part, item.config.prefab).Forget(this);
        else m_instantiator.RemoveClothing(part);
    }
}
