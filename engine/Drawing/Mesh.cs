using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>Triangles that share a material.</summary>
public readonly record struct SubMesh(int FirstIndex, int IndexCount);

/// <summary>Another form that the mesh can take: how far each of its corners moves for it.</summary>
public sealed record BlendShape(string Name, Vector3[] Moves);

/// <summary>
/// Triangles, clockwise seen from their front, so that the cross product of two sides points outwards.
/// All lists but positions and indices may be empty.
/// </summary>
public sealed class Mesh : IDisposable
{
    private uint m_geometry;

    public string Name { get; set; } = "";

    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Vector2[] Uvs { get; set; } = [];

    /// <summary>Floats, not bytes: crowds keep negative numbers in them.</summary>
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

    ~Mesh()
    {
        if (m_geometry is not 0 and var geometry) Gpu.DestroyLater(gpu => gpu.DestroyGeometry(geometry));
    }

    /// <summary>On the card since the first draw.</summary>
    internal uint Geometry => m_geometry != 0 ? m_geometry : m_geometry = Upload();

    /// <summary>A mesh that can be bent without changing this one. Only its positions are its own.</summary>
    internal Mesh Twin()
    {
        var twin = (Mesh)MemberwiseClone();
        (twin.m_geometry, twin.Positions) = (0, [.. Positions]);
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
        if (m_geometry != 0) Gpu.Current.DestroyGeometry(m_geometry);
        m_geometry = 0;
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

    /// <summary>A copy of its own on the card, for whoever adds something to it.</summary>
    internal uint Upload()
    {
        VertexAttribute[] layout =
        [
            new(0, 3, 0), new(1, 3, 12), new(2, 2, 24), new(3, 4, 32),
            .. IsSkinned ? [new VertexAttribute(4, 4, 48), new VertexAttribute(5, 4, 64)] : Array.Empty<VertexAttribute>(),
            .. Extra.Length > 0 ? [new VertexAttribute(6, 4, IsSkinned ? 80 : 48)] : Array.Empty<VertexAttribute>(),
        ];
        var width = 12 + (IsSkinned ? 8 : 0) + (Extra.Length > 0 ? 4 : 0);
        var data = new float[Indices.Length * width];
        for (var i = 0; i < Indices.Length; i++)
        {
            var v = Indices[i];
            var at = data.AsSpan(i * width, width);
            Positions[v].CopyTo(at);
            Normals[v].CopyTo(at[3..]);
            if (Uvs.Length > 0) Uvs[v].CopyTo(at[6..]);
            (Colors.Length > 0 ? Colors[v] : Vector4.One).CopyTo(at[8..]);
            at = at[12..];
            if (IsSkinned)
            {
                Bones[v].CopyTo(at);
                BoneWeights[v].CopyTo(at[4..]);
                at = at[8..];
            }
            if (Extra.Length > 0) Extra[v].CopyTo(at);
        }
        return Gpu.Current.CreateGeometry(layout, width * sizeof(float), MemoryMarshal.AsBytes(data.AsSpan()), dynamic: false);
    }
}
