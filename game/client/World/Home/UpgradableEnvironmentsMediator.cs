namespace AV.Q4.Client.Core.UpgradableEnvironment;

public interface IUpgradableEnvironmentsMediator
{
    void RegisterUpgradableEnvironment(UpgradableEnvironmentView environment);

    void UnregisterUpgradableEnvironment(UpgradableEnvironmentView environment);

    bool IsAllRequiredEnvironmentUpgraded();
}

public sealed class UpgradableEnvironmentsMediator : IUpgradableEnvironmentsMediator
{
    private static readonly ILog m_log = new Log<UpgradableEnvironmentsMediator>();

    private readonly List<UpgradableEnvironmentView> m_upgradableEnvironments = [];

    public void RegisterUpgradableEnvironment(UpgradableEnvironmentView environment)
    {
        if (m_upgradableEnvironments.Contains(environment)) m_log.Error($"Upgradable environment already registered: {environment}");
        else m_upgradableEnvironments.Add(environment);
    }

    public void UnregisterUpgradableEnvironment(UpgradableEnvironmentView environment)
    {
        if (!m_upgradableEnvironments.Remove(environment)) m_log.Warning($"Upgradable environment {environment} don't registered");
    }

    public bool IsAllRequiredEnvironmentUpgraded() =>
        m_upgradableEnvironments.TrueForAll(e => e.readOnlyUpgradableEnvironment is not { isRequired: true, isMaxLevel: false });
}
