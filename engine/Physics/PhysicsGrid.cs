/*
 * Narrows a search for shapes near a box or a ray down to a few lists. Add files a shape under
 * each ground cell its world bounds cover and notes that range on the shape; Remove and Move go by
 * the noted range, not by the present bounds. Collect gathers candidates for a box, Along hands
 * them out list by list for a ray. Height plays no part and cells share slots, so what comes out
 * are candidates, and the exact test is left to the caller.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// Where shapes lie, seen from above, in square cells. Cells share slots by hash: a slot may name shapes of
/// another cell too, which costs a look and changes nothing.
/// </summary>
internal sealed class PhysicsGrid
{
    private const float CellSize = 4;
    private const int SlotCount = 4096;
    /// <summary>
    /// A shape over 6 by 8 cells is still filed cell by cell; one over 7 by 7, which makes 49, goes
    /// to the large list.
    /// </summary>
    private const int MostCells = 48;

    private readonly List<Collider>[] m_slots = new List<Collider>[SlotCount];

    /// <summary>Shapes so large that every query looks at them.</summary>
    private readonly List<Collider> m_large = [];

    public PhysicsGrid()
    {
        for (var i = 0; i < SlotCount; i++) m_slots[i] = [];
    }

    public void Add(Collider shape)
    {
        var place = Place.Of(shape.WorldBounds);
        // Noted before filing, because Remove must later visit exactly these cells, wherever the
        // shape is by then.
        shape.Place.Set(place);
        if (place.Count > MostCells)
        {
            m_large.Add(shape);
            return;
        }
        for (var z = place.MinZ; z <= place.MaxZ; z++)
        {
            // Two cells of one shape may share a slot, which then names it twice. Remove takes out
            // one entry for each cell, so the numbers match.
            for (var x = place.MinX; x <= place.MaxX; x++) m_slots[Slot(x, z)].Add(shape);
        }
    }

    public void Remove(Collider shape)
    {
        var place = shape.Place.Cells;
        if (place.Count > MostCells)
        {
            m_large.Remove(shape);
            return;
        }
        for (var z = place.MinZ; z <= place.MaxZ; z++)
        {
            for (var x = place.MinX; x <= place.MaxX; x++) m_slots[Slot(x, z)].Remove(shape);
        }
    }

    public void Move(Collider shape)
    {
        // Nothing needs refiling while the shape still covers the same cells.
        if (Place.Of(shape.WorldBounds) == shape.Place.Cells) return;
        Remove(shape);
        Add(shape);
    }

    /// <summary>Collects every shape that may touch the box, each once.</summary>
    public void Collect(in Bounds box, int stamp, List<Collider> found)
    {
        Take(m_large, stamp, found);
        var cells = Place.Of(box);
        // With more cells than slots, going by cell would visit slots repeatedly, so each slot is
        // read once instead.
        if (cells.Count > SlotCount)
        {
            foreach (var slot in m_slots) Take(slot, stamp, found);
            return;
        }
        for (var z = cells.MinZ; z <= cells.MaxZ; z++)
        {
            for (var x = cells.MinX; x <= cells.MaxX; x++) Take(m_slots[Slot(x, z)], stamp, found);
        }
    }

    /// <summary>The same for a ray, cell by cell from its origin.</summary>
    public Walk Along(Vector3 origin, Vector3 direction, float length) => new(this, origin, direction, length);

    /// <summary>
    /// The subtraction comes before the mask, which is thus 4095. It works as SlotCount is a power
    /// of two, and brings negative numbers into range too.
    /// </summary>
    private static int Slot(int x, int z) => (x * 73856093 ^ z * 19349663) & SlotCount - 1;

    private static void Take(List<Collider> slot, int stamp, List<Collider> found)
    {
        foreach (var shape in slot)
        {
            if (shape.Stamp == stamp) continue;
            shape.Stamp = stamp;
            found.Add(shape);
        }
    }

    /// <summary>
    /// Rounds down rather than towards zero, so -1 lies in cell -1 and not in cell 0 with 1. The
    /// clamp keeps cells within 250000 either way, where the cast can't overflow.
    /// </summary>
    private static int Cell(float value) => (int)MathF.Floor(Math.Clamp(value, -1e6f, 1e6f) / CellSize);

    internal readonly record struct Cells(int MinX, int MinZ, int MaxX, int MaxZ)
    {
        /// <summary>
        /// Both ends belong to the range, hence the + 1. It is a long because 500001 cells a side,
        /// the most the clamp allows, multiply to more than an int holds.
        /// </summary>
        public long Count => (long)(MaxX - MinX + 1) * (MaxZ - MinZ + 1);
    }

    internal sealed class Place
    {
        public Cells Cells { get; private set; }

        public static Cells Of(in Bounds box) => new(Cell(box.Min.X), Cell(box.Min.Z), Cell(box.Max.X), Cell(box.Max.Z));

        public void Set(Cells cells) => Cells = cells;
    }

    /// <summary>First the large shapes, then one cell after the other; <see cref="Reached"/> tells how far it came.</summary>
    internal ref struct Walk
    {
        private readonly PhysicsGrid m_grid;
        private readonly float m_length;
        private readonly int m_stepX;
        private readonly int m_stepZ;
        /// <summary>
        /// Length of ray between two cell borders on this axis; m_nextX is the distance from the
        /// origin to the next such border.
        /// </summary>
        private readonly float m_widthX;
        private readonly float m_widthZ;
        private int m_x;
        private int m_z;
        private float m_nextX;
        private float m_nextZ;
        private bool m_begun;

        public Walk(PhysicsGrid grid, Vector3 origin, Vector3 direction, float length)
        {
            m_grid = grid;
            m_length = length;
            (m_x, m_z) = (Cell(origin.X), Cell(origin.Z));
            (m_stepX, m_widthX, m_nextX) = Axis(origin.X, direction.X, m_x);
            (m_stepZ, m_widthZ, m_nextZ) = Axis(origin.Z, direction.Z, m_z);
        }

        /// <summary>Every shape nearer than this has been shown.</summary>
        public float Reached { get; private set; }

        /// <summary>
        /// After the large shapes, each call gives the present cell's slot and steps over the
        /// nearer border. Reached is then where the ray leaves the cell just given. From x = 1
        /// along +X with length 6: cell 0 (Reached 3), cell 1 (Reached 7), then false. No stamp is
        /// used, so a shape may turn up in several lists.
        /// </summary>
        public bool Next(out List<Collider> shapes)
        {
            if (!m_begun)
            {
                m_begun = true;
                shapes = m_grid.m_large;
                return true;
            }
            shapes = m_grid.m_slots[Slot(m_x, m_z)];
            if (Reached > m_length) return false;
            if (m_nextX < m_nextZ)
            {
                Reached = m_nextX;
                m_nextX += m_widthX;
                m_x += m_stepX;
            }
            else
            {
                Reached = m_nextZ;
                m_nextZ += m_widthZ;
                m_z += m_stepZ;
            }
            return true;
        }

        private static (int Step, float Width, float Next) Axis(float from, float along, int cell)
        {
            // A ray that hardly moves on this axis never crosses its borders; infinity makes the
            // other axis win each comparison.
            if (MathF.Abs(along) < 1e-8f) return (0, float.PositiveInfinity, float.PositiveInfinity);
            // The border ahead is the cell's upper edge going up and its lower edge going down.
            // From 1 with along = -0.5 in cell 0, the border is 0, the next crossing at 2 and the
            // width 8.
            var border = (along > 0 ? cell + 1 : cell) * CellSize;
            return (MathF.Sign(along), CellSize / MathF.Abs(along), (border - from) / along);
        }
    }
}
