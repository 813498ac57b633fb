using System.Numerics;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>Finds the cell that a pointer means.</summary>
public abstract class ItemPointerController : KeelBehaviour, IPointerHandler
{
    private readonly List<Graphic> m_raycastResults = [];

    public abstract PointerKinds Hears { get; }

    public abstract void OnPointer(in PointerEvent e);

    /// <param name="includeReadOnly">Cells that nothing can be put into.</param>
    protected ContainerCellView? RaycastCellUnderPointer(Vector2 position, bool includeReadOnly = false)
    {
        m_raycastResults.Clear();
        HitTest.At(position, m_raycastResults);
        foreach (var hit in m_raycastResults)
        {
            if (hit.GetComponent<ContainerCellView>() is { } cell && (includeReadOnly || !cell.isReadOnly)) return cell;
        }
        return null;
    }
}
