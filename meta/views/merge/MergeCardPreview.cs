/*
 * Shows one card by its id, with frame, level and an optional glow. Init first clears the old
 * card, then looks up the item, its configs and its rarity colour, and starts a small or large
 * load that reveals the picture when done. m_path ties these together: it names the picture wanted
 * now, and each load compares its own path with it before showing anything. OnDisable drops the
 * sprites, so Init has to be called again after the object was disabled.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>The picture of a card that the player owns, wherever cards are merged: small, or large with the frame of its level.</summary>
public sealed class MergeCardPreview : Component
{
    private const string LOG_SENDER = nameof(MergeCardPreview);

    [Authored] private Image m_picture = null!;
    [Authored(Meaning = "Round small pictures")] private Image m_defaultFrame = null!;
    [Authored(Meaning = "Round large pictures; each level has its own")] private Image m_levelFrame = null!;
    [Authored(Meaning = "A card that is yet to come shines")] private Image m_blur = null!;
    [Authored] private SceneObject m_levelHolder = null!;
    [Authored] private Label m_levelText = null!;

    /// <summary>
    /// Empty means that no picture is awaited: no card was given, or its lookup failed.
    /// </summary>
    private string m_path = "";
    private bool m_isSmall;

    private static IFetchService Fetcher => ServiceLocator.Get<IFetchService>();

    /// <param name="level">The level to show it at; none for the one it has.</param>
    /// <param name="isBlurred">For cards as they will be.</param>
    public void Init(string id, bool isSmall, int? level = null, bool isBlurred = false)
    {
        Clear();
        // Before the lookups, so a card that can't be found leaves an empty but active place.
        Object.SetActive(true);
        var configs = ServiceLocator.Get<IConfigService>();
        if (!ServiceLocator.Get<ItemsViewModel>().items.TryGetValue(id, out var item))
        {
            LogService.LogError($"Cannot find card with id {id} in model items", LOG_SENDER);
            return;
        }
        var (card, ui) = (configs.FindCard(item.cId), configs.FindCardUi(item.cId));
        if (card == null || ui == null)
        {
            LogService.LogError($"Cannot find card with cid in card {(card == null ? "item" : "ui")} config {item.cId}", LOG_SENDER);
            return;
        }
        if (configs.FindRarity(card.@params?.rarity)?.frameUiColor is not { } color)
        {
            LogService.LogError("Cannot find rarity config with current card rarity " + card.@params?.rarity, LOG_SENDER);
            return;
        }
        m_isSmall = isSmall;
        m_path = isSmall ? ui.assetThumbnailSquad : ui.assetThumbnailOpening;
        if (isSmall) LoadSmall(m_path).Forget(this);
        else LoadLarge(m_path, configs.FindFrame(level ?? 1)?.mergeFrame).Forget(this);
        m_defaultFrame.Object.SetActive(isSmall);
        m_defaultFrame.Color = m_levelFrame.Color = color.GetColor();
        // Only the hue follows the rarity; the glow keeps the opacity it already has.
        m_blur.Color = color.GetColor().WithAlpha(m_blur.Color.A);
        m_blur.Object.SetActive(isBlurred);
        m_levelHolder.SetActive(true);
        m_levelText.Text = (level ?? item.level ?? 1).ToString();
    }

    /// <summary>No card.</summary>
    /// <param name="hideWhole">Not even its place.</param>
    public void Init(bool hideWhole)
    {
        Clear();
        Object.SetActive(!hideWhole);
    }

    /// <summary>
    /// No awaited picture counts as ready, or a caller would wait forever for an empty place. The
    /// type must match the load: a sprite for small pictures, a prefab for large ones.
    /// </summary>
    public bool IsPreviewReady() => m_path == "" || Fetcher.IsResourceReady(m_path, m_isSmall ? typeof(Sprite) : typeof(SceneObject));

    protected override void OnDisable() => m_picture.Sprite = m_levelFrame.Sprite = null;

    private void Clear()
    {
        // This also makes loads still under way fail their comparison, so they can't reveal a card
        // that was replaced or removed.
        m_path = "";
        m_picture.Sprite = null;
        foreach (var part in (SceneObject[])[m_picture.Object, m_defaultFrame.Object, m_levelFrame.Object, m_blur.Object, m_levelHolder])
            part.SetActive(false);
    }

    private async Task LoadSmall(string path)
    {
        // The picture is revealed only if the load succeeded and its path is still the wanted one.
        if (await AddressableImageLoader.LoadSprite(path, m_picture, Fetcher) && path == m_path) m_picture.Object.SetActive(true);
    }

    private async Task LoadLarge(string path, string? frame)
    {
        // The frame is awaited first, so that picture and frame appear together at the end.
        if (frame != null) await AddressableImageLoader.LoadSprite(frame, m_levelFrame, Fetcher);
        var card = await AddressablePrefabsLoader.LoadPrefab(path, Fetcher);
        // Another Init may have run during either wait, hence the check after both.
        if (card == null || path != m_path) return;
        // The prefab is not placed in the scene; it only lends the sprite of the first renderer
        // found, inactive children included. Without one the picture stays hidden.
        m_picture.Sprite = card.GetComponentInChildren<SpriteRenderer>(true)?.Sprite;
        m_picture.Object.SetActive(m_picture.Sprite != null);
        m_levelFrame.Object.SetActive(m_levelFrame.Sprite != null);
    }
}
