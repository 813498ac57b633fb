using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Content.Tests;

public sealed class PackerTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("quarry");
    private readonly RockGenerator m_rocks = new();

    private string Source => Path.Combine(m_folder.FullName, "content");

    private string Target => Path.Combine(m_folder.FullName, "packed");

    [Fact]
    public void A_bundle_needs_what_its_files_name_also_by_way_of_built_in_ones()
    {
        Write("Locations/Mill/Mill.xml", """<scene name="Mill" address="Mill"><use template="Props/Gate"/><object name="Home"/></scene>""");
        Write("Locations/Home/Home.xml", """<scene name="Home" address="Home"/>""");
        Write("Locations/Shared/Wheel.xml", """<template><object name="Wheel"/></template>""");
        Write("Props/Gate.xml", """<template><object name="Gate"><use template="Locations/Shared/Wheel"/></object></template>""");
        Pack();
        var catalog = Catalog.Read(File.ReadAllText(Path.Combine(Target, "Remote", "catalog.json")));
        Assert.Equal(["LocationMill", "LocationShared"], catalog.WithNeeds("LocationMill").Select(b => b.Name));
        Assert.Equal(["LocationHome"], catalog.WithNeeds("LocationHome").Select(b => b.Name));
    }

    [Fact]
    public void The_hub_has_a_catalog_of_its_own_and_labels_by_folder()
    {
        Write("Hub/Cards/.labels", "cards late");
        Write("Hub/Cards/Front/Fox.txt", "red");
        Write("Hub/Ui/Menu.xml", """<template labels="early"><object name="Menu"/></template>""");
        Pack();
        var catalog = Catalog.Read(File.ReadAllText(Path.Combine(Target, "Remote", "Hub", "catalog.json")));
        Assert.Equal(["HubCards", "HubUi"], catalog.Bundles.Select(b => b.Name));
        Assert.Equal(["Hub/Cards/Front/Fox", "Hub/Ui/Menu"], ((string[])["late", "early"]).SelectMany(catalog.Find).Select(a => a.Address));
        Assert.Empty(Catalog.Read(File.ReadAllText(Path.Combine(Target, "Remote", "catalog.json"))).Bundles);
    }

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        Write("Notes/Sign.txt", "closed");
        Write("Configs/Shop.json", "[]");
        Pack();
        Write("Notes/Sign.txt", "open");
        File.Delete(Path.Combine(Source, "Configs", "Shop.json"));
        Pack();
        Assert.Equal(("open", "granite", 1), (Read("Notes/Sign"), Read("Rocks/Rock"), m_rocks.Runs));
        Assert.False(File.Exists(Path.Combine(Target, "Remote", "Configs", "Shop.json")));
    }

    [Fact]
    public void A_mistake_is_told_again_until_it_is_mended()
    {
        Write("Rocks/Rock.txt", "marble");
        Assert.Throws<InvalidOperationException>(Pack);
        Assert.Throws<InvalidOperationException>(Pack);
        File.Delete(Path.Combine(Source, "Rocks", "Rock.txt"));
        Pack();
        Assert.Equal("granite", Read("Rocks/Rock"));
    }

    public void Dispose()
    {
        GameLoop.Reset();
        m_folder.Delete(recursive: true);
    }

    private void Pack() => Packer.Pack(Source, Target, [m_rocks]);

    private string? Read(string address)
    {
        GameLoop.Reset();
        Assets.AddFolder(Target);
        return Assets.Load<TextAsset>(address)?.Text;
    }

    private void Write(string name, string text)
    {
        var path = Path.Combine(Source, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    private sealed class RockGenerator : IGenerator
    {
        public int Runs { get; private set; }

        public IEnumerable<ContentFile> Make()
        {
            Runs++;
            yield return new ContentFile("Rocks/Rock", ".txt", "granite"u8.ToArray());
        }
    }
}
