using System.Numerics;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>A place for one item. It knows which cell of the game state it stands for, and changes nothing there.</summary>
public class ContainerCellView : KeelBehaviour
{
    private static readonly ILog m_log = new Log<ContainerCellView>();

    [Authored(Meaning = "Shown while the cell is chosen")] private SceneObject? m_selector;
    [Authored] protected Image? m_frameImage;
    [Authored(Meaning = "Shown where nothing lies")] protected Image? m_placeholder;
    [Authored] protected Image? m_backgroundImage;
    [Authored] protected CellColor m_empty = new();
    [Authored] protected CellColor m_filled = new();

    private int m_containerId;
    private int m_cellId;

    public ItemView2D? itemView { get; private set; }

    public bool isEmpty => itemView == null;

    public virtual bool isReadOnly => false;

    public void Init(int cellId, int containerId) => (m_cellId, m_containerId) = (cellId, containerId);

    public virtual bool CanPutItem(ItemView2D itemView) => true;

    public virtual void PutItem(ItemView2D itemView)
    {
        if (!isEmpty)
        {
            m_log.Error("Can't put item: cell is not empty!", this);
            return;
        }
        this.itemView = itemView;
        itemView.Transform.SetParent(Transform, keepWorld: false);
        itemView.Transform.LocalScale = Vector3.One;
        if (itemView.Transform is RectTransform rect) rect.Pin(new Vector2(0.5f), ((RectTransform)Transform).Size);
        // Below the frame and the mark of the chosen cell.
        itemView.Transform.SiblingIndex = 0;
    }

    public virtual ItemView2D? PullItem()
    {
        if (isEmpty)
        {
            m_log.Error("Can't remove item: cell is empty!", this);
            return null;
        }
        var pulled = itemView;
        itemView = null;
        return pulled;
    }

    public virtual CellInfo GetCellInfo() =>
        new()
        {
            cellIndex = m_cellId,
            containerType = ContainerType.LOCATION,
            equipmentCellType = EquipmentCellType.PRIMARY,
            locationContainerId = m_containerId
        };

    public virtual void UpdateView(bool isEmpty, bool showPlaceholder)
    {
        var colors = isEmpty ? m_empty : m_filled;
        m_frameImage?.Color = colors.frameColor;
        m_placeholder?.Color = colors.frameColor;
        m_backgroundImage?.Color = colors.backgroundColor;
        m_placeholder?.Object.SetActive(showPlaceholder);
    }

    /// <summary>Forgets what it holds; the pool gets that back from whoever clears.</summary>
    public void Clear()
    {
        itemView = null;
        SetSelectorActive(false);
    }

    public void SetSelectorActive(bool isActive) => m_selector?.SetActive(isActive);

    protected override void OnCreated() => itemView ??= Object.GetComponentInChildren<ItemView2D>();

    public sealed class CellColor : IAuthoredRecord
    {
        [Authored] public Color backgroundColor { get; private set; } = Theme.Sunken;

        [Authored] public Color frameColor { get; private set; } = Theme.Line;
    }
}
