using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The wardrobe: what the player has, what he wears, and what he wants to make of it.</summary>
public interface IAvatarItemsHandler
{
    /// <summary>The item to be upgraded or minted; empty when none was chosen.</summary>
    ReadOnlyReactiveProperty<string> sourceItemForUpgrade { get; }

    /// <summary>What is worn, already before the server agrees.</summary>
    IReadOnlyReactiveDictionary<BodyPart, string?> selectedItems { get; }

    IReadOnlyReactiveCollection<AvatarItemFullData> avatarItems { get; }

    /// <summary>What may be chosen automatically to be used up.</summary>
    IReadOnlyReactiveCollection<string> availableRaritiesForAutoUpdate { get; }

    Command<AvatarSelectItemData> selectItemCommand { get; }

    Command<AvatarFavoriteItemData> setItemFavoriteStatusCommand { get; }

    /// <summary>Choosing the same item again drops it.</summary>
    Command<string> selectItemAsSourceForUpgradeCommand { get; }

    Command<string> selectItemAsDonorForUpgradeCommand { get; }

    Command<List<string>> selectItemsAsDonorForUpgradeCommand { get; }

    Command clearDonorItemsCommand { get; }

    Command<int> donorItemsCountChangedCommand { get; }

    Command<List<string>> selectRaritiesForAutoUpdateCommand { get; }

    /// <summary>Heard by the upgrade screen, which knows what fits.</summary>
    Command autoFillDonorItemsCommand { get; }

    Command confirmUpgradeItemCommand { get; }

    Command<AvatarMintData> confirmMintNftCommand { get; }

    Command<string> sourceItemSuccessfullyUpgradeCommand { get; }

    Command sourceItemUpgradeFailedCommand { get; }

    /// <summary>The list or any mark of its items changed.</summary>
    Command onAvatarItemsChangedCommand { get; }

    /// <summary>In the order in which they were chosen.</summary>
    ReactiveCollection<string> donorItemsForUpgrade { get; }

    /// <summary>The item to which the tutorial points.</summary>
    ReactiveProperty<AvatarItemSetupData?> nextTutorItemToChoose { get; }

    Command<List<string>> markItemsAsViewedCommand { get; }
}
