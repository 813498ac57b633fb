using Ambervale.Lodestar.MVVM.Views.Engine;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

public sealed class CardItemRewardBehaviour : BaseRewardItemBehaviour
{
    [Authored] private AddressableIconView m_previewImage = null!;

    protected override bool SetupFrame(RewardEntity reward)
    {
        var card = configService.GetConfig<List<CardItemConfig>>(ConfigsNames.CARD_ITEM)?.Find(c => c.id == reward.id);
        return card == null ? Fail("Cannot find card with id in card item config " + reward.id) : ShowRarity(reward, card.@params?.rarity ?? "");
    }

    protected override Task<bool> SetupImage(RewardEntity reward)
    {
        var card = configService.GetConfig<List<CardUIConfig>>(ConfigsNames.CARDS_UI)?.Find(c => c.id == reward.id);
        return card == null
            ? Task.FromResult(Fail("Cannot find card with cid in card ui config " + reward.id))
            : m_previewImage.InitAsync(card.assetThumbnailSquad, fetchService);
    }
}
