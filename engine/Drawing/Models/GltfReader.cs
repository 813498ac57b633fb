/*
 * Turns a binary glTF file into a tree of template objects with meshes, materials and bones. Read
 * makes all materials and one object a node first, so that the file's indices serve as indices
 * into those arrays, then links and places the objects, and lastly adds renderers. ReadMesh joins
 * a mesh's primitives into shared vertex lists with one sub-mesh each. Mirroring x has to be done
 * alike for positions, normals, blend shapes, node places, bind poses and the order of triangle
 * corners; changing one alone breaks the model.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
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
        using var stream = Open(file);
        var model = ModelRoot.ReadGLB(stream, new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip });
        var materials = model.LogicalMaterials.Select(ReadMaterial).ToArray();
        var nodes = model.LogicalNodes.Select(n => SceneObject.CreateTemplate(n.Name ?? "Node")).ToArray();

        var roots = model.DefaultScene.VisualChildren.ToArray();
        // A single root becomes the template itself; otherwise an extra object holds the roots.
        var top = roots.Length == 1 ? nodes[roots[0].LogicalIndex] : SceneObject.CreateTemplate(name);
        foreach (var node in model.LogicalNodes)
        {
            var target = nodes[node.LogicalIndex].Transform;
            var parent = node.VisualParent != null ? nodes[node.VisualParent.LogicalIndex] : top;
            // A single root has itself as top, and must not become its own parent.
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
        // Replaces the node's own name if the single root is the top.
        top.Name = name;
        return top;
    }

    /// <summary>
    /// Reads straight from the array behind the memory where there is one, and copies the bytes
    /// only otherwise.
    /// </summary>
    internal static MemoryStream Open(ReadOnlyMemory<byte> file) =>
        MemoryMarshal.TryGetArray(file, out var part) ? new MemoryStream(part.Array!, part.Offset, part.Count) : new MemoryStream(file.ToArray());

    public static Vector3 Mirrored(Vector3 v) => v with { X = -v.X };

    /// <summary>
    /// Mirroring x keeps turns about x and reverses those about y and z: 90 degrees about y become
    /// -90.
    /// </summary>
    public static Quaternion Mirrored(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    private static void AddRenderer(Node node, SceneObject[] nodes, Material[] materials)
    {
        var mesh = ReadMesh(node.Mesh, node.Skin);
        // One material a primitive, in the order in which ReadTriangles adds sub-meshes.
        // Primitives that name the same material share one instance; those without any get a white
        // one each.
        var own = node.Mesh.Primitives.Select(p => p.Material != null ? materials[p.Material.LogicalIndex] : Material.Lit(Color.White)).ToList();
        if (node.Skin == null)
        {
            var plain = nodes[node.LogicalIndex].AddComponent<MeshRenderer>();
            (plain.Mesh, plain.SharedMaterials) = (mesh, own);
            return;
        }
        var skinned = nodes[node.LogicalIndex].AddComponent<SkinnedMeshRenderer>();
        (skinned.Mesh, skinned.SharedMaterials) = (mesh, own);
        // Figures get a brighter rim, so that they stand out from the ground.
        foreach (var skin in own) skin.SetFloat("_Rim", 0.45f);
        // Keeps the order of the skin's joints, since the vertices' bone numbers, BindPoses and
        // BoneNames all follow it.
        skinned.Bones = [.. node.Skin.Joints.Select(j => nodes[j.LogicalIndex].Transform)];
        skinned.RootBone = skinned.Bones.FirstOrDefault();
    }

    private static Mesh ReadMesh(SharpGLTF.Schema2.Mesh source, Skin? skin)
    {
        var primitives = source.Primitives;
        var mesh = new Mesh
        {
            Name = source.Name ?? "",
            Positions = ReadAll(primitives, "POSITION", Vector3.Zero, a => a.AsVector3Array()),
            Normals = ReadAll(primitives, "NORMAL", Vector3.UnitY, a => a.AsVector3Array()),
            Uvs = ReadAll(primitives, "TEXCOORD_0", Vector2.Zero, a => a.AsVector2Array()),
            Colors = ReadAll(primitives, "COLOR_0", Vector4.One, a => a.AsColorArray()),
            Bones = skin == null ? [] : ReadAll(primitives, "JOINTS_0", Vector4.Zero, a => a.AsVector4Array()),
            BoneWeights = skin == null ? [] : ReadAll(primitives, "WEIGHTS_0", Vector4.UnitX, a => a.AsVector4Array()),
            BindPoses = skin == null ? [] : [.. skin.InverseBindMatrices.Select(Mirrored)],
            BoneNames = skin == null ? [] : [.. skin.Joints.Select(j => j.Name ?? "")],
            BlendShapes = [.. ReadBlendShapes(source)],
        };
        // ReadAll gives the file's values unchanged, so positions and normals are mirrored here,
        // in place. Blend shapes and bind poses were mirrored as they were read.
        foreach (ref var position in mesh.Positions.AsSpan()) position.X = -position.X;
        foreach (ref var normal in mesh.Normals.AsSpan()) normal.X = -normal.X;
        foreach (ref var color in mesh.Colors.AsSpan()) color = ToScreen(color);
        ReadTriangles(primitives, mesh);
        // Needs the mirrored positions and the finished triangles: it computes the bounds, and
        // normals too if the file has none.
        mesh.Apply();
        // Has to come last, as it may empty the lists of a mesh without bones or blend shapes once
        // the card has them.
        mesh.HandOver();
        return mesh;
    }

    private static IEnumerable<BlendShape> ReadBlendShapes(SharpGLTF.Schema2.Mesh source)
    {
        var names = source.Extras?["targetNames"]?.AsArray();
        for (var shape = 0; shape < source.Primitives.Max(p => p.MorphTargetsCount); shape++)
        {
            // Must become as long as Positions, since Mesh.Bend adds the moves by vertex number. A
            // primitive without this shape therefore adds zeros: with primitives of 100 and 50
            // vertices and the shape only in the second, 100 zeros precede its 50 moves.
            var moves = new List<Vector3>();
            foreach (var primitive in source.Primitives)
            {
                var accessor = shape < primitive.MorphTargetsCount ? primitive.GetMorphTargetAccessors(shape).GetValueOrDefault("POSITION") : null;
                if (accessor != null) moves.AddRange(accessor.AsVector3Array().Select(Mirrored));
                else moves.AddRange(new Vector3[primitive.GetVertexAccessor("POSITION").Count]);
            }
            yield return new BlendShape((string?)names?[shape] ?? "", [.. moves]);
        }
    }

    /// <summary>One list for all primitives; empty if none has any.</summary>
    private static T[] ReadAll<T>(IReadOnlyList<MeshPrimitive> primitives, string name, T missing, Func<Accessor, IList<T>> read) where T : unmanaged
    {
        if (primitives.All(p => p.GetVertexAccessor(name) == null)) return [];
        // Every list is sized by the positions, so that one index means the same vertex in all of
        // them. The array can start uninitialized because each primitive's stretch is either
        // filled or copied over below.
        var values = GC.AllocateUninitializedArray<T>(primitives.Sum(p => p.GetVertexAccessor("POSITION").Count));
        var first = 0;
        foreach (var primitive in primitives)
        {
            var into = values.AsSpan(first, primitive.GetVertexAccessor("POSITION").Count);
            first += into.Length;
            if (primitive.GetVertexAccessor(name) is not { } accessor) into.Fill(missing);
            else if (!TryCopy(accessor, into)) read(accessor).ToArray().CopyTo(into);
        }
        return values;
    }

    /// <summary>Most numbers lie in the file as they do in memory; asking for them one by one takes half of all loading.</summary>
    private static bool TryCopy<T>(Accessor accessor, Span<T> into) where T : unmanaged
    {
        var view = accessor.SourceBufferView;
        // Three-number colours, for example, take 12 bytes where Vector4 needs 16, so they go
        // through the slower reader, which converts them.
        var isSame = accessor.Encoding == EncodingType.FLOAT && accessor.Format.ByteSize == Unsafe.SizeOf<T>();
        // A stride of 0 means tightly packed. Positions interleaved with normals have a stride of
        // 24 instead of 12 and can't be copied as one block.
        if (!isSame || accessor.IsSparse || (view.ByteStride != 0 && view.ByteStride != Unsafe.SizeOf<T>())) return false;
        // Cut to the wanted length, as the view may hold other data after this accessor's.
        MemoryMarshal.Cast<byte, T>(view.Content.AsSpan(accessor.ByteOffset))[..into.Length].CopyTo(into);
        return true;
    }

    private static void ReadTriangles(IReadOnlyList<MeshPrimitive> primitives, Mesh mesh)
    {
        var (indices, parts, first) = (new List<int>(primitives.Sum(p => p.IndexAccessor?.Count ?? 0)), new List<SubMesh>(), 0);
        foreach (var primitive in primitives)
        {
            var start = indices.Count;
            // Mirroring turned the faces inside out.
            if (primitive.IndexAccessor is { Encoding: EncodingType.UNSIGNED_SHORT } given && primitive.DrawPrimitiveType == PrimitiveType.TRIANGLES)
            {
                // Reads the common case, plain lists of 16-bit indices, directly from the file's
                // bytes; all else goes through the library's triangles. Both ways swap the last
                // two corners: with first at 100, corners 0, 1, 2 become 100, 102, 101.
                var corners = MemoryMarshal.Cast<byte, ushort>(given.SourceBufferView.Content.AsSpan(given.ByteOffset))[..given.Count];
                for (var i = 0; i + 2 < corners.Length; i += 3)
                    indices.AddRange([first + corners[i], first + corners[i + 2], first + corners[i + 1]]);
            }
            else
            {
                foreach (var (a, b, c) in primitive.GetTriangleIndices()) indices.AddRange([first + a, first + c, first + b]);
            }
            // Added even if the primitive gave no triangles, so that sub-mesh numbers still match
            // the materials.
            parts.Add(new SubMesh(start, indices.Count - start));
            // Each primitive counts its vertices from 0, so the next one's indices are shifted by
            // all vertices before it.
            first += primitive.GetVertexAccessor("POSITION").Count;
        }
        (mesh.Indices, mesh.SubMeshes) = ([.. indices], [.. parts]);
    }

    /// <summary>The format's colours are amounts of light; ours are as seen on the screen.</summary>
    private static Vector4 ToScreen(Vector4 light) => new(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z), light.W);

    /// <summary>
    /// Mirrors x on both sides of the matrix: entries that mix x with another axis change sign, M11
    /// changes twice and so stays, and a translation of 2 along x becomes -2. The last column is
    /// written as that of an affine matrix.
    /// </summary>
    private static Matrix4x4 Mirrored(Matrix4x4 m) => new(
        m.M11, -m.M12, -m.M13, 0,
        -m.M21, m.M22, m.M23, 0,
        -m.M31, m.M32, m.M33, 0,
        -m.M41, m.M42, m.M43, 1);

    private static Material ReadMaterial(SharpGLTF.Schema2.Material source)
    {
        // Only BLEND becomes see-through; a material with a cut-out mask gets BlendMode.None, as
        // an opaque one does.
        var made = new Material(Shader.Find("Lit"), source.Name ?? "")
        {
            Blend = source.Alpha == AlphaMode.BLEND ? BlendMode.Alpha : BlendMode.None,
            DoubleSided = source.DoubleSided,
            CastsShadows = (bool?)source.Extras?["castsShadows"] ?? true,
        };
        if (source.FindChannel("BaseColor") is { } baseColor)
        {
            made.SetVector("_BaseColor", ToScreen(baseColor.Color));
            // Without an image, or with one that can't be decoded, the material keeps its colour
            // and no texture is set.
            if (baseColor.Texture?.PrimaryImage is { } image && Picture.Decode(image.Content.Content.Span) is { } picture)
            {
                made.SetTexture("_MainTex", new Texture(picture, repeat: true));
            }
        }
        if (source.FindChannel("Emissive") is { } emissive)
        {
            var glow = ToScreen(emissive.Color);
            // W is 1 if there is any glow and 0 for black.
            made.SetVector("_EmissionColor", glow with { W = glow.X + glow.Y + glow.Z > 0 ? 1 : 0 });
        }
        if (source.FindChannel("MetallicRoughness") is { } surface)
        {
            // A missing factor counts as 1, fully rough, which gives no gloss; 0.5 gives 0.3, and
            // 0 gives the most, 0.6.
            var roughness = surface.Parameters.FirstOrDefault(p => p.Name == "RoughnessFactor")?.Value is float value ? value : 1;
            made.SetFloat("_Gloss", (1 - roughness) * 0.6f);
        }
        return made;
    }
}
