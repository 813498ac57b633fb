using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Containers;

/// <summary>What there is to craft with, one container after the other.</summary>
public sealed class CraftInventoryView : BaseContainerView<CraftInventoryCellView>
{
    [Authored(Meaning = "Cloned until there is one for everything that can be carried")] private CraftInventoryCellView m_cell = null!;

    private IReadOnlyContainer? m_currentInventory;
    private List<IReadOnlyContainer> m_containers = [];
    private int m_index = -1;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGameSettings gameSetting { get; set; } = null!;

    [AuthoredAction]
    public void ShowNextInventory() => ShowAnother(1);

    [AuthoredAction]
    public void ShowPreviousInventory() => ShowAnother(-1);

    protected override void OnCreated()
    {
        for (var count = 1; count < gameSetting.inventoryMaxCells; count++) m_cell.Object.Clone(Transform);
        signalBus.Subscribe<LocationInitialized>(TakeContainers);
        TakeContainers();
    }

    protected override void OnEnable() => ShowNextInventory();

    protected override void OnDisable()
    {
        m_currentInventory?.StateUpdated -= ShowAgain;
        m_currentInventory = null;
        m_index = -1;
    }

    protected override void OnDestroy() => signalBus.Unsubscribe<LocationInitialized>(TakeContainers);

    private void TakeContainers() => (m_containers, m_index) = ([.. gameState.EnumerateReadOnlyContainersForCraft()], -1);

    private void ShowAnother(int step)
    {
        for (var tries = 0; tries < m_containers.Count; tries++)
        {
            m_index = m_index < 0 && step < 0 ? m_containers.Count - 1 : (m_index + step + m_containers.Count) % m_containers.Count;
            if (TryShowInventory(m_containers[m_index])) return;
        }
    }

    private bool TryShowInventory(IReadOnlyContainer container)
    {
        m_currentInventory?.StateUpdated -= ShowAgain;
        m_currentInventory = container;
        if (container is IReadOnlyLocationContainer { containerState: not ContainerState.OPENED }) return false;
        container.StateUpdated += ShowAgain;
        ShowAgain();
        return true;
    }

    private void ShowAgain()
    {
        if (m_currentInventory is not { } container) return;
        Clear();
        SetContainerSize(container.sizeX, gameSetting.inventoryMaxCells / container.sizeX);
        ShowContainerContent(container);
        var available = gameSetting.inventoryMinAvailableCells + (gameState.readOnlyEquipment.bag?.itemConfig.capacity ?? 0);
        for (var i = 0; i < m_cells.Count; i++)
        {
            if (container is IReadOnlyLocationContainer found) m_cells[i].Init(i, found.serverId, isLocked: false);
            else m_cells[i].Init(i, -1, isLocked: i >= available);
        }
    }
}
