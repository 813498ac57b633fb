using System.Text;
using Quarry.Builder.Light;
using Quarry.Builder.Packing;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Content.Tests;

public sealed class LightBakerTests
{
    // West of the fire lies a container, 6 long; on the other side nothing. The lamp beside the table burns by night only.
    private const string Scene = """
        <scene name="Home" address="Home">
          <object name="Fire" at="0 0.8 2"><Light range="9"/></object>
          <use template="Props/Container1" at="-4 0 2" yaw="0"/>
          <use template="World/Table" at="6 0 2"/>
          <object name="Lamps" active="no"><object name="Lamp" at="6 1.5 4"><BakedLamp/></object></object>
        </scene>
        """;

    [Fact]
    public void There_is_shade_under_tables_and_behind_what_hides_a_lamp()
    {
        var maps = LightBaker.Bake(
        [
            File("Home", AssetFormats.SceneFile, Scene),
            File("World/Table", AssetFormats.TemplateFile, """<template><use template="Models/PicnicTable"/></template>"""),
            File("Timelines/HomeLight", AssetFormats.DataFile, """<WorldLightMapBlend corner="-24 -1 -12"/>"""),
        ]).ToDictionary(f => f.Address, f => Picture.Decode(f.Data)!);
        var (day, night) = (maps["Light/HomeDay"], maps["Light/HomeNight"]);

        var (open, under) = (At(day, 4, -2), At(day, 6, 2));
        Assert.True(under.Sky < open.Sky * 0.6f, $"{under} under the table, {open} beside it");
        var (before, behind) = (At(day, 3, 2), At(day, -6, 2));
        Assert.True(behind.Arriving < before.Arriving * 0.5f, $"{behind} behind the container, {before} before the fire");
        Assert.Equal(0, At(day, 6, 4.6f).Baked);
        Assert.True(At(night, 6, 4.6f).Baked > 100);
    }

    /// <summary>Close above the ground.</summary>
    private static (int Sky, int Arriving, int Baked) At(Picture map, float x, float z)
    {
        var layer = map.Height / LightMap.Layers;
        var pixel = (((int)((0.25f + 1) / LightMap.Cell) * layer + (int)((z + 12) / LightMap.Cell)) * map.Width + (int)((x + 24) / LightMap.Cell)) * 4;
        return (map.Pixels[pixel], map.Pixels[pixel + 1], map.Pixels[pixel + 2]);
    }

    private static ContentFile File(string address, string extension, string text) => new(address, extension, Encoding.UTF8.GetBytes(text));
}
