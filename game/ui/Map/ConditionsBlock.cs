using System.Text;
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
        if (!isShown || globalMapSelection.selectedLocation is not { } location) return Task.CompletedTask;
        if (!gameState.readOnlyLocationsPassing.IsAvailableByLimit(location.regionId, location.serverId, location.passingLimit, timeProvider.utcTime))
        {
            m_conditions?.Words = LocalizationExtensions.CreateStringUI("condition_tomorrow");
            return Task.CompletedTask;
        }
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
