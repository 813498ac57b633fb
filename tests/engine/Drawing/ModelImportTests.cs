using System.Numerics;
using Newtonsoft.Json.Linq;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.DrawingTests;

/// <summary>Models come in the right-handed space of their format; here they must keep their front and face outwards.</summary>
public class ModelImportTests
{
    // Counter-clockwise seen from +z, as that format wants fronts.
    private static readonly float[] s_triangle = [0, 0, 1, 2, 0, 1, 0, 3, 1];

    private static SceneObject Import(params float[] nodeRotation)
    {
        GameLoop.Reset();
        var data = new byte[s_triangle.Length * 4];
        Buffer.BlockCopy(s_triangle, 0, data, 0, data.Length);
        var json = JObject.FromObject(new
        {
            asset = new { version = "2.0" },
            scene = 0,
            scenes = new[] { new { nodes = new[] { 0 } } },
            nodes = new[] { new { name = "Flag", mesh = 0, translation = new[] { 5, 0, 7 }, rotation = nodeRotation } },
            meshes = new[] { new { primitives = new[] { new { attributes = new { POSITION = 0 } } } } },
            accessors = new[] { new { bufferView = 0, componentType = 5126, type = "VEC3", count = 3, min = new[] { 0, 0, 1 }, max = new[] { 2, 3, 1 } } },
            bufferViews = new[] { new { buffer = 0, byteLength = data.Length } },
            buffers = new[] { new { byteLength = data.Length } },
        }).ToString(Newtonsoft.Json.Formatting.None);
        json = json.PadRight((json.Length + 3) / 4 * 4);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        foreach (var number in (int[])[0x46546C67, 2, 28 + json.Length + data.Length, json.Length, 0x4E4F534A]) writer.Write(number);
        writer.Write(System.Text.Encoding.ASCII.GetBytes(json));
        writer.Write(data.Length);
        writer.Write(0x004E4942);
        writer.Write(data);
        return GltfReader.Read(file.ToArray(), "Flag");
    }

    [Fact]
    public void X_is_mirrored_and_fronts_stay_fronts()
    {
        var flag = Import(0, 0, 0, 1);
        Assert.Equal(new Vector3(-5, 0, 7), flag.Transform.LocalPosition);
        var mesh = flag.GetComponent<MeshRenderer>()!.Mesh!;
        Assert.Contains(new Vector3(-2, 0, 1), mesh.Positions);
        Assert.All(mesh.Positions, p => Assert.Equal(1, p.Z));

        var corners = mesh.Indices.Select(i => mesh.Positions[i]).ToArray();
        var outwards = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        Assert.True(outwards.Z > 0, "The triangle looked towards +z in its file.");
    }

    [Fact]
    public void A_turned_node_turns_the_other_way_round()
    {
        // A quarter turn about y takes the file's z to its x, which is our -x.
        var half = MathF.Sqrt(0.5f);
        var flag = Import(0, half, 0, half);
        Assert.True(Vector3.Distance(-Vector3.UnitX, flag.Transform.Forward) < 1e-4f);
    }
}
