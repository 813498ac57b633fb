/*
 * Draws an avatar item in a reward cell, with the frame taken from the reward's own rarity and the
 * picture put together by an AvatarIcon among its children.
 */
using Ambervale.Lodestar.MVVM.Views.Avatar;
using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

public sealed class AvatarItemRewardBehaviour : BaseRewardItemBehaviour
{
    protected override bool SetupFrame(RewardEntity reward) => ShowRarity(reward, GetRarity(reward));

    protected override async Task<bool> SetupImage(RewardEntity reward)
    {
        var item = configService.FindAvatarItemUi(reward.id);
        if (item == null) return Fail("Cannot find avatar item ui config with id " + reward.id);
        // Without an AvatarIcon the result is false and nothing is logged here; missing material
        // or colour configs become empty lists.
        return GetComponentInChildren<AvatarIcon>(includeInactive: true) is { } icon && await icon.Init(
            item,
            configService.GetConfig<List<MaterialConfig>>(ConfigsNames.MATERIALS) ?? [],
            configService.GetConfig<List<ColorConfig>>(ConfigsNames.COLORS) ?? [],
            fetchService,
            reward.itemModel?.materials);
    }
}
