/*
 * Loads enemy and horde records through the container's ConfigLoader and validates each record
 * before returning the storage, so callers needn't call Validate themselves.
 */
namespace AV.Q4.Shared.Configs.Character;

public static class CharacterConfigInitializer
{
    public static IConfigStorage<CharacterConfig> LoadCharacterConfigs(KeelContainer container) =>
        Validate(container.Resolve<ConfigLoader>().LoadArray<CharacterConfig>("Enemies.json"));

    /// <summary>
    /// Takes the JSON text itself instead of a file, and puts the records through the same rules as
    /// the file's.
    /// </summary>
    public static IConfigStorage<CharacterConfig> LoadCharacterConfigsFromJson(KeelContainer container, string json) =>
        Validate(container.Resolve<ConfigLoader>().LoadArrayFromJsonLine<CharacterConfig>(json));

    public static IConfigStorage<HordeCharacterConfig> LoadHordeCharacterConfigs(KeelContainer container)
    {
        var units = container.Resolve<ConfigLoader>().LoadArray<HordeCharacterConfig>("HordeCharacters.json");
        foreach (var unit in units.GetConfigs()) unit.Validate();
        return units;
    }

    /// <summary>
    /// Hands back the storage it was given, so that the loading methods can wrap their call in it.
    /// </summary>
    private static IConfigStorage<CharacterConfig> Validate(IConfigStorage<CharacterConfig> enemies)
    {
        foreach (var enemy in enemies.GetConfigs()) enemy.Validate();
        return enemies;
    }
}
