using System.Numerics;
using AV.Q4.Client.Core.Items;
using AV.Q4.Server.Steps;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The quest of one kind that the player is at, or all of today's, with those of their steps that can be done here.</summary>
public sealed class QuestWidget : KeelBehaviour
{
    private const string EXCLUDE_TAG = "<exclude>";
    private const string ALL_LOCATIONS = "all";
    private const float FAREWELL_SECONDS = 4;

    [Authored] private Button m_expandButton = null!;
    [Authored] private float m_expandWidth = 480;
    [Authored] private float m_hiddenWidth = 220;
    [Authored(Meaning = "Turned round while it is closed")] private RectTransform? m_arrowIcon;
    [Authored(Meaning = "Shown only while it is open")] private List<SceneObject> m_expandableObjects = [];
    [Authored] private RectTransform? m_title;
    [Authored(Meaning = "Holds the lines")] private RectTransform? m_questViewContainer;
    [Authored] private List<QuestGoal> m_questGoals = [];

    /// <summary>Quests that are done but weren't shown as done yet. The first of them is on display.</summary>
    private readonly List<(IReadOnlyQuestState State, QuestConfig Config)> m_finished = [];

    /// <summary>Null before the first look: what was done in earlier games is no news.</summary>
    private HashSet<string>? m_known;
    private QuestType m_type;
    private bool m_isExpanded;
    private List<(IReadOnlyQuestState State, QuestConfig Config)> m_shown = [];
    private IReadOnlyQuestStep? m_nextStep;
    private float m_farewellSeconds;

    public event Action<QuestWidget>? ExpandClicked;

    /// <summary>After every change: the first step that can be done now, if any.</summary>
    public event Action<IReadOnlyQuestStep?>? Redrawn;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IConfigStorage<QuestConfig> questConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    public void SetExpand(bool isExpanded)
    {
        m_isExpanded = isExpanded;
        Expand();
    }

    public void UpdateView(QuestType type)
    {
        BuildUp();
        m_type = type;
        // A quest that has just been done is shown as done before the next one appears, wherever it stood in the list.
        var done = GetQuests().Where(q => q.State.isCompleted).ToList();
        if (m_known != null) m_finished.AddRange(done.Where(q => !m_known.Contains(q.State.questId)));
        m_known = [.. done.Select(q => q.State.questId)];
        ShowNext();
    }

    protected override void OnCreated()
    {
        this.CheckAny(m_questGoals);
        m_expandButton.Clicked.Add(() => ExpandClicked?.Invoke(this));
    }

    protected override void OnUpdate()
    {
        // Behind a window nobody sees it.
        if (m_farewellSeconds <= 0 || windowManager.GetTopmostOpenedFullscreenWindow() != null) return;
        m_farewellSeconds -= Time.Delta;
        if (m_farewellSeconds > 0) return;
        m_finished.RemoveAt(0);
        ShowNext();
    }

    /// <summary>Unfolds the widget also when the player has folded it, as long as a quest is to be shown as done.</summary>
    private void Expand()
    {
        var isExpanded = m_isExpanded || m_finished.Count > 0;
        var width = isExpanded ? m_expandWidth : m_hiddenWidth;
        SetWidth((RectTransform)Transform, width);
        SetWidth(m_title, width);
        m_arrowIcon?.LocalRotation = Rotations.Euler(0, 0, isExpanded ? 0 : 180);
        foreach (var expandable in m_expandableObjects) expandable.SetActive(isExpanded);
    }

    private static void SetWidth(RectTransform? rect, float width)
    {
        if (rect != null) rect.SizeOffset += new Vector2(width - rect.Width, 0);
    }

    private void ShowNext()
    {
        if (m_finished.Count > 0 && m_farewellSeconds <= 0) m_farewellSeconds = FAREWELL_SECONDS;
        m_shown = m_finished.Count > 0 ? [m_finished[0]] : FindQuests();
        Expand();
        Redraw();
    }

    private void Redraw()
    {
        foreach (var goal in m_questGoals) goal.Hide();
        m_nextStep = null;
        foreach (var (state, config) in m_shown) ShowQuest(state, config);
        if (m_shown.Count == 0) ShowRest();
        m_questViewContainer?.Object.SetActive(m_questGoals.Exists(g => g.isShown));
        Redrawn?.Invoke(m_nextStep);
    }

    /// <summary>
    /// The main quests tell a story. Of the daily ones those of today come
    /// first, or what nobody cares for would hide them for ever.
    /// </summary>
    private IEnumerable<(IReadOnlyQuestState State, QuestConfig Config)> GetQuests()
    {
        var given = gameState.readOnlyQuests.readOnlyStates.Where(s => s.type == m_type).ToList();
        return from config in questConfigs.GetConfigs()
               where config.questType == m_type
               let place = given.FindIndex(s => s.questId == config.id)
               where place >= 0
               orderby m_type == QuestType.DAILY ? -place : 0
               select (given[place], config);
    }

    /// <summary>One of the main quests, but all errands of a day: they are done in any order.</summary>
    private List<(IReadOnlyQuestState State, QuestConfig Config)> FindQuests()
    {
        var open = GetQuests().Where(q => !q.State.isCompleted);
        if (m_type == QuestType.DAILY) open = open.Take(gameSettings.dailyQuestsAmount);
        var ordered = open.OrderBy(q => QuestOrder.Rank(q.State, q.Config, gameState)).ToList();
        return m_type == QuestType.DAILY ? ordered : [.. ordered.Take(1)];
    }

    /// <summary>An empty list would look broken.</summary>
    private void ShowRest()
    {
        // More main quests may come after a lesson or a place, and more errands on another day. Each comes once.
        var isAllDone = questConfigs.GetConfigs().Where(q => q.questType == m_type)
            .All(q => gameState.readOnlyQuests.TryFindState(q.id, out var state) && state!.isCompleted);
        var isDayDone = m_type == QuestType.DAILY && gameState.readOnlyQuests.readOnlyStates.Any(q => q.type == m_type);
        if (!isAllDone && !isDayDone || TakeLine() is not { } line) return;
        line.Show(LocalizationExtensions.CreateString(LocalizationExtensions.QUEST_TABLE, isAllDone ? "Done_" + m_type : "Done_today"));
        line.MarkAsTitle(isDone: true);
    }

    private void ShowQuest(IReadOnlyQuestState state, QuestConfig config)
    {
        if (TakeLine() is not { } title) return;
        title.Show(LocalizationExtensions.CreateString(LocalizationExtensions.QUEST_TABLE, config.titleLocKey));
        title.MarkAsTitle(state.isCompleted);
        var (isBlocked, isPreviousDone) = (false, true);
        for (var i = 0; i < state.readOnlySteps.Count; i++)
        {
            var step = state.readOnlySteps[i];
            if (IsServed(state.readOnlySteps, i))
            {
                isPreviousDone = true;
                continue;
            }
            if (!IsAvailableHere(config.steps![i].availableLocations) || TakeLine() is not { } line) return;
            line.Show(step.GetDescription());
            if (step.isCompleted)
            {
                line.MarkAsCompleted();
            }
            else if (isBlocked || !isPreviousDone && step.isOrdered)
            {
                isBlocked = true;
                line.MarkAsInactive();
            }
            else
            {
                m_nextStep ??= step;
                if (step == m_nextStep) line.Show(step.GetDescription() + DescribeMissing(step));
                line.MarkAsActive();
            }
            isPreviousDone = step.isCompleted;
        }
    }

    /// <summary>Or nobody would know why the arrow leads elsewhere. On a trip it isn't known yet what will come home.</summary>
    private string DescribeMissing(IReadOnlyQuestStep step)
    {
        if (gameState.currentLocationId != LocationUtils.HOME_LOCATION_ID || step is not UpgradeEnvironmentStep building) return "";
        var missing = gameState.FindMissing(building).Select(i => ItemLists.Name(i.item!, i.count - gameState.GetAvailableItemsCount(i.id))).ToList();
        return missing.Count == 0 ? ""
            : "<br>" + new LocalizedString(LocalizationExtensions.QUEST_TABLE, "Missing", string.Join(", ", missing));
    }

    /// <summary>
    /// Whether a step only prepared a later goal that is reached already. Its materials are spent, so the step would seem to be open
    /// again.
    /// </summary>
    private static bool IsServed(IReadOnlyList<IReadOnlyQuestStep> steps, int index) =>
        steps[index] is { isGoalStep: false, isCompleted: false } && steps.Skip(index + 1).FirstOrDefault(s => s.isGoalStep) is { isCompleted: true };

    private QuestGoal? TakeLine() => m_questGoals.Find(g => !g.isShown);

    /// <summary>The list is read in order: "all" and names add places, names with the tag take them away again.</summary>
    private bool IsAvailableHere(IReadOnlyCollection<string>? locations)
    {
        if (locations is not { Count: > 0 }) return true;
        var available = new HashSet<int>();
        foreach (var entry in locations)
        {
            if (entry == ALL_LOCATIONS) available.UnionWith(locationConfigs.GetConfigs().Select(l => l.serverId));
            else if (entry.Contains(EXCLUDE_TAG)) available.Remove(ServerId(entry.Replace(EXCLUDE_TAG, "")));
            else available.Add(ServerId(entry));
        }
        return available.Contains(gameState.currentLocationId);

        int ServerId(string id) => locationConfigs.GetConfig(id)?.serverId ?? -1;
    }
}
