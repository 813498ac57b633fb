using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Items;
using AV.Q4.Shared.Core.Location;

namespace Quarry.Rules.Tests.Player;

/// <summary>What the player does at home: improves it, crafts, dresses, and throws away what he can't carry.</summary>
internal sealed class Household(RulesGame game)
{
    private const int House = 171;
    private const int Fence = 172;
    private const int Workbench = 181;
    private const int Stove = 182;

    /// <summary>In the order in which the quests ask for them.</summary>
    private static readonly (int Id, int Level)[] s_plan =
        [(House, 1), (Workbench, 1), (Fence, 1), (Workbench, 2), (House, 2), (Stove, 1), (Workbench, 3), (Stove, 2), (Fence, 2), (House, 3)];

    private static readonly string[] s_wishes =
    [
        "Backpack_01", "Axe", "Head_03", "Boots_03", "Revolver", "Jacket_03", "Pants_03", "Carbine", "Backpack_02", "Vest_04", "Head_04", "Pants_04",
        "Boots_04",
    ];

    /// <summary>How many free cells he wants before a trip, so that he can carry home what he finds.</summary>
    private const int RoomForTrip = 10;

    private readonly HashSet<string> m_made = [];
    private readonly Dictionary<string, int> m_unused = [];

    /// <summary>Items that he threw away for lack of room, and those that still lie in his bag.</summary>
    public IEnumerable<(string ItemId, int Count)> Unused => State.inventory.items.OfType<IItem>().Select(i => (i.id, i.count))
        .Concat(m_unused.Select(u => (u.Key, u.Value)))
        .GroupBy(u => u.Item1, u => u.Item2)
        .Select(g => (g.Key, g.Sum()));

    /// <summary>How often the game asked him to confirm that he throws something away.</summary>
    public int TimesThrownAway { get; private set; }

    public IEnumerable<string> Levels => new (string Name, int Id)[] { ("House", House), ("Fence", Fence), ("Workbench", Workbench), ("Stove", Stove) }
        .Select(e => $"{e.Name} {Find(e.Id).level}");

    /// <summary>True when everything is built and he has crafted everything that he wished for.</summary>
    public bool IsContent => Array.TrueForAll(s_plan, p => Find(p.Id).level >= p.Level) && Array.TrueForAll(s_wishes, m_made.Contains);

    private IServerApi Api => game.Api;

    private GameState State => game.State;

    public void Improve()
    {
        foreach (var (id, level) in s_plan)
        {
            var entity = Find(id);
            if (entity.level >= level) continue;
            if (!(entity.upgradeIngredients ?? []).ToList().TrueForAll(i => TryObtain(i.id, i.count))) break;
            Api.UpgradeEntity(entity);
        }
        foreach (var step in OpenSteps())
        {
            if (step is CraftItemsStepConfig craft) TryCraft(craft.itemId);
            else if (step is CollectItemsStepConfig collect) TryObtain(collect.itemId, collect.requiredCount);
            else if (step is CraftAnyItemsByTypeConfig any)
            {
                _ = RulesGame.Configs<ItemConfig>().GetConfigs().Where(c => any.itemType!.Contains(c.type)).Any(c => TryCraft(c.id));
            }
        }
        foreach (var wish in s_wishes)
        {
            if (!m_made.Contains(wish) && TryCraft(wish)) m_made.Add(wish);
        }
        TryObtain("FirstAidKit", 8);
        TryObtain("Bandage", 6);
        Dress();
        Tidy();
    }

    /// <summary>Takes along what the map advises: a club, and bandages, or first-aid kits where it is hard.</summary>
    public void Pack(LocationDifficultType difficult)
    {
        if (State.equipment.secondary == null && State.inventory.items.FirstOrDefault(i => i?.type == ItemType.WEAPON_CLUB) is { } club)
        {
            Api.TransferItem(Cell(club), Slot(EquipmentCellType.SECONDARY), club);
        }
        var medicine = difficult == LocationDifficultType.HARD ? State.inventory.GetItem("FirstAidKit") : null;
        medicine ??= State.inventory.GetItem("Bandage");
        if (medicine == null || State.equipment.quick1?.id == medicine.id) return;
        if (State.equipment.quick1 == null) Api.TransferItem(Cell(medicine), Slot(EquipmentCellType.QUICK1), medicine);
        else Api.TrySwapItems(Cell(medicine), Slot(EquipmentCellType.QUICK1));
    }

    /// <summary>Counts what stayed behind after a trip, since the bag was full.</summary>
    public void CountLeftBehind()
    {
        foreach (var (id, count) in State.rewards.leftBehind) CountUnused(RulesGame.Configs<ItemConfig>().GetConfig(id)!.id, count);
    }

    /// <summary>What the quests want next.</summary>
    private IEnumerable<IQuestStepConfig> OpenSteps() =>
        from quest in State.quests.states.Where(q => !q.isCompleted).ToList()
        from index in Enumerable.Range(0, quest.steps.Count)
        where !quest.steps[index].isCompleted
        select RulesGame.Configs<QuestConfig>().GetConfig(quest.questId)!.steps![index];

    private UpgradableEntity Find(int id)
    {
        var home = State.homeLocationState!;
        if (home.TryGetCraftMachine(id, out CraftMachine? machine)) return machine!;
        return home.TryGetUpgradableLocationEnvironment(id, out UpgradableEnvironment? environment) ? environment! : throw new KeyNotFoundException($"{id}");
    }

    private bool TryObtain(string itemId, int count)
    {
        while (State.inventory.GetItemCount(itemId) < count)
        {
            if (!TryCraft(itemId)) return false;
        }
        return true;
    }

    private bool TryCraft(string itemId)
    {
        foreach (var id in (int[])[Workbench, Stove])
        {
            var machine = (CraftMachine)Find(id);
            if (machine.availableRecipes.FirstOrDefault(r => r.resultItemId == itemId) is not { } recipe) continue;
            if (!recipe.ingredients!.TrueForAll(i => TryObtain(i.id, i.count))) return false;
            // Crafting one ingredient may have used up another.
            if (!recipe.ingredients.TrueForAll(i => State.inventory.GetItemCount(i.id) >= i.count)) return false;
            Api.StartCraft(machine, recipe, 1);
            game.Pass(TimeSpan.FromSeconds(recipe.craftTimeSec));
            if (Api.TryToTakeCraftResult(machine)) return true;
            Tidy();
            if (Api.TryToTakeCraftResult(machine)) return true;
            // The bag is full even with one stack of each kind, so the smallest stack is thrown away.
            ThrowAway(State.inventory.items.OfType<IItem>().Where(i => i.type == ItemType.RESOURCE).MinBy(i => i.count)!);
            return Api.TryToTakeCraftResult(machine);
        }
        return false;
    }

    private void Dress()
    {
        foreach (var item in State.inventory.items.OfType<IItem>().Where(i => i.IsArmor() || i.IsBag() || i.type.IsRangeWeapon()).ToList())
        {
            var cell = item.IsWeapon() ? EquipmentCellType.PRIMARY : EquipmentLogic.GetEquipmentCellType(item.type, State);
            var worn = State.equipment.GetItem(cell);
            if (worn != null && Worth(worn.config) >= Worth(item.config)) continue;
            if (worn != null) Api.TrySwapItems(Cell(item), Slot(cell));
            else Api.TransferItem(Cell(item), Slot(cell), item);
        }
    }

    /// <summary>Makes room for the next trip, and no more: first go clothes, guns and clubs that he won't need, then what he has most of.</summary>
    private void Tidy()
    {
        Api.SortInventory();
        while (State.inventory.items.Count(i => i == null) < RoomForTrip && FindSpare() is { } spare) ThrowAway(spare);
    }

    private IItem? FindSpare()
    {
        var items = State.inventory.items.OfType<IItem>().ToList();
        return items.Find(i => i.IsArmor() || i.IsBag() || i.type.IsRangeWeapon() || i.id is "Lantern" or "Fireworks")
            ?? items.Where(i => i.IsWeapon()).Skip(1).FirstOrDefault()
            ?? items.GroupBy(i => i.id).Where(g => g.Count() > 1).MaxBy(g => g.Count())?.MinBy(i => i.count);
    }

    private void ThrowAway(IItem item)
    {
        CountUnused(item.id, item.count);
        TimesThrownAway++;
        Api.TryDeleteItem(Cell(item));
    }

    private void CountUnused(string itemId, int count) => m_unused[itemId] = m_unused.GetValueOrDefault(itemId) + count;

    private static float Worth(ItemConfig item) => item switch
    {
        ArmorItemConfig armor => armor.armor,
        BagItemConfig bag => bag.capacity,
        WeaponItemConfig weapon => weapon.damage / (weapon.fireRate + weapon.reloadSpeed / (float)Math.Max(1, weapon.ammoCount)),
        _ => 0,
    };

    private CellInfo Cell(IItem item) => State.inventory.GetCellInfo(item);

    private CellInfo Slot(EquipmentCellType type) => State.equipment.GetCellInfo(type);
}
