using Quarry.Builder.Films.Beans;
using Quarry.Builder.Films.Mattress;

namespace Quarry.Builder.Films;

/// <summary>The films of our own advertisements, as plain files for the ad server. Made only once: the folder keeps them.</summary>
internal static class ServedFilms
{
    private static readonly Dictionary<string, Func<byte[]>> s_films = new()
    {
        ["Mattress"] = () => MattressAd.Make(isRussian: false),
        ["MattressRu"] = () => MattressAd.Make(isRussian: true),
        ["Beans"] = () => BeansAd.Make(isRussian: false),
        ["BeansRu"] = () => BeansAd.Make(isRussian: true),
    };

    public static void Write(string folder, string target)
    {
        Directory.CreateDirectory(folder);
        Directory.CreateDirectory(target);
        foreach (var (name, make) in s_films)
        {
            var film = Path.Combine(folder, name + ".avi");
            if (!File.Exists(film)) File.WriteAllBytes(film, make());
            File.Copy(film, Path.Combine(target, name + ".avi"));
        }
    }
}
