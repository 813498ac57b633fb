using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.DrawingTests;

public class DrawListTests
{
    [Fact]
    public void Layers_a_finger_apart_are_drawn_from_the_back()
    {
        var list = new DrawList();
        list.Begin(null, Vector3.Zero, Vector3.UnitZ);
        var layer = new Material(Shader.Find("Unlit")) { Blend = BlendMode.Alpha };
        float[] distances = [10.02f, 10, 10.05f, 10.03f, 10.01f];
        for (var i = 0; i < distances.Length; i++) list.Add(new DrawItem { Material = layer, First = i }, new Vector3(0, 0, distances[i]));
        list.Sort();
        Assert.Equal([2, 3, 0, 4, 1], Enumerable.Range(0, list.Count).Select(i => list[i].First));
    }

    /// <summary>In this order a figure covers its own ghost, so that only the part behind the wall shines through.</summary>
    [Fact]
    public void What_shows_through_walls_comes_after_them_and_before_its_figure()
    {
        GameLoop.Reset();
        var mesh = new Mesh { Positions = [Vector3.Zero, Vector3.UnitY, Vector3.UnitX], Indices = [0, 1, 2] };
        mesh.Apply();
        Material[] materials = [new(Shader.Find("Lit"), "wall"), new(Shader.Find("Lit"), "figure"), new(Shader.Find("Silhouette"), "ghost") { Blend = BlendMode.Alpha, IgnoresDepth = true }];
        var (wall, figure) = (new SceneObject("Wall").AddComponent<MeshRenderer>(), new SceneObject("Figure").AddComponent<MeshRenderer>());
        figure.Hidden = materials[2];
        var list = new DrawList();
        var eye = new SceneObject("Eye").AddComponent<Camera>();
        Assert.Equal(["wall", "ghost", "figure"], Draw());
        // A dead figure covers the ghost: nobody's feet show through it.
        Assert.Equal("ghost", Draw(pose: [])[0]);
        // Cutscenes switch the ghosts off.
        eye.ShowsHints = false;
        Assert.Equal(["figure", "wall"], Draw());

        string[] Draw(Vector4[]? pose = null)
        {
            list.Begin(eye, Vector3.Zero, Vector3.UnitZ);
            list.Add(figure, mesh, 0, materials[1], Matrix4x4.CreateTranslation(0, 0, 2));
            list.Add(wall, mesh, 0, materials[0], Matrix4x4.CreateTranslation(0, 0, 60), pose);
            list.Sort();
            return [.. Enumerable.Range(0, list.OpaqueCount).Select(i => list[i].Material.Name)];
        }
    }
}
