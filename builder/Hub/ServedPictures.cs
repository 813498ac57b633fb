/*
 * Writes the banners and icons as PNG files, drawing a picture only if it is not yet in the folder
 * of drawn ones, and copying it to the target on every run. All lists each picture's name, size
 * and the function that sets its stage. Games holds one scene for each game, which All turns into
 * three formats, and Convoy is the event's scene.
 */
using Quarry.Builder.Props;

namespace Quarry.Builder.Hub;

/// <summary>Pictures that the hub fetches by their address on the media hosts: banners and icons of events and games.</summary>
internal static class ServedPictures
{
    /// <param name="drawn">The folder that keeps the drawn pictures for as long as the builder stays the same.</param>
    public static void Write(string drawn, string target)
    {
        Directory.CreateDirectory(drawn);
        Directory.CreateDirectory(target);
        // The models load when the first missing picture needs them; if none is missing, they are
        // not loaded.
        var models = new Lazy<Dictionary<string, Modelling.Model>>(CardGenerator.LoadModels);
        foreach (var (name, width, height, make) in All())
        {
            var path = Path.Combine(drawn, name + ".png");
            // Only the file's presence counts, so a changed scene or size shows up only once the
            // folder is new or emptied.
            if (!File.Exists(path))
            {
                using var picture = make(models.Value).Draw(width, height, name.Length);
                File.WriteAllBytes(path, Pictures.Encode(picture));
            }
            File.Copy(path, Path.Combine(target, name + ".png"), overwrite: true);
        }
    }

    private static IEnumerable<(string Name, int Width, int Height, Func<Dictionary<string, Modelling.Model>, Stage> Make)> All()
    {
        // The fill drops as the format gets wider: 0.72 for the square, 0.56 at 3 to 2 and 0.34 at
        // 8 to 3.
        yield return ("event_convoy_icon", 192, 192, m => Convoy(m, 0.72f));
        yield return ("event_convoy_gacha", 768, 512, m => Convoy(m, 0.56f));
        yield return ("event_convoy_quests", 960, 360, m => Convoy(m, 0.34f));
        foreach (var (name, make) in Games())
        {
            yield return ($"game_{name}_icon", 192, 192, m => make(m, 0.7f));
            yield return ($"game_{name}_banner", 960, 420, m => make(m, 0.4f));
            yield return ($"game_{name}_strip", 960, 180, m => make(m, 0.17f));
        }
    }

    private static IEnumerable<(string Name, Func<Dictionary<string, Modelling.Model>, float, Stage> Make)> Games()
    {
        // Models are looked up by name, and a name that was not loaded throws as soon as the stage
        // is built.
        yield return ("quarry", (m, fill) => new(Sky.Evening, Palette.Earth, 20, s => s.Add(CardProps.Crane()).And(m["SiteHut"], 6, 1), yaw: 16, pitch: 7, fill: fill, lift: 0.03f));
        yield return ("riverpost", (m, fill) => new(Sky.Morning, Palette.Grass, 10, s => s.Add(CardProps.Water(14, 6)).And(m["Boat"], 0, 0.4f, 64, 1.6f).And(m["Jetty"], 3, 1, -70).And(m["TreeBroad"], -5, -4).And(m["MailBox"], 4.6f, 2.4f, size: 1.6f), yaw: 12, pitch: 18, fill: fill * 1.3f, lift: 0.04f));
        // The lamp's reach is tied to the fill, so its glow shrinks with the house: 0.385 for the
        // icon, about 0.09 for the strip.
        yield return ("lastlight", (m, fill) => new(Sky.Night, Palette.Grass, 12, s => s.Add(CardProps.Gable(true)).And(m["TreePine"], -5, -2).And(m["TreePine"], 6, -3), yaw: 10, pitch: 7, fill: fill, lift: 0.04f) { Lamp = (0.49f, 0.75f, fill * 0.55f) });
    }

    internal static Stage Convoy(Dictionary<string, Modelling.Model> models, float fill) =>
        new(
            Sky.Glory, Palette.DryGrass, 14,
            s => s.Add(models["Truck"], degrees: new(0, 50, 0)).And(models["Truck"], -5, -6, 50).And(models["Tanker"], 6, -7, 50),
            yaw: 12, pitch: 16, fill: fill, lift: 0.05f);
}
