/*
 * Shows the icon of a collection's reward with the highest key. It loads once on waking and again
 * whenever the configs are updated, so configs that arrive late still reach the image.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MetaBanner;

/// <summary>The best that a collection has to give.</summary>
public sealed class MetaBannerCollectionRewardImage : Component
{
    [Authored] private Image m_rawImage = null!;
    [Authored] private string m_collectionId = "";

    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    protected override void OnWake()
    {
        Hold(m_configService.onConfigsUpdated.Subscribe(_ => LoadImage()));
        LoadImage();
    }

    private void LoadImage()
    {
        // The pattern rejects a missing config and an empty reward list alike, so MaxBy below has
        // at least one entry.
        if (m_configService.FindCollectionUi(m_collectionId) is { rewards.Count: > 0 } config)
        {
            // With rewards under the keys 1, 5 and 10, the icon of 10 is taken.
            AddressableImageLoader.LoadSprite(config.rewards.MaxBy(r => r.Key).Value.iconAsset, m_rawImage,
                ServiceLocator.Get<IFetchService>()).Forget(this);
            return;
        }
        LogService.LogError("Cant find collection ui config with id " + m_collectionId, nameof(MetaBannerCollectionRewardImage));
        m_rawImage.Object.SetActive(false);
    }
}
