using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Why a place can't be reached yet.</summary>
public sealed class ConditionsBlock : KeelBehaviour, IMapPanelBlock
{
    [Authored] private Label? m_conditions;
    [Authored] private string m_headerTemplate = "{0}";
    [Authored] private string m_conditionTemplate = "{0}";

    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;
    [Dependency] private IConfigStorage<RegionConfig> regionConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    public Task PrepareBlock(LocationType locationType)
    {
        BuildUp();
        var isShown = locationType != LocationType.HOME && !globalMapSelection.isAvailableSelectedLocation;
        Object.SetActive(isShown);
        if (isShown) Describe();
        return Task.CompletedTask;
    }

    protected override void OnEnable() => Localization.LanguageChanged += Describe;

    protected override void OnDisable() => Localization.LanguageChanged -= Describe;

    private void Describe()
    {
        if (globalMapSelection.selectedLocation is not { } location) return;
        if (!gameState.readOnlyLocationsPassing.IsAvailableByLimit(location.regionId, location.serverId, location.passingLimit, timeProvider.utcTime))
        {
            m_conditions?.Words = LocalizationExtensions.CreateStringUI("condition_tomorrow");
            return;
        }
        var lines = new List<string>();
        Append(lines, "conditions_region", regionConfigs.GetConfig(location.regionId)?.conditions);
        Append(lines, "conditions_place", location.conditions);
        m_conditions?.Text = string.Join("<br>", lines);
    }

    private void Append(List<string> lines, string title, ICondition[]? conditions)
    {
        var missing = (conditions ?? []).Select(Describe).OfType<LocalizedString>().ToList();
        // A heading over nothing would only puzzle.
        if (missing.Count == 0) return;
        lines.Add(string.Format(CultureInfo.InvariantCulture, m_headerTemplate, LocalizationExtensions.CreateStringUI(title)));
        lines.AddRange(missing.Select(c => string.Format(CultureInfo.InvariantCulture, m_conditionTemplate, c)));
    }

    /// <summary>Of several places that come first, it names the one to which he can go now. Nothing, if none is left.</summary>
    private LocalizedString? Describe(ICondition condition) => condition switch
    {
        LocationPassCondition c => DescribePlace(c.locationId),
        RegionPassCondition c => DescribePlace(FindNext(c.regionId)),
        CompleteTutorialCondition => LocalizationExtensions.CreateStringUI("condition_lessons"),
        _ => DescribePlace(FindNext(globalMapSelection.selectedLocation!.regionId)),
    };

    private int? FindNext(int regionId) => regionConfigs.GetConfig(regionId)!.locations
        .TakeWhile(id => id != globalMapSelection.selectedLocation!.serverId)
        .Where(id => gameState.readOnlyLocationsPassing.GetLevelPassing(regionId, id) == LocationDifficultType.NONE)
        .Select(id => (int?)id).FirstOrDefault();

    private LocalizedString? DescribePlace(int? id) => id == null
        ? null
        : new LocalizedString(LocalizationExtensions.UI_TABLE, "condition_place", locationConfigs.GetConfig(id.Value)?.GetLocalizedTitle());
}
