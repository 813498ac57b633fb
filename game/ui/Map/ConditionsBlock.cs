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
        // Players don't care which of them belong to the whole region.
        var conditions = (regionConfigs.GetConfig(location.regionId)?.conditions ?? []).Concat(location.conditions ?? []);
        var title = string.Format(CultureInfo.InvariantCulture, m_headerTemplate, LocalizationExtensions.CreateStringUI("conditions"));
        m_conditions?.Text = string.Join("<br>", conditions.Select(c => Format(Describe(c))).Prepend(title));
    }

    private string Format(LocalizedString condition) => string.Format(CultureInfo.InvariantCulture, m_conditionTemplate, condition);

    private LocalizedString Describe(ICondition condition) => condition switch
    {
        LocationPassCondition c => new(LocalizationExtensions.UI_TABLE, "condition_place", locationConfigs.GetConfig(c.locationId)?.GetLocalizedTitle()),
        RegionPassCondition c => new(LocalizationExtensions.UI_TABLE, "condition_region", regionConfigs.GetConfig(c.regionId)?.GetLocalizedTitle()),
        CompleteTutorialCondition => LocalizationExtensions.CreateStringUI("condition_lessons"),
        _ => LocalizationExtensions.CreateStringUI("condition_order"),
    };
}
