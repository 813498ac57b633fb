using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>Triangles that share a material.</summary>
public readonly record struct SubMesh(int FirstIndex, int IndexCount);

/// <summary>Another form that the mesh can take: how far each of its corners moves for it.</summary>
public sealed record BlendShape(string Name, Vector3[] Moves);

/// <summary>
/// Triangles, clockwise seen from their front, so that the cross product of two sides points outwards.
/// All lists but positions and indices may be empty. Once the mesh is drawn they all
/// are, unless it has bones or blend shapes: the card has them then.
/// </summary>
public sealed class Mesh : IDisposable
{
    private Card? m_card;

    public string Name { get; set; } = "";

    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Vector2[] Uvs { get; set; } = [];

    /// <summary>Kept as floats, since crowds store negative numbers in them.</summary>
    public Vector4[] Colors { get; set; } = [];

    /// <summary>Up to four bones a vertex, by their number in the renderer's bone list.</summary>
    public Vector4[] Bones { get; set; } = [];

    public Vector4[] BoneWeights { get; set; } = [];

    /// <summary>A further texture coordinate of four numbers, for shaders of crowds.</summary>
    public Vector4[] Extra { get; set; } = [];

    public int[] Indices { get; set; } = [];

    public SubMesh[] SubMeshes { get; set; } = [];

    /// <summary>From mesh space to each bone's space in the pose in which the mesh was modelled.</summary>
    public Matrix4x4[] BindPoses { get; set; } = [];

    public string[] BoneNames { get; set; } = [];

    public BlendShape[] BlendShapes { get; set; } = [];

    public Bounds Bounds { get; private set; }

    public bool IsSkinned => Bones.Length > 0;

    /// <summary>
    /// Whether the lists are still read after the upload to the card: crowds read those of skinned meshes, and faces
    /// blend shapes from them.
    /// </summary>
    private bool IsBent => IsSkinned || BlendShapes.Length > 0;

    /// <summary>Call after changing the lists; drawing takes them over then.</summary>
    public void Apply()
    {
        if (SubMeshes.Length == 0) SubMeshes = [new SubMesh(0, Indices.Length)];
        if (Normals.Length == 0) Normals = FlatNormals();
        var bounds = Bounds.Empty;
        foreach (var position in Positions) bounds = bounds.With(position);
        Bounds = Positions.Length == 0 ? default : bounds;
        Release();
    }

    public void Dispose() => Release();

    /// <summary>On the card since the first draw, or since somebody said that the lists are complete.</summary>
    internal uint Geometry
    {
        get
        {
            if (m_card != null) return m_card.Geometry;
            m_card = new Card(Upload());
            if (!IsBent) (Positions, Normals, Uvs, Colors, Extra, Indices) = ([], [], [], [], [], []);
            return m_card.Geometry;
        }
    }

    /// <summary>Hands the lists over to the card at once, where there is one.</summary>
    internal void HandOver()
    {
        if (Gpu.Current.IsReal && !IsBent) _ = Geometry;
    }

    /// <summary>A mesh that can be bent without changing this one. Only its positions are its own.</summary>
    internal Mesh Twin()
    {
        var twin = (Mesh)MemberwiseClone();
        (twin.m_card, twin.Positions) = (null, [.. Positions]);
        return twin;
    }

    /// <summary>Takes on this much of each blend shape of the mesh that it is the twin of.</summary>
    internal void Bend(Mesh original, ReadOnlySpan<float> shares)
    {
        original.Positions.CopyTo(Positions, 0);
        for (var i = 0; i < shares.Length; i++)
        {
            if (shares[i] == 0) continue;
            var moves = BlendShapes[i].Moves;
            for (var v = 0; v < moves.Length; v++) Positions[v] += moves[v] * shares[i];
        }
        Release();
    }

    private void Release()
    {
        m_card?.Destroy();
        m_card = null;
    }

    private Vector3[] FlatNormals()
    {
        var normals = new Vector3[Positions.Length];
        for (var i = 0; i + 2 < Indices.Length; i += 3)
        {
            var (a, b, c) = (Indices[i], Indices[i + 1], Indices[i + 2]);
            var normal = Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }
        for (var i = 0; i < normals.Length; i++) normals[i] = normals[i].Normalized();
        return normals;
    }

    /// <summary>Uploads a separate copy to the card, for callers that add further data to it.</summary>
    internal uint Upload()
    {
        var (layout, stride) = (new List<VertexAttribute>(), 0);
        var positions = Lay(0, 3);
        var normals = Lay(1, 4, NumberFormat.Direction);
        var uvs = Uvs.Length > 0 ? Lay(2, 2) : 0;
        var isPlain = Array.TrueForAll(Colors, static c => Vector4.Clamp(c, Vector4.Zero, Vector4.One) == c);
        var colors = Lay(3, 4, isPlain ? NumberFormat.Byte : NumberFormat.Float);
        var (bones, weights) = IsSkinned ? (Lay(4, 4), Lay(5, 4)) : default;
        var extra = Extra.Length > 0 ? Lay(6, 4) : 0;

        var length = Positions.Length * stride;
        var data = ArrayPool<byte>.Shared.Rent(length);
        Put<Vector3>(positions, Positions);
        for (var v = 0; v < Normals.Length; v++) MemoryMarshal.Write(data.AsSpan(v * stride + normals), PackDirection(Normals[v]));
        Put<Vector2>(uvs, Uvs);
        if (isPlain) PutPlainColors();
        else Put<Vector4>(colors, Colors);
        Put<Vector4>(bones, Bones);
        Put<Vector4>(weights, BoneWeights);
        Put<Vector4>(extra, Extra);
        var made = Gpu.Current.CreateGeometry(CollectionsMarshal.AsSpan(layout), stride, data.AsSpan(0, length), dynamic: false, Indices);
        ArrayPool<byte>.Shared.Return(data);
        return made;

        int Lay(int location, int components, NumberFormat format = NumberFormat.Float)
        {
            var offset = stride;
            layout.Add(new VertexAttribute(location, components, offset, format));
            stride += format == NumberFormat.Float ? components * sizeof(float) : sizeof(uint);
            return offset;
        }

        void Put<T>(int offset, T[] values) where T : unmanaged
        {
            for (var v = 0; v < values.Length; v++) MemoryMarshal.Write(data.AsSpan(v * stride + offset), values[v]);
        }

        void PutPlainColors()
        {
            for (var v = 0; v < Positions.Length; v++)
            {
                MemoryMarshal.Write(data.AsSpan(v * stride + colors), Colors.Length > 0 ? PackColor(Colors[v]) : uint.MaxValue);
            }
        }
    }

    private static uint PackColor(Vector4 color)
    {
        color = color * byte.MaxValue + new Vector4(0.5f);
        return (uint)color.X | (uint)color.Y << 8 | (uint)color.Z << 16 | (uint)color.W << 24;
    }

    /// <summary>Ten bits for each axis.</summary>
    private static uint PackDirection(Vector3 direction)
    {
        direction *= 511;
        return Bits(direction.X) | Bits(direction.Y) << 10 | Bits(direction.Z) << 20;

        static uint Bits(float value) => (uint)(int)MathF.Round(value) & 0x3FF;
    }

    /// <summary>
    /// Frees the mesh's memory on the card when the mesh itself is garbage. A class of its own, since a finalizer keeps
    /// all that it refers to in memory for longer.
    /// </summary>
    private sealed class Card(uint geometry)
    {
        public uint Geometry { get; } = geometry;

        public void Destroy()
        {
            Gpu.Current.DestroyGeometry(Geometry);
            GC.SuppressFinalize(this);
        }

        ~Card()
        {
            var geometry = Geometry;
            Gpu.DestroyLater(gpu => gpu.DestroyGeometry(geometry));
        }
    }
}
