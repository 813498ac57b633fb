/*
 * Reads the JSON files in Hub/Configs below the source into the types that s_records gives for
 * their names, and turns whatever doesn't fit into ContentExceptions. Run gathers missing files,
 * the mistakes that Read finds, quests whose goals CheckGoals can't place, and what EconomyCheck
 * reports for Hub/Economy. Only if that list stays empty does it go on to HubLinks, which takes
 * the shape of the files for granted. KnownNumbers takes part in the reading, so that numbers
 * outside an enum count as mistakes, too.
 */
using Ambervale.Lodestar.DataModel.Configs;
using AV.Q4.Server;
using AV.Q4.Server.AVMeta;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Services.Hub;

namespace Quarry.App.Checking;

/// <summary>The files that the hub's servers offer are what the hub reads, to the letter, and somebody counts the goals of its quests.</summary>
internal static class HubCheck
{
    /// <summary>
    /// The key is the file's name without its extension, compared with regard to case. Run uses the
    /// table both ways: a key without a file is a missing file, and a file without a key is one
    /// that nobody reads. A new config file therefore needs an entry here, with a list type if its
    /// root is an array.
    /// </summary>
    private static readonly Dictionary<string, Type> s_records = new()
    {
        ["rarity"] = typeof(List<RarityConfig>),
        ["cardsUI"] = typeof(List<CardUIConfig>),
        ["frameUI"] = typeof(List<FrameAssetConfig>),
        ["card__items"] = typeof(List<CardItemConfig>),
        ["collectionsUI"] = typeof(List<CollectionUiConfig>),
        ["collections"] = typeof(List<CollectionConfig>),
        ["collectionComingSoonUI"] = typeof(List<CollectionComingSoonUIConfig>),
        ["collectionSettings"] = typeof(CollectionSettingsConfig),
        ["gachies"] = typeof(List<GachaConfig>),
        ["gachiesUi"] = typeof(List<GachaUiConfig>),
        ["quests__daily"] = typeof(List<QuestConfig>),
        ["quests__single"] = typeof(List<QuestConfig>),
        ["quests__ui"] = typeof(QuestUIConfigs),
        ["dailyQuests"] = typeof(DailyQuestsConfig),
        ["quest__rewards"] = typeof(List<RewardConfig>),
        ["common__rewards"] = typeof(List<RewardConfig>),
        ["previewUI"] = typeof(List<PreviewUIConfig>),
        ["errorCodes"] = typeof(ErrorCodesConfig),
        ["gameSettings"] = typeof(GameSettingsConfig),
        ["localizationSettings"] = typeof(LocalizationSettingsConfig),
        ["localesEn"] = typeof(LocaleConfig),
        ["localesRu"] = typeof(LocaleConfig),
        ["localesEs"] = typeof(LocaleConfig),
        ["localesPt"] = typeof(LocaleConfig),
        ["adSettings"] = typeof(ExternalLibrarySettingsConfig),
        ["dmpSettings"] = typeof(ExternalLibrarySettingsConfig),
        ["fetch"] = typeof(FetchConfig),
        ["buff__items"] = typeof(List<BuffItemConfig>),
        ["buffStatisticUI"] = typeof(List<BuffStatisticUIConfig>),
        ["property__buffs"] = typeof(List<BuffConfig>),
        ["itemsUI"] = typeof(List<ItemUIConfig>),
        ["abTestClientData"] = typeof(AbTestClientData),
        ["soundEvents"] = typeof(List<AudioEventConfig>),
        ["tutorials"] = typeof(List<TutorialConfig>),
        ["tutorialsUI"] = typeof(List<TutorialConfigUI>),
        ["addressableCatalogLinksWithEngineVersions"] = typeof(Dictionary<string, Dictionary<string, string>>),
        ["profileConstants"] = typeof(ProfileConstantsConfig),
        ["notifications"] = typeof(List<string>),
        ["gameEvents2"] = typeof(List<GameEventConfig>),
        ["gameEventsUI"] = typeof(GameEventsUIConfig),
        ["gamesUI"] = typeof(List<GameUIConfig>),
        ["cert__items"] = typeof(List<ItemConfig>),
        ["promoCodeItemsUI"] = typeof(List<PromoCodeItemsUIConfig>),
        ["proposedAppsForInstall"] = typeof(List<GameConfig>),
        ["avatarAnimationsConfiguration"] = typeof(AvatarAnimationsConfig),
        ["avatarItemsConfiguration"] = typeof(List<AvatarItemUIConfig>),
        ["avatarItemsFilterConfiguration"] = typeof(List<AvatarFilterConfig>),
        ["avatarAppearance__items"] = typeof(List<AvatarItemConfig>),
        ["avatarSettings"] = typeof(AvatarSettingsConfig),
        ["avatarAppearanceBuffsMaps"] = typeof(List<AvatarAppearanceBuffsMapsConfig>),
        ["avatarAppearanceItemsSettings"] = typeof(AvatarAppearanceItemsSettingsConfig),
        ["avatarNftUISettings"] = typeof(AvatarNftUISettingsConfig),
        ["avatarAppearanceMintSettings"] = typeof(Dictionary<string, AvatarMintSettingsConfig>),
        ["expPot__items"] = typeof(List<ExpPotItemConfig>),
        ["expPot__itemsUI"] = typeof(List<ExpPotUIConfig>),
        ["domainLinks"] = typeof(DomainLinks),
        ["profileLevels"] = typeof(List<ProfileLevelConfig>),
        ["profileLevelsUi"] = typeof(List<ProfileLevelUiConfig>),
        ["profileIconsUi"] = typeof(List<ProfileIconUiConfig>),
        ["profileFramesUi"] = typeof(List<ProfileFrameUiConfig>),
        ["profileVisuals"] = typeof(List<ProfileVisualConfig>),
        ["clickerLevels"] = typeof(List<ClickerLevelConfig>),
        ["clickerSettingsUI"] = typeof(ClickerSettingsUIConfigs),
        ["rewardsGenerator"] = typeof(GeneratorRewardsConfig),
        ["rewardsGeneratorUI"] = typeof(GeneratorRewardsUIConfigs),
        ["inboxMessageTemplates"] = typeof(List<InboxMessageTemplateConfig>),
        ["inboxMessageScreenSettings"] = typeof(InboxScreenSettingsConfig),
        ["referralSettings"] = typeof(ReferralSettingsConfig),
        ["materials"] = typeof(List<MaterialConfig>),
        ["colors"] = typeof(List<ColorConfig>),
    };

    public static IEnumerable<ContentException> Run(string source)
    {
        var folder = Path.Combine(source, "Hub", "Configs");
        // Without the folder there is nothing to compare. Returning here also keeps HubLinks from
        // listing a folder that doesn't exist.
        if (!Directory.Exists(folder)) return [];
        var files = Directory.GetFiles(folder, "*.json").ToDictionary(f => Path.GetFileNameWithoutExtension(f));
        // The spreads run everything at once, so the list is complete before it is counted below.
        // EconomyCheck's results are rebuilt from file, line and reason to fit into the same list.
        List<ContentException> mistakes =
        [
            .. s_records.Keys.Except(files.Keys).Select(n => new ContentException(Path.Combine(folder, n + ".json"), 1, "The file is missing.")),
            .. files.SelectMany(f => Read(f.Value, s_records.GetValueOrDefault(f.Key))),
            .. files.Where(f => f.Key is "quests__daily" or "quests__single").SelectMany(f => CheckGoals(f.Value)),
            .. EconomyCheck.Run(Path.Combine(source, "Hub", "Economy")).Select(m => new ContentException(m.File, m.Line, m.Reason)),
        ];
        // HubLinks indexes and casts without asking whether a field is there, so a single mistake
        // above holds it back until the next run.
        return mistakes.Count > 0 ? mistakes : HubLinks.Run(source);
    }

    private static List<ContentException> Read(string file, Type? record)
    {
        // Run passes null where s_records has no entry for the file's name.
        if (record == null) return [new ContentException(file, 1, "The hub reads no such file.")];
        var mistakes = new List<ContentException>();
        // MissingMemberHandling concerns fields in the file that the type lacks. A field that the
        // file leaves out isn't reported by this setting.
        var settings = new JsonSerializerSettings
        {
            MissingMemberHandling = MissingMemberHandling.Error,
            Converters = [new KnownNumbers()],
        };
        settings.Error += (_, e) =>
        {
            // A handled error doesn't end the reading: the serializer goes on, and one pass can
            // collect several mistakes from a file.
            e.ErrorContext.Handled = true;
            var known = e.ErrorContext.Error as JsonSerializationException;
            // How often an event comes again concerns the servers alone.
            if (known?.Path?.EndsWith("runDays", StringComparison.Ordinal) != true)
            {
                mistakes.Add(new ContentException(file, known?.LineNumber ?? 1, e.ErrorContext.Error.Message));
            }
        };
        // An empty file or a bare null gives null without any error. If errors were handled on the
        // way, null is only their result and needs no second message.
        if (JsonConvert.DeserializeObject(File.ReadAllText(file), record, settings) == null && mistakes.Count == 0)
        {
            mistakes.Add(new ContentException(file, 1, "There is nothing in it."));
        }
        return mistakes;
    }

    /// <summary>
    /// Quests with the gameId "self" must have a goal from EconomyCheck.Goals; for others the quest
    /// factory must make a step of it. A missing field becomes empty text here, so a quest without
    /// a gameId goes to the factory. The file has to be valid JSON, as a parse error isn't caught.
    /// </summary>
    private static IEnumerable<ContentException> CheckGoals(string file)
    {
        foreach (var quest in JToken.Parse(File.ReadAllText(file)).OfType<JObject>())
        {
            var goal = $"{quest["mechanics"]}";
            var isCounted = $"{quest["gameId"]}" == "self"
                ? EconomyCheck.Goals.Contains(goal)
                : AVMetaQuestFactory.CreateStepConfig(new MetaQuestModel { mechanics = goal }) != null;
            if (!isCounted)
                yield return new ContentException(file, ((IJsonLineInfo)quest).LineNumber, $"Nothing counts \"{goal}\", the goal of {quest["id"]}.");
        }
    }

    /// <summary>Where a number stands for a word, as windows and parts of the body do, there must be such a word.</summary>
    private sealed class KnownNumbers : StringEnumConverter
    {
        /// <summary>
        /// The base converter takes any integer for an enum, even one that has no member. In a
        /// flags enum, a combination without a name of its own is refused here as well.
        /// </summary>
        public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
        {
            var value = base.ReadJson(reader, objectType, existingValue, serializer);
            // Null is left alone, as a nullable enum may have it. The type is taken from the value
            // because objectType may be the nullable wrapper, which Enum.IsDefined doesn't accept.
            if (value == null || Enum.IsDefined(value.GetType(), value)) return value;
            var line = ((IJsonLineInfo)reader).LineNumber;
            // The path and line have to be handed over by this constructor, because the error
            // handler in Read takes both from the exception.
            throw new JsonSerializationException($"There is no {value.GetType().Name} {value}.", reader.Path, line, 0, null);
        }
    }
}
