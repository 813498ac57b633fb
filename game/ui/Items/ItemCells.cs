using AV.Q4.Client.Core.Items;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Containers;

/// <summary>Fills cells with views from the pool, and empties them again.</summary>
internal static class ItemCells
{
    /// <summary>False when the pool has no more.</summary>
    public static bool Fill(this IUniversalPool<ItemView2D> pool, ContainerCellView cell, IItem item)
    {
        if (pool.GetObject() is not { } view) return false;
        view.SetItem(item).Forget(view);
        cell.PutItem(view);
        return true;
    }

    public static void Empty(this IUniversalPool<ItemView2D> pool, IEnumerable<ContainerCellView> cells)
    {
        foreach (var cell in cells)
        {
            if (cell.isEmpty) continue;
            pool.Release(cell.itemView);
            cell.Clear();
        }
    }
}
