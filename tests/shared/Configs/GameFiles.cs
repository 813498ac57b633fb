/*
 * Gives the tests the authored content and the configs loaded from it. Read returns a file of the
 * content folder, and ReadChanged returns the same text with one value replaced, added or removed
 * in memory. Load passes such a reader through TextSource to a ConfigProvider, runs the game's own
 * loading on it and returns the container from which the tests resolve their records.
 */
using System.Runtime.CompilerServices;
using AV.Q4.Shared.Configs;
using KeelDI;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.Shared.Tests.Configs;

/// <summary>The authored files, as they are or with one value changed.</summary>
internal static class GameFiles
{
    /// <summary>
    /// Starts from the place of this source file and goes up from Configs, shared and tests, so the
    /// working directory of the test run doesn't matter. Moving the file to another depth breaks
    /// the path.
    /// </summary>
    public static string Folder { get; } = Path.GetFullPath("../../../content", Path.GetDirectoryName(ThisFile())!);

    public static string? Read(string name) => Path.Combine(Folder, name) is var path && File.Exists(path) ? File.ReadAllText(path) : null;

    /// <param name="value">The new value as JSON. An empty text removes the old value.</param>
    public static string? ReadChanged(string name, string file, string path, string value)
    {
        // A reader is asked for many files, and only the one named in the case is changed.
        if (name != file) return Read(name);
        var content = JToken.Parse(Read(name)!);
        var old = content.SelectToken(path);
        // A value in an object goes together with its property, since Json.NET can't take the
        // value out of a JProperty; an item of an array goes by itself. Removing needs a path that
        // finds something. When a new value finds nothing to replace, the path is split at its
        // last dot: chests.191.rotY adds rotY to the object chests.191, and a path without a dot
        // adds to the root.
        if (value.Length == 0) (old!.Parent is JProperty property ? property : old).Remove();
        else if (old != null) old.Replace(JToken.Parse(value));
        else ((JObject)content.SelectToken(path[..Math.Max(path.LastIndexOf('.'), 0)])!)[path[(path.LastIndexOf('.') + 1)..]] = JToken.Parse(value);
        return content.ToString();
    }

    /// <summary>Loads all configs as the game does.</summary>
    public static KeelContainer Load(Func<string, string?>? read = null)
    {
        // The loop and the text table are static and outlive a container, so they are set up again
        // before each load. The table is taken from the real file, whatever the given reader
        // returns.
        GameLoop.Reset();
        Localization.SetTable("UI", Read("Texts/UI.json")!);
        var container = new KeelContainer();
        container.RegisterInstance<IConfigProvider>(new ConfigProvider(new TextSource(read ?? Read)));
        container.RegisterSingleton<JsonObjectReader>(LifeTime.Global);
        ConfigInitializer.LoadConfigs(container);
        return container;
    }

    private sealed class TextSource(Func<string, string?> read) : IConfigSource
    {
        /// <summary>
        /// The game asks for names such as Shop.json. With the folder in front they match the names
        /// that readers in the tests compare.
        /// </summary>
        public string? GetText(string name) => read("Configs/" + name);
    }

    /// <summary>
    /// The compiler fills in the path of the calling file, so the call must leave the argument out.
    /// </summary>
    private static string ThisFile([CallerFilePath] string path = "") => path;
}
