using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Content.Tests;

public class FaceTests
{
    [Fact]
    public void A_models_other_forms_come_into_the_game_with_it()
    {
        var model = new Model();
        var node = model.Add("Mouth", s => Make(s, 0));
        Make(node.Morphs["smile"] = new Shape(), 0.5f);
        var mesh = GltfReader.Read(GltfWriter.Write(model), "Face").GetComponentInChildren<MeshRenderer>()!.Mesh!;

        var smile = Assert.Single(mesh.BlendShapes);
        Assert.Equal("smile", smile.Name);
        // The right end goes further to the right and up, the left one stays.
        for (var i = 0; i < mesh.Positions.Length; i++) Assert.Equal(mesh.Positions[i].X > 0 ? new Vector3(0.5f, 0.5f, 0) : Vector3.Zero, smile.Moves[i]);

        static void Make(Shape s, float smile)
        {
            s.Material = 0;
            s.Polygon(Color.White, new(-1, 0, 0), new(-1, 1, 0), new(1 + smile, 1 + smile, 0), new(1 + smile, smile, 0));
        }
    }
}
