using System.Text;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.SceneFiles;

/// <summary>Every mistake in a file is found, with its line, and the rest of the file is kept.</summary>
public class MistakeTests
{
    private static List<string> MistakesIn(string lineThree)
    {
        GameLoop.Reset();
        var mistakes = new List<string>();
        var scene = new SceneReader("Yard") { Report = e => mistakes.Add($"{e.Line}: {e.Reason}") }.ReadScene($"""
            <scene name="Yard">
              <object name="Before" id="before"/>
              {lineThree}
              <object name="After"><Light range="3"/></object>
            </scene>
            """);
        Assert.Equal("Before", scene.Roots[0].Name);
        Assert.Equal(3, scene.Roots[^1].GetComponent<Light>()!.Range);
        return mistakes;
    }

    [Theory]
    [InlineData("""<object><NoSuchThing/></object>""", "There is no component NoSuchThing.")]
    [InlineData("""<object><Light brightness="3"/></object>""", "Light has no field \"brightness\".")]
    [InlineData("""<object><Light range="wide"/></object>""", "\"wide\" should be numbers")]
    [InlineData("""<object><Highlight material="Materials/Missing"/></object>""", "There is no Material at \"Materials/Missing\".")]
    [InlineData("""<object><SkinnedMeshRenderer rootBone="#nowhere"/></object>""", "Nothing here has the id \"nowhere\".")]
    [InlineData("""<object id="before"/>""", "The id \"before\" is used twice.")]
    [InlineData("""<use template="Props/Missing"/>""", "There is no template \"Props/Missing\".")]
    [InlineData("""<object><Button><clicked><item target="#before" do="Lamp.On"/></clicked></Button></object>""",
        "\"Before\" has no operation \"Lamp.On\" to call.")]
    [InlineData("""<object colour="red"/>""", "Objects have no \"colour\".")]
    public void Each_mistake_is_reported_with_its_line(string line, string reason) => Assert.Equal(["3: " + reason], MistakesIn(line));

    [Fact]
    public void The_top_of_a_file_is_checked_too()
    {
        var mistakes = new List<string>();
        var reader = new SceneReader("Yard") { Report = e => mistakes.Add(e.Reason) };
        reader.ReadScene("""<scene name="Yard" address="Yard" labels="First" fog="red"/>""");
        reader.ReadTemplate("""<template address="Ui/Yard" name="Yard"><object/></template>""");
        Assert.Equal(["A <scene> has no \"fog\".", "A <template> has no \"name\"."], mistakes);
    }

    [Fact]
    public void A_wrong_key_costs_one_entry_of_a_map()
    {
        ClassRegistry.Add(typeof(MistakeTests).Assembly);
        var mistakes = new List<string>();
        var prices = (PriceList)new SceneReader("Prices") { Report = e => mistakes.Add($"{e.Line}: {e.Reason}") }.ReadData("""
            <PriceList labels="Shop">
              <byNumber>
                <item key="1" value="one"/>
                <item key="two" value="two"/>
                <item value="none"/>
                <item key="3" value="three"/>
              </byNumber>
            </PriceList>
            """, typeof(PriceList));
        Assert.Equal(["4: The key \"two\" should be a whole number", "5: The key \"\" should be a whole number"], mistakes);
        Assert.Equal(["one", "three"], prices.ByNumber.Values);
    }

    [Fact]
    public void A_template_cannot_contain_itself()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            Pack(folder.FullName, ("A", """<template><object name="A"><use template="B"/></object></template>"""), ("B", """<template><use template="A"/></template>"""));
            GameLoop.Reset();
            Assets.AddFolder(folder.FullName);
            var mistakes = new List<string>();
            SceneReader.OnMistake = m => mistakes.Add(m.Message);
            Assert.NotNull(Assets.Load<SceneObject>("A"));
            Assert.Contains("B(1): \"A\" contains itself.", mistakes);
        }
        finally
        {
            GameLoop.Reset();
            folder.Delete(recursive: true);
        }
    }

    private static void Pack(string folder, params (string Address, string Text)[] files)
    {
        var (data, assets) = (new MemoryStream(), new List<AssetInfo>());
        foreach (var (address, text) in files)
        {
            var bytes = Encoding.UTF8.GetBytes(text);
            assets.Add(new AssetInfo(address, AssetFormats.TemplateFile, "Base", data.Length, bytes.Length, []));
            data.Write(bytes);
        }
        File.WriteAllBytes(Path.Combine(folder, "Base.bundle"), data.ToArray());
        var bundle = new BundleInfo("Base", "Base.bundle", data.Length, new string('0', 64), false, []);
        File.WriteAllText(Path.Combine(folder, "catalog.json"), new Catalog("Test", [bundle], [.. assets]).Write());
    }
}

public sealed class PriceList : DataAsset
{
    [Authored] public Dictionary<int, string> ByNumber { get; set; } = [];
}
