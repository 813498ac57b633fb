/*
 * Reads finishing moves from the file or from a JSON string and checks each one before the storage
 * is handed out. Both entry points pass only their way of reading to Load, which first sets up the
 * container and the converter for the records. The container must already be able to resolve
 * ConfigLoader.
 */
namespace AV.Q4.Shared.Configs.Fatalities;

public static class FatalityConfigInitializer
{
    public static IConfigStorage<IFatalityConfig> LoadConfigs(KeelContainer container) =>
        Load(container, l => l.LoadArray<IFatalityConfig>("Fatalities.json"));

    public static IConfigStorage<IFatalityConfig> LoadConfigsFromJson(KeelContainer container, string json) =>
        Load(container, l => l.LoadArrayFromJsonLine<IFatalityConfig>(json));

    /// <summary>
    /// Groups rather than sorts: a weapon type without moves has no key, so look it up with
    /// TryGetValue.
    /// </summary>
    public static Dictionary<ItemType, List<IFatalityConfig>> GetSortedFatalities(this IConfigStorage<IFatalityConfig> storage) =>
        storage.GetConfigs().GroupBy(m => m.weaponType).ToDictionary(g => g.Key, g => g.ToList());

    private static IConfigStorage<IFatalityConfig> Load(KeelContainer container, Func<ConfigLoader, IConfigStorage<IFatalityConfig>> read)
    {
        container.RegisterType<IFatalityConfig, FatalityConfig>();
        // The converters are shared state, so this drops those of the family read before; finish
        // reading that one first.
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IFatalityConfig>(container));
        var moves = read(container.Resolve<ConfigLoader>());
        foreach (var move in moves.GetConfigs()) Validate(move);
        return moves;
    }

    private static void Validate(IFatalityConfig move)
    {
        var name = "Fatality " + move.id;
        // A record without weaponType holds RESOURCE, the enum's zero value, and is refused here.
        Rules.Refuse(!move.weaponType.IsWeapon(), name + " should have weapon type");
        Rules.Refuse(move.address.IsEmpty(), name + " has no address");
        Rules.Refuse(move.minExecutionDistance < 0, name + " should have positive minExecutionDistance");
        Rules.Refuse(move.maxExecutionDistance < 0, name + " should have positive maxExecutionDistance");
        Rules.Refuse(move.timeScale is < 0 or > 1, name + " timeScale should be in range [0; 1]");
        Rules.Refuse(move.inTimeScaleDuration < 0, name + " should have positive inTimeScaleDuration");
        Rules.Refuse(move.outTimeScaleDuration < 0, name + " should have positive outTimeScaleDuration");
        Rules.Refuse(move.totalTimeScaleDuration < 0, name + " should have positive totalTimeScaleDuration");
        // Keeps delayTimeScaleDuration from going negative: with ramps of 0.5 and 0.5, a total of
        // 2 leaves 1 second and a total of 1 passes with none.
        Rules.Refuse(
            move.totalTimeScaleDuration < move.inTimeScaleDuration + move.outTimeScaleDuration,
            name + " should have totalTimeScaleDuration greater than the sum of inTimeScaleDuration and outTimeScaleDuration");
    }
}
