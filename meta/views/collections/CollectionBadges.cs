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
    [Authored(Meaning = "On the collection's screen: this level's reward can be claimed")] private IndicatorView? m_levelReward;

    public static void TurnOff(params IEnumerable<string> path) => ServiceLocator.Get<IndicatorViewModel>().turnIndicatorOff.Execute([.. path]);

    /// <summary>
    /// Removes the badges of a collection's new cards, once the player has seen the collection or the list that announces them.
    /// </summary>
    public static void TurnOffNews(string id)
    {
        TurnOff(COLLECTION_CARD_ITEMS.GetStringPath(), id, COLLECTION_ICON_NODE.GetStringPath());
        TurnOff(HUB_NODE.GetStringPath(), COLLECTION_NODE.GetStringPath(), id);
    }

    public void Init(string id, CollectionModel? collection, int level)
    {
        var rewards = COLLECTION_REWARDS_BASE_NODE.GetStringPath();
        m_collectionIcon?.Init([id, COLLECTION_ICON_NODE.GetStringPath()]);
        m_anyReward?.Init([id, rewards], collection?.unclaimedLevelRewards is { Count: > 0 });
        m_levelReward?.Init([id, rewards, level.ToString(CultureInfo.InvariantCulture)], collection.IsRewardReady(level));
        if (m_levelReward != null) TurnOffNews(id);
    }
}
