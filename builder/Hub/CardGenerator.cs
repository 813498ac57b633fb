/*
 * Turns the scenes of CardScenes into files: three PNG cuts of one drawing and two small templates
 * for each. Make loads the prop and item models once, hands them to CardScenes and draws the
 * stages in parallel; the scene's name ties pictures and templates together.
 */
using System.Text;
using Quarry.Builder.Items;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;
using Quarry.Builder.Props;
using Quarry.Engine;
using SkiaSharp;

namespace Quarry.Builder.Hub;

/// <summary>The cards of the hub: each scene as a picture in three cuts, and the templates that show it on a card.</summary>
public sealed class CardGenerator : IGenerator
{
    private const int Width = 512;
    private const int Height = 768;

    /// <summary>
    /// The stages are listed before the parallel part begins, and AsOrdered keeps the files in
    /// their order.
    /// </summary>
    public IEnumerable<ContentFile> Make() => new CardScenes(LoadModels()).All().ToList().AsParallel().AsOrdered().SelectMany(c => Make(c.Name, c.Stage));

    internal static Dictionary<string, Model> LoadModels()
    {
        IEnumerable<(string Name, Model Model)>[] all = [PropGenerator.All(), ItemGenerator.All()];
        // Throws when two models share a name.
        return all.SelectMany(m => m).ToDictionary(m => m.Name, m => m.Model);
    }

    private static List<ContentFile> Make(string name, Stage stage)
    {
        using var picture = stage.Draw(Width, Height, seed: name.Length);
        // The square cut is 512 by about 563 from row 152, so it ends near 715, inside the 768.
        return
        [
            new("Hub/Cards/Picture/" + name, ".png", Pictures.Encode(picture)),
            new("Hub/Cards/Square/" + name, ".png", Pictures.Cut(picture, SKRect.Create(0, 152, Width, Width / 0.91f), 256)),
            new("Hub/Cards/Long/" + name, ".png", Pictures.Cut(picture, SKRect.Create(Width, Height), 256)),
            Show(name, "Front"),
            Show(name, "Opening"),
        ];
    }

    /// <summary>
    /// The sprite path must match the one Make gives the full picture.
    /// </summary>
    private static ContentFile Show(string name, string side) => new($"Hub/Cards/{side}/{name}", AssetFormats.TemplateFile, Encoding.UTF8.GetBytes(
        $"""<template><use template="Hub/Cards/Kit/{side}" name="{name}"><set id="picture" sprite="Hub/Cards/Picture/{name}"/></use></template>"""));
}
