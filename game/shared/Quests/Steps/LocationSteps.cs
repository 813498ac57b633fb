using Quarry.Engine;

namespace AV.Q4.Server.Steps;

public sealed class CompleteLocationStep : BaseQuestStep<LocationPassStepConfig>
{
    private const int ANY = -1;

    public override int requiredValue => config.requiredPassCount;

    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    public bool TryUpdate(int locationId, LocationDifficultType difficult) =>
        Advance((config.locationId == ANY || config.locationId == locationId) && (config.difficult == LocationDifficultType.NONE || IsMatch(difficult)));

    protected override string GetDescriptionInfo() =>
        Describe(Bold(locationConfigs.GetConfig(config.locationId)?.GetLocalizedTitle()), config.difficult == LocationDifficultType.NONE ? "" : $" ({config.difficult.GetLocalizedTitle()})");

    private bool IsMatch(LocationDifficultType passed) => config.difficultPassType switch
    {
        DifficultPassType.EQUAL => passed == config.difficult,
        DifficultPassType.NOT_EQUAL => passed != config.difficult,
        DifficultPassType.LESS => passed < config.difficult,
        DifficultPassType.LESS_OR_EQUAL => passed <= config.difficult,
        DifficultPassType.GREATER => passed > config.difficult,
        DifficultPassType.GREATER_OR_EQUAL => passed >= config.difficult,
        _ => throw new ArgumentOutOfRangeException(nameof(config.difficultPassType), config.difficultPassType, null),
    };
}

public sealed class KillEnemiesStep : CountingStep<KillEnemiesStepConfig>
{
    [Dependency] private IConfigStorage<CharacterConfig> characterConfigs { get; set; } = null!;

    public bool TryUpdate(int characterId) =>
        Advance(config.characterIds is { Count: > 0 } ids && (ids[0] == -1 || ids.Contains(characterId)));

    protected override string GetDescriptionInfo() => Describe(Bold(EnemyNames.Join(characterConfigs, config.characterIds)));
}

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

public sealed class InvokeTriggerStep : SingleStep<InvokeTriggerStepConfig>
{
    public bool TryUpdate(int locationId, int serverId) => Advance(locationId == config.locationId && serverId == config.serverId);
}

public sealed class FinishInteractionStep : SingleStep<FinishInteractionStepConfig>
{
    public bool TryUpdate(int locationId, int serverId) => Advance(locationId == config.locationId && serverId == config.serverId);
}

public sealed class UpgradeEnvironmentStep : BaseQuestStep<UpgradeEnvironmentStepConfig>, IFetchableStep
{
    public int environmentId => config.serverId;

    public override int requiredValue => config.requiredLevel;

    public bool TryUpdate(int serverId, int level)
    {
        if (serverId != config.serverId) return false;
        SetValue(level);
        return true;
    }

    public void Fetch(IReadOnlyGameState gameState)
    {
        if (FindEntity(gameState) is { level: >= 0 } entity) SetValue(entity.level);
    }

    protected override string GetDescriptionInfo() =>
        Describe(Bold(gameState == null ? null : FindEntity(gameState)?.GetLocalizedTitle()), config.requiredLevel.ToString());

    private IReadOnlyUpgradableEntity? FindEntity(IReadOnlyGameState gameState)
    {
        var home = gameState.GetReadOnlyHomeLocationState();
        if (home == null) return null;
        if (home.TryGetUpgradableLocationEnvironment(config.serverId, out var environment)) return environment;
        home.TryGetCraftMachine(config.serverId, out var machine);
        return machine;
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
