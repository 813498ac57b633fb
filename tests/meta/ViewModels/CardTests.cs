using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ItemsViews;
using Ambervale.Lodestar.MVVM.Views.MergeViews;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using R3;
using static Ambervale.Lodestar.MVVM.Views.MergeViews.MergeCardView;

namespace Quarry.Meta.Tests.ViewModels;

/// <summary>Collections and merging, with the hub's own rules, at its own servers.</summary>
public sealed class CardTests : IDisposable
{
    private readonly HubSession m_session = new();
    private readonly MergeViewModel m_merge;
    private readonly ItemsViewModel m_items;

    public CardTests()
    {
        var (model, configs, queue, factory) = (m_session.Model, m_session.Configs, m_session.Queue, m_session.Factory);
        m_items = new ItemsViewModel(model, queue, factory, m_session, m_session, new CombineSubscriptionService());
        m_merge = new MergeViewModel(model, configs, queue, factory, m_session, m_session, new CombineSubscriptionService());
        m_session.LoadConfigs();
    }

    public void Dispose() => m_session.Dispose();

    [Fact]
    public void A_card_rises_by_those_given_up_for_it()
    {
        var card = m_merge.allCardsToMerge.Order().First(c => c.canBeUpdatedByMerge);
        var (kind, level) = (card.m_cardModel.cId, card.m_cardModel.level!.Value);
        m_merge.selectCardToUpdate.Execute(card.m_id);
        Assert.Equal(CardStatus.SELECTED_FOR_UPDATE, card.m_status.Value);
        Assert.Equal([null, null], m_merge.cardsToUse.Values);

        // Fills each slot with the first card that fits: copies of the card itself are kept for slots that take nothing else.
        for (var slot = 0; slot < 2; slot++) m_merge.selectCardToUse.Execute(m_merge.allCardsToMerge.First(c => c.m_status.Value == CardStatus.READY_FOR_SELECT_TO_USE).m_id);
        var donors = m_merge.cardsToUse.Values.Select(c => c!.m_id).ToList();
        Assert.Equal(2, donors.Distinct().Count());
        Assert.All(m_merge.allCardsToMerge.Where(c => c != card && !donors.Contains(c.m_id)), c => Assert.Equal(CardStatus.LOCKED, c.m_status.Value));
        m_merge.removeCardToUse.Execute(donors[0]);
        Assert.Equal([null, donors[1]], m_merge.cardsToUse.Values.Select(c => c?.m_id));
        m_merge.selectCardToUse.Execute(donors[0]);

        m_merge.confirmCardsToUse.Execute();
        Assert.Equal((level, level + 1), (m_merge.confirmedCardToUpdate.CurrentValue!.m_modelData!.level, m_merge.lastRewardedCard.CurrentValue!.m_modelData!.level));
        m_session.WaitFor(done =>
        {
            m_merge.onCardsMerged.Subscribe(_ => done());
            m_merge.updateCards.Execute(new AutoUpgradeRoadMapResponse { roadMap = { [card.m_id] = donors } });
        });

        Assert.Equal(level + 1, m_session.Model.items[card.m_id].level);
        Assert.DoesNotContain(m_merge.allCardsToMerge, c => donors.Contains(c.m_id));
        Assert.Contains(m_merge.autoMergeRewards, c => c.cId == kind && c.level == level + 1);
        Assert.Null(m_merge.cardToUpdate.CurrentValue);
        Assert.Equal(["upgraded " + card.m_id, $"card_reward {kind}_{level + 1}"], m_session.Reports);
    }

    [Fact]
    public void Each_new_card_that_can_rise_is_news_and_choosing_one_isnt()
    {
        var model = m_session.Model;
        var card = m_merge.allCardsToMerge.First(c => c.canBeUpdatedByMerge);
        var news = 0;
        model.isMergeAvailable.Skip(1).Subscribe(_ => news++);
        m_merge.selectCardToUpdate.Execute(card.m_id);
        Assert.Equal(0, news);
        model.items.AddRange([new("another", new ItemModel { cId = card.m_cardModel.cId, type = card.m_cardModel.type, level = card.m_cardModel.level, rarity = card.m_cardModel.rarity })]);
        m_session.Run(() => news > 0);
        Assert.Equal(1, news);
    }

    [Fact]
    public void The_servers_proposal_can_be_carried_out_and_a_refusal_clears_the_choice()
    {
        Assert.True(m_merge.isCanBeAutoMerged.CurrentValue);
        m_session.WaitFor(done =>
        {
            m_merge.cardsAutoUpdateData.Skip(1).Take(1).Subscribe(_ => done());
            m_merge.requestAutoUpdateData.Execute();
        });
        var plan = m_merge.cardsAutoUpdateData.CurrentValue!;
        Assert.All(plan.roadMap.Keys, id => Assert.True(m_merge.allCardsToMerge.First(c => c.m_id == id).canBeUpdatedByAutoMerge));
        m_session.WaitFor(done =>
        {
            m_merge.onCardsMerged.Subscribe(_ => done());
            m_merge.updateCards.Execute(plan);
        });
        Assert.Equal((plan.roadMap.Count, null), (m_merge.autoMergeRewards.Count, m_merge.cardsAutoUpdateData.CurrentValue));

        m_merge.selectCardToUpdate.Execute(m_merge.allCardsToMerge.First(c => c.m_cardModel.level < 5).m_id);
        m_session.WaitFor(done =>
        {
            m_merge.onCardsMergeError.Subscribe(_ => done());
            m_merge.updateCards.Execute(plan);
        });
        Assert.Null(m_merge.cardToUpdate.CurrentValue);
        Assert.Equal("update-collection-items", m_session.ErrorPopups[^1]?.method);
    }

    [Fact]
    public void A_collections_reward_is_claimed_once()
    {
        var (id, collection) = m_items.collections.First(c => c.Value.unclaimedLevelRewards is { Count: > 0 });
        var claim = new ClaimCollectionRewardData { m_collectionId = id, m_level = collection.unclaimedLevelRewards![0] };
        CollectionLevelRewardData? reward = null;
        m_session.WaitFor(done =>
        {
            m_items.onSuccessCollectionRewardClaimed.Subscribe(r =>
            {
                reward = r;
                done();
            });
            m_items.collectCollectionReward.Execute(claim);
        });
        Assert.Equal((id, claim.m_level), (reward!.collectionId, reward.level));
        Assert.DoesNotContain(claim.m_level, m_items.collections[id].unclaimedLevelRewards ?? []);
        m_session.WaitFor(done =>
        {
            m_items.onErrorCollectionRewardClaimed.Subscribe(_ => done());
            m_items.collectCollectionReward.Execute(claim);
        });
        Assert.Equal(["collection " + id, $"collection_reward {id}_{claim.m_level}"], m_session.Reports);
        Assert.Single(m_session.ErrorPopups);
    }

    [Theory]
    [InlineData(null, "", 1)]
    [InlineData(2, "", 3)]
    [InlineData(5, "", 5)]
    [InlineData(3, "2 3", 2)]
    public void A_collection_shows_the_level_that_matters_next(int? level, string unclaimed, int shown)
    {
        var collection = new CollectionModel { level = level, unclaimedLevelRewards = [.. unclaimed.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)] };
        Assert.Equal(shown, collection.GetLevelToShow());
        Assert.Equal(level >= 3 && !unclaimed.Contains('3'), collection.IsRewardClaimed(3));
    }

    [Theory]
    [InlineData("A,A", false)]
    [InlineData("A B,A", true)]
    [InlineData("A,A,B C", false)]
    [InlineData("A,A B,B C", true)]
    public void Every_slot_needs_a_card_of_its_own(string pools, bool isEnough) =>
        Assert.Equal(isEnough, MergeCardViewHelper.CheckCardsSets([.. pools.Split(',').Select(pool => pool.Split(' '))]));

    [Theory]
    [InlineData("any same", "rare 2", "rare 2", true)]
    [InlineData("any same", "rare 2", "rare 3", false)]
    [InlineData("any samePlus", "rare 2", "rare 3", true)]
    [InlineData("any samePlus samePlus", "rare 2", "epic 2", true)]
    [InlineData("any samePlus samePlus", "rare 2", "common 2", false)]
    [InlineData("any samePlus samePlus", "rare 2", "unheard-of 2", false)]
    [InlineData("same same", "rare 2", "rare 2", false)]
    [InlineData("sameCollection same", "rare 2", "rare 2", true)]
    [InlineData("whatever same", "rare 2", "rare 2", false)]
    public void A_slot_takes_what_its_rule_names(string rule, string recipient, string donor, bool isFitting)
    {
        var words = rule.Split(' ');
        var condition = new CardMergeCondition { type = words[0], level = words[1], rarity = words.ElementAtOrDefault(2) ?? "" };
        var collection = new CollectionConfig { itemIds = ["card__a", "card__b"] };
        Assert.Equal(isFitting, MergeCardViewHelper.CanBeUsed(Card("card__a", recipient), Card("card__b", donor), condition, collection));
        Assert.False(MergeCardViewHelper.CanBeUsed(Card("card__a", recipient), Card("card__b", donor), null, collection));
    }

    private static FullCardItemData Card(string kind, string text) => new()
    {
        m_modelData = new ItemModel { cId = kind, level = int.Parse(text.Split(' ')[1]) },
        m_configData = new() { @params = new() { rarity = text.Split(' ')[0] } },
    };
}
