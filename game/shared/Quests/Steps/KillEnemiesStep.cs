using Quarry.Engine;

namespace AV.Q4.Server.Steps;

public sealed class KillEnemiesStep : CountingStep<KillEnemiesStepConfig>
{
    [Dependency] private IConfigStorage<CharacterConfig> characterConfigs { get; set; } = null!;

    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    public bool TryUpdate(int characterId) =>
        Advance(config.characterIds is { Count: > 0 } ids && (ids[0] == -1 || ids.Contains(characterId)));

    protected override string GetDescriptionInfo() => Describe(Bold(EnemyNames.Join(characterConfigs, config.characterIds)) + GetPlace());

    /// <summary>Where on the map such an enemy is met soonest; nothing where one stands in the place that the player is in.</summary>
    private string GetPlace()
    {
        var found = from place in locationConfigs.GetConfigs()
                    where place.regionId > 0 && place.locationType != LocationType.HOME
                    from enemy in place.defaultState.characters
                    where config.characterIds?.Contains(enemy.Value.configId) == true
                    // An enemy's number begins with the digit of its difficulty; below 100 it is always there.
                    select (place, difficult: (LocationDifficultType)Math.Max(0, enemy.Key / 100 - 1), isAlways: enemy.Key < 100);
        var here = gameState?.currentLocationId ?? 0;
        if (found.Any(f => f.place.serverId == here && (f.isAlways || f.difficult == gameState!.readOnlyVisit.difficult))
            || found.OrderBy(f => f.difficult).FirstOrDefault() is not { place: { } first } soonest) return "";
        return soonest.difficult == LocationDifficultType.EASY
            ? $" ({first.GetLocalizedTitle()})"
            : $" ({first.GetLocalizedTitle()}, {soonest.difficult.GetLocalizedTitle()})";
    }
}

internal static class EnemyNames
{
    public static string Join(IConfigStorage<CharacterConfig> characters, IEnumerable<int>? ids) => string.Join(", ", (ids ?? [])
        .Where(i => i > 0)
        .Select(i => characters.GetConfig(i))
        .OfType<CharacterConfig>()
        .Select(c => Localization.Get(LocalizationExtensions.ENEMIES_TABLE, c.localizedTitle)));
}
