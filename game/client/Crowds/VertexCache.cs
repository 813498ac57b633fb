using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.Data.Renderer;

/// <summary>A mesh that tells the crowd shader which bones its corners follow, with everything that is drawn of it.</summary>
public sealed class VertexCache(int boneTextureHash, Mesh mesh)
{
    // Corners follow their first bone alone; weights below 0 don't count.
    private static readonly Vector4 s_weight = new(1, -0.1f, -0.1f, -0.1f);

    /// <summary>By the hash of the materials' names.</summary>
    public readonly Dictionary<int, MaterialBlock> m_instanceBlockList = [];

    public readonly int m_boneTextureHash = boneTextureHash;
    public readonly Mesh m_mesh = mesh;

    /// <summary>Changes the mesh itself, which nobody else draws.</summary>
    public void Setup(SkinnedMeshRenderer renderer, List<Transform> mergedBones)
    {
        var numbers = GetNumbers(renderer, mergedBones);
        m_mesh.Extra = [.. m_mesh.Bones.Select(b => numbers == null ? b : new Vector4(At(b.X), At(b.Y), At(b.Z), At(b.W)))];
        if (m_mesh.Extra.Length == 0) m_mesh.Extra = [.. Enumerable.Repeat(new Vector4(numbers![0]), m_mesh.Positions.Length)];
        m_mesh.Colors = [.. Enumerable.Repeat(s_weight, m_mesh.Positions.Length)];
        m_mesh.Apply();

        float At(float bone) => numbers[(int)bone];
    }

    /// <summary>Where the renderer's own bones stand in the merged skeleton; null when it has all of them itself.</summary>
    private static int[]? GetNumbers(SkinnedMeshRenderer renderer, List<Transform> mergedBones)
    {
        if (renderer.Bones.Count == mergedBones.Count && renderer.Bones.Count > 0) return null;
        if (renderer.Bones.Count > 0) return [.. renderer.Bones.Select(b => Find(b.Object.Name))];
        return [Math.Max(0, Find(renderer.Transform.Parent?.Object.Name ?? ""))];

        int Find(string name) => mergedBones.FindIndex(b => b.Object.Name == name);
    }
}
