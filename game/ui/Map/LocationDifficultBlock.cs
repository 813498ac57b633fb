using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Chooses how hard it is to be, and says what share of the spoils that brings.</summary>
public sealed class LocationDifficultBlock : KeelBehaviour, IMapPanelBlock
{
    private static readonly LocationDifficultType[] s_difficults =
        [LocationDifficultType.EASY, LocationDifficultType.NORMAL, LocationDifficultType.HARD];

    [Authored(Meaning = "{0} is the difficulty, {1} the share")] private RichTextLocalization? m_difficultDescription;
    [Authored(Meaning = "What to take along")] private Label? m_advice;
    [Authored(Meaning = "From easy to hard")] private List<Color> m_difficultColors = [Theme.Good, Theme.Accent, Theme.Bad];
    [Authored] private List<ChangeDifficultButton> m_buttons = [];

    private readonly int[] m_rewardProbability = new int[s_difficults.Length];

    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IRestartLevelMediator restartLevelMediator { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public Task PrepareBlock(LocationType locationType)
    {
        Object.SetActive(locationType != LocationType.HOME);
        if (locationType != LocationType.HOME) UpdateState();
        return Task.CompletedTask;
    }

    protected override void OnEnable()
    {
        foreach (var button in m_buttons) button.Clicked += Choose;
        gameState.readOnlyLocationsPassing.SelectionUpdated += UpdateState;
        Localization.LanguageChanged += UpdateState;
        UpdateState();
    }

    protected override void OnDisable()
    {
        foreach (var button in m_buttons) button.Clicked -= Choose;
        gameState.readOnlyLocationsPassing.SelectionUpdated -= UpdateState;
        Localization.LanguageChanged -= UpdateState;
    }

    /// <summary>What the sure rewards amount to on average.</summary>
    private static int Total(LocationConfig location, LocationDifficultType difficult) =>
        location.weightedRewards.GetValueOrDefault(difficult)?.Sum(r => r.rewardGroup?.items.Sum(i => (i.minCount + i.maxCount) / 2) ?? 0) ?? 0;

    private void Choose(LocationDifficultType difficult)
    {
        if (globalMapSelection.selectedLocation is not { } location || serverApi.TrySetDifficult(location.serverId, difficult)) return;
        // Above its easiest difficulty, each is opened by the one before. Of a place that is locked, the panel says itself what opens it.
        if (!globalMapSelection.isAvailableSelectedLocation || difficult == LocationDifficultType.EASY) return;
        var reason = new LocalizedString(LocalizationExtensions.UI_TABLE, "difficult_locked", (difficult - 1).GetLocalizedTitle());
        windowManager.FindWindow<ToastPanel>()?.ShowTextWithDelay(reason.ToString()).Forget(this);
    }

    private void UpdateState()
    {
        if (globalMapSelection.selectedLocation is not { } location) return;
        var completed = gameState.readOnlyLocationsPassing.GetLevelPassing(location.regionId, location.serverId);
        var current = globalMapSelection.GetDifficult();
        foreach (var button in m_buttons)
        {
            button.UpdateState(current == button.difficult, globalMapSelection.isAvailableSelectedLocation
                && LocationUtils.IsDifficultAvailable(button.difficult, completed));
        }
        UpdateShares(location);
        Describe(current);
        var advice = new List<string>();
        var key = $"advice_{location.id}_{current}".ToLowerInvariant();
        if (Localization.Has(LocalizationExtensions.UI_TABLE, key)) advice.Add(key);
        // Only the last pass counts: passing on easy again locks the hard difficulty, which players don't expect.
        if (current == LocationDifficultType.EASY && completed > LocationDifficultType.EASY) advice.Add("advice_closes_hard");
        var sentences = advice.Select(k => LocalizationExtensions.CreateStringUI(k).ToString()).Concat(FindMissing(location)).ToList();
        m_advice?.Object.SetActive(sentences.Count > 0);
        m_advice?.Text = string.Join(' ', sentences);
    }

    /// <summary>Without it nobody can fight there, and the way was for nothing.</summary>
    private IEnumerable<string> FindMissing(LocationConfig location) =>
        from material in restartLevelMediator.FindMaterials(location.serverId)
        let carried = gameState.GetAvailableItemsCount(material.id)
        where carried < material.count
        let name = itemConfigs.GetConfig(material.id)!.GetLocalizedTitle()
        let words = new LocalizedString(LocalizationExtensions.UI_TABLE, "map_materials", carried, material.count, name)
        select $"<color=#{Theme.Bad.ToHex()}>{words}</color>";

    private void UpdateShares(LocationConfig location)
    {
        var normal = Total(location, LocationDifficultType.NORMAL);
        for (var i = 0; i < s_difficults.Length; i++) m_rewardProbability[i] = normal == 0 ? 0 : Total(location, s_difficults[i]) * 100 / normal;
        m_rewardProbability[(int)LocationDifficultType.NORMAL] = 100;
    }

    private void Describe(LocationDifficultType difficult)
    {
        if (m_difficultDescription?.StringReference is not { } text || difficult == LocationDifficultType.NONE) return;
        var color = m_difficultColors[(int)difficult].ToHex();
        text.Arguments = [$"<color=#{color}>{difficult.GetLocalizedTitle()}</color>",
            $"<color=#{color}>{m_rewardProbability[(int)difficult]}%</color>"];
        m_difficultDescription.ForceUpdateText();
    }
}
