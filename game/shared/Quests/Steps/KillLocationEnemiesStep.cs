using Quarry.Engine;

namespace AV.Q4.Server.Steps;

public sealed class KillLocationEnemiesStep : CountingStep<KillLocationEnemiesStepConfig>
{
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    [Dependency] private IConfigStorage<CharacterConfig> characterConfigs { get; set; } = null!;

    public bool TryUpdate(int locationId, int enemyId) => Advance(locationId == config.locationId && config.serverIds?.Contains(enemyId) == true);

    protected override string GetDescriptionInfo()
    {
        if (gameState?.currentLocationId != config.locationId)
        {
            var place = Bold(locationConfigs.GetConfig(config.locationId)?.GetLocalizedTitle()) + GetDifficult();
            return Localization.Get(LocalizationExtensions.QUEST_TABLE, "Placeholder_VisitLocation", place);
        }
        var location = gameState.GetReadOnlyLocationState();
        var kinds = (config.serverIds ?? []).Select(i => location != null && location.TryGetCharacterState(i, out var c) ? c!.configId : 0);
        return Describe(Bold(EnemyNames.Join(characterConfigs, kinds)));
    }

    /// <summary>Enemies with numbers from 301 on, for example, stand there on hard only: whoever goes on easy wouldn't find them.</summary>
    private string GetDifficult() => (config.serverIds ?? []).Select(id => id / 100).Distinct().ToList() is [> 0 and var only]
        ? $" ({((LocationDifficultType)(only - 1)).GetLocalizedTitle()})"
        : "";
}
