/*
 * Follows an upgradable thing on the same object and tells subclasses when to redraw. Initialize
 * runs at once if the view is ready, or else on its Initialized event, and then subscribes to the
 * state. From there skin changes, level gains and resets reach the abstract methods.
 */
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>Shows the level of the thing beside it. A sound emitter there tells of a new one.</summary>
public abstract class BaseUpgradableEnvironmentStatus : KeelBehaviour
{
    /// <summary>
    /// The level at the last update, kept to recognize a fall.
    /// </summary>
    private int m_level;

    protected IUpgradableView m_environmentView { get; private set; } = null!;

    protected abstract void OnSkinChanged();

    protected abstract void OnUpgraded();

    /// <summary>The thing is known: show it as it is.</summary>
    protected abstract void OnLoaded();

    protected override void OnCreated()
    {
        m_environmentView = GetComponent<IUpgradableView>()!;
        this.CheckNotNull(m_environmentView);
        if (m_environmentView.isInitialized) Initialize();
        else m_environmentView.Initialized += Initialize;
    }

    protected override void OnDestroy()
    {
        if (m_environmentView == null) return;
        m_environmentView.Initialized -= Initialize;
        // The state can be missing if the thing was never initialized, and then there is nothing
        // to unsubscribe from.
        if (m_environmentView.state is not { } state) return;
        state.LevelIncreased -= OnLevelIncreased;
        state.StateUpdated -= OnStateUpdated;
        state.SkinChanged -= OnSkinChanged;
    }

    private void Initialize()
    {
        m_environmentView.Initialized -= Initialize;
        // Comes before the subscriptions, so a subclass has shown the thing once before it hears
        // of changes.
        OnLoaded();
        var state = m_environmentView.state!;
        m_level = state.level;
        state.SkinChanged += OnSkinChanged;
        state.LevelIncreased += OnLevelIncreased;
        state.StateUpdated += OnStateUpdated;
    }

    private void OnLevelIncreased()
    {
        GetComponent<SoundEmitter>()?.Play();
        OnUpgraded();
    }

    /// <summary>Nothing plays when a thing is set back.</summary>
    private void OnStateUpdated()
    {
        // From 3 to 1 is a reset and reloads the look; from 3 to 4 just stores 4, as
        // OnLevelIncreased deals with gains.
        var isReset = m_environmentView.state!.level < m_level;
        m_level = m_environmentView.state.level;
        if (isReset) OnLoaded();
    }
}
