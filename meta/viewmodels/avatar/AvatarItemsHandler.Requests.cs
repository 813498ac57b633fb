/*
 * Turns wardrobe commands into server calls and applies the answers to the item list. Send waits
 * until the command handler is free, builds the call and hands it over with a callback. The
 * callback checks Succeeded first, and on failure it logs and leaves the items as they are. On
 * success it changes flags in place or rebuilds the list with UpdateItemsList, and the change is
 * announced through commands. The source, the donors and the selection are shared with the rest of
 * the class.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the server has to agree to.</summary>
public sealed partial class AvatarItemsHandler
{
    private const int MAX_ITEMS_TO_SEND_AS_VIEWED = 100;

    /// <summary>Avatar calls keep others back, so each waits for its turn.</summary>
    private async Task Send<T>(Func<T> make, Action<BaseMetaCommand> callback) where T : BaseMetaCommand
    {
        while (!m_commandHandler.IsAvailable()) await Wait.RealSeconds(0.1);
        // The call is made only now, so whatever is read inside make is the state after the wait
        // and not that of the click. The task ends once HandleCommand returns; the outcome reaches
        // the caller through the callback.
        m_commandHandler.HandleCommand(make(), callback);
    }

    private void SelectItemAction(AvatarSelectItemData data)
    {
        // The pick goes into the local selection at once, so that the slots built from it already
        // hold the new item.
        m_selectedItems[data.m_bodyPart] = data.m_itemId;
        var slots = m_selectedItems.Where(s => s.Key is >= BodyPart.HAIR and <= BodyPart.LEG)
            .Select(s => new AvatarSlotData(s.Value!, s.Key.ConvertToString())).ToList();
        // A copy of the model's selection before the call; the answer compares it with the model
        // to find which parts changed.
        var old = m_model.avatarSelectedItems.ToDictionary(s => s.Key, s => s.Value);
        Send(() => m_commandFactory.CreateSetAvatarSlotsCommand(slots), answer => OnSlotChangeRequestFinished(answer, old)).Forget();
    }

    private void OnSlotChangeRequestFinished(BaseMetaCommand answer, Dictionary<BodyPart, string?> old)
    {
        if (!answer.Succeeded<SetAvatarSlotsCommand>("Can`t change slots, because of error: ", out var command, out var message))
        {
            LogService.LogError(command == null ? "Cant cast to SetAvatarSlotsCommand" : message, LOG_PREFIX);
            return;
        }
        foreach (var (part, id) in m_model.avatarSelectedItems)
        {
            var oldId = old.GetValueOrDefault(part) ?? "";
            // Null and "" both mean an empty slot. If HAIR went from "a" to "b", "a" loses its
            // mark and "b" gets it; if it went from "a" to null, "a" loses its mark and nothing
            // else happens.
            if ((id ?? "") == oldId) continue;
            if (oldId != "")
            {
                if (Find(oldId) is { } before) before.m_isSelected = false;
                else LogService.LogError("Can`t find old item for " + oldId, LOG_PREFIX);
            }
            if (string.IsNullOrEmpty(id)) continue;
            if (Find(id) is { } now)
            {
                now.m_isSelected = true;
                m_analyticsService.AvatarItemEquipped(now);
            }
            else
            {
                LogService.LogError("Can`t find new item for " + id, LOG_PREFIX);
            }
        }
        UpdateSelectedItems();
        onAvatarItemsChangedCommand.Execute();
    }

    private void SetItemFavoriteStatusAction(AvatarFavoriteItemData data)
    {
        var made = m_commandFactory.CreateSetAvatarItemFavoriteStatusCommand(data);
        Send(() => made, answer =>
        {
            if (!answer.Succeeded<SetAvatarItemFavoriteStatusCommand>("Can`t mark item as favorite, because of error: ",
                out var command, out var message))
            {
                LogService.LogError(command == null ? "Cant cast to SetAvatarItemFavoriteStatusCommand" : message, LOG_PREFIX);
                return;
            }
            if (Find(data.m_itemId) is not { } item)
            {
                LogService.LogError("Cant find item with id " + data.m_itemId + " on model", LOG_PREFIX);
                return;
            }
            item.m_itemModel.inFavorites = data.m_isFavorite;
            m_analyticsService.AvatarItemFavorite(item);
            onAvatarItemsChangedCommand.Execute();
        }).Forget();
    }

    private async Task ConfirmUpgradeItemAction()
    {
        List<AvatarItemFullData> donors = [];
        await Send(() =>
        {
            // The full items are kept for the analytics call, which comes after the donor ids are
            // cleared and the list is rebuilt.
            donors = [.. m_avatarItems.Where(i => i.m_isDonor)];
            return m_commandFactory.CreateUpgradeAvatarItemCommand(m_sourceItemForUpgrade.Value, [.. donorItemsForUpgrade]);
        }, answer =>
        {
            if (!answer.Succeeded<UpgradeAvatarItemCommand>("Can`t upgrade item, because of error: ", out var command, out var message))
            {
                LogService.LogError(message, LOG_PREFIX);
                m_errorHandlingService.ShowErrorCommandPopup(command);
                sourceItemUpgradeFailedCommand.Execute();
                return;
            }
            // Must come before UpdateItemsList, which marks as donor every item whose id is still
            // in this collection.
            donorItemsForUpgrade.Clear();
            UpdateItemsList();
            donorItemsCountChangedCommand.Execute(0);
            var source = m_sourceItemForUpgrade.Value;
            sourceItemSuccessfullyUpgradeCommand.Execute(source);
            if (Find(source) is { } upgraded) m_analyticsService.AvatarItemUpgrade(upgraded, donors);
        });
    }

    private async Task MarkItemsAsViewedAction(List<string> ids)
    {
        // 250 ids go out as calls of 100, 100 and 50. An empty list sends nothing but still raises
        // the change command below.
        foreach (var some in ids.Chunk(MAX_ITEMS_TO_SEND_AS_VIEWED))
        {
            await Send(() => m_commandFactory.CreateMarkItemsViewedStatusCommand([.. some]), answer => OnItemsMarked(answer, some));
        }
        await Wait.RealSeconds(0.1);
        onAvatarItemsChangedCommand.Execute();
    }

    private void OnItemsMarked(BaseMetaCommand answer, string[] ids)
    {
        if (!answer.Succeeded<MarkItemsViewedStatusCommand>("Can`t mark items as viewed, because of error: ", out var command, out var message))
        {
            LogService.LogError(message, LOG_PREFIX);
            m_errorHandlingService.ShowErrorCommandPopup(command);
            return;
        }
        foreach (var id in ids)
        {
            if (Find(id) is { } item) item.m_itemModel.isViewed = true;
            else LogService.LogError("Cant find item in items with id " + id, LOG_PREFIX);
        }
    }

    private async Task ConfirmMintNftAction(AvatarMintData data)
    {
        // Read before the wait, so the mint keeps this item even if another source is chosen
        // meanwhile.
        var source = m_sourceItemForUpgrade.Value;
        if (source == "")
        {
            LogService.LogError("Can`t mint NFT without source item", LOG_PREFIX);
            return;
        }
        List<string> before = [];
        await Send(() =>
        {
            // Copied before the call goes out, because GetBuffs reads the rebuilt list once the
            // answer is in.
            before = GetBuffs(source);
            return m_commandFactory.CreateMintNftAvatarItemCommand(source, data.m_image, data.m_materials);
        }, answer =>
        {
            if (!answer.Succeeded<MintNftAvatarItemCommand>("Can`t upgrade item, because of error: ", out var command, out var message))
            {
                LogService.LogError(message, LOG_PREFIX);
                m_errorHandlingService.ShowErrorCommandPopup(command);
                return;
            }
            UpdateItemsList();
            sourceItemSuccessfullyUpgradeCommand.Execute(source);
            m_analyticsService.AvatarNftUpgrade(Find(source), before, GetBuffs(source), [.. data.m_materials.Values]);
        });
    }

    /// <summary>
    /// Gives only the names; an unknown id or an item without buffs gives an empty list.
    /// </summary>
    private List<string> GetBuffs(string id) => [.. Find(id)?.m_itemModel.buffs?.Keys ?? Enumerable.Empty<string>()];
}
