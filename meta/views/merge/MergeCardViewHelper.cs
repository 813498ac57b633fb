/*
 * Holds the merge state of one card and works it out from the configs, the other cards and the
 * current selection. TryFillConfigs has to succeed before anything else, as the statuses, the
 * sorting and the filter read the configs it stores. UpdateStatus then sets the flags and
 * m_status: with no card chosen, or this one, the card is judged as one that can rise, otherwise
 * as a donor for the first empty slot. Helpers sort by CompareTo, which gives the grid its order.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>What merging means for one of the player's cards: whether it can rise, and what it can be given up for.</summary>
public sealed partial class MergeCardViewHelper(
    string id, ItemModel cardModel, CollectionSettingsConfig mergeSettings, MergeViewModel mergeViewModel,
        IConfigService configService) : IComparable<MergeCardViewHelper>
{
    public readonly ReactiveProperty<MergeCardView.CardStatus> m_status = new(MergeCardView.CardStatus.NONE);
    public readonly string m_id = id;
    public readonly ItemModel m_cardModel = cardModel;
    public CollectionConfig m_collectionConfig = null!;
    public CardUIConfig m_cardUIConfig = null!;
    public CardItemConfig m_cardItemConfig = null!;

    /// <summary>The cards that the merge tutorial points at.</summary>
    public bool isFirstToUpdate;
    public bool isFirstToUse;
    public bool isSecondToUse;

    /// <summary>
    /// The list passed to the last UpdateStatus, from which CanBeUpdated takes donors; until then
    /// it is empty and finds none.
    /// </summary>
    private IReadOnlyList<MergeCardViewHelper> m_cardsCopy = [];
    private bool m_canBeUsedInAutoMergeByServerRules;

    public bool canBeUpdatedByAutoMerge { get; private set; }

    public bool canBeUpdatedByMerge { get; private set; }

    private int Weight => WeightOf(m_cardItemConfig.@params?.rarity);

    /// <summary>False when the configs don't know the card well enough for merging.</summary>
    public bool TryFillConfigs()
    {
        // The fields are set together, once all three configs are found, so a failure leaves them
        // as they were.
        var cId = m_cardModel.cId;
        if (configService.FindCard(cId) is not { } card) return false;
        if (configService.FindCardUi(cId) is not { } cardUi) return false;
        if (configService.FindCollectionOfCard(cId) is not { } collection) return false;
        (m_cardItemConfig, m_cardUIConfig, m_collectionConfig) = (card, cardUi, collection);
        // Without auto-merge rules each card is allowed. With them, either an excluded rarity or
        // an excluded level is enough to rule the card out; a card without a level is judged by
        // rarity alone.
        m_canBeUsedInAutoMergeByServerRules = mergeSettings.autoMerge is not { } rules
            || !rules.excludeRarities.Contains(card.@params?.rarity ?? "")
                && !(m_cardModel.level is { } level && rules.excludeLevels.Contains(level));
        return true;
    }

    /// <summary>The status against the selection of the moment.</summary>
    public Task UpdateStatus(IReadOnlyList<MergeCardViewHelper> cards)
    {
        // Stored before the status is worked out, because both branches look for donors in it.
        m_cardsCopy = cards;
        var target = mergeViewModel.cardToUpdate.CurrentValue;
        if (target == null || target.m_id == m_id) UpdateStatusAsUpgradable(target != null);
        else UpdateStatusAsUsable(target);
        return Task.CompletedTask;
    }

    public FullCardItemData GetFullCardData() => new() { m_id = m_id, m_modelData = m_cardModel, m_configData = m_cardItemConfig };

    public bool IsIncludeInFilter(string filterId) => filterId == CollectionConstants.ALL_FILTER_ID || m_collectionConfig.id == filterId;

    /// <summary>The best cards come first.</summary>
    public int CompareTo(MergeCardViewHelper? other)
    {
        // The operands are swapped to sort downwards: level 5 comes before level 3, and a missing
        // level counts as 1. Equal levels go by the weight of the rarity, then by the card's kind.
        if (other == null) return -1;
        var order = (other.m_cardModel.level ?? 1).CompareTo(m_cardModel.level ?? 1);
        if (order == 0) order = other.Weight.CompareTo(Weight);
        return order != 0 ? order : string.Compare(other.m_cardModel.cId, m_cardModel.cId, StringComparison.CurrentCulture);
    }

    private void UpdateStatusAsUpgradable(bool isSelected)
    {
        // The flags come before the status, so that whoever reacts to m_status reads fresh ones.
        UpdateFlags();
        m_status.Value = isSelected ? MergeCardView.CardStatus.SELECTED_FOR_UPDATE
            : canBeUpdatedByMerge ? MergeCardView.CardStatus.READY_FOR_SELECT_TO_UPDATE
            : MergeCardView.CardStatus.NONE;
    }

    private void UpdateStatusAsUsable(FullCardItemData target)
    {
        UpdateFlags();
        // Looked up first, since a card already in a slot keeps its mark whatever the next empty
        // slot asks for. Once no slot is empty the condition is null, CanBeUsed gives false and
        // the remaining cards are locked.
        var isUsed = mergeViewModel.cardsToUse.Values.Any(card => card?.m_id == m_id);
        m_status.Value = isUsed ? MergeCardView.CardStatus.SELECTED_FOR_USE
            : CanBeUsed(target, GetFullCardData(), mergeViewModel.FindFirstEmptySlot()?.Condition,
                m_collectionConfig) ? MergeCardView.CardStatus.READY_FOR_SELECT_TO_USE
            : MergeCardView.CardStatus.LOCKED;
    }

    private void UpdateFlags()
    {
        canBeUpdatedByMerge = CanBeUpdated();
        canBeUpdatedByAutoMerge = canBeUpdatedByMerge && m_canBeUsedInAutoMergeByServerRules;
    }
}
