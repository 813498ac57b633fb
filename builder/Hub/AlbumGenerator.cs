/*
 * Makes the hub's pictures by drawing 3D scenes and cutting pieces out of them. Make gathers the
 * card scenes by name, adds a few of its own, and returns one list of files: albums, tiles, the
 * convoy, the chest banners and the profile icons. The emblem and tile tables name the scenes by
 * card, so a card that is renamed elsewhere must be renamed there too, or the lookup throws.
 * Albums and icons are drawn in parallel, yet keep their order in the list.
 */
using System.Numerics;
using Quarry.Builder.Packing;
using Quarry.Builder.Props;
using SkiaSharp;

namespace Quarry.Builder.Hub;

/// <summary>Pictures of the hub that are cut from scenes: albums and the players' own pictures.</summary>
public sealed class AlbumGenerator : IGenerator
{
    /// <summary>The card that stands for an album.</summary>
    private static readonly (string Album, string Card)[] s_emblems =
        [("quarry", "old_crane"), ("mills", "broken_sails"), ("depot", "convoy_zero"), ("house", "light_upstairs"), ("valley", "river_bend")];

    /// <summary>Tiles of the hub's sections, each with the card whose scene it shows, and from where on: a name lies over the lower quarter.</summary>
    private static readonly (string Tile, string Card, int Top)[] s_tiles =
    [
        ("collections", "photograph", 270), ("merge", "workbench", 250), ("chests", "crates", 345), ("avatar", "shift_foreman", 260), ("market", "convoy_zero", 220),
        ("games", "empty_road", 300), ("inbox", "radio_mast", 190), ("profile", "front_door", 260),
    ];

    public IEnumerable<ContentFile> Make()
    {
        var models = CardGenerator.LoadModels();
        // Two scenes of the same name would throw here.
        var scenes = new CardScenes(models).All().ToDictionary(s => s.Name, s => s.Stage);
        // Three lengths of track, 6 apart, make one line, and the boxcar is lifted by 0.3 to stand
        // on it.
        var railway = new Stage(Sky.Dust, Palette.DryGrass, 14, s => s.And(models["Track"], -6, 0).And(models["Track"], 0, 0).And(models["Track"], 6, 0).And(models["Boxcar"], 0, 0, lift: 0.3f), yaw: 24, fill: 0.9f);
        var covered = new Stage(Sky.Dust, Palette.Earth, 6, s => s.Add(models["Tarp"]).And(models["Crate"], 1.6f, 1, 20), yaw: 22, fill: 0.7f);
        var loading = new Stage(Sky.Evening, Palette.Asphalt, 6, s => s.Add(models["PalletSacks"], new Vector3(-0.9f, 0, 0)).And(models["Crate"], 0.6f, -0.2f, 20, 1.2f).And(models["Crate"], 0.5f, -0.3f, 50, lift: 1.1f).And(models["Barrel"], 1.7f, 0.2f), yaw: 22, fill: 0.62f, lift: 0.26f);
        // Must come before the list below: the chests tile looks up "crates". Add throws if a card
        // already has that name. Afterwards the dictionary is only read, also by the parallel
        // albums.
        scenes.Add("crates", loading);
        return
        [
            // The hub's code knows these two by name.
            new("all", ".png", Pictures.Round(scenes["day_after"], 160, 0.96f)),
            Make("new_crap.png", covered, p => Pictures.Cut(p, SKRect.Create(0, 180, 512, 512), 400)),
            .. s_emblems.AsParallel().AsOrdered().SelectMany(e => MakeAlbum(e.Album, scenes[e.Card])),
            Make("Hub/Cards/CodeGround", loading, Pictures.Encode),
            .. s_tiles.Select(t => Make("Hub/Tiles/" + t.Tile, scenes[t.Card], p => Pictures.Cut(p, SKRect.Create(0, t.Top, 512, 368), 480, 35))),
            Make("Hub/Collections/railway_preview", railway, p => Pictures.Cut(p, SKRect.Create(0, 230, 512, 342), 480)),
            MakeConvoy(models),
            .. ChestBanners.Make(),
            .. MakeIcons(models).ToList().AsParallel().AsOrdered().Select(i => new ContentFile("Hub/Profile/icon_" + i.Name, ".png", Pictures.Round(i.Stage, 256, 0.86f))),
        ];
    }

    /// <summary>
    /// Two drawings serve the album: one of 512 by 768 for the three cuts, and a taller one of 540
    /// by 960 for the background. The round filter picture is made from the stage itself. The
    /// name's length goes into Draw, so renaming an album changes that argument.
    /// </summary>
    private static List<ContentFile> MakeAlbum(string name, Stage stage)
    {
        using var picture = stage.Draw(512, 768, name.Length);
        using var tall = stage.Draw(540, 960, name.Length);
        return
        [
            File("preview", Pictures.Cut(picture, SKRect.Create(0, 190, 512, 342), 480)),
            File("square", Pictures.Cut(picture, SKRect.Create(0, 152, 512, 512 / 0.91f), 256)),
            File("reward", Pictures.Cut(picture, SKRect.Create(0, 180, 512, 512), 400)),
            File("filter", Pictures.Round(stage, 160, 0.96f)),
            File("background", Pictures.Encode(tall)),
        ];

        // Hides System.IO.File inside this method; the kind becomes the end of the file name.
        ContentFile File(string kind, byte[] data) => new($"Hub/Collections/{name}_{kind}", ".png", data);
    }

    /// <summary>
    /// Draws at 512 by 768, so a cut has to lie within that: the lowest tile, chests, ends at 345 +
    /// 368 = 713. The bitmap is disposed on return, so the cut must hand back finished bytes and
    /// not keep the picture.
    /// </summary>
    private static ContentFile Make(string name, Stage stage, Func<SKBitmap, byte[]> cut)
    {
        using var picture = stage.Draw(512, 768, name.Length);
        return new ContentFile(name, ".png", cut(picture));
    }

    /// <summary>
    /// Apart from the Make above because this picture is wide, 960 by 560, and is used whole.
    /// </summary>
    private static ContentFile MakeConvoy(Dictionary<string, Modelling.Model> models)
    {
        using var picture = ServedPictures.Convoy(models, 0.5f).Draw(960, 560, 3);
        return new ContentFile("Hub/Events/Convoy", ".png", Pictures.Encode(picture));
    }

    /// <summary>
    /// Each name ends up in a file name after "icon_". The caller runs this to its end with ToList
    /// first, so the models are put together one after another and only the drawing is parallel.
    /// </summary>
    private static IEnumerable<(string Name, Stage Stage)> MakeIcons(IReadOnlyDictionary<string, Modelling.Model> models)
    {
        // The only icon with a Lamp set.
        yield return ("lantern", new(Sky.Night, Palette.Earth, 3, s => s.Add(CardProps.StormLantern()), fill: 0.6f, lift: 0.06f) { Lamp = (0.5f, 0.84f, 0.63f) });
        yield return ("driver", new(Sky.Evening, Palette.Asphalt, 8, s => s.Add(models["Truck"], degrees: new Vector3(0, 12, 0)), yaw: 22, fill: 0.84f, lift: 0.08f));
        yield return ("miller", new(Sky.Morning, Palette.Grass, 9, s => s.Add(models["WindPump"]), pitch: 8, fill: 0.78f, lift: 0.04f));
        yield return ("mason", new(Sky.Afternoon, Palette.DryGrass, 4, s => s.Add(CardProps.Millstone()), fill: 0.7f, lift: 0.08f));
        yield return ("horse", new(Sky.Glory, Palette.DryGrass, 5, s => s.Add(CardProps.Horse(false), degrees: new Vector3(0, 70, 0)), yaw: 10, fill: 0.74f, lift: 0.06f));
        yield return ("crane", new(Sky.Evening, Palette.Earth, 18, s => s.Add(CardProps.Crane()), yaw: 14, pitch: 6, fill: 0.8f, lift: 0.04f));
    }
}
