using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>Where things come from. The map asks what a place gives, and whoever lacks a material asks which places have it.</summary>
public sealed class ItemOrigins
{
    private static readonly LocationDifficultType[] s_difficults =
        [LocationDifficultType.EASY, LocationDifficultType.NORMAL, LocationDifficultType.HARD];

    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<CraftMachineConfig> craftMachineConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<IContainerReward> containerRewardConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<BaseBundleConfig> bundleConfigs { get; set; } = null!;

    /// <summary>Whoever gets through a place has some of these.</summary>
    public static IEnumerable<IRewardGroup?> FindPrizes(LocationConfig place, LocationDifficultType difficult) =>
        FindExtras(place, difficult, areSure: true).Concat(place.weightedRewards.GetValueOrDefault(difficult)?.Select(r => r.rewardGroup) ?? []);

    /// <summary>Given beside the others: always, or only with luck.</summary>
    public static IEnumerable<IRewardGroup?> FindExtras(LocationConfig place, LocationDifficultType difficult, bool areSure) =>
        place.randomRewards.GetValueOrDefault(difficult)?.Where(r => r.probability >= 1 == areSure).Select(r => r.rewardGroup) ?? [];

    /// <summary>In sentences for the player.</summary>
    public string Describe(ItemConfig item)
    {
        var places = locationConfigs.GetConfigs().Where(l => l.regionId > 0 && l.locationType != LocationType.HOME).ToList();
        var sure = places.FindAll(p => s_difficults.Any(d => Gives(FindPrizes(p, d), item)));
        var lucky = places.Except(sure)
            .Where(p => s_difficults.Any(d => Gives(FindExtras(p, d, areSure: false), item)) || LiesIn(p, item));
        var machines = craftMachineConfigs.GetConfigs().Where(m => m.FindResults().Contains(item));
        var isSold = bundleConfigs.GetConfigs().Any(b => b.items?.Exists(i => i.type != BundleItemType.CURRENCY && i.id == item.id) == true);
        var sentences = new[]
        {
            List("item_found", sure.Select(p => p.GetLocalizedTitle())),
            List("item_with_luck", lucky.Select(p => p.GetLocalizedTitle())),
            List("item_made", machines.Select(m => m.GetLocalizedTitle())),
            isSold ? LocalizationExtensions.CreateStringUI("item_sold").ToString() : "",
        };
        return string.Join(" ", sentences.Where(s => s.Length > 0).Prepend($"{item.GetLocalizedTitle()}."));
    }

    /// <summary>On the ground, in crates, or with somebody there.</summary>
    private bool LiesIn(LocationConfig place, ItemConfig item)
    {
        var layout = place.defaultState;
        var rewards = layout.containers.Values.Select(c => c.containerRewardId)
            .Concat(layout.characters.Values.Select(c => c.rewardConfigId))
            .Concat(layout.difficultyLevels.Values.SelectMany(d => d.allEnemiesRewards ?? []));
        return layout.locationItems.Values.Any(i => !i.isQuestItem && i.items.Contains(item.serverId))
            || rewards.Distinct().Any(id => Gives(containerRewardConfigs.GetConfig(id)?.rewardGroups.Select(g => g.rewardGroup) ?? [], item));
    }

    private static bool Gives(IEnumerable<IRewardGroup?> groups, ItemConfig item) => groups.Any(g => g?.items.Any(i => i.item == item) == true);

    private static string List(string sentence, IEnumerable<LocalizedString> origins)
    {
        var names = string.Join(", ", origins);
        return names.Length == 0 ? "" : new LocalizedString(LocalizationExtensions.UI_TABLE, sentence, names).ToString();
    }
}
