/*
 * Takes a snapshot of a location for the save by turning each kind of object in it into records
 * keyed by the object's id. CreateSerializableLocationState is the way in: for each kind it gives
 * Write the ids, the lookup, the target dictionary and the method that makes one record. The live
 * objects are only read, through their read-only interfaces. Container states have a mapping in
 * each direction, and the two must be changed together.
 */
using Newtonsoft.Json;

namespace AV.Q4.Server.Serialization;

/// <summary>Live objects of a location to their records.</summary>
public static class SharedSerializationUtils
{
    /// <summary>
    /// No location gives no record, so a place that was never entered stays null in the save.
    /// </summary>
    public static SerializableLocationState? CreateSerializableLocationState(LocationState? state)
    {
        if (state == null) return null;
        var record = new SerializableLocationState();
        // The lambda's parameter type is written out because the compiler infers T from it; the
        // method group for the lookup does not supply it. The same holds for the calls below.
        Write(state.EnumerateCharacters(), state.TryGetCharacterState, record.characters,
            (IReadOnlyCharacterState c) => new SerializableCharacter(c));
        Write(state.EnumerateHives(), state.TryGetHiveState, record.hives, (IReadOnlyHive h) => new SerializableHive(h));
        Write(state.EnumerateChests(), state.TryGetContainer, record.containers, (IReadOnlyLocationContainer c) => CreateSerializableContainer(c));
        Write(state.EnumerateCraftMachines(), state.TryGetCraftMachine, record.craftMachines,
            (IReadOnlyCraftMachine m) => CreateSerializableCraftMachine(m));
        Write(
            state.EnumerateUpgradableLocationEnvironments(), state.TryGetUpgradableLocationEnvironment, record.upgradableEnvironments,
            (IReadOnlyUpgradableEnvironment e) => CreateSerializableUpgradableEnvironment(e));
        Write(state.EnumerateHordeGroups(), state.TryGetHordeGroup, record.hordeGroups, (IReadOnlyHordeGroup g) => CreateSerializableHordeGroup(g));
        Write(state.EnumerateMutableObjects(), state.TryGetMutableObject, record.mutableObjects,
            (IReadOnlyMutableObject m) => CreateSerializableMutableObject(m));
        Write(state.EnumerateLocationItems(), state.TryGetLocationItem, record.locationItems,
            (IReadOnlyLocationItem i) => CreateSerializableLocationItem(i));
        return record;
    }

    /// <summary>Whoever leaves the game between opening a chest and taking what is in it finds it closed again.</summary>
    public static SerializableContainer CreateSerializableContainer(IReadOnlyLocationContainer container) => new()
    {
        state = container is { containerState: ContainerState.OPENED, isEmptied: false }
            ? SerializableContainerStatus.CLOSED
            : ToSerializableContainerState(container.containerState),
        containerRewardId = container.containerRewardId,
    };

    /// <summary>
    /// A machine without a recipe is written with recipe id 0, so whoever reads the record must
    /// take 0 as no recipe.
    /// </summary>
    public static SerializableCraftMachine CreateSerializableCraftMachine(IReadOnlyCraftMachine machine) => new()
    {
        configId = machine.config.serverId,
        level = machine.level,
        skin = machine.skin,
        recipeId = machine.recipe?.serverId ?? 0,
        resultCount = machine.totalCount,
        startTime = machine.startTime,
    };

    public static SerializableUpgradableEnvironment CreateSerializableUpgradableEnvironment(IReadOnlyUpgradableEnvironment environment) => new()
    {
        configId = environment.config.serverId,
        level = environment.level,
        skin = environment.skin,
        isRequired = environment.isRequired,
    };

    /// <summary>
    /// A new HordeState is made from each live one, in the same order, so the record has a list of
    /// its own.
    /// </summary>
    public static SerializableHordeGroup CreateSerializableHordeGroup(IReadOnlyHordeGroup group) => new()
    {
        hordeStates = [.. group.hordeStates.Select(s => new HordeState(s))],
        pos = group.pos,
        rotY = group.rotY,
        groupWidth = group.width,
        groupLength = group.length,
        activationType = group.activationType,
        startDelay = group.startDelay,
    };

    public static SerializableMutableObject CreateSerializableMutableObject(IReadOnlyMutableObject mutable) =>
        new() { isMutated = mutable.isMutated };

    /// <summary>
    /// Each entry of the content becomes the server id of its config, with order and repeats kept.
    /// Whether the item was taken is not part of the record.
    /// </summary>
    public static SerializableLocationItem CreateSerializableLocationItem(IReadOnlyLocationItem item) =>
        new() { items = [.. item.readOnlyContent.Select(c => c.config.serverId)], isQuestItem = item.isQuestItem };

    /// <summary>
    /// EMPTY is not written by this mapping. A state without an arm throws, with its number in the
    /// message, so a new ContainerState needs an arm here before it can be saved.
    /// </summary>
    public static SerializableContainerStatus ToSerializableContainerState(ContainerState state) => state switch
    {
        ContainerState.OPENED => SerializableContainerStatus.OPENED,
        ContainerState.CLOSED => SerializableContainerStatus.CLOSED,
        ContainerState.LOCKED => SerializableContainerStatus.LOCKED,
        _ => throw new JsonSerializationException($"Unsupported container state: {(int)state}"),
    };

    /// <summary>
    /// EMPTY and OPENED both load as OPENED. An unopened reward is not lost by this, since a chest
    /// opened but not emptied was written as CLOSED.
    /// </summary>
    public static ContainerState ToContainerState(SerializableContainerStatus state) => state switch
    {
        SerializableContainerStatus.EMPTY or SerializableContainerStatus.OPENED => ContainerState.OPENED,
        SerializableContainerStatus.CLOSED => ContainerState.CLOSED,
        SerializableContainerStatus.LOCKED => ContainerState.LOCKED,
        _ => throw new JsonSerializationException($"Unsupported container state: {(int)state}"),
    };

    /// <summary>
    /// Func can't describe an out parameter, so the lookups of LocationState need a delegate type
    /// of their own.
    /// </summary>
    private delegate bool TryGet<T>(int id, out T? found) where T : class;

    private static void Write<T, TRecord>(IEnumerable<int> ids, TryGet<T> tryGet, Dictionary<int, TRecord> records, Func<T, TRecord> create)
        where T : class
    {
        foreach (var id in ids)
        {
            // An id whose object can't be found is passed over without an error. If an id came
            // twice, the later record would replace the earlier one.
            if (tryGet(id, out var found)) records[id] = create(found!);
        }
    }
}
