using Quarry.Engine;

namespace AV.Q4.Server.Steps;

public sealed class CraftItemsStep : CountingStep<CraftItemsStepConfig>
{
    public const string ANY = "any";

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public bool TryUpdate(string itemId, int count) => Advance(!isCompleted && (config.itemId == ANY || config.itemId == itemId), count);

    protected override string GetDescriptionInfo() =>
        config.itemId == ANY ? Describe() : Describe(Bold(itemConfigs.GetConfig(config.itemId)?.GetLocalizedTitle()));
}

/// <summary>Having items, not having had them: spending them opens the step again.</summary>
public sealed class CollectItemsStep : CountingStep<CollectItemsStepConfig>, IFetchableStep
{
    private int m_realCount;

    public override bool isCompleted => m_realCount >= requiredValue;

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public void Fetch(IReadOnlyGameState gameState)
    {
        m_realCount = gameState.GetAvailableItemsCount(config.itemId);
        if (m_realCount < 1) m_realCount = gameState.readOnlyEquipment.HasItem(config.itemId) ? 1 : 0;
        var held = itemConfigs.GetConfig(config.itemId) is { } item
            ? gameState.readOnlyRewards.readOnlyContainersRewards.GetValueOrDefault(item.serverId)
            : 0;
        SetValue(held + m_realCount);
    }

    protected override string GetDescriptionInfo() => Describe(Bold(itemConfigs.GetConfig(config.itemId)?.GetLocalizedTitle()));
}

public sealed class UseItemStep : CountingStep<UseItemStepConfig>
{
    public bool TryUpdate(string itemId) => Advance(!isCompleted && itemId == config.itemId);
}

public sealed class CraftAnyItemsByType : CountingStep<CraftAnyItemsByTypeConfig>
{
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
