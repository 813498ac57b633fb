/*
 * Turns each game event into a name and a set of text parameters for the analytics mediator. The
 * public methods go through Send or SendMilestone, which differ only in the isAnalyticsOnly flag,
 * and both end in the private Send that builds the map. Names and keys are plain strings here, so
 * changing one changes what receivers see.
 */
using System.Globalization;
using Ambervale.AdNetworkSDK;

namespace AV.Q4.Client;

/// <summary>The names and parameters of the game's events.</summary>
public sealed class AnalyticEventSender : IAnalyticEventSender
{
    [Dependency] private IAnalyticsMediator analyticsMediator { get; set; } = null!;

    public void Login() => SendMilestone("login");

    public void StartCraft(string itemId) => Send("crafted_item", ("item_id", itemId));

    public void ItemReceived(string itemId, string source) => Send("item_received", ("item_id", itemId), ("source", source));

    public void ResourceAmountChanged(string resourceId, int changeAmount, int newBalance, string source, string sourceInfo) => Send(
        "resource_changes", ("resource_id", resourceId), ("resource_change_amount", Text(changeAmount)), ("resource_balance", Text(newBalance)),
        ("source", source), ("source_info", sourceInfo));

    /// <summary>
    /// The invariant culture keeps the decimal point: 12.5 seconds are sent as "12.5" even where
    /// the device would write "12,5".
    /// </summary>
    public void LocationComplete(string locationId, LocationDifficultType difficult, string result, float seconds, string weaponId) => Send(
        "level_complete", ("level_id", locationId), ("difficulty_id", difficult.ToString()), ("result", result),
        ("time_spend", seconds.ToString(CultureInfo.InvariantCulture)), ("current_weapon", weaponId));

    public void LocationLoading(string locationId, LocationDifficultType difficult, string process) =>
        Send("location_loading", ("level_id", locationId), ("difficulty_id", difficult.ToString()), ("loading_process", process));

    public void StartTutorial() => SendMilestone("tutorial_start");

    public void EndTutorial() => SendMilestone("tutorial_end");

    /// <summary>
    /// Sends the step's name and its enum value, so renaming or renumbering TutorialStepType
    /// changes the data.
    /// </summary>
    public void TutorialStep(TutorialStepType step) =>
        SendMilestone("tutorial_steps", ("step_id", step.ToString()), ("step_number", Text((int)step)));

    public void WeaponEquipped(string itemId) => Send("item_equipped", ("item_id", itemId));

    public void AdDisplayStarted(string placementId, AdType adType) =>
        SendMilestone("qry_ads", ("placement_id", placementId), ("ad_type", adType.ToString()));

    private static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The named third argument leads to the overload below and not back to this one.
    /// </summary>
    private void Send(string name, params ReadOnlySpan<(string, string)> parameters) => Send(name, parameters, isAnalyticsOnly: true);

    /// <summary>Also tells those who judge the campaigns that bring players.</summary>
    private void SendMilestone(string name, params ReadOnlySpan<(string, string)> parameters) => Send(name, parameters, isAnalyticsOnly: false);

    private void Send(string name, ReadOnlySpan<(string, string)> parameters, bool isAnalyticsOnly)
    {
        var map = new Dictionary<string, string>();
        // Add throws on a repeated key, so an event must name each parameter once. An event
        // without parameters sends an empty map, not null.
        foreach (var (key, value) in parameters) map.Add(key, value);
        analyticsMediator.SendEvent(name, map, isAnalyticsOnly);
    }
}
