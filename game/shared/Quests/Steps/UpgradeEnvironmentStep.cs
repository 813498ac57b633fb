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
        if (gameState.FindUpgradable(config.serverId) is { level: >= 0 } entity) SetValue(entity.level);
    }

    protected override string GetDescriptionInfo() =>
        Describe(Bold(gameState?.FindUpgradable(config.serverId)?.GetLocalizedTitle()), config.requiredLevel.ToString());
}
