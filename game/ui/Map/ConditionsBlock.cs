/*
 * Tells the player what still keeps the selected place shut. PrepareBlock shows the block only for
 * a place that isn't available, and Describe then writes either the notice about the passing limit
 * or a list of conditions. Each condition is turned into a hint about a place to pass next or
 * about the lessons. A change of language writes the text again, since the list is joined into
 * plain text that can't translate itself.
 */
using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Why a place can't be reached yet.</summary>
public sealed class ConditionsBlock : KeelBehaviour, IMapPanelBlock
{
    [Authored] private Label? m_conditions;
    /// <summary>
    /// Must contain {0}, which receives the translated heading; m_conditionTemplate takes each
    /// condition in the same way.
    /// </summary>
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
        // A used up limit is told alone: the conditions are not listed beside it.
        if (!gameState.readOnlyLocationsPassing.IsAvailableByLimit(location.regionId, location.serverId, location.passingLimit, timeProvider.utcTime))
        {
            m_conditions?.Words = LocalizationExtensions.CreateStringUI("condition_tomorrow");
            return;
        }
        // May be null; then only the place's own conditions are listed.
        var region = regionConfigs.GetConfig(location.regionId);
        // A place and its region may ask for the same.
        var conditions = (region?.conditions ?? []).Concat(location.conditions).Select(c => Describe(c, location, region))
            .OfType<string>().Distinct();
        var title = string.Format(CultureInfo.InvariantCulture, m_headerTemplate, LocalizationExtensions.CreateStringUI("conditions"));
        // Two conditions A and B give three lines: heading, A, B.
        m_conditions?.Text = string.Join("<br>",
            conditions.Select(c => string.Format(CultureInfo.InvariantCulture, m_conditionTemplate, c)).Prepend(title));
    }

    /// <summary>
    /// Null means there is nothing to tell, and the caller drops it. An unknown kind of condition
    /// falls back to the places that come before this one in its region: with places 1, 2, 3 and
    /// the third selected, the hint names the first of 1 and 2 that isn't passed yet. For the first
    /// place of a region that list is empty and gives null.
    /// </summary>
    private string? Describe(ICondition condition, LocationConfig location, RegionConfig? region) => condition switch
    {
        LocationPassCondition c => DescribeNext([c.locationId]),
        RegionPassCondition c => DescribeNext(regionConfigs.GetConfig(c.regionId)?.locations ?? []),
        CompleteTutorialCondition => LocalizationExtensions.CreateStringUI("condition_lessons").ToString(),
        _ => DescribeNext(region?.locations.TakeWhile(l => l != location.serverId) ?? []),
    };

    /// <summary>Of several places, only the one that can be passed next is of use to the player.</summary>
    private string? DescribeNext(IEnumerable<int> places) => places.Select(locationConfigs.GetConfig).FirstOrDefault(IsOpen) is { } next
        ? new LocalizedString(LocalizationExtensions.UI_TABLE, "condition_place", next.GetLocalizedTitle()).ToString() : null;

    /// <summary>
    /// Open here means not yet passed even on EASY; whether the place can be reached isn't checked.
    /// Ids without a config are skipped.
    /// </summary>
    private bool IsOpen(LocationConfig? place) =>
        place != null && gameState.readOnlyLocationsPassing.GetLevelPassing(place.regionId, place.serverId) < LocationDifficultType.EASY;
}
