/*
 * Lists the windows that quests can open, with the controller and the finished tutorials each one
 * needs. Code searches the list for its target and checks the tutorials before redirecting; a
 * window that is absent has no redirect rule.
 */
using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.Constants;

/// <summary>A window to which quests may lead once these tutorials are finished.</summary>
public sealed record RedirectSettings(Controllers m_controller, Windows m_window, IReadOnlyList<string> m_requiredTutorials);

public static class RedirectSettingsConstants
{
    /// <summary>
    /// The gacha screen needs the clicker tutorial; collection, merge and avatar customization need
    /// the gacha tutorial. A player who has finished only the clicker tutorial therefore qualifies
    /// for the first entry alone.
    /// </summary>
    public static readonly IReadOnlyList<RedirectSettings> settings =
    [
        new(Controllers.GACHA_CONTROLLER, Windows.GACHA_SCREEN, [TutorialConstants.CLICKER_TUTORIAL_ID]),
        new(Controllers.COLLECTION_CONTROLLER, Windows.COLLECTION_SCREEN, [TutorialConstants.GACHA_TUTORIAL_ID]),
        new(Controllers.MERGE_CONTROLLER, Windows.MERGE_SCREEN, [TutorialConstants.GACHA_TUTORIAL_ID]),
        new(Controllers.AVATAR_CONTROLLER, Windows.AVATAR_CUSTOMIZATION_SCREEN, [TutorialConstants.GACHA_TUTORIAL_ID]),
    ];
}
