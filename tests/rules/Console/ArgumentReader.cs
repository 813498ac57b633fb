/*
 * Builds the argument array for calling an operation by reflection from the words typed after its
 * name. A caller first picks the overload whose `Count` fits the number of words and then calls
 * `Read`, which goes through the parameters in order and converts each word by the parameter's
 * type. Things are looked up in the game's present state, so the array should be used at once. A
 * word that names nothing mostly ends in an exception, which the console prints.
 */
using System.Globalization;
using System.Reflection;
using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Items;
using AV.Q4.Shared.Craft;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests.Console;

/// <summary>Turns typed words into arguments: names of items and recipes, cells like "bag:3" and "primary", ids of what stands around.</summary>
internal readonly ref struct ArgumentReader(RulesGame game, ReadOnlySpan<string> words)
{
    /// <summary>
    /// A span parameter of a primary constructor can't be used in instance methods, hence the
    /// field.
    /// </summary>
    private readonly ReadOnlySpan<string> m_words = words;

    /// <summary>The parameters that are typed. The item of a move is left out: it is the one in the first cell.</summary>
    public static IEnumerable<ParameterInfo> Asked(MethodInfo operation) => operation.GetParameters().Where(p => !p.IsOut && p.ParameterType != typeof(IItem));

    public static int Count(MethodInfo operation) => Asked(operation).Count();

    public object?[] Read(MethodInfo operation)
    {
        var parameters = operation.GetParameters();
        var arguments = new object?[parameters.Length];
        // Runs behind `i`, since out parameters and items take no word. With "TransferItem bag:0
        // primary", the two words fill the cells, and the item is then fetched from the first
        // cell, which must therefore be `arguments[0]`. Out parameters stay null until the call
        // fills them.
        var word = 0;
        for (var i = 0; i < parameters.Length; i++)
        {
            if (parameters[i].IsOut) continue;
            arguments[i] = parameters[i].ParameterType == typeof(IItem) ? GetItem((CellInfo)arguments[0]!) : Read(m_words[word++], parameters[i].ParameterType);
        }
        return arguments;
    }

    private object? Read(string word, Type type)
    {
        if (type.IsEnum) return Enum.Parse(type, word, ignoreCase: true);
        if (type == typeof(string)) return word;
        if (type.IsPrimitive) return Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
        if (type == typeof(CellInfo)) return ReadCell(word);
        if (type == typeof(ItemConfig)) return RulesGame.Item(word);
        if (type == typeof(CraftRecipeConfig)) return RulesGame.Configs<CraftRecipeConfig>().GetConfig(word);
        // This type and the dictionary below still cost a word, as `Asked` counts them, but what
        // the word says doesn't matter.
        if (type == typeof(IReadOnlyContainer)) return game.State.inventory;
        if (type == typeof(Dictionary<ItemConfig, int>)) return new Dictionary<ItemConfig, int>();
        return FindObject(int.Parse(word, CultureInfo.InvariantCulture), type) ?? throw new ArgumentException($"There is no {type.Name} {word} here.");
    }

    private object? FindObject(int id, Type type)
    {
        // Comes before the question for a location, because the player, id 0, can be found without
        // one.
        if (type.IsAssignableFrom(typeof(Fighter))) return FindFighter(id);
        if (game.State.GetLocationState() is not { } place) return null;
        if (type == typeof(IReadOnlyCraftMachine)) return place.TryGetCraftMachine(id, out CraftMachine? machine) ? machine : null;
        if (type == typeof(IReadOnlyMutableObject)) return place.TryGetMutableObject(id, out MutableObject? mutable) ? mutable : null;
        if (type == typeof(IReadOnlyLocationItem)) return place.TryGetLocationItem(id, out LocationItem? item) ? item : null;
        // For other types both kinds are tried; a machine wins over an environment with the same
        // id.
        if (place.TryGetCraftMachine(id, out CraftMachine? bench)) return bench;
        return place.TryGetUpgradableLocationEnvironment(id, out UpgradableEnvironment? environment) ? environment : null;
    }

    private Fighter FindFighter(int id)
    {
        var state = game.State;
        // The player hits with the damage of the weapon in hand, or 1 without one. Health is
        // passed as a function, so it is read when asked for and follows the fight. An unknown id
        // yields a fighter with health 0 instead of an error.
        if (id == 0) return new Fighter(0, () => state.playerState.health) { damage = ((WeaponItemConfig?)state.equipment.primary?.config)?.damage ?? 1 };
        state.GetLocationState()!.TryGetCharacterState(id, out CharacterState? character);
        return new Fighter(id, () => character?.health ?? 0) { damage = 10 };
    }

    private IItem? GetItem(CellInfo cell) =>
        cell.containerType == ContainerType.EQUIPMENT ? game.State.equipment.GetItem(cell) : game.State.inventory.GetItem(cell);

    private CellInfo ReadCell(string word) => word.Split(':') is ["bag", var index]
        ? new CellInfo { containerType = ContainerType.INVENTORY, cellIndex = int.Parse(index, CultureInfo.InvariantCulture) }
        : game.State.equipment.GetCellInfo(Enum.Parse<EquipmentCellType>(word, ignoreCase: true));
}
