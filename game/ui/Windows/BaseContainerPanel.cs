/*
 * Base for windows in which the player picks an item in a cell and equips, uses, splits or trashes
 * it. The selector controller reports the chosen cell; OnItemSelected remembers cell and item,
 * watches the container and sets the buttons. Button handlers read the selection again through
 * selectedItem and send a request to the server API. When the watched container changes,
 * OnContainerUpdated either refreshes the buttons or drops the selection. Derived windows decide
 * what a double click does.
 */
using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Items may be carried from cell to cell while this window is open.</summary>
public interface IDraggablePanel;

/// <summary>
/// A window with items of which one at a time can be chosen and acted on. All it does is to ask the rules; the cells follow
/// the state by themselves.
/// </summary>
public abstract class BaseContainerPanel : TweenedWindow
{
    private static readonly ILog m_log = new Log("BaseContainerView");

    [Authored] private Button m_closeButton = null!;
    [Authored] private Button m_equipButton = null!;
    [Authored(Meaning = "Clothes are put on, weapons are not")] private Label? m_equipText;
    [Authored(Meaning = "Shown while something is chosen that is worn")] private Button? m_takeOffButton;
    [Authored] private Label? m_takeOffText;
    [Authored] private Button m_useButton = null!;
    [Authored(Meaning = "Beside it, for what heals: the button of the fight uses that from there")] private Button? m_pocketButton;
    [Authored] private Button m_splitButton = null!;
    [Authored] private Button m_trashButton = null!;

    protected ToolTipPanel? m_toolTipPanel;
    protected ToastPanel? m_toastPanel;
    private ConfirmPanel? m_confirmPanel;

    private ContainerCellView? m_selectedContainerCell;

    /// <summary>Kept beside the cell, since cells are filled anew at every change: what moves into this one wasn't chosen.</summary>
    private IItem? m_selectedItem;
    /// <summary>
    /// Undoes the subscription made by Watch, and is null while no container is watched.
    /// </summary>
    private Action? m_unwatch;

    [Dependency] protected IItemSelectorController selectorController { get; private set; } = null!;
    [Dependency] protected IServerApi serverApi { get; private set; } = null!;
    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IPlayerItemUsageView playerItemUsageView { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;

    /// <summary>
    /// Gives the chosen item only while its cell still holds that very item. If a stack of wood was
    /// chosen and an axe now lies in the cell, this is null and the handlers do nothing with the
    /// axe.
    /// </summary>
    private IItem? selectedItem => m_selectedItem != null && m_selectedContainerCell?.itemView?.item == m_selectedItem ? m_selectedItem : null;

    protected abstract void HandleDoubleClick(ContainerCellView cell);

    protected override void OnCreated()
    {
        base.OnCreated();
        selectorController.ItemSelected += OnItemSelected;
        selectorController.ItemDoubleClick += OnItemDoubleClick;
        m_closeButton.Clicked.Add(Close);
        m_equipButton.Clicked.Add(EquipSelectedItem);
        m_takeOffButton?.Clicked.Add(TryUnequipSelectedItem);
        m_useButton.Clicked.Add(UseSelectedItem);
        // Shares the handler of the equip button, since the target cell follows from the type of
        // the item.
        m_pocketButton?.Clicked.Add(EquipSelectedItem);
        m_splitButton.Clicked.Add(SplitSelectedItem);
        m_trashButton.Clicked.Add(AskAndTrash);
    }

    protected override void OnStart()
    {
        base.OnStart();
        m_toolTipPanel = windowManager.FindWindow<ToolTipPanel>();
        m_confirmPanel = windowManager.FindWindow<ConfirmPanel>();
        m_toastPanel = windowManager.FindWindow<ToastPanel>();
    }

    protected override void OnDestroy()
    {
        selectorController.ItemSelected -= OnItemSelected;
        selectorController.ItemDoubleClick -= OnItemDoubleClick;
        // The window may be destroyed while the question about trashing is still open.
        m_confirmPanel?.Closed -= OnTrashAnswered;
        m_unwatch?.Invoke();
    }

    /// <summary>
    /// Also takes null, which means that nothing is chosen any more. The old subscription is undone
    /// before its undo action is overwritten; otherwise the panel would keep listening to a
    /// container it has left.
    /// </summary>
    protected void OnItemSelected(ContainerCellView? cell)
    {
        ResetButtons();
        m_unwatch?.Invoke();
        (m_selectedContainerCell, m_selectedItem, m_unwatch) = (cell, cell?.itemView?.item, null);
        if (cell == null)
        {
            CloseToolTip();
            return;
        }
        // An empty cell is remembered as chosen, but has nothing to watch or to act on, so the
        // buttons stay as ResetButtons left them.
        if (cell.itemView is not { item: { } item } view) return;
        Watch(cell.GetCellInfo());
        ShowButtons(item);
        m_toolTipPanel?.OpenNow(view, item.config);
    }

    /// <summary>
    /// The state that ShowButtons builds on: it only turns on what suits the item, so it must run
    /// after this. The equip button stays visible but dead, while use, pocket and take-off are
    /// hidden.
    /// </summary>
    protected void ResetButtons()
    {
        m_useButton.Object.SetActive(false);
        m_pocketButton?.Object.SetActive(false);
        m_takeOffButton?.Object.SetActive(false);
        m_equipButton.Object.SetActive(true);
        m_equipButton.Interactable = false;
        m_useButton.Interactable = false;
        m_splitButton.Interactable = false;
        m_trashButton.Interactable = false;
    }

    protected void EquipSelectedItem()
    {
        CloseToolTip();
        if (selectedItem is not { } item || m_selectedContainerCell is not { } cell)
        {
            m_log.Error("Trying to put on null item");
            return;
        }
        var equipment = gameState.readOnlyEquipment;
        var type = EquipmentLogic.GetEquipmentCellType(item.type, gameState);
        // Taken before any request, so that both ends of the move are fixed whatever the cells
        // show afterwards.
        var (source, target) = (cell.GetCellInfo(), equipment.GetCellInfo(type));
        bool isEquipped;
        // A worn stack of the same item is topped up rather than swapped. This way doesn't report
        // to analytics.
        if (!equipment.IsEmptyCell(type) && item.IsStackable() && equipment.GetItemId(type) == item.id)
        {
            serverApi.StackItems(source, target);
            // If a part of the stack didn't fit, it stays selected.
            if (selectedItem is { } rest) m_toolTipPanel?.OpenNow(cell.itemView!, rest.config);
            return;
        }
        if (equipment.IsEmptyCell(type))
        {
            isEquipped = serverApi.TransferItem(source, target, item);
        }
        else
        {
            // Read before the swap, because the message below depends on the bag that was worn
            // when the swap was tried.
            var bag = equipment.bag;
            isEquipped = serverApi.TrySwapItems(source, target);
            // Only a refused swap of one bag for another gets its own message; other refusals pass
            // without a word from here.
            if (type == EquipmentCellType.BAG && !isEquipped && bag != null && EquipmentLogic.IsTryingSwapBags(source, target, item, bag))
            {
                m_toastPanel?.ShowCantSwapBags();
            }
        }
        if (isEquipped) analyticEventSender.WeaponEquipped(item.id);
    }

    protected void TryUnequipSelectedItem()
    {
        CloseToolTip();
        if (selectedItem is not { } item || m_selectedContainerCell is not { } cell) return;
        var (source, inventory) = (cell.GetCellInfo(), gameState.readOnlyInventory);
        if (!item.IsBag())
        {
            // Success is judged from the state afterwards: if the item is still found in a cell of
            // the equipment, it had no room in the inventory.
            serverApi.ShiftItem(source, inventory, item);
            if (gameState.readOnlyEquipment.cells.Any(c => c.item == item)) m_toastPanel?.ShowNoFreeSpaceInInventory();
        }
        else if (inventory.FindFirstEmptyCell(out var target))
        {
            // Asked before the transfer, which may change the state the answer rests on. A bag
            // needs a whole empty cell, so without one the transfer isn't even tried.
            var isTakingOff = EquipmentLogic.IsTryingTakeOffBag(source, target, item);
            if (!serverApi.TransferItem(source, target, item) && isTakingOff) m_toastPanel?.ShowCantTransferBag();
        }
        else m_toastPanel?.ShowCantTransferBag();
        (cell as EquipmentCellView)?.UpdateVisibleElements();
    }

    protected void CloseToolTip() => m_toolTipPanel.CloseIfOpen();

    /// <summary>
    /// Later steps override earlier ones. Food switches the equip button for the use button, and a
    /// cell of the equipment then hides the equip button in favour of taking off, if this window
    /// has such a button.
    /// </summary>
    private void ShowButtons(IItem item)
    {
        var cell = m_selectedContainerCell!.GetCellInfo();
        var isWorn = item.IsArmor() || item.IsBag();
        m_equipText?.Words = LocalizationExtensions.CreateStringUI(item.IsWeapon() ? "wield" : "equip");
        m_takeOffText?.Words = LocalizationExtensions.CreateStringUI(isWorn ? "take_off" : "put_away");
        if ((isWorn || item.IsWeapon()) && cell.containerType != ContainerType.EQUIPMENT)
        {
            m_useButton.Object.SetActive(false);
            m_equipButton.Object.SetActive(true);
            m_equipButton.Interactable = true;
        }
        if (item.IsFood())
        {
            m_equipButton.Object.SetActive(false);
            m_useButton.Object.SetActive(true);
            m_useButton.Interactable = true;
            // Food that already lies in the equipment can't be put there again.
            m_pocketButton?.Object.SetActive(cell.containerType != ContainerType.EQUIPMENT);
        }
        if (cell.containerType == ContainerType.EQUIPMENT && m_takeOffButton != null)
        {
            m_equipButton.Object.SetActive(false);
            m_takeOffButton.Object.SetActive(true);
        }
        m_trashButton.Interactable = true;
        // Splitting needs a second cell: a stack of 5 can be split only while its own container
        // has an empty one, and a container that isn't found counts as having none.
        m_splitButton.Interactable = item.IsStackable() && item.count > 1 && gameState.GetContainer(cell)?.HasEmptyCell() == true;
    }

    /// <summary>
    /// Listens to the container of the chosen cell. Subscribed only now, so that the cells have heard of a change before this panel does.
    /// </summary>
    private void Watch(CellInfo cell)
    {
        if (cell.containerType == ContainerType.EQUIPMENT)
        {
            gameState.readOnlyEquipment.StateUpdated += OnContainerUpdated;
            // The undo action keeps hold of what it subscribed to, so it still works after another
            // cell was chosen.
            m_unwatch = () => gameState.readOnlyEquipment.StateUpdated -= OnContainerUpdated;
        }
        else if (gameState.GetContainer(cell) is { } container)
        {
            container.StateUpdated += OnContainerUpdated;
            m_unwatch = () => container.StateUpdated -= OnContainerUpdated;
        }
    }

    /// <summary>
    /// A change anywhere in the container leads here, not only one in the chosen cell. If the item
    /// is still in place, its mark and buttons are renewed, for example after its count changed; if
    /// it left or was replaced, the choice is given up.
    /// </summary>
    private void OnContainerUpdated()
    {
        ResetButtons();
        if (selectedItem is { } item)
        {
            m_selectedContainerCell!.SetSelectorActive(true);
            ShowButtons(item);
        }
        else selectorController.TryDeselect();
    }

    private void OnItemDoubleClick(ContainerCellView? cell)
    {
        // The subscription lasts from creation to destruction, so a window that isn't on screen
        // hears double clicks too and must ignore them.
        if (cell == null || !Object.ActiveInHierarchy) return;
        // Selects first, so that HandleDoubleClick can call handlers such as EquipSelectedItem,
        // which work on the selection.
        OnItemSelected(cell);
        HandleDoubleClick(cell);
    }

    private void UseSelectedItem()
    {
        if (selectedItem is not { } item || m_selectedContainerCell is not { } cell) return;
        // Without this check, food would be spent on a player who has nothing to heal.
        if (!gameState.CanHeal())
        {
            windowManager.FindWindow<ToastPanel>()?.ShowNotHurt();
            return;
        }
        playerItemUsageView.UseItem(item);
        serverApi.UseItem(cell.GetCellInfo());
    }

    private void SplitSelectedItem()
    {
        if (selectedItem != null) serverApi.SplitItem(m_selectedContainerCell!.GetCellInfo());
    }

    private void AskAndTrash()
    {
        // The panel must be closed before it is asked again, so a second press during the question
        // neither reopens it nor subscribes twice.
        if (m_confirmPanel is not { state: WindowState.Closed } || selectedItem is not { } item) return;
        m_confirmPanel.OpenNow(ItemLists.Name(item.config, item.count));
        m_confirmPanel.Closed += OnTrashAnswered;
    }

    private void OnTrashAnswered(bool isConfirmed)
    {
        // The confirm panel is shared through the window manager. An answer to another window's
        // question must not delete anything here, so each question is listened to only once.
        m_confirmPanel!.Closed -= OnTrashAnswered;
        // The item may have moved or been used up while the question was open, so it is looked up
        // again.
        if (!isConfirmed || selectedItem is not { } item) return;
        // Read before deleting, since the change can end the selection and clear the cell field.
        var (info, isBag) = (m_selectedContainerCell!.GetCellInfo(), item.IsBag());
        var isDeleted = serverApi.TryDeleteItem(info);
        CloseToolTip();
        if (!isDeleted && isBag && info.containerType == ContainerType.EQUIPMENT) m_toastPanel?.ShowCantDeleteBag();
    }

    private void Close()
    {
        CloseToolTip();
        CloseAsync().Forget(this);
    }
}
