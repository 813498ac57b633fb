using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.DrawingTests;

public class MaterialTests
{
    private static MeshRenderer Painted(Material material)
    {
        var renderer = new SceneObject("Thing").AddComponent<MeshRenderer>();
        renderer.SharedMaterials = [material];
        return renderer;
    }

    [Fact]
    public void Changing_a_renderers_own_material_touches_nobody_else()
    {
        GameLoop.Reset();
        var shared = Material.Lit(Color.White, "Skin");
        var (one, other) = (Painted(shared), Painted(shared));
        one.Material!.SetColor("_BaseColor", new Color(4, 0, 0));
        one.Material.SetFloat("_Gloss", 0.5f);

        Assert.Equal(new Color(4, 0, 0), one.Material.GetColor("_BaseColor"));
        Assert.Equal(0.5f, one.SharedMaterials[0].GetFloat("_Gloss"));
        Assert.Equal(Color.White, other.SharedMaterials[0].GetColor("_BaseColor"));
        Assert.Equal(0, shared.GetFloat("_Gloss"));
        Assert.StartsWith("Skin", one.Material.Name);
    }

    [Fact]
    public void A_clones_own_material_is_its_own()
    {
        GameLoop.Reset();
        var first = Painted(Material.Lit(Color.White));
        first.Material!.SetFloat("_Gloss", 0.3f);
        var second = first.Clone();
        second.Material!.SetFloat("_Gloss", 0.9f);
        Assert.Equal(0.3f, first.Material.GetFloat("_Gloss"));
    }

    [Fact]
    public void Unknown_values_are_ignored_and_unset_ones_have_their_default()
    {
        GameLoop.Reset();
        var material = new Material(Shader.Find("Lit"));
        material.SetFloat("_NoSuchThing", 3);
        material.SetTexture("_NoSuchPicture", Texture.White);
        Assert.False(material.Has("_NoSuchThing"));
        Assert.Equal(0, material.GetFloat("_NoSuchThing"));
        Assert.Null(material.GetTexture("_NoSuchPicture"));
        Assert.Equal(Vector4.One, material.GetVector("_BaseColor"));
    }
}
