/*
 * Keeps counts of the craft resources the player holds, and tells whether a one-time recipe has
 * already been made. Initialize picks the two kinds of bonus items from the configs, counts them
 * and then listens to the inventory. Each inventory update recounts both caches and raises
 * StateUpdated where a count differs, so queries read the caches and not the inventory.
 * CraftRecipeMediator holds no state and asks the inventory and the equipment directly.
 */
using System.Runtime.Serialization;

namespace AV.Q4.Client.Core.Craft;

/// <summary>Which resources that speed up crafts the player carries.</summary>
public interface ICraftBonusesProvider
{
    event Action? StateUpdated;

    /// <summary>Item server id to count.</summary>
    IReadOnlyDictionary<int, int> GetMainResources();

    bool HasAnyMainResource();

    bool HasMainResource(int serverId, int count);

    bool HasSpecialResource(string id, int count);

    bool HasSpecialResource(int serverId, int count);
}

public sealed class CraftBonusesProvider : ICraftBonusesProvider, IInitializable, IDisposable
{
    private static readonly ILog m_log = new Log<ICraftBonusesProvider>();

    private readonly Dictionary<int, int> m_mainResourcesCache = [];
    private readonly Dictionary<int, int> m_specialResourcesCache = [];

    public event Action? StateUpdated;

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public void Initialize()
    {
        foreach (var item in itemConfigs.GetConfigs())
        {
            // The result of Cache is ignored here, so filling the caches raises no StateUpdated.
            if (item.type == ItemType.CRAFT_BONUS_RESOURCE) Cache(m_mainResourcesCache, item);
            else if (item.type == ItemType.CRAFT_HOLIDAY_RESOURCE) Cache(m_specialResourcesCache, item);
        }
        gameState.readOnlyInventory.StateUpdated += OnInventoryUpdated;
    }

    public void Dispose() => gameState.readOnlyInventory.StateUpdated -= OnInventoryUpdated;

    /// <summary>
    /// Hands out the live cache: it also holds resources with a count of 0, and it changes with the
    /// inventory.
    /// </summary>
    public IReadOnlyDictionary<int, int> GetMainResources() => m_mainResourcesCache;

    public bool HasAnyMainResource() => m_mainResourcesCache.Values.Any(count => count > 0);

    public bool HasMainResource(int serverId, int count) => Has(m_mainResourcesCache, serverId, count, ItemType.CRAFT_BONUS_RESOURCE);

    public bool HasSpecialResource(int serverId, int count) => Has(m_specialResourcesCache, serverId, count, ItemType.CRAFT_HOLIDAY_RESOURCE);

    /// <summary>
    /// An unknown id gives false without a log entry. A known item of another type gets as far as
    /// Has, which logs an error.
    /// </summary>
    public bool HasSpecialResource(string id, int count) =>
        itemConfigs.GetConfig(id) is { } item && HasSpecialResource(item.serverId, count);

    /// <summary>
    /// Asking for 0 of a cached resource gives true even when none is held.
    /// </summary>
    private bool Has(Dictionary<int, int> cache, int serverId, int count, ItemType type)
    {
        // Every resource that there is was cached at the start.
        if (cache.TryGetValue(serverId, out var held)) return held >= count;
        m_log.Error($"Item #{serverId} is not {NameOf(type)}");
        return false;
    }

    private void OnInventoryUpdated()
    {
        // Each call can raise the event, so one inventory update may raise StateUpdated twice,
        // once for each kind.
        Refresh(m_mainResourcesCache);
        Refresh(m_specialResourcesCache);
    }

    private void Refresh(Dictionary<int, int> cache)
    {
        var isChanged = false;
        // The keys are copied because Cache writes to the same dictionary. The |= does not
        // short-circuit, so the remaining items are still counted after a first change.
        foreach (var id in cache.Keys.ToList()) isChanged |= itemConfigs.GetConfig(id) is { } item && Cache(cache, item);
        if (isChanged) StateUpdated?.Invoke();
    }

    private bool Cache(Dictionary<int, int> cache, ItemConfig item)
    {
        var count = gameState.readOnlyInventory.GetItemCount(item.id);
        // An item not cached before counts as changed. After that 2 to 3 is a change and 2 to 2 is
        // not.
        var isChanged = !cache.TryGetValue(item.serverId, out var previous) || previous != count;
        cache[item.serverId] = count;
        return isChanged;
    }

    /// <summary>
    /// Reads the text of the EnumMember attribute; a value without that attribute makes First
    /// throw.
    /// </summary>
    private static string NameOf(ItemType type) =>
        typeof(ItemType).GetField(type.ToString())!.GetCustomAttributes(false).OfType<EnumMemberAttribute>().First().Value!;
}

public interface ICraftRecipeMediator
{
    /// <summary>Clothes and lasting weapons are made once: while the player has one, he needs no other.</summary>
    bool IsOneTimeRecipeCreated(CraftRecipeConfig? recipe);
}

public sealed class CraftRecipeMediator : ICraftRecipeMediator
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    /// <summary>
    /// A missing recipe or result gives false. Breakable weapons are ruled out before the weapon
    /// test, so they can be made again. An item counts whether it is carried or worn.
    /// </summary>
    public bool IsOneTimeRecipeCreated(CraftRecipeConfig? recipe) =>
        recipe?.result is { } item
        && !item.IsBreakableWeapon()
        && (item.IsArmor() || item.IsWeapon())
        && (gameState.readOnlyInventory.HasItem(item.id) || gameState.readOnlyEquipment.HasItem(item.id));
}
