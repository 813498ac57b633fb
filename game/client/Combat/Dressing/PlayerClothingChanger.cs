/*
 * Passes each change of the five clothing slots to the PlayerClothingInstantiator on the same
 * object: an item's prefab address goes to SetClothing, an emptied slot to RemoveClothing.
 * OnCreated subscribes to the slots, and OnStart then applies what is already worn, one slot after
 * another. No record of the clothes is kept here; the handlers read their slot afresh, and the
 * instantiator settles which of several overlapping loads wins.
 */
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
        // Without a game state there are no events to leave, and reading equipment would throw.
        if (gameState == null) return;
        equipment.ShirtChanged -= OnShirtChanged;
        equipment.PantsChanged -= OnPantsChanged;
        equipment.BootsChanged -= OnBootsChanged;
        equipment.HelmetChanged -= OnHelmetChanged;
        equipment.GlovesChanged -= OnGlovesChanged;
    }

    private async Task ApplyCurrentItems()
    {
        // Each slot is read only when its turn comes, since the player may change his clothes while the first ones load.
        await PutOn(BodyPartType.TORSO, equipment.shirt);
        await PutOn(BodyPartType.LEGS, equipment.pants);
        await PutOn(BodyPartType.FEET, equipment.boots);
        await PutOn(BodyPartType.HANDS, equipment.gloves);
        await PutOn(BodyPartType.HEAD, equipment.helmet);
    }

    /// <summary>
    /// An empty slot does nothing here, because the instantiator starts out with the default mesh
    /// recorded for each part. Taking clothes off later is left to Change.
    /// </summary>
    private Task PutOn(BodyPartType part, ArmorItem? item) =>
        item != null ? m_instantiator.SetClothing(part, item.config.prefab) : Task.CompletedTask;

    private void OnShirtChanged() => Change(BodyPartType.TORSO, equipment.shirt);

    private void OnPantsChanged() => Change(BodyPartType.LEGS, equipment.pants);

    private void OnBootsChanged() => Change(BodyPartType.FEET, equipment.boots);

    private void OnHelmetChanged() => Change(BodyPartType.HEAD, equipment.helmet);

    private void OnGlovesChanged() => Change(BodyPartType.HANDS, equipment.gloves);

    /// <summary>
    /// The load isn't awaited, so a second change may come while the first still loads; the
    /// instantiator then drops the older model. Removal takes effect at once.
    /// </summary>
    private void Change(BodyPartType part, ArmorItem? item)
    {
        if (item != null) PutOn(part, item).Forget(this);
        else m_instantiator.RemoveClothing(part);
    }
}
