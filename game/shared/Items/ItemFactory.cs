/*
 * Makes items in two steps: it finds the config by id or server id, then resolves the class for
 * the config's type and binds config and state to it. The overloads differ only in where the state
 * comes from. Null means an unknown item or one of the wrong kind, and the reason has been logged.
 */
namespace AV.Q4.Shared.Core.Items;

/// <summary>The only one who makes items. Unknown ids are logged and give none.</summary>
public interface IItemFactory
{
    /// <summary>One, at full durability where it has any.</summary>
    IItem? CreateItem(string id);

    /// <summary>Binds the record itself, so the caller and the item share it.</summary>
    IItem? CreateItem(ItemState state);

    /// <summary>A stack.</summary>
    IItem? CreateItem(string id, int count);

    IItem? CreateDurabilityItem(string id, float durability);
}

public sealed class ItemFactory : IItemFactory
{
    private static readonly ILog m_log = new Log<ItemFactory>();

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    [Dependency] private IResolver<IItem> itemResolver { get; set; } = null!;

    public IItem? CreateItem(string id)
    {
        if (Find(id) is not { } config) return null;
        // An item that does not stack gets its strength from maxDurability, while a stack starts
        // with a count of 1.
        return Create(config, config.maxStackSize < 2
            ? ItemState.CreateNonStackableItem(config.serverId, config.maxDurability)
            : ItemState.CreateStackableItem(config.serverId, 1));
    }

    public IItem? CreateItem(ItemState state)
    {
        if (itemConfigs.GetConfig(state.serverId) is { } config) return Create(config, state);
        m_log.Error($"Unknown item #{state.serverId}");
        return null;
    }

    public IItem? CreateItem(string id, int count)
    {
        if (Find(id) is not { } config) return null;
        // Only the kind is checked; the count goes into the state as given, even above
        // maxStackSize.
        if (config.maxStackSize != 1) return Create(config, ItemState.CreateStackableItem(config.serverId, count));
        m_log.Error("Attempt to craft a non-stackable item " + id);
        return null;
    }

    public IItem? CreateDurabilityItem(string id, float durability)
    {
        if (Find(id) is not { } config) return null;
        // The counterpart of the stack overload: durability belongs to single items only.
        if (config.maxStackSize == 1) return Create(config, ItemState.CreateNonStackableItem(config.serverId, durability));
        m_log.Error("Attempt to craft a stackable item " + id);
        return null;
    }

    private ItemConfig? Find(string id)
    {
        var config = itemConfigs.GetConfig(id);
        // Logged here, so callers simply return null.
        if (config == null) m_log.Error("Unknown item " + id);
        return config;
    }

    private IItem Create(ItemConfig config, ItemState state)
    {
        m_log.Info($"Creating item {config.id}, state: {state}");
        var item = itemResolver.ResolveByName(config.type.ToString());
        // Init must run before the item is handed out, since its properties read the config and
        // state that it sets.
        item.Init(config, state);
        return item;
    }
}
