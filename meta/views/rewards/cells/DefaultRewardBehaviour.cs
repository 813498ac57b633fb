/*
 * Finds the preview config of a reward by type and id together and loads one of its pictures,
 * chosen by the draw mode set on the cell.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

/// <summary>Which of a preview's pictures a cell shows.</summary>
public enum DefaultDrawMode
{
    ICON_ASSET,
    CURRENCY_ASSET,
    PREVIEW_ASSET,
}

/// <summary>A currency, by the picture that its preview names.</summary>
public sealed class DefaultRewardBehaviour : BaseRewardItemBehaviour
{
    [Authored] private AddressableIconView m_iconImage = null!;
    [Authored] private DefaultDrawMode m_drawMode;

    protected override Task<bool> SetupImage(RewardEntity reward)
    {
        // A missing config list, a missing entry and an entry without a preview all end as null
        // here, and so in the same error.
        var preview = configService.GetConfig<List<PreviewUIConfig>>(ConfigsNames.PREVIEW_UI)
            ?.Find(p => p.type == reward.type && p.id == reward.id)?.preview;
        if (preview == null) return Task.FromResult(Fail($"Cant preview ui config with id {reward.id} and type {reward.type}"));
        // ICON_ASSET has no arm of its own and falls to the last one.
        var picture = m_drawMode switch
        {
            DefaultDrawMode.CURRENCY_ASSET => preview.iconCurrencyAsset,
            DefaultDrawMode.PREVIEW_ASSET => preview.previewAsset,
            _ => preview.iconAsset,
        };
        return m_iconImage.InitAsync(picture, fetchService);
    }
}
