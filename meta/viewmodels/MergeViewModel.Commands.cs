using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the server does: it proposes merges, and carries them out.</summary>
public sealed partial class MergeViewModel
{
    private readonly ReactiveProperty<AutoUpgradeRoadMapResponse?> m_cardsAutoUpdateData = new(null);
    private readonly ReactiveCollection<ItemModel> m_autoMergeRewards = [];

    /// <summary>The server's latest proposal, until it or another was carried out.</summary>
    public ReadOnlyReactiveProperty<AutoUpgradeRoadMapResponse?> cardsAutoUpdateData => m_cardsAutoUpdateData;

    /// <summary>The cards that rose last, as they are now.</summary>
    public IReadOnlyReactiveCollection<ItemModel> autoMergeRewards => m_autoMergeRewards;

    public Command requestAutoUpdateData { get; } = new();

    /// <summary>Takes what is to rise, and what is given up for it.</summary>
    public Command<AutoUpgradeRoadMapResponse> updateCards { get; } = new();

    public Command<List<RewardEntity>> onCardsMerged { get; } = new();

    public Command onCardsMergeError { get; } = new();

    public Command onRequestAutoUpdateDataError { get; } = new();

    private void RequestAutoUpdateAction() => m_commandHandler.HandleCommand(m_commandFactory.CreateCollectionAutoUpgradeRoadMapCommand(), answer =>
    {
        if (answer.Succeeded("Can`t auto merge, because of error: ", out AutoUpgradeRoadMapCommand? command, out var message))
            m_cardsAutoUpdateData.Value = command.response.Clone();
        else Fail(command, message, onRequestAutoUpdateDataError);
    });

    private void UpdateCardsAction(AutoUpgradeRoadMapResponse plan)
    {
        // By the time of the answer the model has forgotten the cards that were given up.
        var donors = new Dictionary<string, ItemModel>();
        foreach (var key in plan.roadMap.Values.SelectMany(keys => keys))
        {
            if (model.items.TryGetValue(key, out var item)) donors[key] = new ItemModel { cId = item.cId, type = item.type, level = item.level };
        }
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateUpdateCollectionItemsCommand(plan),
            answer => OnUpdateCollectionItemsCommandHandled(answer, donors));
    }

    private void OnUpdateCollectionItemsCommandHandled(BaseMetaCommand answer, Dictionary<string, ItemModel> donors)
    {
        if (!answer.Succeeded("Can`t merge, because of error: ", out UpdateCollectionItemsCommand? command, out var message))
        {
            Fail(command, message, onCardsMergeError);
            return;
        }
        var (roadMap, rewards) = (command.request.data.roadMap, command.response.rewardEntities);
        foreach (var (key, used) in roadMap) ReportUpgrade(key, used, donors);
        m_analyticsService.ResourceAdded(rewards, "card_reward", NameSource(roadMap));
        m_cardsAutoUpdateData.Value = null;
        selectCardToUpdate.Execute(null);
        // None are chosen now, so this forgets the cards that are gone. Whoever left the hub before the answer comes back by the screen with them.
        confirmCardsToUse.Execute();
        m_autoMergeRewards.Clear();
        m_autoMergeRewards.AddRange([.. (command.modelUpdates?.items?.map ?? []).Values.OfType<ItemModel>()]);
        onCardsMerged.Execute(rewards);
    }

    private void ReportUpgrade(string key, List<string> used, Dictionary<string, ItemModel> donors)
    {
        var problem = "Can`t send " + key + " roadmap to analytics, because ";
        if (used.Count != 2) Refuse(problem + "u need only 2 donor cards");
        else if (!donors.TryGetValue(used[0], out var first)) Refuse(problem + "cant find model of 1 donor cards");
        else if (!donors.TryGetValue(used[1], out var second)) Refuse(problem + "cant find model of 2 donor cards");
        else m_analyticsService.CardUpgraded(key, first.cId, first.level, second.cId, second.level);
    }

    private string NameSource(Dictionary<string, List<string>> roadMap)
    {
        if (roadMap.Count != 1) return "auto_merge";
        var card = model.items.GetValueOrDefault(roadMap.Keys.First());
        return $"{card?.cId}_{card?.level}";
    }

    private void Fail(BaseMetaCommand? command, string message, Command failed)
    {
        Refuse(message);
        ClearAction();
        failed.Execute();
        m_errorHandlingService.ShowErrorCommandPopup(command);
    }
}
