using System.Numerics;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>
/// Carries items from cell to cell. Where one is dropped, the rules are asked to move, stack or swap; the cells are then
/// filled anew from what has become of it. A double tap puts a thing on, as in the inventory.
/// </summary>
public sealed class DragDropController : ItemPointerController
{
    private const float DOUBLE_TAP_TIME = 0.25f;

    private static readonly ILog m_log = new Log<DragDropController>();

    [Authored] private SoundRef m_dragSoundEvent;
    [Authored] private SoundRef m_dropSoundEvent;
    [Authored(Meaning = "Heard when a thing doesn't fit")] private SoundRef m_refusedSoundEvent;

    private ToastPanel? m_toastPanel;
    private ContainerCellView? m_tappedCell;
    private double m_tappedAt;
    private ContainerCellView? m_sourceCell;
    private CellInfo m_source;
    private ItemView2D? m_draggedItemView;

    public event Action<IItem>? DragStarted;
    public event Action<IItem>? DragFinished;

    public override PointerKinds Hears => PointerKinds.Click | PointerKinds.BeginDrag | PointerKinds.Drag | PointerKinds.EndDrag;

    public bool IsDragInProgress => m_draggedItemView != null;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IUniversalPool<ItemView2D> itemViewPool { get; set; } = null!;

    public override void OnPointer(in PointerEvent e)
    {
        if (e.Kind == PointerKinds.Click) Tap(RaycastCellUnderPointer(e.Position));
        if (e.Kind == PointerKinds.BeginDrag) BeginDrag(e);
        if (e.Kind is PointerKinds.BeginDrag or PointerKinds.Drag) Follow(e.Position);
        if (e.Kind == PointerKinds.EndDrag) EndDrag(e.Position);
    }

    protected override void OnStart() => m_toastPanel = windowManager.FindWindow<ToastPanel>();

    protected override void OnDisable() => BreakOff();

    private void Tap(ContainerCellView? cell)
    {
        var isDouble = cell != null && cell == m_tappedCell && Time.RealNow - m_tappedAt < DOUBLE_TAP_TIME;
        (m_tappedCell, m_tappedAt) = (isDouble ? null : cell, Time.RealNow);
        if (!isDouble || cell!.itemView?.item is not { } item || FindPlaceOf(item) is not { } target) return;
        Play(m_dropSoundEvent);
        Drop(cell, target, item);
    }

    private EquipmentCellView? FindPlaceOf(IItem item)
    {
        if (!(item.IsArmor() || item.IsWeapon() || item.IsFood() || item.IsBag())) return null;
        var type = EquipmentLogic.GetEquipmentCellType(item.type, gameState);
        return GetComponentInParent<TweenedWindow>()?.Object.GetComponentsInChildren<EquipmentCellView>()
            .FirstOrDefault(c => c.equipmentCellType == type);
    }

    private void BeginDrag(in PointerEvent e)
    {
        if (windowManager.GetTopmostOpenedFullscreenWindow() is not IDraggablePanel) return;
        // Where the finger went down, not where the drag was noticed.
        if (RaycastCellUnderPointer(e.PressedAt) is not { isEmpty: false } cell || cell is EquipmentCellView) return;
        (m_sourceCell, m_source) = (cell, cell.GetCellInfo());
        m_draggedItemView = cell.PullItem()!;
        m_draggedItemView.Transform.SetParent(GetComponentInParent<Canvas>()!.Transform);
        m_draggedItemView.HideDurabilityAndCount();
        Play(m_dragSoundEvent);
        DragStarted?.Invoke(m_draggedItemView.item!);
    }

    private void Follow(Vector2 position) => m_draggedItemView?.Transform.Position = new Vector3(position, 0);

    private void EndDrag(Vector2 position)
    {
        if (m_draggedItemView is not { item: { } item } view || m_sourceCell is not { } source) return;
        if (!source.isEmpty || gameState.GetContainer(m_source)?.GetItem(m_source) != item)
        {
            BreakOff();
            return;
        }
        var target = RaycastCellUnderPointer(position);
        if (target == null && item.IsWeapon() && RaycastCellUnderPointer(position, includeReadOnly: true) is WeaponEquipmentCellView)
        {
            // The second weapon is the one that breaks.
            if (item.IsBreakableWeapon()) target = FindPlaceOf(item);
            else m_toastPanel?.ShowTextWithDelay(LocalizationExtensions.CreateStringUI("cell_for_clubs").ToString()).Forget(this);
        }
        // Whatever the rules decide, the cells are filled from the state.
        source.PutItem(view);
        view.UpdateVisualElements();
        if (target != null)
        {
            var fits = target.CanPutItem(view);
            Play(fits ? m_dropSoundEvent : m_refusedSoundEvent);
            if (fits) Drop(source, target, item);
        }
        (m_sourceCell, m_draggedItemView) = (null, null);
        DragFinished?.Invoke(item);
    }

    private void Play(SoundRef sound)
    {
        if (!sound.IsEmpty) audioSystem.PlayOneShot(sound, Vector3.Zero);
    }

    /// <summary>The window has closed, or the bag has changed: the cells are filled without this view.</summary>
    private void BreakOff()
    {
        if (m_draggedItemView is not { item: { } item } view) return;
        (m_sourceCell, m_draggedItemView) = (null, null);
        itemViewPool.Release(view);
        DragFinished?.Invoke(item);
    }

    private void Drop(ContainerCellView source, ContainerCellView target, IItem item)
    {
        if (source == target)
        {
            m_log.Warning("Same cell selected");
            return;
        }
        if (target.itemView?.item is not { } other) Transfer(source.GetCellInfo(), target, item);
        else if (other.IsStackable() && other.id == item.id) Stack(source.GetCellInfo(), target.GetCellInfo(), other);
        else Swap(source, target, item, other);
    }

    private void Transfer(CellInfo from, ContainerCellView target, IItem item)
    {
        var to = target.GetCellInfo();
        if (to.cellIndex == -1)
        {
            m_log.Warning("Destination cell not found");
            return;
        }
        m_log.Debug($"Transfer item {item.id} from {from} to {to}");
        serverApi.TransferItem(from, to, item);
        if (item.IsWeapon() && target is EquipmentCellView) analyticEventSender.WeaponEquipped(item.id);
    }

    private void Stack(CellInfo from, CellInfo to, IItem target)
    {
        if (target.count == target.config.maxStackSize) m_log.Warning("Item stack is full");
        else serverApi.StackItems(from, to);
    }

    private void Swap(ContainerCellView source, ContainerCellView target, IItem item, IItem other)
    {
        var (from, to) = (source.GetCellInfo(), target.GetCellInfo());
        if (!serverApi.TrySwapItems(from, to) && EquipmentLogic.IsTryingSwapBags(from, to, item, other)) m_toastPanel?.ShowCantSwapBags();
        if (source.itemView?.item is { } shown && shown.IsWeapon() && target is EquipmentCellView) analyticEventSender.WeaponEquipped(shown.id);
    }
}
