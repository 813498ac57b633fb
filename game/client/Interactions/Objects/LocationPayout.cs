using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Pays out what was found in a place, once for each visit.</summary>
public sealed class LocationPayout : IInitializable, IDisposable
{
    private const float NOTICE_SECONDS = 6;

    // True before the first arrival, when there is nothing to pay out.
    private bool m_isPaid = true;
    private bool m_isCompleted;
    private string m_leftBehind = "";

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public void Initialize()
    {
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    public void Dispose()
    {
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
    }

    /// <param name="isCompleted">With the reward for the place itself.</param>
    public void Pay(bool isCompleted)
    {
        if (isCompleted ? m_isCompleted : m_isPaid) return;
        // Done first, since the windows show all of it as soon as they hear of the rewards.
        if (!m_isPaid) serverApi.ReceiveLocationItems();
        // Without any finds nothing is paid, or one of the day's doubled trips would be used up for nothing.
        if (isCompleted || gameState.readOnlyRewards.readOnlyContainersRewards.Count > 0) serverApi.ReceivePassRewards(isCompleted);
        serverApi.TryRemoveBreakableWeapon();
        // After a completed trip, the window of results names what was left behind.
        m_leftBehind = isCompleted ? "" : ItemLists.Name(gameState.readOnlyRewards.readOnlyLeftBehind, itemConfigs);
        m_isPaid = true;
        m_isCompleted = isCompleted;
    }

    /// <summary>Whoever walks away on his own feet keeps what he found. The dead leave it behind.</summary>
    private void OnBeforeLocationUnload()
    {
        if (gameState.currentLocationId != LocationUtils.HOME_LOCATION_ID && gameState.readOnlyPlayerState.health > 0) Pay(isCompleted: false);
    }

    private void OnLocationInitialized()
    {
        m_isPaid = m_isCompleted = false;
        if (m_leftBehind.Length > 0 && windowManager.FindWindow<ToastPanel>() is { } toast)
        {
            toast.ShowTextWithDelay(Localization.Get("UI", "notice_left_behind", m_leftBehind), NOTICE_SECONDS).Forget(toast);
        }
        m_leftBehind = "";
    }
}
