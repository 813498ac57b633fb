using AV.Q4.Client.Signals;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>What there is to craft with, one container after the other.</summary>
public sealed class CraftInventoryView : BaseContainerView<CraftInventoryCellView>
{
    [Authored(Meaning = "Cloned until there is one for everything that can be carried")] private CraftInventoryCellView m_cell = null!;

    [Authored(Meaning = "Benches don't take what is in the player's pocket: says what that is")] private Label? m_pocket;

    private IReadOnlyContainer? m_currentInventory;
    private ITwoWayEnumerator<IReadOnlyContainer> m_containers = new TwoWayEnumerator<IReadOnlyContainer>([]);
    private int m_containersCount;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGameSettings gameSetting { get; set; } = null!;

    [AuthoredAction]
    public void ShowNextInventory() => ShowAnother(m_containers.MoveNext);

    [AuthoredAction]
    public void ShowPreviousInventory() => ShowAnother(m_containers.MovePrevious);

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
        m_containers.Reset();
    }

    protected override void OnDestroy() => signalBus.Unsubscribe<LocationInitialized>(TakeContainers);

    private void TakeContainers()
    {
        var containers = gameState.EnumerateReadOnlyContainersForCraft().ToList();
        (m_containers, m_containersCount) = (containers.GetTwoWayEnumerator(), containers.Count);
    }

    private void ShowAnother(Action move)
    {
        for (var tries = 0; tries < m_containersCount; tries++)
        {
            move();
            if (TryShowInventory(m_containers.current)) return;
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
        m_pocket?.Words = gameState.readOnlyEquipment.quick1 is { } item
            ? LocalizationExtensions.CreateStringUI("craft_pocket", ItemLists.Name(item.config, item.count)) : null;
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
