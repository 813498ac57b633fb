/*
 * Lights at most one of the listed nodes under tutorial_base_node, the one for the current
 * tutorial's present step. OnCurrentTutorChanged keeps a single step subscription in
 * m_tutorDisposable and replaces it when the tutorial changes. Each step then goes through
 * OnTutorialStepChanged, which translates it to a node id and sets the whole list, so the previous
 * target goes out as the new one lights.
 */
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The one thing that the tutorial wants the player to touch.</summary>
public sealed partial class IndicatorViewModel
{
    /// <summary>
    /// Only nodes listed here are set, so a new target in GetFinalNodeIdByTutorialStepId has to be
    /// added here too, or it stays dark.
    /// </summary>
    private static readonly string[] s_tutorialNodes =
    [
        "tutorial_start_node", "tutorial_merge_node", "tutorial_collection_open_node", "tutorial_collection_node", "tutorial_tasks_node",
        "tutorial_open_gacha_node", "tutorial_avatar_node", "tutorial_open_hub_screen_node", "tutorial_open_gacha_screen_node",
        "tutorial_close_gacha_screen_node", "tutorial_open_merge_screen_node", "tutorial_open_task_screen_node",
        "tutorial_open_project_task_screen_node", "tutorial_open_project_task_node", "tutorial_close_merge_screen_node",
        "tutorial_close_collection_screen_node", "tutorial_collection_bubble_node", "tutorial_clicker_click_node",
        "tutorial_click_checkpoint_reward_node", "avatar_open_upgradeScreen", "get_checkpoint_reward", "avatar_upgradeScreen_choose_items",
        "avatar_upgradeScreen_upgrade", "nft_open_nftScreen",
    ];

    private IDisposable? m_tutorDisposable;

    private void OnCurrentTutorChanged(string? id)
    {
        // The old tutorial's steps must stop first, or they would go on reaching
        // OnTutorialStepChanged.
        m_tutorDisposable?.Dispose();
        m_tutorDisposable = null;
        // Without a tutorial the null id gives no target, whatever the step, so the listed nodes
        // all go out.
        if (string.IsNullOrEmpty(id)) OnTutorialStepChanged(null, TutorialConstants.FINISH_STATE_ID);
        else if (model.tutorialsSteps.TryGetValue(id, out var step)) m_tutorDisposable = step.Subscribe(value => OnTutorialStepChanged(id, value));
    }

    private void OnTutorialStepChanged(string? id, string? step)
    {
        var target = id != null && id == model.currentTutorial.Value ? GetFinalNodeIdByTutorialStepId(step) : null;
        foreach (var node in s_tutorialNodes)
        {
            Show(node == target, "tutorial_base_node", node);
            LogService.LogMessage($"Set tutor node {node} to {node == target} by new tutor step {step}", LOG_PREFIX);
        }
    }

    /// <summary>
    /// Some node ids are built from the step itself: open_gacha becomes tutorial_open_gacha_node. A
    /// step that maps to null leaves no node lit.
    /// </summary>
    private static string? GetFinalNodeIdByTutorialStepId(string? step) => step switch
    {
        "start" => "tutorial_start_node",
        "merge" => "tutorial_merge_node",
        "open_collection_screen" => "tutorial_collection_open_node",
        "open_collection" => "tutorial_collection_node",
        "tasks" => "tutorial_tasks_node",
        "open_custom_avatar_screen" => "tutorial_avatar_node",
        "click_on_avatar_1" or "click_on_avatar_2" or "click_on_avatar_3" => "tutorial_clicker_click_node",
        "click_checkpoint_reward" => "tutorial_click_checkpoint_reward_node",
        "open_gacha" or "open_hub_screen" or "open_gacha_screen" or "close_gacha_screen" or "open_merge_screen" or "open_task_screen"
            or "open_project_task_screen" or "open_project_task" or "close_merge_screen" or "close_collection_screen" or "collection_bubble"
            => $"tutorial_{step}_node",
        "get_checkpoint_reward" or "avatar_open_upgradeScreen" or "avatar_upgradeScreen_upgrade" or "nft_open_nftScreen" => step,
        _ => null,
    };
}
