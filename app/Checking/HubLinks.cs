/*
 * Compares the hub's JSON files with one another, and with a few XML templates and pictures, to
 * find names that lead nowhere. Run loads Hub/Configs and Hub/Economy into one instance and calls
 * the checks in turn; they only read m_files and add to m_mistakes, so their order decides nothing
 * but the order of the messages. Most of them collect tokens with Ids, Keys or SelectTokens and
 * give them to Find, which reports through Add. Add finds file and line from the token itself, so
 * whatever is reported must come from m_files.
 */
using System.Xml.Linq;
using Ambervale;
using Ambervale.Lodestar;
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Helpers;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Checks that everything that one file of the hub names exists in another one. Each file must have been checked by
/// itself before.
/// </summary>
internal sealed class HubLinks
{
    /// <summary>
    /// Both templates are relative to the source folder; ReadAttributes puts m_source before them.
    /// </summary>
    private const string ChestLooks = "Hub/Scene/Chest/Chest.xml";
    private const string Guide = "Hub/Ui/Tutorial/Tutorials.xml";

    /// <summary>
    /// Names of files that hold their texts under "locales". CheckTexts demands a text in all of
    /// them, and doesn't search them for references to texts.
    /// </summary>
    private static readonly string[] s_languages = ["localesEn", "localesRu", "localesEs", "localesPt"];

    /// <summary>Values that are keys of texts, beside those whose names say so.</summary>
    private static readonly Dictionary<string, string[]> s_texts = new()
    {
        ["quests__daily"] = ["title", "description"],
        ["quests__single"] = ["title", "description"],
        ["previewUI"] = ["name", "description"],
        ["collectionsUI"] = ["title", "name", "description"],
        ["gameEventsUI"] = ["questScreenHeader", "questScreenDescription", "questButtonLabel"],
    };

    private readonly string m_source;
    /// <summary>
    /// Full paths by file name without extension, with the same keys as m_files. Add needs them for
    /// its messages.
    /// </summary>
    private readonly Dictionary<string, string> m_paths;
    /// <summary>
    /// The parsed roots. Add recognises a file by the identity of its root, so these objects must
    /// not be replaced or copied.
    /// </summary>
    private readonly Dictionary<string, JToken> m_files;
    private readonly List<ContentException> m_mistakes = [];

    private HubLinks(string source)
    {
        m_source = source;
        // Both folders share one set of names: a file of the same name in each would make
        // ToDictionary throw. Files such as newPlayer, chests and promoCodes, which HubCheck
        // doesn't list for Configs, come from Economy.
        m_paths = ((string[])["Configs", "Economy"]).SelectMany(f => Directory.GetFiles(Path.Combine(source, "Hub", f), "*.json"))
            .ToDictionary(f => Path.GetFileNameWithoutExtension(f));
        m_files = m_paths.ToDictionary(f => f.Key, f => JToken.Parse(File.ReadAllText(f.Value)));
    }

    public static List<ContentException> Run(string source)
    {
        var links = new HubLinks(source);
        links.CheckTexts();
        links.CheckPictures();
        links.CheckRewards();
        links.CheckCards();
        links.CheckCrates();
        links.CheckEvents();
        links.CheckTutorials();
        links.CheckClothes();
        links.CheckNumbers();
        links.CheckLevels();
        links.CheckVersion();
        return links.m_mistakes;
    }

    /// <summary>
    /// Three kinds of keys need a text in every language: those that any language has, those that
    /// other files name, and the names of clothes and potions, made from their ids.
    /// </summary>
    private void CheckTexts()
    {
        var tables = s_languages.ToDictionary(l => l, l => (JObject)m_files[l]["locales"]!);
        // A key is kept once, from the first language that has it. If only localesEn has it, the
        // three mistakes for the others point to its line in localesEn.
        var keys = tables.Values.SelectMany(t => t.Properties()).DistinctBy(p => p.Name).Select(p => ((JToken)p, p.Name)).ToList();
        foreach (var (at, key) in keys) CheckArguments(at, key, tables.Values);
        var named = m_files.Where(f => !tables.ContainsKey(f.Key)).SelectMany(f => TextsIn(f.Value)
            .Where(v => v.Name.Contains("locale", StringComparison.OrdinalIgnoreCase) || s_texts.GetValueOrDefault(f.Key)?.Contains(v.Name) == true))
            .Select(v => ((JToken)v.Value, $"{v.Value}"));
        // An item with the id "hat" needs the text "hat_name". The mistake is put at the id, since
        // the key itself stands nowhere.
        var items = Ids("avatarAppearance__items", "expPot__items").Select(i => (i, $"{i}_name"));
        foreach (var (at, key) in keys.Concat(named).Concat(items))
        {
            // A missing key gives empty text, so it is treated like a blank one.
            foreach (var (language, _) in tables.Where(t => string.IsNullOrWhiteSpace($"{t.Value[key]}")))
            {
                Add(at, $"There is no text \"{key}\" in {language}.json.");
            }
        }
    }

    private void CheckArguments(JToken at, string key, IEnumerable<JObject> tables)
    {
        // Makes a text of the argument numbers in each language: "{0} of {1}" and "{1}: {0}" both
        // give "01", so their order may differ, while a text with {0} alone gives "0" and is
        // reported. Only plain {0} to {4} are looked for.
        var places = tables.Select(t => string.Concat(Enumerable.Range(0, 5).Where(i => $"{t[key]}".Contains($"{{{i}}}"))));
        if (places.Distinct().Count() > 1) Add(at, $"The languages differ in the arguments of \"{key}\".");
    }

    /// <summary>Pictures that are fetched by a web address lie where the servers have them from; all else is content.</summary>
    private void CheckPictures()
    {
        foreach (var (_, address) in m_files.Values.SelectMany(TextsIn).Where(v => $"{v.Value}".StartsWith("Hub/", StringComparison.Ordinal)))
        {
            if (!Assets.Exists($"{address}")) Add(address, $"There is nothing at \"{address}\".");
        }
        // This is no interpolated string: the braces stand in the configs just like this. What
        // follows the last slash is the path below the Remote folder.
        const string Host = "https://{0}/";
        foreach (var (_, url) in m_files.Values.SelectMany(TextsIn).Where(v => $"{v.Value}".StartsWith(Host, StringComparison.Ordinal)))
        {
            var path = $"{url}"[Host.Length..];
            if (!File.Exists(Path.Combine(Application.ContentPath, "Remote", path))) Add(url, $"The servers have no picture \"{path}\".");
        }
    }

    private void CheckRewards()
    {
        var tables = m_files.Where(f => f.Key.EndsWith("__rewards", StringComparison.Ordinal)).Select(f => f.Key).ToArray();
        // A reward is named by a field called rewardId, or by any text that begins with "common_",
        // whatever its field. Ids in the reward tables that begin so are caught as well, and find
        // themselves.
        var named = m_files.Values.SelectMany(TextsIn)
            .Where(v => v.Name == "rewardId" || $"{v.Value}".StartsWith("common_", StringComparison.Ordinal));
        Find(named.Select(v => v.Value), Ids(tables), "reward");

        var items = Ids("card__items", "expPot__items", "avatarAppearance__items", "cert__items").ToList();
        // Positions are lists within a list. The type of a position decides where its id must
        // exist; experience and dqExp need none, and Find passes over an id that is missing.
        foreach (var position in tables.SelectMany(t => m_files[t].SelectTokens("[*].positions[*][*]")))
        {
            var id = position.SelectToken("params.id");
            if ($"{position["type"]}" == "currency") Find([id], Currencies, "currency");
            else if ($"{position["type"]}" is "item" or "expPot") Find([id], items, "item");
            else if ($"{position["type"]}" == "fiatCurrency") Find([id], Keys("newPlayer", "tokens"), "token");
            else if ($"{position["type"]}" is not ("experience" or "dqExp")) Add(position, $"Nobody can be given \"{position["type"]}\".");
            // Turned round on purpose of null: a comparison with null is false, so a missing
            // weight is reported like 0.
            if (!((double?)position["weight"] > 0)) Add(position, "Without a weight above 0 nobody ever gets this.");
        }
        Find(m_files["newPlayer"]["items"]!.Concat(m_files["veteran"]["items"]!), items, "item");
    }

    private void CheckCards()
    {
        Pair("card__items", "cardsUI");
        Pair("collections", "collectionsUI");
        var inAlbums = m_files["collections"].SelectTokens("[*].itemIds[*]").ToList();
        Find(inAlbums, Ids("card__items"), "card");
        // Together with the search for doubles below, this means that a card stands in the albums
        // exactly once.
        Find(Ids("card__items"), inAlbums, "album with the card");
        foreach (var twice in inAlbums.GroupBy(c => $"{c}").Where(c => c.Count() > 1))
            Add(twice.Last(), $"The card \"{twice.Key}\" is in two albums.");
        foreach (var rarity in Ids("rarity"))
        {
            // Null if the rarity has no entry at all. Then levels 2 to 5 give four mistakes,
            // placed at the rarity's id for want of a better line.
            var ways = m_files["collectionSettings"]["upgradeItemStrategy"]![$"{rarity}"] as JObject;
            for (var level = 2; level <= 5; level++)
            {
                if (ways?[$"{level}"] is not JArray { Count: 2 })
                {
                    Add((JToken?)ways ?? rarity, $"Cards that are {rarity} need two others on their way to level {level}.");
                }
            }
        }
        // "same" and "samePlus" may stand in a rarity field without being ids in the rarity file.
        var rarities = m_files.Values.SelectMany(TextsIn).Where(v => v.Name == "rarity" && $"{v.Value}" is not ("same" or "samePlus"));
        Find(rarities.Select(v => v.Value), Ids("rarity"), "rarity");
    }

    private void CheckCrates()
    {
        Pair("gachies", "gachiesUi");
        // The values under gachas are ids of crates, while CheckEvents looks at the keys there.
        // Crates and values must match in both directions.
        var buttons = m_files["gameSettings"]["gachas"]!.Values().ToList();
        Find(buttons, Ids("gachies"), "crate");
        Find(Ids("gachies"), buttons, "name in gameSettings.json for the crate");
        Find(Ids("gachies"), Keys("chests"), "content in chests.json for the crate");
        Find(Keys("chests"), Ids("gachies"), "crate");
        // A list is named by what comes before the double underscore in the ids of its items:
        // "card__7" gives "card".
        var lists = Ids("card__items", "expPot__items", "avatarAppearance__items", "cert__items")
            .Select(i => new JValue($"{i}".Split("__")[0]));
        Find(m_files["chests"].SelectTokens("*[*].list"), lists, "list of items");
        Find(m_files["gachies"].SelectTokens("[*].opening.currencyId"), Currencies, "currency");
        foreach (var price in m_files["gachies"].SelectTokens("[*].opening.amount").Where(a => (int)a < 1))
            Add(price, "Whoever has none of the currency could open the crate for ever.");
        Find(Currencies, m_files["previewUI"].SelectTokens("[?(@.type == 'currency')].id"), "entry in previewUI.json for the currency");
        foreach (var crate in m_files["gachiesUi"])
        {
            var sum = crate["rarityParams"]!.Values().Sum(r => (double)r["dropChance"]!);
            // The chances are doubles, so their sum may miss 100 by a hair. Three times 33.33 make
            // 99.99, which is 0.01 away and reported.
            if (Math.Abs(sum - 100) > 0.001) Add(crate, $"The chances in {crate["id"]} make {sum:0.###} %.");
        }
    }

    private void CheckEvents()
    {
        var events = m_files["gameEvents2"];
        Find(events.SelectTokens("[*].currency"), Currencies, "currency");
        Find(events.SelectTokens("[*].gachaId"), Ids("gachies"), "crate");
        // The event "5" needs the key "event_5" under gachas.
        foreach (var id in Ids("gameEvents2").Where(e => m_files["gameSettings"]["gachas"]![$"event_{e}"] == null))
        {
            Add(id, $"gameSettings.json names no crate for \"event_{id}\".");
        }
        foreach (var range in events.SelectTokens("[*].availableMetaVersions[*]"))
        {
            // The part before the first hyphen is tested against the whole range: for
            // "1.2.0-1.4.0" that is 1.2.0. If not even the start lies in the range, it is
            // reported.
            if (!VersionRangeMatcher.IsVersionInRange($"{range}".Split('-')[0], $"{range}")) Add(range, $"No version lies in \"{range}\".");
        }
        // An event whose pool has no codes left counts as over.
        Find(events.SelectTokens("[*].promoCodesPools[*]"), Keys("promoCodes"), "pool in promoCodes.json named");
        // The keys within a pool are ids of items, so the properties themselves are passed on and
        // NameOf takes their names.
        Find(m_files["promoCodes"].Values().SelectMany(p => ((JObject)p).Properties()), Ids("cert__items"), "item");
        Find(Ids("gameEvents2"), m_files["gameEventsUI"].SelectTokens("eventsUi[*].id"), "entry in gameEventsUI.json for the event");
        Find(m_files["gameEventsUI"].SelectTokens("eventsUi[*].id"), Ids("gameEvents2"), "event");
        var conditions = ((string[])["quests__daily", "quests__single"])
            .SelectMany(q => m_files[q].SelectTokens("[*].availabilityConditions[?(@.type == 'isActiveGameEvent')].params.id"));
        Find(conditions, Ids("gameEvents2"), "event");
        Find(Ids("gameEvents2"), ReadAttributes(ChestLooks, "eventId"), $"look in {ChestLooks} for the crate of the event");
    }

    private void CheckTutorials()
    {
        Pair("tutorials", "tutorialsUI");
        foreach (var tutorial in m_files["tutorials"])
        {
            // Steps are gathered for one tutorial at a time, so nextStep can't lead into another
            // tutorial. An empty nextStep is passed over by Find.
            var steps = tutorial.SelectTokens("steps[*].id").ToList();
            var shown = m_files["tutorialsUI"].Where(t => $"{t["id"]}" == $"{tutorial["id"]}")
                .SelectMany(t => t.SelectTokens("steps[*].id")).ToList();
            Find(tutorial.SelectTokens("steps[*].actions.*.nextStep"), steps, "step");
            Find(steps, shown, "entry in tutorialsUI.json for the step");
            Find(shown, steps, "step");
        }
    }

    private void CheckClothes()
    {
        var settings = m_files["avatarAppearanceItemsSettings"];
        foreach (var rarity in Ids("rarity"))
        {
            for (var level = 1; level <= (int)settings["maxLevel"]!; level++)
            {
                // Serves as a path in two files: "rare.2" means the field 2 within rare, under
                // merge as well as under the rarities of each map.
                var way = $"{rarity}.{level}";
                if (!(((int?)settings["merge"]!.SelectToken($"{way}.requiredExp")) > 0))
                {
                    Add(settings["merge"]!, $"Clothes that are {rarity} can't reach level {level}.");
                }
                foreach (var map in m_files["avatarAppearanceBuffsMaps"])
                {
                    // The entry must exist, but it may be an empty list, as Find then has nothing
                    // to look up.
                    if (map["rarities"]!.SelectToken(way) is { } buffs) Find(buffs, Ids("property__buffs"), "buff");
                    else Add(map, $"Clothes that are {rarity} have no buffs on level {level}.");
                }
            }
        }
        foreach (var part in m_files["avatarAppearance__items"].SelectTokens("[*].type"))
        {
            if ($"{part}".GetBodyPart() == BodyPart.UNKNOWN) Add(part, $"Nobody has a \"{part}\" to wear this on.");
        }
        var looks = m_files["avatarItemsConfiguration"].SelectTokens("[*].key").ToList();
        Find(Ids("avatarAppearance__items"), looks, "entry in avatarItemsConfiguration.json for");
        Find(looks, Ids("avatarAppearance__items"), "piece of clothes");
    }

    /// <summary>Numbers that name something.</summary>
    private void CheckNumbers()
    {
        // Looks at any depth. The first element is the number of a controller, the second that of
        // a window; empty lists are left out, and a list of one gives null for the window, which
        // Find ignores.
        foreach (var target in m_files.Values.SelectMany(f => f.SelectTokens("$..openWindowData")).Where(t => t.Any()))
        {
            Find([target[0]], Numbers<Controllers>(), "controller");
            Find([target.ElementAtOrDefault(1)], Numbers<Ambervale.Lodestar.Services.ScreenService.Windows>(), "window");
        }
        var filters = Numbers<BodyPart>().Concat([new JValue(AvatarConstants.FILTER_FAVORITE), new JValue(AvatarConstants.FILTER_ALL)]);
        Find(m_files["avatarItemsFilterConfiguration"].SelectTokens("[*].key"), filters, "part of the body");
        Find(m_files["promoCodeItemsUI"].SelectTokens("[*].assetFrameLevel"), Ids("frameUI"), "frame");
        // 0 stands for none.
        var entrances = ReadAttributes(Guide, "animNumber").Append(new JValue(0));
        // The attributes are text and the configs have numbers, but NameOf turns both into text
        // before they are compared.
        Find(m_files["tutorialsUI"].SelectTokens("$..startAnimNumber"), entrances, "entrance of the guide");

        static IEnumerable<JToken> Numbers<T>() where T : struct, Enum => Enum.GetValues<T>().Select(v => new JValue(Convert.ToInt32(v)));
    }

    /// <summary>Whoever has reached a level looks for the next number, and for more experience than before.</summary>
    private void CheckLevels()
    {
        (string, string)[] all = [("profileLevels", ""), ("profileLevelsUi", ""), ("clickerLevels", ""), ("rewardsGeneratorUI", "*")];
        // The empty path picks the root, which is itself the list of levels. The star picks each
        // list within rewardsGeneratorUI, and counting starts again for each.
        foreach (var (file, path) in all)
        {
            foreach (var levels in m_files[file].SelectTokens(path).ToList())
            {
                // Starting from -1 lets the first level need 0 experience.
                var (number, before) = (0, -1.0);
                foreach (var level in levels)
                {
                    // The number is counted, not read: with levels 1, 2, 4, 5 both 4 and 5 are
                    // reported, because 3 and 4 were due.
                    if ((int?)level["level"] != ++number) Add(level, $"This should be level {number}.");
                    // A level without experience is skipped and the last known value stays, so the
                    // next one is compared with that.
                    if ((double?)(level["experience"] ?? level["exp"]) is not { } experience) continue;
                    if (experience <= before) Add(level, $"Level {number} needs more experience than the one before.");
                    before = experience;
                }
            }
        }
        if (!((int?)m_files["rewardsGenerator"]["duration"] > 0)) Add(m_files["rewardsGenerator"], "The generator needs a duration.");
        // Tested as text, so a number passes with or without quotes.
        foreach (var value in m_files["property__buffs"].SelectTokens("[*].params.value").Where(v => !double.TryParse($"{v}", out _)))
            Add(value, $"\"{value}\" should be a number.");
        var line = m_files["dailyQuests"]["progressLine"]!;
        foreach (var reward in ((JObject)line["rewards"]!).Properties())
        {
            // The names of the rewards are points on the line. With a maxProgress of 100, a reward
            // named "120" is reported, and so is a name that is no whole number.
            if (!int.TryParse(reward.Name, out var way) || way > (int)line["maxProgress"]!)
                Add(reward, $"Nobody gets as far as {reward.Name}.");
        }
        foreach (var point in m_files["clickerLevels"].SelectTokens("[*].points[*].percent").Where(p => (double)p is <= 0 or >= 100))
            Add(point, "A reward on the way lies between 0 and 100 percent.");
    }

    /// <summary>Without content for its own version the hub never starts.</summary>
    private void CheckVersion()
    {
        var links = m_files["addressableCatalogLinksWithEngineVersions"];
        // A version that is missing and one with an empty object are both reported.
        if (links[MetaVersion.Current.ToString()] is not JObject { HasValues: true })
            Add(links, $"There is no content for the hub's version {MetaVersion.Current}.");
    }

    /// <summary>
    /// The fields under currencies in newPlayer define which currencies there are, so a new one
    /// must be entered there first.
    /// </summary>
    private IEnumerable<JToken> Currencies => Keys("newPlayer", "currencies");

    /// <summary>
    /// These values belong to no JSON file, so they may only be the known names in Find; Add
    /// couldn't place them.
    /// </summary>
    private IEnumerable<JToken> ReadAttributes(string template, string name) =>
        XDocument.Load(Path.Combine(m_source, template)).Descendants().Attributes(name).Select(a => new JValue(a.Value));

    /// <summary>
    /// Finds ids only where the root is an array, and passes over entries without one.
    /// </summary>
    private IEnumerable<JToken> Ids(params string[] files) => files.SelectMany(f => m_files[f].SelectTokens("[*].id"));

    /// <summary>
    /// Gives the properties rather than their names, to keep their lines for Add. The path must
    /// lead to an object; an empty one means the root.
    /// </summary>
    private IEnumerable<JToken> Keys(string file, string path = "") => ((JObject)m_files[file].SelectToken(path)!).Properties();

    /// <summary>Each id in one file must be in the other one, too.</summary>
    private void Pair(string file, string other)
    {
        Find(Ids(file), Ids(other), $"entry in {other}.json for");
        Find(Ids(other), Ids(file), $"entry in {file}.json for");
    }

    /// <param name="what">What is missing where a name isn't among the known ones.</param>
    private void Find(IEnumerable<JToken?> named, IEnumerable<JToken> known, string what)
    {
        // Names are compared as text and with regard to case.
        var names = known.Select(NameOf).ToHashSet();
        // Null and empty names are no mistake here, as many references may be left out. Where one
        // is required, the caller has to check that itself.
        foreach (var name in named.OfType<JToken>().Where(n => NameOf(n).Length > 0 && !names.Contains(NameOf(n))))
        {
            Add(name, $"There is no {what} \"{NameOf(name)}\".");
        }
    }

    private void Add(JToken at, string reason)
    {
        // Compares references. A token that was made by hand has a root that isn't in m_files, and
        // First would throw.
        var file = m_files.First(f => f.Value == at.Root).Key;
        m_mistakes.Add(new ContentException(m_paths[file], ((IJsonLineInfo)at).LineNumber, reason));
    }

    /// <summary>
    /// A property counts by its key, anything else by its text, so the number 3 and the text "3"
    /// are the same name.
    /// </summary>
    private static string NameOf(JToken token) => token is JProperty property ? property.Name : $"{token}";

    /// <summary>Every text with the name of its field, also in lists.</summary>
    private static IEnumerable<(string Name, JValue Value)> TextsIn(JToken file) =>
        ((JContainer)file).DescendantsAndSelf().OfType<JValue>()
            .Where(v => v.Type == JTokenType.String && $"{v}".Length > 0)
            .Select(v => (v.Ancestors().OfType<JProperty>().FirstOrDefault()?.Name ?? "", v));
}
