using Quarry.Engine;

namespace AV.Q4.Server.Steps;

public sealed class KillEnemiesStep : CountingStep<KillEnemiesStepConfig>
{
    [Dependency] private IConfigStorage<CharacterConfig> characterConfigs { get; set; } = null!;

    public bool TryUpdate(int characterId) =>
        Advance(config.characterIds is { Count: > 0 } ids && (ids[0] == -1 || ids.Contains(characterId)));

    protected override string GetDescriptionInfo() => Describe(Bold(EnemyNames.Join(characterConfigs, config.characterIds)));
}

internal static class EnemyNames
{
    public static string Join(IConfigStorage<CharacterConfig> characters, IEnumerable<int>? ids) => string.Join(", ", (ids ?? [])
        .Where(i => i > 0)
        .Select(i => characters.GetConfig(i))
        .OfType<CharacterConfig>()
        .Select(c => Localization.Get(LocalizationExtensions.ENEMIES_TABLE, c.localizedTitle)));
}
