/*
 * Reads the XML files under the source folder into one list of attributes, gathers the sound paths
 * declared there, and tests attributes and config values one by one. Both FindReason methods
 * return null for a value that is in order and otherwise the text of the mistake, to which Run
 * adds file and line. FindTwins and FindHalfAbilities find what those tests don't: duplicates, and
 * abilities without a class or an entry. Assets and Localization answer what exists, so they must
 * know the content before Run is called. The reading helpers at the end also serve other checks.
 */
using System.Xml;
using System.Xml.Linq;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.Items;
using AV.Q4.Shared.Combat.Abilities;
using KeelDI;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.App.Checking;

/// <summary>
/// Finds names in authored text that only the running game follows: addresses in the configs, texts of labels, sound
/// events. What a typed field refers to is found when its file is read.
/// </summary>
public static class NameCheck
{
    private const string SoundEvent = "event:/";

    /// <summary>Config values that are addresses, by their key: how the address is made of them, and what must be there.</summary>
    private static readonly Dictionary<string, (Func<string, string> Address, Type? Type)> s_addresses = new()
    {
        ["icon"] = (v => v, typeof(Sprite)),
        ["disableIcon"] = (v => v, typeof(Sprite)),
        ["globalMapIcon"] = (v => v, typeof(Sprite)),
        ["prefab"] = (v => v, typeof(SceneObject)),
        ["dropPrefab"] = (v => v, typeof(SceneObject)),
        ["address"] = (v => v, null),
        ["resourceAddress"] = (v => v, null),
        ["animationTexture"] = (v => v, null),
        ["soundBank"] = (v => $"SFX/{v}.bytes", null),
        ["iconAsset"] = (v => v, typeof(Sprite)),
        ["iconCurrencyAsset"] = (v => v, typeof(Sprite)),
        ["previewAsset"] = (v => v, typeof(Sprite)),
        ["backgroundAsset"] = (v => v, typeof(Sprite)),
        ["previewSpriteAsset"] = (v => v, typeof(Sprite)),
        ["filterSpriteAsset"] = (v => v, typeof(Sprite)),
        ["backgroundSpriteAsset"] = (v => v, typeof(Sprite)),
        ["assetThumbnailSquadSpriteAsset"] = (v => v, typeof(Sprite)),
        ["assetThumbnailSquad"] = (v => v, typeof(Sprite)),
        ["assetThumbnailLong"] = (v => v, typeof(Sprite)),
        ["mergeFrame"] = (v => v, typeof(Sprite)),
        ["imagePath"] = (v => v, typeof(Sprite)),
        ["iconPath"] = (v => v, typeof(Sprite)),
        ["inventoryIcon"] = (v => v, typeof(Sprite)),
        ["projectileId"] = (v => "Projectile_" + v, typeof(SceneObject)),
    };

    public static List<ContentException> Run(string source)
    {
        var mistakes = new List<ContentException>();
        var scenes = Files("*.xml").SelectMany(f => ReadXml(f).Select(a => (File: f, Attribute: a))).ToList();
        // This set must be complete before the first FindReason, because a scene may play a sound
        // that is declared in a file read later.
        var sounds = scenes.Where(s => s.Attribute.Parent!.Name == "SoundEvent" && s.Attribute.Name == "path")
            .Select(s => s.Attribute.Value).ToHashSet();
        foreach (var (file, attribute) in scenes)
        {
            if (FindReason(attribute, sounds) is { } reason) mistakes.Add(new ContentException(file, ((IXmlLineInfo)attribute).LineNumber, reason));
        }
        // Of two, only one would ever be heard or seen.
        mistakes.AddRange(FindTwins(scenes.Where(s => s.Attribute.Parent!.Name == "SoundEvent" && s.Attribute.Name == "path")));
        // Only elements whose name ends in "Window" are compared; a windowKey on another element
        // may repeat one of theirs.
        mistakes.AddRange(FindTwins(scenes.Where(s => s.Attribute.Name == "windowKey"
            && s.Attribute.Parent!.Name.LocalName.EndsWith("Window", StringComparison.Ordinal)
            && !s.File.Contains("/Probe/", StringComparison.Ordinal))));
        foreach (var file in Files("Abilities.json")) mistakes.AddRange(FindHalfAbilities(file));
        // The test for "/Configs/" works on Windows too, because Files turns backslashes into
        // slashes.
        foreach (var file in Files("*.json").Where(f => f.Contains("/Configs/", StringComparison.Ordinal)))
        {
            // ReadJson gives properties as well; only the values are tested here, and each finds
            // its key through its parent.
            foreach (var value in ReadJson(file).OfType<JValue>())
            {
                if (FindReason(value, sounds) is { } reason) mistakes.Add(new ContentException(file, ((IJsonLineInfo)value).LineNumber, reason));
            }
        }
        return mistakes;

        IEnumerable<string> Files(string pattern) =>
            Directory.EnumerateFiles(source, pattern, SearchOption.AllDirectories).Select(f => f.Replace('\\', '/'));
    }

    private static string? FindReason(XAttribute attribute, HashSet<string> sounds)
    {
        var (name, value) = (attribute.Name.LocalName, attribute.Value);
        // The prefix alone decides, whatever the attribute is called, so a sound never reaches the
        // tests for texts and addresses below.
        if (value.StartsWith(SoundEvent, StringComparison.Ordinal)) return sounds.Contains(value) ? null : $"There is no sound \"{value}\".";
        // "Label" and "set" take their text from the table "UI". This test comes first, so a table
        // attribute on them has no effect here; other elements with a key are tested only if they
        // name a table.
        if (name == "key" && attribute.Parent!.Name.LocalName is "Label" or "set") return FindText("UI", value);
        if (name == "key" && attribute.Parent!.Attribute("table") is { } table) return FindText(table.Value, value);
        // On a file's top element, "address" gives the file its own address instead of naming another file.
        if (!name.EndsWith("address", StringComparison.OrdinalIgnoreCase) || attribute.Parent!.Parent == null || value.Length == 0) return null;
        // Reached by names such as "address" or "iconAddress" on an inner element, with a value
        // that isn't empty.
        return Assets.Exists(value) ? null : $"There is nothing at \"{value}\".";
    }

    /// <summary>
    /// Reports a value once, however often it occurs: three windows with the key "Shop" give one
    /// mistake, at the last of them in reading order.
    /// </summary>
    private static IEnumerable<ContentException> FindTwins(IEnumerable<(string File, XAttribute Attribute)> names) =>
        from same in names.GroupBy(n => n.Attribute.Value)
        where same.Count() > 1
        select ContentException.At(same.Last().File, same.Last().Attribute, $"There is another \"{same.Key}\".");

    private static IEnumerable<ContentException> FindHalfAbilities(string file)
    {
        // The container is filled by AbilityServices and only asked what is registered, so a new
        // ability type passes as soon as it is registered there.
        var classes = new KeelContainer();
        AbilityServices.Register(classes);
        // Joins two tests. A "type" is tested at any depth of the file, a "name" only on records
        // directly in the top array. So a record with the name "Dash" and the type "dash" needs an
        // IAbility registered under "dash" and an asset at "AbilityEntries/Dash.asset".
        return ReadJson(file).OfType<JValue>().Where(v => v.Parent is JProperty { Name: "type" } && !classes.IsRegistered<IAbility>($"{v}"))
            .Select(v => new ContentException(file, ((IJsonLineInfo)v).LineNumber,
                $"No class carries out abilities of the type \"{v}\": name it in AbilityServices."))
            .Concat(
                from name in ReadJson(file).OfType<JProperty>()
                where name.Name == "name" && name.Parent!.Parent == name.Root && !Assets.Exists($"AbilityEntries/{name.Value}.asset")
                let line = ((IJsonLineInfo)name).LineNumber
                select new ContentException(file, line, $"Nothing in \"Abilities\" says how \"{name.Value}\" looks."));
    }

    private static string? FindReason(JValue value, HashSet<string> sounds)
    {
        // A JSON null becomes an empty text here and is then passed over like one.
        var text = $"{value}";
        if (text.StartsWith(SoundEvent, StringComparison.Ordinal)) return sounds.Contains(text) ? null : $"There is no sound \"{text}\".";
        // An empty text and "0" count as no address. The value must belong directly to a property,
        // so texts inside an array get only the sound test above.
        if (value.Parent is not JProperty { Name: var key } || text is "" or "0" || !s_addresses.TryGetValue(key, out var rule)) return null;
        // The rule may build the address: a projectileId of 7 becomes "Projectile_7", and a
        // soundBank "Wolf" becomes "SFX/Wolf.bytes".
        var address = rule.Address(text);
        if (!Assets.Exists(address)) return $"There is nothing at \"{address}\".";
        // Where the rule has a type, existing isn't enough: what stands at an "icon" must also be
        // found as a Sprite. A rule without a type asks only whether something is there.
        if (rule.Type != null && Assets.Locate([address], rule.Type).Count == 0) return $"\"{address}\" is no {rule.Type.Name}.";
        return key == "dropPrefab" && Assets.Load<SceneObject>(address)?.GetComponent<DroppedItem>() == null
            ? $"\"{address}\" has no DroppedItem, so nobody could take it." : null;
    }

    /// <summary>
    /// An empty key passes, so a label may go without a text.
    /// </summary>
    private static string? FindText(string table, string key) =>
        key.Length == 0 || Localization.Has(table, key) ? null : $"There is no text \"{key}\" in the table \"{table}\".";

    /// <summary>Yields nothing for a file that isn't valid XML: the check of the packed content reports it.</summary>
    internal static IEnumerable<XElement> ReadElements(string file)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo).Descendants();
        }
        catch (XmlException)
        {
            return [];
        }
    }

    internal static IEnumerable<XAttribute> ReadXml(string file) => ReadElements(file).Attributes();

    /// <summary>All values and keys; nothing for a file that is missing or isn't valid JSON, which is reported as well.</summary>
    internal static IEnumerable<JToken> ReadJson(string file)
    {
        try
        {
            // A property and its value both come out: {"icon": "a"} gives the JProperty "icon" and
            // the JValue "a". Callers pick one kind with OfType, or they would meet the same entry
            // twice.
            return ((JContainer)JToken.Parse(File.ReadAllText(file))).Descendants().Where(t => t is JValue or JProperty);
        }
        catch (Exception e) when (e is JsonReaderException or IOException)
        {
            return [];
        }
    }
}
