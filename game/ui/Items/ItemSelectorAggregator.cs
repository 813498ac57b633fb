using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>Speaks for all selectors of the loaded windows.</summary>
public sealed class ItemSelectorAggregator : IItemSelectorController, IInitializable, IDisposable
{
    private List<ItemSelectorController> m_controllers = [];

    public event Action<ContainerCellView?>? ItemSelected;
    public event Action<ContainerCellView?>? ItemDoubleClick;

    public void Initialize()
    {
        // Closed windows are switched off.
        m_controllers = [.. Scenes.FindAll<ItemSelectorController>(includeInactive: true)];
        foreach (var controller in m_controllers)
        {
            controller.ItemSelected += OnSelected;
            controller.ItemDoubleClick += OnDoubleClick;
        }
    }

    public void TryDeselect()
    {
        foreach (var controller in m_controllers) controller.TryDeselect();
    }

    public void Dispose()
    {
        foreach (var controller in m_controllers.Where(c => c.IsAlive()))
        {
            controller.ItemSelected -= OnSelected;
            controller.ItemDoubleClick -= OnDoubleClick;
        }
    }

    private void OnSelected(ContainerCellView? cell) => ItemSelected?.Invoke(cell);

    private void OnDoubleClick(ContainerCellView? cell) => ItemDoubleClick?.Invoke(cell);
}

/// <summary>Lets a cell be reached by keys and show that the pointer is over it. Who chooses is the selector above.</summary>
public sealed class CellControl : Control
{
    public override PointerKinds Hears => base.Hears & ~PointerKinds.Click;
}
