/*
 * Opens one of the hub's popups with made-up content when a script names its kind. The kind is a
 * key into a table of actions, and each action executes a command with fixed data. HubVerbs
 * registers the entry point as the verb "popup", so a new kind needs only a new entry in the
 * table.
 */
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>Popups of the hub that come up only now and then in play.</summary>
internal static class HubPopups
{
    /// <summary>
    /// The entries differ in shape on purpose of display: 12345 beside 1.5, energy without an id,
    /// and one card with an item model whose nft list is empty while the other has no model.
    /// </summary>
    private static readonly RewardEntity[] s_rewards =
    [
        new() { type = "currency", id = "tickets", amount = 12345 },
        new() { type = "currency", id = "epicTickets", amount = 3 },
        new() { type = "fiatCurrency", id = "AVMT", amount = 1.5m },
        new() { type = "energy", amount = 20 },
        new() { type = "experience", id = "experience", amount = 150 },
        new() { type = "expPot", id = "expPot__medium", amount = 2 },
        new() { type = "item", id = "card__gate_seven", amount = 1 },
        new() { type = "item", id = "card__heart_of_stone", amount = 1, itemModel = new ItemModel { nft = [] } },
        new() { type = "item", id = "avatarAppearance__hair_cap", amount = 1 },
    ];

    /// <summary>
    /// Nothing runs or is looked up until an entry is invoked. Collecting and confirming only write
    /// to the log, and the doubled collect does nothing, so no reward is granted here.
    /// </summary>
    private static readonly Dictionary<string, Action<PopupViewModel>> s_popups = new()
    {
        ["rewards"] = popups => popups.showRewardPopupCommand.Execute(new RewardPopupData
        {
            m_rewardEntities = [.. s_rewards],
            m_onCollectButtonAction = () => EngineLog.Info("Collected"),
            m_onX2CollectButtonAction = () => { },
            m_adPlacementId = AdConstants.X2_LEVEL_REWARD_AD_TYPE,
        }),
        ["multiplier"] = popups => popups.showClickerBuffAdsRewardPopupCommand.Execute(ClickerBuffMultiplier.X4),
        ["notice"] = _ => ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.SUCCESS_REPORT_SEND),
        ["code"] = popups => popups.showSpecialItemReceivedPopup.Execute("cert__bread"),
        ["error"] = popups => popups.showErrorPopupCommand.Execute(ErrorType.CONNECTION_PROBLEMS),
        ["question"] = popups => popups.showConfirmActionPopupCommand.Execute(
            new ConfirmActionPopupData("ui_inbox_confirmDelete_header", "ui_inbox_confirmDelete_text", () => EngineLog.Info("Confirmed"), null)),
        ["leave"] = popups => popups.showExitPopupCommand.Execute(),
        ["busy"] = popups => popups.showBlockingWindowCommand.Execute(false),
    };

    /// <summary>popup KIND: opens it in the running hub.</summary>
    public static IEnumerable<bool> Open(ScriptLine line)
    {
        // Checked before the hub's service is asked for, so a mistyped kind fails with the list of
        // valid ones.
        if (!s_popups.TryGetValue(line.Value(0), out var open)) throw new ScriptFailure("there are only " + string.Join(", ", s_popups.Keys));
        // Fetched anew on each call rather than kept. "notice" ignores it and finds its own view
        // model.
        open(ServiceLocator.Get<PopupViewModel>());
        // The yield makes this an iterator: nothing above runs, or fails, until the runner takes
        // the first step.
        yield return true;
    }
}
