/*
 * Watches the account, the wallet, profile pictures, level rewards and other games, and sets their
 * nodes through Show, Set or ShowAfterClicker. Apart from the wallet's badge, these wait for the
 * clicker tutorial to be finished. OnTutorialFinished then calls OnRegistrationStatusChanged and
 * OnHostChanged again, to catch up on what was held back.
 */
using Ambervale.Lodestar.MVVM.Views.GamesViews;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The player's account, levels and pictures, and his other games.</summary>
public sealed partial class IndicatorViewModel
{
    private void SubscribeProfile()
    {
        model.registrationStatus.Subscribe(_ => OnRegistrationStatusChanged());
        model.walletConnectedStatus.Subscribe(status => Show(status == WalletConnectedStatus.NOT_CONNECTED, "hub_node", "market_node"));
        model.profileVisuals.ObserveAdd().Subscribe(added => OnProfileVisualsUpdated(added.Key));
        model.profileVisuals.ObserveReplace().Subscribe(replaced => OnProfileVisualsUpdated(replaced.Key));
        model.unclaimedLevelRewards.ObserveAdd().Subscribe(added => OnLevelRewardUpdated(added.Key, added.Value));
        model.unclaimedLevelRewards.ObserveReplace().Subscribe(replaced => OnLevelRewardUpdated(replaced.Key, replaced.NewValue));
    }

    private void OnRegistrationStatusChanged()
    {
        var isActive = model.registrationStatus.Value == RegistrationStatus.NOT_REGISTERED;
        // The same reason lights two places, so both have to be set together.
        ShowAfterClicker(isActive, "main_screen_node", "top_panel_menu_node", "profile_unregistered_node");
        ShowAfterClicker(isActive, "profile_base_node", "profile_unregistered_node");
    }

    private void OnLevelRewardUpdated(string level, bool isUnclaimed) =>
        ShowAfterClicker(isUnclaimed, "profile_base_node", "profile_level_rewards", level);

    private void OnProfileVisualsUpdated(string id)
    {
        if (m_configService.GetConfig<List<ProfileVisualConfig>>(ConfigsNames.PROFILE_VISUAL)?.Find(c => c.id == id) is not { } config)
        {
            LogService.LogError("Cant find config for " + id, "IndicatorViewModel");
            return;
        }
        // All of them are listed from the start; news is what the player can use.
        if (!model.profileVisuals[id] || model.watchedProfileVisuals.Contains(id)) return;
        // A type other than "frame" is filed under the avatars.
        string[] path = ["profile_base_node", "profile_visual", config.type == "frame" ? "profile_visuals_frames" : "profile_visuals_avatars", id];
        if (!isClickerTutorDone)
        {
            // The entrance icon is left alone here, and the picture's node keeps its own
            // condition.
            Set(false, null, path);
            return;
        }
        Set(true, null, "profile_base_node", "profile_visual_icon");
        // The two flags are combined, so the node carries the ON_VIEW_DISABLE condition besides
        // the one for code.
        Set(true, TreeIndicatorSelfResolveCondition.BY_CODE_CONDITION | TreeIndicatorSelfResolveCondition.ON_VIEW_DISABLE, path);
    }

    private void SubscribeHosts()
    {
        model.hosts.ObserveAdd().Subscribe(_ => OnHostChanged());
        model.hosts.ObserveReplace().Subscribe(_ => OnHostChanged());
        m_configService.onConfigsUpdated.Subscribe(_ => OnHostChanged());
    }

    private void OnHostChanged()
    {
        // The list of games is read from the configs, so nothing is judged before all of them are
        // loaded; onConfigsUpdated brings the next try.
        if (!isClickerTutorDone || !m_configService.isAllConfigsLoaded.CurrentValue) return;
        var shown = ListedGames.Read(m_configService, model.gameId.Value).ConvertAll(g => g.gameId);
        // Hosts outside the list are not touched. A null rewarded is not equal to false, so such a
        // host gets no badge.
        foreach (var (id, host) in model.hosts.Where(h => shown.Contains(h.Key))) Show(host.rewarded == false, "hosts_node", id);
    }

    /// <summary>Off, and free to be changed by others, as long as the player learns the clicker.</summary>
    private void ShowAfterClicker(bool isActive, params string[] path)
    {
        if (isClickerTutorDone) Show(isActive, path);
        else Set(false, null, path);
    }
}
