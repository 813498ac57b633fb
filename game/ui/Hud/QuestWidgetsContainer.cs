/*
 * Ties the main and the daily quest widget to the game state and remembers which of them is
 * unfolded. Changes to quests, inventory, language or location redraw both widgets, and each
 * redraw of the main one hands its next step to the pointer. A click on a widget goes through
 * SetExpandIndex, which saves the choice and passes it to both. It also asks the server for new
 * daily quests when the UTC date changes.
 */
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Client.Core.UI;

/// <summary>The main quest and the daily one. At most one of them is open, and it stays so after a restart.</summary>
public sealed class QuestWidgetsContainer : KeelBehaviour
{
    private const string QUEST_WIDGET_EXPAND_PARAM = "QuestWidgetExpanded";
    private const int MAIN_INDEX = 1;

    [Authored] private QuestWidget? m_mainQuestWidget;
    [Authored] private QuestWidget? m_dailyQuestWidget;
    [Authored(Meaning = "Shows where the main quest goes on")] private QuestPointer? m_pointer;
    [Authored] private AuthoredEvents m_onQuestCompleted = new();

    /// <summary>Index 0 is none of them.</summary>
    private QuestWidget?[] m_expandIndexes = [];
    private int m_expandId;
    /// <summary>
    /// Finished quests at the last count; only a rise above it fires the event.
    /// </summary>
    private int m_completedCount;
    private DateTime m_day;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    public void SetExpandIndex(int index)
    {
        m_expandId = index;
        Preferences.Set(QUEST_WIDGET_EXPAND_PARAM, index);
        Preferences.Save();
        // Starts at 1 because slot 0 is empty, so index 0 folds both. A widget that still has a
        // finished quest to show stays unfolded all the same.
        for (var i = 1; i < m_expandIndexes.Length; i++) m_expandIndexes[i]?.SetExpand(i == index);
    }

    protected override void OnCreated()
    {
        // Has to be filled before SetExpandIndex runs, which would otherwise reach no widget.
        m_expandIndexes = [null, m_mainQuestWidget, m_dailyQuestWidget];
        gameState.readOnlyQuests.QuestsUpdated += OnQuestsUpdated;
        // What he carries decides what he can build, and where he gets what is missing.
        gameState.readOnlyInventory.StateUpdated += UpdateWidgets;
        // The steps put their sentences together themselves.
        Localization.LanguageChanged += UpdateWidgets;
        signalBus.Subscribe<LocationInitialized>(UpdateWidgets);
        // Subscribed before the first UpdateWidgets below, so that the pointer gets the first step
        // too.
        m_mainQuestWidget?.Redrawn += OnMainQuestRedrawn;
        m_mainQuestWidget?.ExpandClicked += OnExpandClicked;
        m_dailyQuestWidget?.ExpandClicked += OnExpandClicked;
        SetExpandIndex(Preferences.GetInt(QUEST_WIDGET_EXPAND_PARAM, MAIN_INDEX));
        UpdateWidgets();
        // Counted at the start, so quests finished in earlier games don't fire the event.
        m_completedCount = CountCompleted();
        m_day = timeProvider.utcTime.Date;
    }

    /// <summary>Whoever sits at home at midnight wants to know what the new day asks for.</summary>
    protected override void OnUpdate()
    {
        if (timeProvider.utcTime.Date == m_day) return;
        // Stored before the request, so each change of date asks only once.
        m_day = timeProvider.utcTime.Date;
        serverApi.UpdateDailyQuests();
    }

    protected override void OnDestroy()
    {
        gameState.readOnlyQuests.QuestsUpdated -= OnQuestsUpdated;
        gameState.readOnlyInventory.StateUpdated -= UpdateWidgets;
        // The event is static and would go on calling this object after its end.
        Localization.LanguageChanged -= UpdateWidgets;
        signalBus.Unsubscribe<LocationInitialized>(UpdateWidgets);
        m_mainQuestWidget?.Redrawn -= OnMainQuestRedrawn;
        m_mainQuestWidget?.ExpandClicked -= OnExpandClicked;
        m_dailyQuestWidget?.ExpandClicked -= OnExpandClicked;
    }

    private void OnQuestsUpdated(bool saveRequired)
    {
        UpdateWidgets();
        var before = m_completedCount;
        m_completedCount = CountCompleted();
        // Two quests finished in one update fire once. If the count falls, say from 7 to 4,
        // nothing fires, and the next rise is measured from 4.
        if (m_completedCount > before) m_onQuestCompleted.Invoke();
    }

    private int CountCompleted() => gameState.readOnlyQuests.readOnlyStates.Count(q => !q.type.IsMetaAV() && q.isCompleted);

    private void UpdateWidgets()
    {
        m_mainQuestWidget?.UpdateView(QuestType.MAIN);
        m_dailyQuestWidget?.UpdateView(QuestType.DAILY);
    }

    private void OnMainQuestRedrawn(IReadOnlyQuestStep? next) => m_pointer?.PointTo(next);

    private void OnExpandClicked(QuestWidget widget)
    {
        var index = Array.IndexOf(m_expandIndexes, widget);
        // A click on the open widget folds it: with 1 open, clicking the main one gives 0,
        // clicking the daily one gives 2.
        SetExpandIndex(index == m_expandId ? 0 : index);
    }
}
