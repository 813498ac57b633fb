/*
 * Draws a card reward from two configs: the card's own gives the rarity for the frame, the UI one
 * gives the thumbnail. A card missing from either makes Init return false.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

public sealed class CardItemRewardBehaviour : BaseRewardItemBehaviour
{
    [Authored] private AddressableIconView m_previewImage = null!;

    protected override bool SetupFrame(RewardEntity reward)
    {
        var card = configService.FindCard(reward.id);
        // The rarity comes from the card's config, not from the reward's params.
        return card == null ? Fail("Cannot find card with id in card item config " + reward.id) : ShowRarity(reward, card.@params?.rarity ?? "");
    }

    protected override Task<bool> SetupImage(RewardEntity reward)
    {
        var card = configService.FindCardUi(reward.id);
        return card == null
            ? Task.FromResult(Fail("Cannot find card with cid in card ui config " + reward.id))
            : m_previewImage.InitAsync(card.assetThumbnailSquad, fetchService);
    }
}
