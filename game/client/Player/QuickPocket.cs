using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Items;

namespace AV.Q4.Client.Core;

/// <summary>
/// Food at hand. When it has run out, more comes from the bag by itself, since nobody wants to open the bag in a fight.
/// </summary>
public sealed class QuickPocket : IInitializable, IDisposable
{
    /// <summary>The food that the player himself put here, and the food that he ate last.</summary>
    private string? m_usual, m_eaten;

    /// <summary>The food that lies here only because the usual one had run out.</summary>
    private string? m_substitute;

    /// <summary>The player has eaten all that was here. When he took it out himself, the pocket stays empty.</summary>
    private bool m_hasRunOut;
    private bool m_isBagChanged;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency] private IPlayerItemUsageView itemUsageView { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    private IReadOnlyEquipment equipment => gameState.readOnlyEquipment;

    /// <summary>
    /// At home the bag keeps its food, as the player may want to put it on the stove, unless somebody hurts him there.
    /// While a window is open, he fills the pocket himself.
    /// </summary>
    private bool mayFill => windowManager.GetTopmostOpenedFullscreenWindow() == null
        && (gameState.currentLocationId != LocationUtils.HOME_LOCATION_ID
            || gameState.CanHeal() && stateMachinesMediator.isPlayerHunted);

    public void Initialize()
    {
        // The save doesn't tell whether the player emptied it himself. On the next trip he needs it full.
        m_hasRunOut = m_isBagChanged = equipment.quick1 == null;
        gameState.readOnlyInventory.StateUpdated += OnBagChanged;
    }

    public void Dispose() => gameState.readOnlyInventory.StateUpdated -= OnBagChanged;

    public void Update()
    {
        if (m_isBagChanged && mayFill) Fill();
    }

    public void Use()
    {
        if (equipment.quick1 is not { } item || player.health.isDead) return;
        if (!gameState.CanHeal())
        {
            windowManager.FindWindow<ToastPanel>()?.ShowNotHurt();
            return;
        }
        itemUsageView.UseItem(item);
        m_eaten = item.id;
        if (item.id != m_substitute) m_usual = item.id;
        serverApi.UseItem(equipment.GetCellInfo(EquipmentCellType.QUICK1));
        m_hasRunOut = equipment.quick1 == null;
        Fill();
    }

    private void OnBagChanged() => m_isBagChanged = true;

    /// <summary>
    /// With more of what he ate, or else with what heals most. A substitute makes room for the usual food as soon as there is so much of it
    /// that it heals no less: one can of beans doesn't take the place of many bandages.
    /// </summary>
    private void Fill()
    {
        m_isBagChanged = false;
        var held = equipment.quick1;
        if (held != null) m_hasRunOut = false;
        if (held == null ? !m_hasRunOut : held.id != m_substitute) return;
        var bag = gameState.readOnlyInventory;
        var (cell, next) = bag.EnumerateCellsWithItems().Select(c => (Cell: c, Item: bag.GetItem(c)!)).Where(c => HealthOf(c.Item) > 0)
            .Where(c => held == null || c.Item.id == m_usual && c.Item.count * HealthOf(c.Item) >= held.count * HealthOf(held))
            .OrderByDescending(c => c.Item.id == m_eaten).ThenByDescending(c => HealthOf(c.Item)).FirstOrDefault();
        if (next == null) return;
        var pocket = equipment.GetCellInfo(EquipmentCellType.QUICK1);
        if (held == null) serverApi.TransferItem(cell, pocket, next);
        else serverApi.TrySwapItems(cell, pocket);
        m_hasRunOut = false;
        m_substitute = next.id == m_usual ? null : next.id;
    }

    private static float HealthOf(IItem item) => item.config is FoodItemConfig food ? food.health : 0;
}
