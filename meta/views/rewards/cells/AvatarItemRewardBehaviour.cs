using Ambervale.Lodestar.Services.Content;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

/// <summary>The picture of something that the avatar wears, in the item's own colours.</summary>
public interface IAvatarIcon
{
    /// <param name="itemMaterials">Tint slot to material; none for an item as it comes.</param>
    Task<bool> Init(
        AvatarItemUIConfig item, List<MaterialConfig> materials, List<ColorConfig> colors, IFetchService fetchService,
        Dictionary<int, string>? itemMaterials);
}

public sealed class AvatarItemRewardBehaviour : BaseRewardItemBehaviour
{
    protected override bool SetupFrame(RewardEntity reward) => ShowRarity(reward, GetRarity(reward));

    protected override async Task<bool> SetupImage(RewardEntity reward)
    {
        var item = configService.GetConfig<List<AvatarItemUIConfig>>(ConfigsNames.AVATAR_ITEMS_UI_CONFIGURATION)?.Find(i => i.key == reward.id);
        if (item == null) return Fail("Cannot find avatar item ui config with id " + reward.id);
        return GetComponentInChildren<IAvatarIcon>(includeInactive: true) is { } icon && await icon.Init(
            item,
            configService.GetConfig<List<MaterialConfig>>(ConfigsNames.MATERIALS) ?? [],
            configService.GetConfig<List<ColorConfig>>(ConfigsNames.COLORS) ?? [],
            fetchService,
            reward.itemModel?.materials);
    }
}
