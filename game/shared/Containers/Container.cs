/*
 * A grid of item cells kept in one flat list, with a read-only interface for views and a writing
 * one for the rules. Cells are reached by x and y, by a CellInfo address or by item id, and the
 * searches hand back addresses or the stacks themselves. SetItem and SetNewItems raise no event,
 * so a caller makes all its changes and then calls NotifyStateUpdated once; Resize does so by
 * itself. The list has sizeX * sizeY entries, with null for an empty cell.
 */
namespace AV.Q4.Shared.Core.Containers
{
    /// <summary>A grid of cells as views see it.</summary>
    public interface IReadOnlyContainer
    {
        event Action? StateUpdated;

        int sizeX { get; }

        int sizeY { get; }

        bool isEmpty { get; }

        IItem? GetItem(int x, int y);

        IItem? GetItem(CellInfo cell);

        IItem? GetItem(string id);

        bool HasEmptyCell();

        bool FindFirstEmptyCell(out CellInfo cell);

        bool HasItem(string id);

        IEnumerable<CellInfo> EnumerateCellsWithItems();

        /// <summary>The stack with room that is closest to full.</summary>
        IItem? FindMinCapacityItemStack(string id);

        IEnumerable<IItem> FindUncompleteStacks(string id);

        IEnumerable<CellInfo> FindEmptyCells();
    }
}

namespace AV.Q4.Server.Core.Containers
{
    /// <summary>What the rules write through: the inventory and the equipment. Writing raises nothing by itself.</summary>
    public interface IContainer
    {
        IItem? GetItem(CellInfo cell);

        void SetItem(CellInfo cell, IItem? item);

        void NotifyStateUpdated();
    }

    /// <summary>A grid of cells, row by row.</summary>
    public class Container : IReadOnlyContainer, IContainer
    {
        private static readonly ILog m_log = new Log<Container>();

        private readonly List<IItem?> m_items;

        public Container(int sizeX, int sizeY)
        {
            (this.sizeX, this.sizeY) = (sizeX, sizeY);
            m_items = [.. new IItem?[sizeX * sizeY]];
        }

        public event Action? StateUpdated;

        public int sizeX { get; private set; }

        public int sizeY { get; private set; }

        /// <summary>
        /// The live list and not a copy, so later writes show through it.
        /// </summary>
        public IReadOnlyList<IItem?> items => m_items;

        public virtual bool isEmpty => m_items.TrueForAll(i => i == null);

        /// <summary>Drops what lies beyond the new end; see <see cref="ContainerUtils.CheckAndResize"/>.</summary>
        public void Resize(int sizeX, int sizeY)
        {
            (this.sizeX, this.sizeY) = (sizeX, sizeY);
            // Items keep their flat index, so a new width moves them: going from 3x2 to 2x3 drops
            // nothing, but index 3 goes from x 0, y 1 to x 1, y 1.
            var count = sizeX * sizeY;
            if (count < m_items.Count) m_items.RemoveRange(count, m_items.Count - count);
            while (m_items.Count < count) m_items.Add(null);
            NotifyStateUpdated();
        }

        /// <summary>
        /// The change is already made by now, so an exception from a subscriber is logged and
        /// doesn't reach the code that made it. Subscribers after the failing one are not called
        /// for this change.
        /// </summary>
        public void NotifyStateUpdated()
        {
            try
            {
                StateUpdated?.Invoke();
            }
            catch (Exception e)
            {
                m_log.Error(e.ToString());
            }
        }

        public IItem? GetItem(int x, int y)
        {
            if (x < 0 || x >= sizeX) throw new ArgumentOutOfRangeException("_x");
            if (y < 0 || y >= sizeY) throw new ArgumentOutOfRangeException("_y");
            // With sizeX 4, the cell at x 1, y 2 is index 9.
            return m_items[x + y * sizeX];
        }

        public void SetItem(int x, int y, IItem? item)
        {
            if (x < 0 || x >= sizeX || y < 0 || y >= sizeY) throw new ArgumentOutOfRangeException("_x");
            m_items[x + y * sizeX] = item;
        }

        /// <summary>
        /// Only cellIndex is used; choosing the right container by the other fields is up to the
        /// caller.
        /// </summary>
        public IItem? GetItem(CellInfo cell) => m_items[Checked(cell)];

        public void SetItem(CellInfo cell, IItem? item) => m_items[Checked(cell)] = item;

        public IItem? GetItem(string id) => m_items.Find(i => i?.id == id);

        public bool HasItem(string id) => GetItem(id) != null;

        public bool HasEmptyCell() => m_items.Contains(null);

        /// <summary>
        /// When the grid is full the cell is the default, which looks like an equipment address, so
        /// use it only if the result is true.
        /// </summary>
        public bool FindFirstEmptyCell(out CellInfo cell)
        {
            var index = m_items.IndexOf(null);
            cell = index < 0 ? default : GetCellInfo(index);
            return index >= 0;
        }

        /// <summary>
        /// Rooms of 5 and 2 give the stack with 2. Ties go to the first in the grid, and null means
        /// that no stack has room.
        /// </summary>
        public IItem? FindMinCapacityItemStack(string id) => FindUncompleteStacks(id).MinBy(i => i.availableStackCapacity);

        /// <summary>
        /// Evaluated lazily over the live list, so copy the result before setting cells while
        /// looping over it.
        /// </summary>
        public IEnumerable<IItem> FindUncompleteStacks(string id) => m_items.Where(i => i != null && i.id == id && i.isUnfilledStack)!;

        public IEnumerable<CellInfo> FindEmptyCells() => Cells(i => i == null);

        public IEnumerable<CellInfo> EnumerateCellsWithItems() => Cells(i => i != null);

        /// <summary>
        /// Overwrites from index 0 on: a shorter list leaves the remaining cells as they were, and
        /// a longer one than the grid throws.
        /// </summary>
        public void SetNewItems(IReadOnlyList<IItem?> items)
        {
            for (var i = 0; i < items.Count; i++) m_items[i] = items[i];
        }

        /// <summary>Where this very object lies; index -1 when it doesn't.</summary>
        public CellInfo GetCellInfo(IItem item) => GetCellInfo(m_items.FindIndex(i => ReferenceEquals(i, item)));

        /// <summary>
        /// Override to give addresses of another container type; the searches build theirs here.
        /// The index can be -1, for an item that isn't in the grid.
        /// </summary>
        protected virtual CellInfo GetCellInfo(int index) => new() { cellIndex = index, containerType = ContainerType.INVENTORY };

        private IEnumerable<CellInfo> Cells(Func<IItem?, bool> fits)
        {
            for (var i = 0; i < m_items.Count; i++)
            {
                if (fits(m_items[i])) yield return GetCellInfo(i);
            }
        }

        /// <summary>
        /// Refuses the -1 of an item that wasn't found as well as an address left over from before
        /// the grid shrank.
        /// </summary>
        private int Checked(CellInfo cell) => cell.cellIndex >= 0 && cell.cellIndex < m_items.Count
            ? cell.cellIndex
            : throw new ArgumentOutOfRangeException("cellIndex", "Wrong cell index");
    }
}
