/*
 * Keeps what a player wears and holds in a fixed list of typed slots, with a read-only face for
 * views. Properties, typed calls and cell addresses all end in SetItem, which finds the slot, asks
 * EquipmentLogic whether the item fits, stores it and raises that slot's event. Failures are
 * logged and change nothing. Dropping works on top of this and reports through ItemDropped.
 * StateUpdated is separate: it is raised only when someone calls NotifyStateUpdated.
 */
namespace AV.Q4.Shared.Core.Containers
{
    public interface IReadOnlyEquipmentCell
    {
        IItem? item { get; }

        EquipmentCellType type { get; }

        bool CanEquip(IItem item);
    }

    /// <summary>What the player wears and holds, as views see it.</summary>
    public interface IReadOnlyEquipment
    {
        event Action<ItemConfig, int>? ItemDropped;
        event Action? PrimaryWeaponChanged;
        event Action? SecondaryWeaponChanged;
        event Action? ShirtChanged;
        event Action? PantsChanged;
        event Action? HelmetChanged;
        event Action? BootsChanged;
        event Action? GlovesChanged;
        event Action? Quick1Changed;
        event Action? Quick2Changed;
        event Action? BagChanged;
        event Action? StateUpdated;

        ArmorItem? shirt { get; }
        ArmorItem? pants { get; }
        ArmorItem? helmet { get; }
        ArmorItem? boots { get; }
        ArmorItem? gloves { get; }
        WeaponItem? primary { get; }
        WeaponItem? secondary { get; }
        BagItem? bag { get; }
        IItem? quick1 { get; }
        IItem? quick2 { get; }
        IEnumerable<IReadOnlyEquipmentCell> cells { get; }
        int cellCount { get; }

        CellInfo GetCellInfo(EquipmentCellType type);

        bool IsEmptyCell(EquipmentCellType type);

        bool HasItem(string id);

        string? GetItemId(EquipmentCellType type);

        IItem? GetItem(string id);
    }
}

namespace AV.Q4.Server.Core.Containers
{
    public sealed class EquipmentCell(EquipmentCellType type) : IReadOnlyEquipmentCell
    {
        public EquipmentCellType type { get; } = type;

        /// <summary>
        /// Change it through Equipment.SetItem: writing here directly would skip both the check of
        /// the type and the slot's event.
        /// </summary>
        public IItem? item { get; internal set; }

        public bool CanEquip(IItem item) => EquipmentLogic.CanEquipItemTo(item, type);
    }

    /// <summary>The slots of the player. Each raises its own event when its item changes.</summary>
    public sealed class Equipment : IReadOnlyEquipment, IContainer
    {
        private static readonly ILog m_log = new Log<Equipment>();

        /// <summary>
        /// Filled once by the constructor. Afterwards only the items in the cells change, never the
        /// set of slots.
        /// </summary>
        private readonly List<EquipmentCell> m_cells;

        public Equipment(int quickPocketsCount)
        {
            List<EquipmentCellType> types =
            [
                EquipmentCellType.HEAD, EquipmentCellType.TORSO, EquipmentCellType.LEGS, EquipmentCellType.FEET, EquipmentCellType.GLOVES,
                EquipmentCellType.PRIMARY, EquipmentCellType.SECONDARY, EquipmentCellType.BAG,
            ];
            // The pockets are cumulative: 1 gives the first, 2 or more give both, and zero or less
            // gives none. Asking for a pocket that wasn't made logs an error.
            if (quickPocketsCount >= 1) types.Add(EquipmentCellType.QUICK1);
            if (quickPocketsCount >= 2) types.Add(EquipmentCellType.QUICK2);
            m_cells = types.ConvertAll(t => new EquipmentCell(t));
        }

        public event Action<ItemConfig, int>? ItemDropped;
        public event Action? PrimaryWeaponChanged;
        public event Action? SecondaryWeaponChanged;
        public event Action? HelmetChanged;
        public event Action? ShirtChanged;
        public event Action? PantsChanged;
        public event Action? BootsChanged;
        public event Action? GlovesChanged;
        public event Action? Quick1Changed;
        public event Action? Quick2Changed;
        public event Action? BagChanged;
        public event Action? StateUpdated;

        /// <summary>
        /// The setter may leave the old item in place: SetItem refuses a wrong type with a log
        /// entry, not an exception. Set null to empty the slot. The same holds for the properties
        /// below.
        /// </summary>
        public WeaponItem? primary { get => GetItem<WeaponItem>(EquipmentCellType.PRIMARY); set => SetItem(EquipmentCellType.PRIMARY, value); }

        public WeaponItem? secondary { get => GetItem<WeaponItem>(EquipmentCellType.SECONDARY); set => SetItem(EquipmentCellType.SECONDARY, value); }

        public ArmorItem? helmet { get => GetItem<ArmorItem>(EquipmentCellType.HEAD); set => SetItem(EquipmentCellType.HEAD, value); }

        public ArmorItem? shirt { get => GetItem<ArmorItem>(EquipmentCellType.TORSO); set => SetItem(EquipmentCellType.TORSO, value); }

        public ArmorItem? pants { get => GetItem<ArmorItem>(EquipmentCellType.LEGS); set => SetItem(EquipmentCellType.LEGS, value); }

        public ArmorItem? boots { get => GetItem<ArmorItem>(EquipmentCellType.FEET); set => SetItem(EquipmentCellType.FEET, value); }

        public ArmorItem? gloves { get => GetItem<ArmorItem>(EquipmentCellType.GLOVES); set => SetItem(EquipmentCellType.GLOVES, value); }

        /// <summary>
        /// Without this pocket a read gives null, as for an empty one, but also logs an error
        /// through Find. Check cells first if the pocket may be missing.
        /// </summary>
        public IItem? quick1 { get => GetItem<IItem>(EquipmentCellType.QUICK1); set => SetItem(EquipmentCellType.QUICK1, value); }

        public IItem? quick2 { get => GetItem<IItem>(EquipmentCellType.QUICK2); set => SetItem(EquipmentCellType.QUICK2, value); }

        public BagItem? bag { get => GetItem<BagItem>(EquipmentCellType.BAG); set => SetItem(EquipmentCellType.BAG, value); }

        /// <summary>
        /// The live list, not a snapshot: a view that keeps it sees later changes of the items.
        /// </summary>
        public IEnumerable<IReadOnlyEquipmentCell> cells => m_cells;

        public int cellCount => m_cells.Count;

        public void SetItem(EquipmentCellType type, IItem? item)
        {
            // Putting the same object in again is no change and raises nothing. Another object
            // with the same id does count as a change.
            if (Find(type) is not { } cell || ReferenceEquals(cell.item, item)) return;
            if (item != null && !cell.CanEquip(item))
            {
                m_log.Error($"Can't equip item of type {item.type} into cell of type {type}");
                return;
            }
            // Stored before the event is raised, so listeners who read the slot find the new item.
            cell.item = item;
            RaiseChanged(type);
        }

        /// <summary>
        /// Only the slot type of the address is used. The container type isn't checked, so the
        /// caller has to pick the right container.
        /// </summary>
        public void SetItem(CellInfo cell, IItem? item) => SetItem(cell.equipmentCellType, item);

        /// <summary>
        /// A hard cast: it throws if the slot holds an item of another class. CanEquip goes by the
        /// item's type value, so that value and the class have to agree.
        /// </summary>
        public T? GetItem<T>(EquipmentCellType type) where T : class, IItem => (T?)Find(type)?.item;

        public IItem? GetItem(EquipmentCellType type) => Find(type)?.item;

        public IItem? GetItem(CellInfo cell) => GetItem(cell.equipmentCellType);

        public IItem? GetItem(string id) => GetCell(id)?.item;

        /// <summary>
        /// Ids are shared by items of one kind, so several slots may match. The first in the
        /// constructor's order wins: with the same weapon in both hands, the primary one is found.
        /// </summary>
        public EquipmentCell? GetCell(string id) => m_cells.Find(c => c.item?.id == id);

        /// <summary>
        /// SetItem doesn't call this. Whoever changes the equipment decides when the whole of it is
        /// worth a notice.
        /// </summary>
        public void NotifyStateUpdated() => StateUpdated?.Invoke();

        /// <summary>
        /// Builds the address without looking whether the slot exists.
        /// </summary>
        public CellInfo GetCellInfo(EquipmentCellType type) => new() { containerType = ContainerType.EQUIPMENT, equipmentCellType = type };

        /// <summary>
        /// True for a slot that doesn't exist as well, so true alone doesn't mean that an item can
        /// be put there.
        /// </summary>
        public bool IsEmptyCell(EquipmentCellType type) => GetItem(type) == null;

        public bool HasItem(string id) => GetCell(id) != null;

        public string? GetItemId(EquipmentCellType type) => GetItem(type)?.id;

        /// <summary>Takes items out and tells listeners, who put them on the ground.</summary>
        public bool TryDropItem(EquipmentCellType type, int count)
        {
            if (GetItem(type) is not { } item)
            {
                m_log.Error("No item found: " + type);
                return false;
            }
            // What doesn't stack leaves whole, whatever count was asked for.
            if (!item.IsStackable()) count = 1;
            if (count > item.count)
            {
                m_log.Error($"Can't drop {count} items from {item.count} stack in {type} cell");
                return false;
            }
            // Dropping 2 of 5 leaves the same object with 3, and as SetItem isn't involved, the
            // slot's own event stays silent. Dropping all 5 empties the slot and raises it.
            if (count < item.count) ContainerUtils.SetItemCount(item, item.count - count);
            else SetItem(type, null);
            // Comes last, so listeners see the equipment without the dropped units. The local
            // variable still holds the item, so its config can be read after the slot is emptied.
            ItemDropped?.Invoke(item.config, count);
            return true;
        }

        /// <summary>
        /// Every access by slot type comes through here, so even a plain read of a missing slot
        /// leaves an error in the log.
        /// </summary>
        private EquipmentCell? Find(EquipmentCellType type)
        {
            var cell = m_cells.Find(c => c.type == type);
            if (cell == null) m_log.Error("No cell found: " + type);
            return cell;
        }

        /// <summary>
        /// SetItem calls this only for a slot that exists, so of the constructor's types only BAG
        /// reaches the last arm. A new slot type needs an arm of its own, or it would raise
        /// BagChanged.
        /// </summary>
        private void RaiseChanged(EquipmentCellType type) => (type switch
        {
            EquipmentCellType.PRIMARY => PrimaryWeaponChanged,
            EquipmentCellType.SECONDARY => SecondaryWeaponChanged,
            EquipmentCellType.HEAD => HelmetChanged,
            EquipmentCellType.TORSO => ShirtChanged,
            EquipmentCellType.LEGS => PantsChanged,
            EquipmentCellType.FEET => BootsChanged,
            EquipmentCellType.GLOVES => GlovesChanged,
            EquipmentCellType.QUICK1 => Quick1Changed,
            EquipmentCellType.QUICK2 => Quick2Changed,
            _ => BagChanged,
        })?.Invoke();
    }
}
