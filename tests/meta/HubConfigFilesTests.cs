/*
 * Compares the JSON files in the hub's Configs folder with the record types that read them. The
 * test first makes sure that files and table entries match one to one, then has TryRead
 * deserialize each file strictly and collects the complaints. A failure therefore means that a
 * file and its record have drifted apart, either by a missing table entry or by a member that the
 * record does not know.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Configs;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quarry.Meta.Tests;

/// <summary>The files that the servers offer are what the hub reads, to the letter.</summary>
public sealed class HubConfigFilesTests
{
    /// <summary>
    /// Maps the file name without its extension, in exact case, to the type of the whole file.
    /// Json.NET needs an array at the root for a List and an object for a class or a Dictionary, so
    /// the entry also fixes the outer shape. Several files may share a type, as the four locales
    /// do. Whoever adds or removes a config file has to change this table too, or the test below
    /// fails.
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

    [Fact]
    public void Every_file_is_read_completely()
    {
        var files = Directory.GetFiles(Path.Combine(HubFiles.Folder, "Configs")).Select(f => Path.GetFileNameWithoutExtension(f)!).ToList();
        // Neither the folder nor the dictionary promises an order, so both sides are sorted by
        // ordinal value. The check must come before the reading, because TryRead looks up its type
        // by name and would throw for a file without an entry.
        Assert.Equal(s_records.Keys.Order(StringComparer.Ordinal), files.Order(StringComparer.Ordinal));
        // The complaints are joined and compared with an empty text, so that one run names each
        // faulty file instead of stopping at the first.
        Assert.Equal("", string.Join("\n", files.Select(TryRead).Where(e => e.Length > 0)));
    }

    /// <summary>
    /// Gives an empty text if the file fits its record, otherwise one line that starts with the
    /// file's name. Reading ends at the first error, so a file with two unknown members shows the
    /// second only after the first is settled.
    /// </summary>
    private static string TryRead(string name)
    {
        var text = File.ReadAllText(Path.Combine(HubFiles.Folder, "Configs", name + ".json"));
        // How often an event comes again concerns the servers alone.
        if (name == "gameEvents2") text = new JArray(JArray.Parse(text).Select(e => new JObject(((JObject)e).Properties().Where(p => p.Name != "runDays")))).ToString();
        try
        {
            // By default Json.NET skips members that the type lacks; with Error they raise an
            // exception. The opposite case, a record member that the file does not mention, is not
            // reported by this setting. The result is null for a file that is blank or holds just
            // null, which would otherwise pass unnoticed.
            return JsonConvert.DeserializeObject(text, s_records[name], new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error }) == null ? name + " is empty" : "";
        }
        catch (JsonException e)
        {
            // The message of Json.NET tells the path inside the JSON but not the file, so the name
            // goes in front.
            return $"{name}: {e.Message}";
        }
    }
}
