using System.Globalization;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

// The profile's level, and the rewards that wait for the player on the way up.
public sealed partial class ProfileViewModel
{
    public ReadOnlyReactiveProperty<int> level => model.level;

    /// <summary>Within the current level.</summary>
    public ReadOnlyReactiveProperty<int> levelExp => model.levelExp;

    public ReadOnlyReactiveProperty<int> totalExp => model.totalExp;

    /// <summary>Levels as decimal text; true where the reward can be taken now.</summary>
    public IReadOnlyReactiveDictionary<string, bool> unclaimedLevelRewards => model.unclaimedLevelRewards;

    public int maxProfileLvl { get; private set; }

    /// <summary>The server hands out rewards from the lowest level up: this is the next.</summary>
    public int firstUnclaimedLvlReward { get; private set; }

    public Command getProfileLevelReward { get; } = new();

    public Command<List<RewardEntity>> onProfileLevelRewardClaimed { get; } = new();

    private void FollowLevel()
    {
        level.Subscribe(m_analyticsService.ProfileLevelUp);
        m_configService.onConfigsUpdated.Subscribe(_ =>
            maxProfileLvl = m_configService.GetConfig<List<ProfileLevelConfig>>(ConfigsNames.PROFILE_LEVELS)?.Select(l => l.level)
                .DefaultIfEmpty().Max() ?? 0);
        unclaimedLevelRewards.ObserveReplace().Subscribe(_ => FindFirstReward());
        unclaimedLevelRewards.ObserveCountChanged().Subscribe(_ => FindFirstReward());
        getProfileLevelReward.Subscribe(_ => ClaimLevelReward(firstUnclaimedLvlReward));
    }

    /// <param name="claimed">By the time of the answer the next one is the first.</param>
    private void ClaimLevelReward(int claimed) =>
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimLevelRewardCommand(), answer =>
    {
        if (!answer.Succeeded("Can`t claim level reward, because of error: ", out ClaimProfileLevelRewardCommand? command, out var message))
        {
            LogError(message);
            m_errorHandlingService.ShowErrorCommandPopup(command);
            return;
        }
        var rewards = command.response.rewardEntities;
        m_analyticsService.ResourceAdded(rewards, "profile_lvl_reward", claimed.ToString(CultureInfo.InvariantCulture));
        onProfileLevelRewardClaimed.Execute(rewards);
    });

    private void FindFirstReward()
    {
        if (unclaimedLevelRewards.Count > 0)
            firstUnclaimedLvlReward = unclaimedLevelRewards.Keys.Min(level => int.Parse(level, CultureInfo.InvariantCulture));
    }
}
