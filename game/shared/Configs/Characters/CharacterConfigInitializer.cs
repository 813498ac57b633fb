namespace AV.Q4.Shared.Configs.Character;

public static class CharacterConfigInitializer
{
    public static IConfigStorage<CharacterConfig> LoadCharacterConfigs(KeelContainer container)
    {
        var enemies = container.Resolve<ConfigLoader>().LoadArray<CharacterConfig>("Enemies.json");
        foreach (var enemy in enemies.GetConfigs()) enemy.Validate();
        return enemies;
    }

    public static IConfigStorage<HordeCharacterConfig> LoadHordeCharacterConfigs(KeelContainer container)
    {
        var units = container.Resolve<ConfigLoader>().LoadArray<HordeCharacterConfig>("HordeCharacters.json");
        foreach (var unit in units.GetConfigs()) unit.Validate();
        return units;
    }
}
