/*
 * Collects waiting rewards as a chain of command answers, with one Collecting object handed along
 * to gather rewards and claims. CollectRewardsActionAsync starts it, a successful answer leads on
 * to ClaimLevel or to Finish, and Finish publishes the sum. The answer for the point rewards must
 * arrive before the level is claimed, and a failed answer stops the chain with ReportError.
 */
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine;
using Quarry.Engine.Reactive;

namespace Ambervale.Lodestar.MVVM.ViewModels.Clicker;

/// <summary>Collecting: first the unsent taps go out, since they may have reached a reward; then the points' rewards, then the level's.</summary>
public sealed partial class ClickerViewModel
{
    /// <summary>Stands for the end of the bar.</summary>
    private const int MAX_LVL_POINT = 100;

    public Command collectRewardsCommand { get; } = new();

    /// <summary>Everything that one collecting brought. The counters stand still until it has flown to them.</summary>
    public Command<List<RewardEntity>> onRewardsReceivedCommand { get; } = new();

    private async Task CollectRewardsActionAsync()
    {
        await WaitUntilIdle();
        if (unsyncedClickCount.CurrentValue > 0)
        {
            SyncCommandAction();
            // The answer to the sync may bring new rewards, so what can be claimed is read only
            // after it.
            await WaitUntilIdle();
        }
        var run = new Collecting();
        if (unclaimedPointRewards.Count > 0)
        {
            // Level and points are copied before the request goes out, since its answer may change
            // them.
            run.Claims.AddRange(unclaimedPointRewards.Select(point => new ClickerAnalyticData(level.CurrentValue, point, "claimed")));
            m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimClickerPointsRewardsCommand(),
                answer => OnClaimPointRewardsHandled(answer, run));
        }
        else if (levelState.CurrentValue == ClickerLevelState.AVAILABLE) ClaimLevel(run);
    }

    /// <summary>
    /// Looks again each tenth of a second, without a time limit, until no request is active and the
    /// handler is available.
    /// </summary>
    private async Task WaitUntilIdle()
    {
        while (m_hasActiveRequest || !m_commandHandler.IsAvailable()) await Wait.RealSeconds(0.1);
    }

    private void OnClaimPointRewardsHandled(BaseMetaCommand answer, Collecting run)
    {
        if (!answer.Succeeded("Can`t claim point rewards, because of error: ", out ClaimClickerPointsRewardsCommand? command, out var message))
        {
            ReportError(command, message);
            return;
        }
        run.Rewards.AddRange(command.response.rewardEntities);
        // The level's state is read after the answer, so a level that is available by now is
        // claimed in the same run.
        if (levelState.CurrentValue == ClickerLevelState.AVAILABLE) ClaimLevel(run);
        else Finish(run);
    }

    private void ClaimLevel(Collecting run)
    {
        run.Claims.Add(new ClickerAnalyticData(level.CurrentValue, MAX_LVL_POINT, "claimed"));
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimClickerLevelRewardCommand(),
            answer => OnClaimLevelRewardsHandled(answer, run));
    }

    private void OnClaimLevelRewardsHandled(BaseMetaCommand answer, Collecting run)
    {
        if (!answer.Succeeded("Can`t claim level rewards, because of error: ", out ClaimClickerLevelRewardCommand? command, out var message))
        {
            ReportError(command, message);
            return;
        }
        run.Rewards.AddRange(command.response.rewardEntities);
        Finish(run);
    }

    private void Finish(Collecting run)
    {
        onRewardsReceivedCommand.Execute(run.Rewards);
        foreach (var claim in run.Claims) m_analyticsService.ClickerProgress(claim.m_level, claim.m_point, claim.m_action);
        const string source = AnalyticsConstants.CLICKER_PROGRESSBAR_SOURCE;
        // Claims has at least one entry on each way here, which Min needs. Points 20 and 50 of
        // level 4, followed by that level's own reward, end the text with _4_20_50_100.
        m_analyticsService.ResourceAdded(run.Rewards, source,
            $"{source}_{run.Claims.Min(c => c.m_level)}_{string.Join('_', run.Claims.Select(c => c.m_point))}");
    }

    /// <summary>What one run has claimed so far.</summary>
    private sealed class Collecting
    {
        public List<RewardEntity> Rewards { get; } = [];

        public List<ClickerAnalyticData> Claims { get; } = [];
    }
}
