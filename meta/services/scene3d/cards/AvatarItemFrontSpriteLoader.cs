/*
 * Finds and shows the front picture for an item that is a potion or a piece for the avatar.
 * BaseCardController calls Load through ICardPicture once the front is placed; Load returns at
 * once and the sprite appears when loading ends.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Shows the picture of a piece for the avatar in the piece's own colours, or that of a tool box.</summary>
public sealed class AvatarItemFrontSpriteLoader : Component, ICardPicture
{
    private const string LOG_PREFIX = nameof(AvatarItemFrontSpriteLoader);

    [Authored] private SpriteRenderer m_spriteRenderer = null!;

    public void Load(ItemModel item) => LoadAsync(item).Forget(this);

    private async Task LoadAsync(ItemModel item)
    {
        var (configs, fetchService) = (ServiceLocator.Get<IConfigService>(), ServiceLocator.Get<IFetchService>());
        // Potions are tried first and have a ready icon; a piece goes through its ItemObject. An
        // item that is neither gives null, and the renderer keeps the sprite it had.
        var picture = configs.FindPotion(item.cId) is { } potion
            ? await AddressableLoader.Load<Sprite>(potion.icon, fetchService, LOG_PREFIX)
            : configs.FindAvatarItemUi(item.cId) is { } piece
                ? await LoadPiece(piece.settings, fetchService)
                : null;
        // The card may have been cleared during the load, so the renderer is checked before it is
        // touched.
        if (picture != null && m_spriteRenderer.IsAlive()) m_spriteRenderer.Sprite = picture;
    }

    private static async Task<Sprite?> LoadPiece(string settings, IFetchService fetchService)
    {
        if (await ItemObject.GetSettings(settings, fetchService) is not { } found)
        {
            LogService.LogError("Cant load SO " + settings, LOG_PREFIX);
            return null;
        }
        // The picture is asked for with the icon settings of both tiers, which is how it comes in
        // the piece's own colours.
        var picture = found.GetPicture(found.object3dTier1Settings.forIcon, found.object3dTier2Settings.forIcon);
        if (picture == null) LogService.LogError($"Dont have texture on {settings} for {found.key}", LOG_PREFIX);
        return picture;
    }
}
