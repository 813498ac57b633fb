/*
 * Declares typed reports for moments of play, so that callers hand over ids, enums and amounts
 * instead of event names and parameter dictionaries; the methods return nothing, so a caller gets
 * no result to act on.
 */
using Ambervale.AdNetworkSDK;

namespace AV.Q4.Client;

/// <summary>Everything that the game reports about how it is played.</summary>
public interface IAnalyticEventSender
{
    void Login();

    void StartCraft(string itemId);

    void ItemReceived(string itemId, string source);

    void ResourceAmountChanged(string resourceId, int changeAmount, int newBalance, string source, string sourceInfo);

    void LocationComplete(string locationId, LocationDifficultType difficult, string result, float seconds, string weaponId);

    void LocationLoading(string locationId, LocationDifficultType difficult, string process);

    void StartTutorial();

    void EndTutorial();

    void TutorialStep(TutorialStepType step);

    void WeaponEquipped(string itemId);

    void AdDisplayStarted(string placementId, AdType adType);
}
