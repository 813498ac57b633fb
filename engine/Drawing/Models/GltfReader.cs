using System.Numerics;
using SharpGLTF.Schema2;

namespace Quarry.Engine.Drawing;

/// <summary>
/// Reads a binary glTF model into a template: one object a node, renderers for meshes, bones as transforms.
/// The format's world is right-handed; x is mirrored here, so that a model keeps its front at +z.
/// </summary>
public static class GltfReader
{
    public static SceneObject Read(ReadOnlyMemory<byte> file, string name)
    {
        using var stream = new MemoryStream(file.ToArray());
        var model = ModelRoot.ReadGLB(stream, new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip });
        var materials = model.LogicalMaterials.Select(ReadMaterial).ToArray();
        var nodes = model.LogicalNodes.Select(n => SceneObject.CreateTemplate(n.Name ?? "Node")).ToArray();

        var roots = model.DefaultScene.VisualChildren.ToArray();
        var top = roots.Length == 1 ? nodes[roots[0].LogicalIndex] : SceneObject.CreateTemplate(name);
        foreach (var node in model.LogicalNodes)
        {
            var target = nodes[node.LogicalIndex].Transform;
            var parent = node.VisualParent != null ? nodes[node.VisualParent.LogicalIndex] : top;
            if (parent != target.Object) target.SetParent(parent.Transform, keepWorld: false);
            var place = node.LocalTransform.GetDecomposed();
            target.LocalPosition = Mirrored(place.Translation);
            target.LocalRotation = Mirrored(place.Rotation);
            target.LocalScale = place.Scale;
        }
        foreach (var node in model.LogicalNodes)
        {
            if (node.Mesh != null) AddRenderer(node, nodes, materials);
        }
        top.Name = name;
        return top;
    }

    public static Vector3 Mirrored(Vector3 v) => v with { X = -v.X };

    public static Quaternion Mirrored(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    private static void AddRenderer(Node node, SceneObject[] nodes, Material[] materials)
    {
        var mesh = ReadMesh(node.Mesh, node.Skin);
        var own = node.Mesh.Primitives.Select(p => p.Material != null ? materials[p.Material.LogicalIndex] : Material.Lit(Color.White)).ToList();
        if (node.Skin == null)
        {
            var plain = nodes[node.LogicalIndex].AddComponent<MeshRenderer>();
            (plain.Mesh, plain.SharedMaterials) = (mesh, own);
            return;
        }
        var skinned = nodes[node.LogicalIndex].AddComponent<SkinnedMeshRenderer>();
        (skinned.Mesh, skinned.SharedMaterials) = (mesh, own);
        // Whatever moves must stand out from the ground it walks on.
        foreach (var skin in own) skin.SetFloat("_Rim", 0.45f);
        skinned.Bones = [.. node.Skin.Joints.Select(j => nodes[j.LogicalIndex].Transform)];
        skinned.RootBone = skinned.Bones.FirstOrDefault();
    }

    private static Mesh ReadMesh(SharpGLTF.Schema2.Mesh source, Skin? skin)
    {
        var (positions, normals, uvs, colors) = (new List<Vector3>(), new List<Vector3>(), new List<Vector2>(), new List<Vector4>());
        var (bones, weights, indices, parts) = (new List<Vector4>(), new List<Vector4>(), new List<int>(), new List<SubMesh>());
        foreach (var primitive in source.Primitives)
        {
            var first = positions.Count;
            var places = primitive.GetVertexAccessor("POSITION").AsVector3Array();
            positions.AddRange(places.Select(Mirrored));
            Fill(normals, primitive.GetVertexAccessor("NORMAL")?.AsVector3Array().Select(Mirrored), places.Count, Vector3.UnitY);
            Fill(uvs, primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array(), places.Count, Vector2.Zero);
            Fill(colors, primitive.GetVertexAccessor("COLOR_0")?.AsColorArray().Select(ToScreen), places.Count, Vector4.One);
            if (skin != null)
            {
                Fill(bones, primitive.GetVertexAccessor("JOINTS_0")?.AsVector4Array(), places.Count, Vector4.Zero);
                Fill(weights, primitive.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array(), places.Count, Vector4.UnitX);
            }
            var start = indices.Count;
            foreach (var (a, b, c) in primitive.GetTriangleIndices()) indices.AddRange([first + a, first + c, first + b]);
            parts.Add(new SubMesh(start, indices.Count - start));
        }
        var mesh = new Mesh
        {
            Name = source.Name ?? "",
            Positions = [.. positions],
            Normals = [.. normals],
            Uvs = [.. uvs],
            Colors = [.. colors],
            Bones = [.. bones],
            BoneWeights = [.. weights],
            Indices = [.. indices],
            SubMeshes = [.. parts],
            BindPoses = skin == null ? [] : [.. skin.InverseBindMatrices.Select(Mirrored)],
            BoneNames = skin == null ? [] : [.. skin.Joints.Select(j => j.Name ?? "")],
        };
        mesh.Apply();
        return mesh;
    }

    private static void Fill<T>(List<T> into, IEnumerable<T>? values, int count, T fallback) =>
        into.AddRange(values ?? Enumerable.Repeat(fallback, count));

    /// <summary>The format's colours are amounts of light; ours are as seen on the screen.</summary>
    private static Vector4 ToScreen(Vector4 light) => new(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z), light.W);

    private static Matrix4x4 Mirrored(Matrix4x4 m) => new(
        m.M11, -m.M12, -m.M13, 0,
        -m.M21, m.M22, m.M23, 0,
        -m.M31, m.M32, m.M33, 0,
        -m.M41, m.M42, m.M43, 1);

    private static Material ReadMaterial(SharpGLTF.Schema2.Material source)
    {
        var made = new Material(Shader.Find("Lit"), source.Name ?? "")
        {
            Blend = source.Alpha == AlphaMode.BLEND ? BlendMode.Alpha : BlendMode.None,
            DoubleSided = source.DoubleSided,
            CastsShadows = (bool?)source.Extras?["castsShadows"] ?? true,
        };
        if (source.FindChannel("BaseColor") is { } baseColor)
        {
            made.SetVector("_BaseColor", ToScreen(baseColor.Color));
            if (baseColor.Texture?.PrimaryImage is { } image && Picture.Decode(image.Content.Content.Span) is { } picture)
            {
                made.SetTexture("_MainTex", new Texture(picture, repeat: true));
            }
        }
        if (source.FindChannel("Emissive") is { } emissive)
        {
            var glow = ToScreen(emissive.Color);
            made.SetVector("_EmissionColor", glow with { W = glow.X + glow.Y + glow.Z > 0 ? 1 : 0 });
        }
        if (source.FindChannel("MetallicRoughness") is { } surface)
        {
            var roughness = surface.Parameters.FirstOrDefault(p => p.Name == "RoughnessFactor")?.Value is float value ? value : 1;
            made.SetFloat("_Gloss", (1 - roughness) * 0.6f);
        }
        return made;
    }
}
