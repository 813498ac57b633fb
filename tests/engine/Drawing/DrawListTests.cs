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
}
