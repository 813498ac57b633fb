/*
 * Draws an experience potion, whose UI config gives both the rarity for the frame and the icon.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

/// <summary>A bottle of experience for the avatar's things.</summary>
public sealed class ExpPotRewardItemBehaviour : BaseRewardItemBehaviour
{
    [Authored] private AddressableIconView m_previewImage = null!;

    protected override bool SetupFrame(RewardEntity reward) =>
        FindPot(reward) is { } pot ? ShowRarity(reward, pot.rarity) : Fail($"Cannot find expPot with id {reward.id} in {ConfigsNames.EXP_POT_UI}");

    /// <summary>
    /// Returns false without logging, because Init calls SetupFrame first and that has already
    /// reported the missing potion.
    /// </summary>
    protected override Task<bool> SetupImage(RewardEntity reward) =>
        FindPot(reward) is { } pot ? m_previewImage.InitAsync(pot.icon, fetchService) : Task.FromResult(false);

    private ExpPotUIConfig? FindPot(RewardEntity reward) =>
        configService.FindPotion(reward.id);
}
