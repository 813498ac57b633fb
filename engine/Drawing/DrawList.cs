using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>One draw call to come.</summary>
public struct DrawItem
{
    public Renderer? Renderer;
    public Material Material;
    public uint Geometry;
    public int First;
    public int Count;
    public bool IsQuads;
    public int Instances;
    public Matrix4x4 World;

    /// <summary>What an interface in the world shows, or null.</summary>
    public Texture? UiTexture;

    /// <summary>Three rows a bone, or null.</summary>
    public Vector4[]? Pose;
}

/// <summary>Everything that one camera draws in this frame; used again in the next.</summary>
public sealed class DrawList
{
    internal static readonly Rect Everywhere = new(-1, -1, 2, 2);

    private DrawItem[] m_items = new DrawItem[256];
    private double[] m_keys = new double[256];
    private int[] m_order = new int[256];
    private Vector3 m_eye;
    private Vector3 m_forward;
    private Material? m_instead;

    public int Count { get; private set; }

    /// <summary>How many of the sorted items are opaque; they come first.</summary>
    public int OpaqueCount { get; private set; }

    public Camera? Camera { get; private set; }

    /// <summary>From the world to the camera's picture.</summary>
    internal Matrix4x4 ViewProjection { get; set; }

    /// <summary>In drawing order once sorted.</summary>
    public ref readonly DrawItem this[int index] => ref m_items[m_order[index]];

    public void Add(Renderer renderer, Mesh mesh, int subMesh, Material material, in Matrix4x4 world, Vector4[]? pose = null)
    {
        var part = mesh.SubMeshes[subMesh];
        var center = pose == null ? Vector3.Transform(mesh.Bounds.Center, world) : renderer.Bounds.Center;
        var item = new DrawItem
        {
            Renderer = renderer,
            Material = material,
            Geometry = mesh.Geometry,
            First = part.FirstIndex,
            Count = part.IndexCount,
            World = world,
            Pose = pose,
        };
        if ((renderer.Hidden == null && pose == null) || Camera is not { ShowsHints: true } || m_instead != null || material.Blend != BlendMode.None)
        {
            if (material is { HidesInside: true, Blend: BlendMode.Alpha } && Camera != null && m_instead == null)
                Add(item with { Material = material.Front }, center);
            Add(item, center);
            return;
        }
        // After the rest of the world, draws the silhouette that shows through it, then the object itself, which covers
        // its silhouette wherever it isn't hidden. All figures are drawn so late, the dead too: they cover each other's
        // silhouettes, or the player's feet would show through every body he stands behind.
        Add(item, center, layer: 2);
        if (renderer.Hidden == null) return;
        item.Material = renderer.Hidden;
        Add(item, center, layer: 1);
    }

    /// <summary>Adds all that a renderer draws, in its present pose, with another material.</summary>
    public void AddAgain(Renderer renderer, Material material)
    {
        if (!renderer.IsAlive() || !renderer.IsActiveAndEnabled || Camera?.Sees(renderer.Object) == false) return;
        m_instead = material;
        renderer.Collect(this);
        m_instead = null;
    }

    /// <param name="center">Where it is, for the order of drawing.</param>
    /// <param name="layer">Opaque things of higher ones come later; whatever is above 0 counts as opaque.</param>
    public void Add(in DrawItem item, Vector3 center, int layer = 0)
    {
        if (Count == m_items.Length)
        {
            Array.Resize(ref m_items, Count * 2);
            Array.Resize(ref m_keys, Count * 2);
            Array.Resize(ref m_order, Count * 2);
        }
        // Opaque things front to back, so that little is painted twice; see-through ones behind them, back to front.
        var distance = Math.Clamp(Vector3.Dot(center - m_eye, m_forward), 0, 9999);
        var material = m_instead ?? item.Material;
        // What only turned to glass for a while keeps its shadow. The sun's list has no camera.
        var opaque = layer > 0 || material.Blend == BlendMode.None || (material.HidesInside && Camera == null);
        // What only hides comes before all see-through things of its order.
        var place = opaque ? distance : 2e6 - (material.Blend == BlendMode.Depth ? 9999.5 : distance);
        // A double: with numbers this large, a float couldn't tell objects apart that are a hand's width from each other.
        m_keys[Count] = place + (material.Order + layer) * 10000.0;
        m_order[Count] = Count;
        m_items[Count] = item;
        m_items[Count].Material = material;
        m_items[Count].Instances = Math.Max(item.Instances, material.Copies);
        Count++;
        if (opaque) OpaqueCount++;
    }

    internal void Begin(Camera? camera, Vector3 eye, Vector3 forward)
    {
        (Camera, m_eye, m_forward) = (camera, eye, forward);
        Count = OpaqueCount = 0;
    }

    internal void Sort() => Array.Sort(m_keys, m_order, 0, Count);
}
