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
            return Localization.Get(
                LocalizationExtensions.QUEST_TABLE, "Placeholder_VisitLocation", Bold(locationConfigs.GetConfig(config.locationId)?.GetLocalizedTitle()));
        }
        var location = gameState.GetReadOnlyLocationState();
        var kinds = (config.serverIds ?? []).Select(i => location != null && location.TryGetCharacterState(i, out var c) ? c!.configId : 0);
        return Describe(Bold(EnemyNames.Join(characterConfigs, kinds)));
    }
}
