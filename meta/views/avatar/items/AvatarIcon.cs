/*
 * Loads an item's settings and sets a flat picture coloured for its two tint slots. Each slot
 * takes either the item's own icon look or the colour and metallic value of the material chosen
 * for it.
 */
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The flat picture of a piece, in its own colours or in those that the player chose.</summary>
public sealed class AvatarIcon : Component
{
    [Authored] private Image m_image = null!;

    /// <summary>What the last Init found.</summary>
    public ItemObject? itemObject { get; private set; }

    public Picture? picture => m_image.Sprite?.Picture;

    /// <param name="itemMaterials">Tint slot to material; none for an item as it comes.</param>
    public async Task<bool> Init(
        AvatarItemUIConfig item, List<MaterialConfig> materials, List<ColorConfig> colors, IFetchService fetchService,
            Dictionary<int, string>? itemMaterials)
    {
        itemObject = await ItemObject.GetSettings(item.settings, fetchService);
        // On false the image still holds its former sprite, while itemObject is already null.
        if (itemObject is not { } found) return false;
        m_image.Sprite = found.GetPicture(GetLook(1, found.object3dTier1Settings), GetLook(2, found.object3dTier2Settings));
        return true;

        IconColorSettings GetLook(int slot, ObjectColorSettings settings)
        {
            // Comparing with true covers both a missing dictionary and a slot without an entry.
            // With only slot 2 in the dictionary, slot 1 keeps the item's own look.
            if (itemMaterials?.TryGetValue(slot, out var id) != true || id == AvatarConstants.DEFAULT_MATERIAL) return settings.forIcon;
            var material = materials.Find(m => m.id == id);
            if (material == null) LogService.LogError("Cannot find material config with id " + id, nameof(AvatarIcon));
            // A material that isn't found normally leads to no colour either, so both errors are
            // logged and the item's own look is used.
            if (colors.Find(c => c.id == material?.baseColor)?.rgba is { } rgba) return new IconColorSettings(rgba.GetColor(), material!.iMetallic);
            LogService.LogError($"Cannot find color config with id {material?.baseColor} for material {id}", nameof(AvatarIcon));
            return settings.forIcon;
        }
    }
}
