using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>What the levels of a collection bring, and where those rewards lead.</summary>
public static class CollectionPreviews
{
    /// <summary>What a level of the collection brings; without a preview of its own, the collection stands for it.</summary>
    public static RewardPreview GetPreview(this CollectionUiConfig config, int level) => config.rewards.GetValueOrDefault(level) ?? new RewardPreview
    {
        name = config.nameLocaleId,
        description = config.descriptionLocaleId,
        iconAsset = config.assetThumbnailSquadSpriteAsset,
    };

    /// <summary>The window that the reward leads to, or none.</summary>
    public static OpenWindowData? GetWindow(this RewardPreview? preview) =>
        preview?.openWindowData is [> 0 and var controller, > 0 and var window] && Enum.IsDefined((Controllers)controller)
            && Enum.IsDefined((Windows)window)
            ? new OpenWindowData((Windows)window, (Controllers)controller)
            : null;
}
