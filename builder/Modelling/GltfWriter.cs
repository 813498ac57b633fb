/*
 * Turns a model's nodes, shapes, materials, skin and clips into one binary glTF file in memory.
 * Write makes a fresh writer per model, because accessors, buffer views and raw bytes pile up in
 * its fields while Build runs. Whatever needs numbers stored calls Floats or Shorts, which append
 * to the buffer and return an accessor's index for the JSON to refer to. The buffer's length goes
 * into the JSON after the last of these calls, and Pack then joins JSON and buffer.
 */
using System.Numerics;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Quarry.Builder.Modelling;

/// <summary>
/// Writes a model as binary glTF. That format's world is right-handed, so x is mirrored on the way out, as it is
/// on the way in.
/// </summary>
public sealed class GltfWriter
{
    private const int Float = 5126;
    private const int UnsignedShort = 5123;

    // Light is worked out at corners: in the midst of longer walls, lamps would hardly be seen.
    private const float LongestEdge = 2.5f;

    private readonly JArray m_accessors = [];
    private readonly JArray m_views = [];
    private readonly MemoryStream m_data = new();

    public static byte[] Write(Model model) => new GltfWriter().Build(model);

    private byte[] Build(Model model)
    {
        var meshes = new JArray();
        var nodes = new JArray();
        foreach (var node in model.Nodes)
        {
            var written = new JObject { ["name"] = node.Name };
            if (node.Position != Vector3.Zero) written["translation"] = Numbers(-node.Position.X, node.Position.Y, node.Position.Z);
            if (node.Rotation != Quaternion.Identity) written["rotation"] = Turn(node.Rotation);
            // Nodes are referred to by their position in model.Nodes, so they must be written in
            // that very order, even those without a shape.
            var children = model.Nodes.Select((n, i) => (n, i)).Where(c => c.n.Parent == node).Select(c => c.i).ToArray();
            if (children.Length > 0) written["children"] = new JArray(children);
            if (node.Shape is { Faces.Count: > 0 })
            {
                written["mesh"] = meshes.Count;
                if (node.Shape.Faces.Any(f => f.Skin != null)) written["skin"] = 0;
                var mesh = new JObject { ["name"] = node.Name, ["primitives"] = Primitives(node.Shape, node.Morphs.Values) };
                // A dictionary yields Keys and Values in the same order, so these names match the
                // targets that Primitives makes from the values.
                if (node.Morphs.Count > 0) mesh["extras"] = new JObject { ["targetNames"] = new JArray(node.Morphs.Keys) };
                meshes.Add(mesh);
            }
            nodes.Add(written);
        }
        var root = new JObject
        {
            ["asset"] = new JObject { ["version"] = "2.0", ["generator"] = "Quarry" },
            ["scene"] = 0,
            ["scenes"] = new JArray(new JObject { ["nodes"] = new JArray(model.Nodes.Select((n, i) => (n, i)).Where(c => c.n.Parent == null).Select(c => c.i)) }),
            ["nodes"] = nodes,
            ["materials"] = new JArray(model.Materials.Select(Material)),
        };
        if (meshes.Count > 0) root["meshes"] = meshes;
        if (model.Bones.Count > 0) root["skins"] = new JArray(Skin(model));
        if (model.Clips.Count > 0) root["animations"] = new JArray(model.Clips.Select(c => Clip(model, c)));
        root["accessors"] = m_accessors;
        root["bufferViews"] = m_views;
        root["buffers"] = new JArray(new JObject { ["byteLength"] = m_data.Length });
        return Pack(Encoding.UTF8.GetBytes(root.ToString(Newtonsoft.Json.Formatting.None)), m_data.ToArray());
    }

    /// <summary>
    /// Makes one primitive per material, in order of material number. Faces share no corners, even
    /// where they touch, since each has its own normal and colour.
    /// </summary>
    private JArray Primitives(Shape shape, IEnumerable<Shape> morphs)
    {
        var primitives = new JArray();
        foreach (var group in shape.Faces.GroupBy(f => f.Material).OrderBy(g => g.Key))
        {
            var (positions, normals, colors, indices) = (new List<float>(), new List<float>(), new List<float>(), new List<ushort>());
            var (bones, weights, places) = (new List<ushort>(), new List<float>(), new List<float>());
            foreach (var (face, corners) in group.SelectMany(f => Pieces(Corners(f, shape.Grounding)).Select(p => (f, p))))
            {
                var first = positions.Count / 3;
                foreach (var (corner, color) in corners)
                {
                    positions.AddRange([-corner.X, corner.Y, corner.Z]);
                    normals.AddRange([-face.Normal.X, face.Normal.Y, face.Normal.Z]);
                    colors.AddRange([color.X, color.Y, color.Z, color.W]);
                    // The face's red value serves as its brightness. glTF wants as many entries
                    // per attribute as there are positions, so the faces of one material must
                    // either all have a column or all lack one; the same goes for Skin.
                    if (face.Column is { } column) places.AddRange([column, Math.Clamp(face.Color.R, 0.02f, 0.98f)]);
                    if (face.Skin == null) continue;
                    // Asked with the corner as it stands before mirroring, also for corners that
                    // cutting has added. Bone numbers count along model.Bones, the order in which
                    // Skin lists the joints.
                    var skin = face.Skin(corner);
                    for (var i = 0; i < 4; i++)
                    {
                        bones.Add((ushort)skin.Bones[i]);
                        weights.Add(skin.Weights[i]);
                    }
                }
                // Mirroring turns a face inside out, so the corners go the other way round.
                for (var i = 1; i + 1 < corners.Length; i++) indices.AddRange([(ushort)first, (ushort)(first + i + 1), (ushort)(first + i)]);
            }
            // Indices have 16 bits. With 65535 corners the highest index is 65534, which still
            // fits; far beyond that the casts above wrap around, so this throws before they are
            // stored.
            if (positions.Count / 3 > ushort.MaxValue) throw new InvalidOperationException("A shape has too many corners for one mesh.");
            var attributes = new JObject
            {
                ["POSITION"] = Floats(positions, "VEC3", bounds: true),
                ["NORMAL"] = Floats(normals, "VEC3"),
                ["COLOR_0"] = Floats(colors, "VEC4"),
            };
            if (places.Count > 0) attributes["TEXCOORD_0"] = Floats(places, "VEC2");
            if (bones.Count > 0)
            {
                attributes["JOINTS_0"] = Shorts(bones, "VEC4", 4);
                attributes["WEIGHTS_0"] = Floats(weights, "VEC4");
            }
            var primitive = new JObject { ["attributes"] = attributes, ["indices"] = Shorts(indices, "SCALAR", 1), ["material"] = group.Key };
            // Moves pairs faces one by one, so a morph must hold the same faces in the same order.
            // It takes corners from before the cutting, and glTF wants one move per position, so a
            // shape with morphs needs faces that Pieces leaves whole.
            var targets = morphs.Select(m => new JObject { ["POSITION"] = Floats([.. Moves(group, m.Faces.Where(f => f.Material == group.Key))], "VEC3", bounds: true) }).ToArray();
            if (targets.Length > 0) primitive["targets"] = new JArray(targets);
            primitives.Add(primitive);
        }
        return primitives;
    }

    /// <summary>
    /// Darkens corners by their height within the shape. With a loss of 0.25 over a height of 1.2,
    /// a corner at y 0 keeps 0.75 of its brightness, one at 0.6 keeps 0.875, and from 1.2 up
    /// nothing is lost. Alpha comes from the face's colour, even where tints give the rest.
    /// </summary>
    private static Corner[] Corners(Shape.Face face, (float Loss, float Height) grounding) =>
    [
        .. face.Corners.Select((corner, i) =>
        {
            var shade = 1 - grounding.Loss * Math.Clamp(1 - corner.Y / grounding.Height, 0, 1);
            var color = (face.Tints?[i] ?? face.Color).Times(shade).ToLight();
            return new Corner(corner, Vector4.Min(color, Vector4.One) with { W = face.Color.A });
        }),
    ];

    /// <summary>Cuts a face across its longest edge until none is too long. Ground consists of triangles, fine enough as they are.</summary>
    private static IEnumerable<Corner[]> Pieces(Corner[] face)
    {
        var (from, to) = face.Zip([.. face[1..], face[0]]).MaxBy(e => Vector3.DistanceSquared(e.First.At, e.Second.At));
        var way = to.At - from.At;
        if (face.Length == 3 || way.Length() <= LongestEdge) return [face];
        // The cut runs square to the longest edge, through its middle. A 4 by 1 quad becomes two
        // of 2 by 1, which are short enough; a 10 by 1 quad takes two rounds and ends as four of
        // 2.5 by 1.
        var middle = Vector3.Dot((from.At + to.At) / 2, way);
        return [.. Pieces(Part(face, way, middle)), .. Pieces(Part(face, -way, -middle))];
    }

    /// <summary>What of a face lies farther along a way than this.</summary>
    private static Corner[] Part(Corner[] face, Vector3 way, float least)
    {
        var part = new List<Corner>();
        for (var i = 0; i < face.Length; i++)
        {
            var (corner, next) = (face[i], face[(i + 1) % face.Length]);
            var (past, nextPast) = (Vector3.Dot(corner.At, way) - least, Vector3.Dot(next.At, way) - least);
            if (past >= 0) part.Add(corner);
            // Nothing is crossed between these two. A corner exactly on the cut measures 0 and has
            // been kept already, so no second one is added there.
            if (past * nextPast >= 0) continue;
            // With 4 and -12 the share is 4 / 16: the cut lies a quarter of the way along the
            // edge. Colour is blended by the same share, so shading runs on across the cut.
            var share = past / (past - nextPast);
            part.Add(new Corner(Vector3.Lerp(corner.At, next.At, share), Vector4.Lerp(corner.Color, next.Color, share)));
        }
        return [.. part];
    }

    /// <summary>
    /// Gives the way from each corner to its morphed place. As x is mirrored, its subtraction goes
    /// the other way round: a corner that moves from x 1 to 3 gets -2.
    /// </summary>
    private static IEnumerable<float> Moves(IEnumerable<Shape.Face> from, IEnumerable<Shape.Face> to) =>
        from.Zip(to).SelectMany(f => f.First.Corners.Zip(f.Second.Corners)).SelectMany(c => (float[])[c.First.X - c.Second.X, c.Second.Y - c.First.Y, c.Second.Z - c.First.Z]);

    private JObject Skin(Model model)
    {
        var binds = new List<float>();
        foreach (var bone in model.Bones)
        {
            Matrix4x4.Invert(bone.World, out var inverse);
            // The same mirror on both sides of the matrix.
            inverse.M12 = -inverse.M12;
            // The mirror flips entries that have x on one side only. M11 would be flipped twice
            // and so stays, and M14 is 0 in a matrix of turns and moves.
            inverse.M13 = -inverse.M13;
            inverse.M21 = -inverse.M21;
            inverse.M31 = -inverse.M31;
            inverse.M41 = -inverse.M41;
            for (var row = 0; row < 4; row++)
            {
                // glTF stores matrices by columns and for column vectors, while these are laid out
                // by rows for row vectors. The two differences cancel out, so the rows go out as
                // they are.
                for (var column = 0; column < 4; column++) binds.Add(inverse[row, column]);
            }
        }
        return new JObject
        {
            ["joints"] = new JArray(model.Bones.Select(b => model.Nodes.IndexOf(b))),
            ["inverseBindMatrices"] = Floats(binds, "MAT4"),
        };
    }

    private JObject Clip(Model model, ModelClip clip)
    {
        var (samplers, channels) = (new JArray(), new JArray());
        foreach (var track in clip.Tracks)
        {
            var times = Floats([.. track.Times], "SCALAR", bounds: true);
            if (track.Positions != null) Channel("translation", Floats([.. track.Positions.SelectMany(p => (float[])[-p.X, p.Y, p.Z])], "VEC3"));
            if (track.Rotations != null) Channel("rotation", Floats([.. track.Rotations.SelectMany(r => (float[])[r.X, -r.Y, -r.Z, r.W])], "VEC4"));

            void Channel(string path, int output)
            {
                channels.Add(new JObject
                {
                    ["sampler"] = samplers.Count,
                    ["target"] = new JObject { ["node"] = model.Nodes.IndexOf(track.Node), ["path"] = path },
                });
                samplers.Add(new JObject { ["input"] = times, ["output"] = output, ["interpolation"] = "LINEAR" });
            }
        }
        var extras = new JObject { ["loops"] = clip.Loops };
        if (clip.Curves.Count > 0)
        {
            extras["curves"] = new JObject(clip.Curves.Select(c => new JProperty(c.Key, new JArray(c.Value.Select(k => Numbers(k.Time, k.Value))))));
        }
        return new JObject { ["name"] = clip.Name, ["samplers"] = samplers, ["channels"] = channels, ["extras"] = extras };
    }

    private static JObject Material(ModelMaterial material)
    {
        // glTF limits the emissive factor to 1 per channel, so a glow of 1.8 is written as 1. The
        // base colour is white because glTF multiplies it with COLOR_0, which holds the faces'
        // colours.
        var glow = material.GlowColor.ToLight() * material.Glow;
        return new JObject
        {
            ["name"] = material.Name,
            ["pbrMetallicRoughness"] = new JObject
            {
                ["baseColorFactor"] = Numbers(1, 1, 1, material.Opacity),
                ["metallicFactor"] = 0,
                ["roughnessFactor"] = 1 - material.Gloss,
            },
            ["emissiveFactor"] = Numbers(Math.Min(glow.X, 1), Math.Min(glow.Y, 1), Math.Min(glow.Z, 1)),
            ["alphaMode"] = material.Opacity < 1 ? "BLEND" : "OPAQUE",
            ["doubleSided"] = material.DoubleSided,
            ["extras"] = new JObject { ["castsShadows"] = material.CastsShadows },
        };
    }

    private int Floats(List<float> values, string type, bool bounds = false)
    {
        var data = new byte[values.Count * 4];
        Buffer.BlockCopy(values.ToArray(), 0, data, 0, data.Length);
        var width = type switch { "SCALAR" => 1, "VEC2" => 2, "VEC3" => 3, "VEC4" => 4, _ => 16 };
        var accessor = Accessor(data, Float, type, values.Count / width);
        if (bounds)
        {
            // Takes each component by itself: for VEC3 the y values are numbers 1, 4, 7 and so on.
            // Min throws on an empty list.
            accessor["min"] = new JArray(Enumerable.Range(0, width).Select(c => values.Where((_, i) => i % width == c).Min()));
            accessor["max"] = new JArray(Enumerable.Range(0, width).Select(c => values.Where((_, i) => i % width == c).Max()));
        }
        return m_accessors.Count - 1;
    }

    private int Shorts(List<ushort> values, string type, int width)
    {
        var data = new byte[values.Count * 2];
        Buffer.BlockCopy(values.ToArray(), 0, data, 0, data.Length);
        Accessor(data, UnsignedShort, type, values.Count / width);
        return m_accessors.Count - 1;
    }

    /// <summary>
    /// Appends the data and describes it. glTF wants offsets divisible by the component's size, and
    /// 4 suits floats and shorts alike: after 6 bytes the next data starts at 8. The object
    /// returned is the one in m_accessors, so Floats can still add bounds to it.
    /// </summary>
    private JObject Accessor(byte[] data, int component, string type, int count)
    {
        while (m_data.Length % 4 != 0) m_data.WriteByte(0);
        m_views.Add(new JObject { ["buffer"] = 0, ["byteOffset"] = m_data.Length, ["byteLength"] = data.Length });
        m_data.Write(data);
        var accessor = new JObject
        {
            ["bufferView"] = m_views.Count - 1,
            ["componentType"] = component,
            ["type"] = type,
            ["count"] = count,
        };
        m_accessors.Add(accessor);
        return accessor;
    }

    private static byte[] Pack(byte[] json, byte[] data)
    {
        // glTF wants chunk lengths in multiples of 4, so both are rounded up: 13 becomes 16, and
        // 16 stays.
        var (jsonSize, dataSize) = ((json.Length + 3) / 4 * 4, (data.Length + 3) / 4 * 4);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(0x46546C67);
        writer.Write(2);
        // The whole file: 12 bytes of header, and 8 ahead of each chunk. For 13 bytes of JSON and
        // 6 of data that is 12 + 8 + 16 + 8 + 8 = 52.
        writer.Write(12 + 8 + jsonSize + 8 + dataSize);
        writer.Write(jsonSize);
        writer.Write(0x4E4F534A);
        writer.Write(json);
        // Filled with spaces, since zeros would make the JSON invalid.
        for (var i = json.Length; i < jsonSize; i++) writer.Write((byte)' ');
        writer.Write(dataSize);
        writer.Write(0x004E4942);
        writer.Write(data);
        for (var i = data.Length; i < dataSize; i++) writer.Write((byte)0);
        return file.ToArray();
    }

    /// <summary>
    /// Mirroring x leaves a turn around x as it is and reverses turns around y and z.
    /// </summary>
    private static JArray Turn(Quaternion q) => Numbers(q.X, -q.Y, -q.Z, q.W);

    private static JArray Numbers(params float[] values) => new(values);

    private readonly record struct Corner(Vector3 At, Vector4 Color);
}
