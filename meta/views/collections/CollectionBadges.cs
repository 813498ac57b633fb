using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using static Ambervale.Lodestar.Patterns.ReactiveTreeIndicators.IndicatorNodesEnum;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>The red dots of a collection: cards that are new, and rewards that wait. Each place has those that it needs.</summary>
public sealed class CollectionBadges : Component
{
    [Authored(Meaning = "In the list: the collection has new cards")] private IndicatorView? m_collectionIcon;
    [Authored(Meaning = "In the list: any level's reward can be claimed")] private IndicatorView? m_anyReward;
    [Authored(Meaning = "In the list: a level was begun whose reward the player hasn't looked at")] private IndicatorView? m_outReward;
    [Authored(Meaning = "On the collection's screen: this level's reward can be claimed")] private IndicatorView? m_levelReward;
    [Authored(Meaning = "On the collection's screen: the player hasn't looked at the reward")] private IndicatorView? m_intoReward;

    public static void TurnOff(params IEnumerable<string> path) => ServiceLocator.Get<IndicatorViewModel>().turnIndicatorOff.Execute([.. path]);

    public void Init(string id, CollectionModel? collection, int level)
    {
        var levelId = level.ToString(CultureInfo.InvariantCulture);
        var (rewards, into, outside) = (COLLECTION_REWARDS_BASE_NODE.GetStringPath(), COLLECTION_INTO_REWARD_NODE.GetStringPath(), COLLECTION_OUT_REWARD_NODE.GetStringPath());
        m_collectionIcon?.Init([id, COLLECTION_ICON_NODE.GetStringPath()]);
        m_anyReward?.Init([id, rewards], collection?.unclaimedLevelRewards is { Count: > 0 });
        m_levelReward?.Init([id, rewards, levelId], collection.IsRewardReady(level));

        var isBegun = collection.CountCards(level) > 0;
        m_outReward?.Object.SetActive(isBegun);
        m_intoReward?.Object.SetActive(isBegun);
        if (isBegun)
        {
            m_outReward?.Init([id, levelId, outside], !collection.IsRewardClaimed(level));
            m_intoReward?.Init([id, levelId, into], !collection.IsRewardClaimed(level));
        }
        // Whoever sees the collection itself has seen what the list announces.
        if (m_levelReward == null) return;
        TurnOff(COLLECTION_CARD_ITEMS.GetStringPath(), id, COLLECTION_ICON_NODE.GetStringPath());
        TurnOff(HUB_NODE.GetStringPath(), COLLECTION_NODE.GetStringPath(), id);
        TurnOff(COLLECTION_INFO_REWARDS_BASE_NODE.GetStringPath(), id, levelId, outside);
    }
}
