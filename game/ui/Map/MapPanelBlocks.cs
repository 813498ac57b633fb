using System.Text;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Only home has it.</summary>
public sealed class HomeBlock : Component, IMapPanelBlock
{
    public Task PrepareBlock(LocationType locationType)
    {
        Object.SetActive(locationType == LocationType.HOME);
        return Task.CompletedTask;
    }
}

/// <summary>Chooses how hard it is to be, and says what share of the spoils that brings.</summary>
public sealed class LocationDifficultBlock : KeelBehaviour, IMapPanelBlock
{
    private static readonly LocationDifficultType[] s_difficults = [LocationDifficultType.EASY, LocationDifficultType.NORMAL, LocationDifficultType.HARD];

    [Authored(Meaning = "{0} is the difficulty, {1} the share")] private RichTextLocalization? m_difficultDescription;
    [Authored(Meaning = "What to take along")] private Label? m_advice;
    [Authored(Meaning = "From easy to hard")] private List<Color> m_difficultColors = [Theme.Good, Theme.Accent, Theme.Bad];
    [Authored] private List<ChangeDifficultButton> m_buttons = [];

    private readonly int[] m_rewardProbability = new int[s_difficults.Length];

    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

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
        if (globalMapSelection.selectedLocation is { } location) serverApi.TrySetDifficult(location.serverId, difficult);
    }

    private void UpdateState()
    {
        if (globalMapSelection.selectedLocation is not { } location) return;
        var completed = gameState.readOnlyLocationsPassing.GetLevelPassing(location.regionId, location.serverId);
        var current = globalMapSelection.GetDifficult();
        foreach (var button in m_buttons)
        {
            button.UpdateState(current == button.difficult, globalMapSelection.isAvailableSelectedLocation && LocationUtils.IsDifficultAvailable(button.difficult, completed));
        }
        UpdateShares(location);
        Describe(current);
        var advice = $"advice_{location.id}_{current}".ToLowerInvariant();
        m_advice?.Object.SetActive(Localization.Has(LocalizationExtensions.UI_TABLE, advice));
        m_advice?.Words = LocalizationExtensions.CreateStringUI(advice);
    }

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
        text.Arguments = [$"<color=#{color}>\"{difficult.GetLocalizedTitle()}\"</color>", $"<color=#{color}>{m_rewardProbability[(int)difficult]}%</color>"];
        m_difficultDescription.ForceUpdateText();
    }
}

public sealed class ChangeDifficultButton : Component
{
    [Authored] private LocationDifficultType m_difficult;
    [Authored] private Button? m_button;
    [Authored] private Image? m_buttonImage;
    [Authored] private Label? m_buttonText;
    [Authored] private Image? m_icon;
    [Authored] private Color m_baseColor = Color.Parse("#2B353D");
    [Authored] private Color m_baseContentColor = Theme.Text;
    [Authored] private Color m_selectedColor = Theme.Accent;
    [Authored] private Color m_selectedContentColor = Theme.OnAccent;
    [Authored] private Color m_lockedColor = Theme.Sunken;
    [Authored] private Color m_lockedContentColor = Theme.Faint;

    public event Action<LocationDifficultType>? Clicked;

    public LocationDifficultType difficult => m_difficult;

    public void UpdateState(bool isSelected, bool isUnlocked)
    {
        m_button?.Interactable = isUnlocked;
        m_buttonImage?.Color = !isUnlocked ? m_lockedColor : isSelected ? m_selectedColor : m_baseColor;
        var content = !isUnlocked ? m_lockedContentColor : isSelected ? m_selectedContentColor : m_baseContentColor;
        m_buttonText?.Color = content;
        m_icon?.Color = content;
        m_icon?.Object.SetActive(!isUnlocked);
        m_buttonText?.Text = m_difficult.GetLocalizedTitle().ToString().ToUpperInvariant();
    }

    protected override void OnWake() => m_button?.Clicked.Add(() => Clicked?.Invoke(m_difficult));
}

/// <summary>Why a place can't be reached yet.</summary>
public sealed class ConditionsBlock : KeelBehaviour, IMapPanelBlock
{
    [Authored] private Label? m_conditions;
    [Authored] private string m_headerTemplate = "{0}";
    [Authored] private string m_conditionTemplate = "{0}";

    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;
    [Dependency] private IConfigStorage<RegionConfig> regionConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    public Task PrepareBlock(LocationType locationType)
    {
        BuildUp();
        var isShown = locationType != LocationType.HOME && !globalMapSelection.isAvailableSelectedLocation;
        Object.SetActive(isShown);
        if (!isShown || globalMapSelection.selectedLocation is not { } location) return Task.CompletedTask;
        var text = new StringBuilder();
        Append(text, "conditions_region", regionConfigs.GetConfig(location.regionId)?.conditions);
        Append(text, "conditions_place", location.conditions);
        m_conditions?.Text = text.ToString();
        return Task.CompletedTask;
    }

    private void Append(StringBuilder text, string title, ICondition[]? conditions)
    {
        // A heading over nothing would only puzzle.
        if (conditions is not { Length: > 0 }) return;
        text.AppendFormat(m_headerTemplate, LocalizationExtensions.CreateStringUI(title)).Append("<br>");
        foreach (var condition in conditions) text.AppendFormat(m_conditionTemplate, Describe(condition)).Append("<br>");
    }

    private LocalizedString Describe(ICondition condition) => condition switch
    {
        LocationPassCondition c => new(LocalizationExtensions.UI_TABLE, "condition_place", locationConfigs.GetConfig(c.locationId)?.GetLocalizedTitle()),
        RegionPassCondition c => new(LocalizationExtensions.UI_TABLE, "condition_region", regionConfigs.GetConfig(c.regionId)?.GetLocalizedTitle()),
        CompleteTutorialCondition => LocalizationExtensions.CreateStringUI("condition_lessons"),
        _ => LocalizationExtensions.CreateStringUI("condition_order"),
    };
}

/// <summary>What a place gives.</summary>
public abstract class BaseRewardBlock : KeelBehaviour, IMapPanelBlock
{
    [Authored] private List<RewardItemView> m_locationRewards = [];

    [Dependency] protected IGlobalMapSelection globalMapSelection { get; private set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public async Task PrepareBlock(LocationType locationType)
    {
        BuildUp();
        Object.SetActive(locationType != LocationType.HOME);
        if (locationType != LocationType.HOME) await SetReward();
    }

    protected abstract IEnumerable<IRewardGroup?> FindGroups(LocationConfig location, LocationDifficultType difficult);

    protected override void OnEnable() => gameState.readOnlyLocationsPassing.SelectionUpdated += OnSelectionUpdated;

    protected override void OnDisable() => gameState.readOnlyLocationsPassing.SelectionUpdated -= OnSelectionUpdated;

    private void OnSelectionUpdated() => SetReward().Forget(this);

    private async Task SetReward()
    {
        if (globalMapSelection.selectedLocation is not { } location) return;
        var items = FindGroups(location, globalMapSelection.GetDifficult()).SelectMany(g => g?.items ?? []).ToList();
        // What has no place is left out.
        for (var i = 0; i < m_locationRewards.Count; i++) await m_locationRewards[i].SetItem(items.ElementAtOrDefault(i), showEmpty: false);
    }
}

public sealed class GuaranteedRewardBlock : BaseRewardBlock
{
    [Authored(Meaning = "{0} is how many of them one trip brings")] private RichTextLocalization? m_title;

    protected override IEnumerable<IRewardGroup?> FindGroups(LocationConfig location, LocationDifficultType difficult)
    {
        m_title?.SetArguments(location.maxWeightedRewards.GetValueOrDefault(difficult));
        return location.weightedRewards.GetValueOrDefault(difficult)?.Select(r => r.rewardGroup) ?? [];
    }
}

public sealed class RandomRewardBlock : BaseRewardBlock
{
    protected override IEnumerable<IRewardGroup?> FindGroups(LocationConfig location, LocationDifficultType difficult) =>
        location.randomRewards.GetValueOrDefault(difficult)?.Select(r => r.rewardGroup) ?? [];
}
