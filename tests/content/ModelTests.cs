using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Content.Tests;

public sealed class ModelTests
{
    /// <summary>Lamps shine on corners: a long wall without any in its midst would stay dark there.</summary>
    [Theory]
    [InlineData(9, 3)]
    [InlineData(12, 0.1f)]
    public void Long_walls_are_cut_into_pieces_that_cover_them(float width, float height)
    {
        var model = Model.Of("Wall", s => s.Polygon(Color.White, default, new Vector3(0, height, 0), new Vector3(width, height, 0), new Vector3(width, 0, 0)));
        var mesh = GltfReader.Read(GltfWriter.Write(model), "Wall").GetComponent<MeshRenderer>()!.Mesh!;
        var area = 0f;
        foreach (var corners in mesh.Indices.Select(i => mesh.Positions[i]).Chunk(3))
        {
            var sides = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
            Assert.True(Vector3.Dot(sides, mesh.Normals[0]) > 0);
            area += sides.Length() / 2;
        }
        Assert.Equal(width * height, area, 0.01f);
        for (var x = 0f; x < width; x++) Assert.Contains(mesh.Positions, p => MathF.Abs(p.X - x) < 1.3f);
    }
}
