/*
 * Names the location ids that have a special role and answers simple questions about locations and
 * difficulties from them.
 */
namespace AV.Q4.Shared.Utilities;

public static class LocationUtils
{
    public const int HOME_LOCATION_ID = 1;
    public const int TUTORIAL_LOCATION_ID = 14;
    public const int HORDE_LOCATION_ID = 18;

    /// <summary>Each difficulty opens the next one.</summary>
    public static bool IsDifficultAvailable(LocationDifficultType selected, LocationDifficultType completed) => completed + 1 >= selected;

    /// <summary>
    /// Compares by the order of the enum, so tutorial steps must stay in the order they are played.
    /// </summary>
    public static int GetStartLocationId(TutorialStepType tutorialStep) =>
        tutorialStep < TutorialStepType.PLAY_ENEMIES_CUTSCENE ? TUTORIAL_LOCATION_ID : HOME_LOCATION_ID;

    public static bool HasTutorial(int locationId) => locationId is HOME_LOCATION_ID or TUTORIAL_LOCATION_ID;

    /// <summary>
    /// Any id besides the three named above passes, whether or not such a location exists.
    /// </summary>
    public static bool IsGameplayLocation(int locationId) => !HasTutorial(locationId) && locationId != HORDE_LOCATION_ID;
}
