namespace AV.Q4.Server.Steps;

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
