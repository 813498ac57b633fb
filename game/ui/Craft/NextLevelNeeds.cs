/*
 * Lists the ingredients of the active machine's next level in a fixed set of cells and passes the
 * machine to the NextLevelIndicator. Refresh does both on enabling and whenever the machine or the
 * bag changes, and starts the filling of each cell without waiting for it. Disabling ends the
 * subscriptions and the indicator's binding.
 */
using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>Beside what a machine can't make yet: the price of its next level, and how much of that is there.</summary>
public sealed class NextLevelNeeds : KeelBehaviour
{
    [Authored] private NextLevelIndicator? m_indicator;
    [Authored] private List<IngredientCellView> m_cells = [];

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    protected override void OnEnable()
    {
        activeCraftMachineProvider.CraftMachineStateUpdated += Refresh;
        gameState.readOnlyInventory.StateUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        activeCraftMachineProvider.CraftMachineStateUpdated -= Refresh;
        gameState.readOnlyInventory.StateUpdated -= Refresh;
        m_indicator?.Unbind();
    }

    private void Refresh()
    {
        if (activeCraftMachineProvider.activeCraftMachine is not { } machine) return;
        m_indicator?.Bind(machine);
        // At the highest level, or when no ingredients are given, the list is empty and the cells
        // are all switched off.
        var needs = machine.isMaxLevel ? [] : machine.upgradeIngredients?.ToList() ?? [];
        for (var i = 0; i < m_cells.Count; i++)
        {
            // With four cells and two needs, the first two are filled and the last two hidden and
            // released.
            m_cells[i].Object.SetActive(i < needs.Count);
            if (i >= needs.Count) m_cells[i].Release();
            else Fill(m_cells[i], machine.serverId, needs[i]).Forget(this);
        }
    }

    /// <summary>
    /// With 10 needed, a player who has 25 sees 10 of 10, and one who has 4 sees 4 of 10.
    /// </summary>
    private Task Fill(IngredientCellView cell, int machineId, Ingredient need)
    {
        // The count never shows more than is needed.
        var available = Math.Min(gameState.GetAvailableItemsCount(need.id), need.count);
        return itemConfigs.GetConfig(need.id) is { } item
            ? cell.Init(machineId, item.serverId, item.icon, available, need.count)
            : Task.CompletedTask;
    }
}
