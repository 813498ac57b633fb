using Quarry.Engine;

namespace AV.Q4.Server.Steps;

public sealed class CraftItemsStep : CountingStep<CraftItemsStepConfig>, IReadOnlyMakingStep
{
    public const string ANY = "any";

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public bool TryUpdate(string itemId, int count) => Advance(!isCompleted && (config.itemId == ANY || config.itemId == itemId), count);

    public bool AsksToMake(ItemConfig item) => config.itemId == ANY || config.itemId == item.id;

    protected override string GetDescriptionInfo() =>
        config.itemId == ANY ? Describe() : Describe(Bold(itemConfigs.GetConfig(config.itemId)?.GetLocalizedTitle()));
}

/// <summary>Having items, not having had them: spending them opens the step again.</summary>
public sealed class CollectItemsStep : CountingStep<CollectItemsStepConfig>, IFetchableStep, IReadOnlyMakingStep
{
    private int m_realCount;

    public override bool isCompleted => m_realCount >= requiredValue;

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public void Fetch(IReadOnlyGameState gameState)
    {
        m_realCount = gameState.CountCarried(config.itemId);
        SetValue(m_realCount + (itemConfigs.GetConfig(config.itemId) is { } item ? gameState.CountFound(item) : 0));
    }

    /// <summary>Materials are found on trips; what they are collected for is made of them.</summary>
    public bool AsksToMake(ItemConfig item) => isGoalStep && config.itemId == item.id;

    protected override string GetDescriptionInfo() => Describe(Bold(itemConfigs.GetConfig(config.itemId)?.GetLocalizedTitle()));
}

public sealed class UseItemStep : CountingStep<UseItemStepConfig>, IReadOnlyMakingStep
{
    public bool TryUpdate(string itemId) => Advance(!isCompleted && itemId == config.itemId);

    public bool AsksToMake(ItemConfig item) => isGoalStep && config.itemId == item.id && gameState?.CountCarried(item.id) < 1;
}

public sealed class CraftAnyItemsByType : CountingStep<CraftAnyItemsByTypeConfig>, IReadOnlyMakingStep
{
    public bool AsksToMake(ItemConfig item) => config.itemType?.Contains(item.type) == true;

    public bool TryUpdate(ItemType itemType, int count) => Advance(!isCompleted && config.itemType?.Contains(itemType) == true, count);

    protected override string GetDescriptionInfo() => Describe(Bold(ItemTypeNames.Join("/", config.itemType)));
}

public sealed class GatherAnyItemsByTypeStep : CountingStep<GatherAnyItemsByTypeStepConfig>
{
    public bool TryUpdate(ItemType itemType, int count, ItemGatheringType gatheringType) =>
        Advance(!isCompleted && (gatheringType & config.itemGatheringType) != 0 && config.itemType?.Contains(itemType) == true, count);

    protected override string GetDescriptionInfo() => Describe(Bold(ItemTypeNames.Join(", ", config.itemType)));
}

internal static class ItemTypeNames
{
    public static string Join(string separator, IEnumerable<ItemType>? types) =>
        string.Join(separator, (types ?? []).Select(t => Localization.Get(LocalizationExtensions.ITEMS_TABLE, "TYPE_" + t)));
}
