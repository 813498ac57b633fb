using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>Shows something that has levels.</summary>
public interface IUpgradableView
{
    /// <summary>Once, when it knows what it shows.</summary>
    event Action? Initialized;

    bool isInitialized { get; }

    IReadOnlyUpgradableEntity? state { get; }
}

/// <summary>Part of a place that the player builds up level by level.</summary>
public sealed class UpgradableEnvironmentView : BaseInteractiveObject, IUpgradableView, IRestorableLocationObject
{
    private static readonly ILog m_log = new Log<UpgradableEnvironmentView>();

    private bool m_isFinished;

    public event Action? Initialized;

    public override InteractionType interactionType => InteractionType.UPGRADE_ENVIRONMENT;

    public IReadOnlyUpgradableEnvironment? readOnlyUpgradableEnvironment { get; private set; }

    public IReadOnlyUpgradableEntity? state => readOnlyUpgradableEnvironment;

    public bool isInitialized { get; private set; }

    [Dependency] private IUpgradableEnvironmentsMediator upgradableEnvironmentsMediator { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public override void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (!state.TryGetUpgradableLocationEnvironment(serverId, out var environment))
        {
            m_log.Error($"Can't find upgradable environment #{serverId}", this);
            return;
        }
        readOnlyUpgradableEnvironment = environment;
        upgradableEnvironmentsMediator.RegisterUpgradableEnvironment(this);
        Initialized?.Invoke();
        isInitialized = true;
        m_isFinished = environment!.isMaxLevel;
        if (m_isFinished) interactionManager.UnregisterInteractiveObject(this);
        environment.StateUpdated += OnStateUpdated;
    }

    public void RestoreDefaults(int serverId) => serverApi.ResetUpgradableObjectState(serverId);

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    protected override void OnDestroy()
    {
        if (readOnlyUpgradableEnvironment == null) return;
        readOnlyUpgradableEnvironment.StateUpdated -= OnStateUpdated;
        upgradableEnvironmentsMediator.UnregisterUpgradableEnvironment(this);
    }

    private void OnStateUpdated()
    {
        if (m_isFinished == readOnlyUpgradableEnvironment!.isMaxLevel) return;
        m_isFinished = !m_isFinished;
        if (!m_isFinished)
        {
            // What a lost fight broke can be built again.
            interactionManager.RegisterInteractiveObject(this);
            return;
        }
        interactionManager.UnregisterInteractiveObject(this);
        windowManager.FindWindow<EnvironmentPanel>()?.CloseNow();
    }

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        if (readOnlyUpgradableEnvironment != null) windowManager.FindWindow<EnvironmentPanel>()?.Open(readOnlyUpgradableEnvironment);
    }
}
