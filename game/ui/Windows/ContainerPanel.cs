using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Shows what was found, one find after the other.</summary>
public sealed class ContainerPanel : TweenedWindow
{
    private static readonly ILog m_log = new Log<ContainerPanel>();

    [Authored] private Label? m_title;
    [Authored] private List<RewardItemView> m_rewards = [];
    [Authored(Meaning = "Seconds")] private float m_closeAfterSec = 3;
    [Authored(Meaning = "The same while the next find waits: late ones would be shown over something else")] private float m_hurriedSec = 1.2f;

    private readonly Lock m_lock = new();
    private Task m_queue = Task.CompletedTask;
    private int m_waiting;
    private int m_visit;

    private bool isSceneRunning => gameplayStateMachine.currentGameplayType == GameplayStateType.CUTSCENE;

    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    /// <param name="rewards">Item server id to count.</param>
    public void OpenAsync(IReadOnlyDictionary<int, int> rewards) =>
        Enqueue(() => ShowFinds([.. rewards.Select(r => (itemConfigs.GetConfig(r.Key), r.Value))], isRealTime: true));

    public void OpenAsync(IReadOnlyLocationItem item) =>
        Enqueue(() =>
        {
            List<(ItemConfig?, int)> found = [.. item.readOnlyContent.GroupBy(c => c.config).Select(g => ((ItemConfig?)g.Key, g.Count()))];
            // The Foreman's key and the can for an empty tank are needed here, and never come home.
            return item.isQuestItem ? Show("found", found, isRealTime: false) : ShowFinds(found, isRealTime: false);
        });

    public void OpenAsync(ItemConfig item, int count) => Enqueue(() => Show("found", [(item, count)], isRealTime: false));

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckAny(m_rewards);
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    private void OnBeforeLocationUnload() => m_visit++;

    private void Enqueue(Func<Task> request)
    {
        lock (m_lock) m_queue = RunAfter(m_queue, request);
    }

    private async Task RunAfter(Task last, Func<Task> request)
    {
        var visit = m_visit;
        m_waiting++;
        await last;
        m_waiting--;
        // While this waited, the player has travelled: finds of the last place aren't shown in the next.
        if (visit != m_visit) return;
        try
        {
            await request();
        }
        catch (Exception e)
        {
            // The next find must be shown all the same.
            m_log.Error("Can't show what was found", e);
        }
    }

    /// <summary>
    /// On a trip, what lay about or in crates comes into the bag only when the player gets home, as far as there is room then. He hears
    /// of a full bag while he can still do something about it.
    /// </summary>
    private Task ShowFinds(List<(ItemConfig? Item, int Count)> found, bool isRealTime)
    {
        var isAtHome = gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID;
        return Show(isAtHome ? "found" : serverApi.HasRoomForFinds() ? "found_for_home" : "found_without_room", found, isRealTime);
    }

    private async Task Show(string title, List<(ItemConfig? Item, int Count)> found, bool isRealTime)
    {
        var visit = m_visit;
        m_title?.Words = LocalizationExtensions.CreateStringUI(title);
        for (var i = 0; i < m_rewards.Count; i++)
        {
            if (i < found.Count) await m_rewards[i].SetItem(found[i].Item, found[i].Count, showEmpty: false);
            else m_rewards[i].Object.SetActive(false);
        }
        await Wait.Until(() => !isSceneRunning || visit != m_visit, this);
        if (visit != m_visit) return;
        await OpenAsync();
        var opened = Now();
        await Wait.Until(() => Now() - opened >= (m_waiting > 0 ? m_hurriedSec : m_closeAfterSec) || isSceneRunning || visit != m_visit, this);
        await CloseAsync();
        await Wait.Frame(this);

        double Now() => isRealTime ? Time.RealNow : Time.Now;
    }
}
