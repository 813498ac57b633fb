/*
 * Keeps the player's choice for a merge: the card to raise, the slots its rules ask for, and the
 * cards put into them. Choosing the card to update opens one empty slot for each condition, and
 * each card to use then goes into an empty slot if it fits the condition there. m_currentSlots and
 * m_cardsToUse share their index, so they are filled and cleared together. Confirming copies the
 * choice into separate properties, which later changes of the slots don't touch. A choice that
 * breaks a rule ends in Refuse and leaves the earlier selection in place.
 */
using Ambervale.Lodestar.MVVM.Views.MergeViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The card to update, and a slot for each card that is given up for it.</summary>
public sealed partial class MergeViewModel
{
    private readonly ReactiveProperty<FullCardItemData?> m_cardToUpdate = new(null);
    private readonly ReactiveCollection<CardMergeCondition> m_currentSlots = [];
    /// <summary>
    /// The key is the index in m_currentSlots. A null value is an open slot that waits for a card,
    /// whereas a missing key means that there is no such slot.
    /// </summary>
    private readonly ReactiveDictionary<int, FullCardItemData?> m_cardsToUse = new();
    private readonly ReactiveProperty<FullCardItemData?> m_confirmedCardToUpdate = new(null);
    private readonly ReactiveCollection<FullCardItemData?> m_confirmedCardsToUse = [];
    /// <summary>
    /// Only replaced by the next confirmed card; clearing the confirmation leaves it as it is.
    /// </summary>
    private readonly ReactiveProperty<FullCardItemData?> m_lastRewardedCard = new(null);
    private readonly ReactiveProperty<string> m_currentCollectionFilter = new(CollectionConstants.ALL_FILTER_ID);

    public ReadOnlyReactiveProperty<FullCardItemData?> cardToUpdate => m_cardToUpdate;

    /// <summary>What each slot asks for.</summary>
    public IReadOnlyReactiveCollection<CardMergeCondition> currentSlots => m_currentSlots;

    /// <summary>Slot to card; none while the slot is empty.</summary>
    public IReadOnlyReactiveDictionary<int, FullCardItemData?> cardsToUse => m_cardsToUse;

    public ReadOnlyReactiveProperty<FullCardItemData?> confirmedCardToUpdate => m_confirmedCardToUpdate;

    public IReadOnlyReactiveCollection<FullCardItemData?> confirmedCardsToUse => m_confirmedCardsToUse;

    /// <summary>The confirmed card as it will be, one level up.</summary>
    public ReadOnlyReactiveProperty<FullCardItemData?> lastRewardedCard => m_lastRewardedCard;

    /// <summary>A collection, or all of them.</summary>
    public ReadOnlyReactiveProperty<string> currentCollectionFilter => m_currentCollectionFilter;

    /// <summary>Takes the card's id; without one nothing is selected any more.</summary>
    public Command<string?> selectCardToUpdate { get; } = new();

    public Command<string> selectCardToUse { get; } = new();

    public Command<string> removeCardToUse { get; } = new();

    public Command<string> changeCurrentFilter { get; } = new();

    public Command clearCommand { get; } = new();

    public Command confirmCardsToUse { get; } = new();

    public Command confirmedCardsChanged { get; } = new();

    /// <summary>
    /// Null if all slots are taken or none are open. With a card in slot 0 and none in slot 1 it
    /// returns 1 and the second condition.
    /// </summary>
    public (int Index, CardMergeCondition? Condition)? FindFirstEmptySlot()
    {
        foreach (var (index, card) in m_cardsToUse)
        {
            if (card == null) return (index, m_currentSlots.ElementAtOrDefault(index));
        }
        return null;
    }

    private void SelectCardToUpdateAction(string? key)
    {
        // Without a key this is the way to drop the whole selection; a finished merge uses it too.
        if (string.IsNullOrEmpty(key))
        {
            ClearAction();
            UpdateCardStatuses().Forget();
            return;
        }
        if (m_cardToUpdate.Value?.m_id == key) Refuse("Cannot select same card");
        else if (!model.items.TryGetValue(key, out var item)) Refuse("Cannot select card, which doesnt belong to player");
        else if (item.level is not { } level) Refuse("Cannot select card, which has no level on model layer " + key);
        else if (level >= CollectionConstants.MAX_COLLECTION_LEVEL) Refuse("Cannot select card, which has max level " + key);
        else ChooseCardToUpdate(key, item, level);
    }

    /// <summary>
    /// All lookups come before ClearSlots, so a card without configs or rules doesn't destroy the
    /// selection made before.
    /// </summary>
    private void ChooseCardToUpdate(string key, ItemModel item, int level)
    {
        if (FindSettings() is not { } settings) return;
        if (FindCard(key, item, "Cannot find card with cid in card item config ") is not { } card) return;
        // The rules are filed under the level to be reached: a card of level 3 needs those for
        // level 4.
        if (FindSlots(settings, card, level + 1) is not { } slots) return;
        ClearSlots();
        for (var i = 0; i < slots.Count; i++)
        {
            // Both collections grow in step. Two conditions give the keys 0 and 1, each without a
            // card.
            m_cardsToUse[i] = null;
            m_currentSlots.Add(slots[i]);
        }
        // Published after the slots are filled, so that its subscribers already find them.
        m_cardToUpdate.Value = card;
        UpdateCardStatuses().Forget();
    }

    /// <summary>
    /// The rules are nested, first by rarity and then by target level; either may be missing, and
    /// each case has its own message.
    /// </summary>
    private static List<CardMergeCondition>? FindSlots(CollectionSettingsConfig settings, FullCardItemData card, int level)
    {
        var rarity = card.m_configData?.@params?.rarity ?? "";
        var id = card.m_modelData?.cId;
        if (!settings.upgradeItemStrategy.TryGetValue(rarity, out var levels))
            Refuse($"Cannot find merge rules for card rarity {rarity}. Card config id: {id}");
        else if (!levels.TryGetValue(level, out var slots)) Refuse($"Cannot find merge rules for card level {level}. Card config id: {id}");
        else return slots;
        return null;
    }

    /// <summary>
    /// Both the card config and its UI config must exist. The result refers to the model's own
    /// item, not to a copy, so changing its level here would change the model.
    /// </summary>
    private FullCardItemData? FindCard(string key, ItemModel item, string missingConfig)
    {
        var config = m_configService.FindCard(item.cId);
        var uiConfig = m_configService.FindCardUi(item.cId);
        if (config == null) Refuse(missingConfig + item.cId);
        else if (uiConfig == null) Refuse("Cannot find card with cid in card ui config " + item.cId);
        else return new FullCardItemData { m_id = key, m_modelData = item, m_configData = config, m_configUiData = uiConfig };
        return null;
    }

    /// <summary>
    /// The checks run from the selection to the model and then to the configs, and the first one
    /// that fails ends the attempt. The slot isn't chosen by the player: the card is measured only
    /// against the condition of the empty slot found here.
    /// </summary>
    private void SelectCardToUseAction(string key)
    {
        if (m_cardToUpdate.Value is not { } target) Refuse("Cannot select card to use without card to update");
        else if (target.m_id == key) Refuse("Cannot select same cards to use and to update");
        else if (m_currentSlots.Count == 0) Refuse("Cant select card because slots data is incorrect");
        else if (FindFirstEmptySlot() is not { } slot) Refuse("Card to use are full");
        else if (!model.items.TryGetValue(key, out var item)) Refuse($"Cannot find card with id {key} on model");
        else if (FindCard(key, item, "Cannot find card in card configs ") is { } donor && slot.Condition != null
            && IsAccepted(target, donor, slot.Condition))
        {
            m_cardsToUse[slot.Index] = donor;
            UpdateCardStatuses().Forget();
        }
    }

    private bool IsAccepted(FullCardItemData target, FullCardItemData donor, CardMergeCondition condition)
    {
        // Both cards were built by FindCard, which always sets the model data.
        var (targetItem, item) = (target.m_modelData!, donor.m_modelData!);
        var collection = m_configService.FindCollectionOfCard(item.cId);
        // Only the same-collection rule needs to know the collection; for the others a missing one
        // is passed on as null.
        if (condition.type == MergeConstants.MERGE_TYPE_SAME_COLLECTION && collection == null)
        {
            Refuse("Cannot find card collection: " + item.cId);
            return false;
        }
        if (MergeCardViewHelper.IsFitting(target, donor, condition, collection)) return true;
        // The decision has been made above; this only words the reason. For MERGE_TYPE_SAME,
        // LEVEL_RULE_SAME_PLUS is shown as >= and any other level rule as ==.
        Refuse(condition.type switch
        {
            MergeConstants.MERGE_TYPE_SAME =>
                $"This card is not the same. Need card with id {targetItem.cId} "
                    + $"and level {(condition.level == MergeConstants.LEVEL_RULE_SAME_PLUS ? ">=" : "==")}, "
                    + $"but was: id: {item.cId}, level: {item.level}",
            MergeConstants.MERGE_TYPE_ANY => $"This card need tj be with {condition.rarity} rarity weigh and {condition.level} level",
            MergeConstants.MERGE_TYPE_SAME_COLLECTION =>
                $"Merge rule need any card with {condition.level} level, same collection and {condition.rarity} rarity",
            _ => "Current rule has incorrect type " + condition.type,
        });
        return false;
    }

    private void RemoveCardToUseAction(string key)
    {
        foreach (var (index, card) in m_cardsToUse)
        {
            if (card?.m_id != key) continue;
            // The slot stays open and the others keep their places: if slot 0 of two is emptied,
            // the card in slot 1 remains there. The return below ends the enumeration right after
            // this write, as going on over a changed dictionary may fail.
            m_cardsToUse[index] = null;
            UpdateCardStatuses().Forget();
            return;
        }
        Refuse("Cant remove not selected card " + key);
    }

    /// <summary>
    /// The filter for all collections needn't be in the config, but the config itself must be there
    /// even for that one.
    /// </summary>
    private void ChangeCurrentFilterAction(string id)
    {
        if (m_configService.GetConfig<List<CollectionConfig>>(ConfigsNames.COLLECTIONS) is not { } collections)
            Refuse("Cannot find collections configs");
        else if (id != CollectionConstants.ALL_FILTER_ID && !collections.Exists(c => c.id == id)) Refuse("Cannot find collection with id " + id);
        else m_currentCollectionFilter.Value = id;
    }

    /// <summary>
    /// Leaves the card statuses alone; SelectCardToUpdateAction refreshes them after calling this.
    /// </summary>
    private void ClearAction()
    {
        ClearSlots();
        m_cardToUpdate.Value = null;
    }

    private void ClearSlots()
    {
        m_currentSlots.Clear();
        m_cardsToUse.Clear();
    }

    private void ConfirmCardsToUseAction()
    {
        // The old confirmation goes first, whatever is selected. Confirming with no card selected
        // is therefore the way to clear it, and confirmedCardsChanged isn't raised then.
        m_confirmedCardsToUse.Clear();
        m_confirmedCardToUpdate.Value = null;
        if (m_cardToUpdate.Value is not { } card) return;
        m_confirmedCardToUpdate.Value = card.Clone();
        // A second copy, because its level is raised: a card confirmed at level 3 appears here at
        // 4. This relies on Clone copying the model data too, as otherwise the confirmed card and
        // the model's item would rise with it.
        var raised = card.Clone();
        raised.m_modelData!.level++;
        m_lastRewardedCard.Value = raised;
        // A snapshot of the slots, in which an empty slot appears as null; nothing here demands
        // that all are filled.
        m_confirmedCardsToUse.AddRange([.. m_cardsToUse.Values]);
        // Comes last, so that listeners find the card, its raised copy and the used cards all in
        // place.
        confirmedCardsChanged.Execute();
    }
}
