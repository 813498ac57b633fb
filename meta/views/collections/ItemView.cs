/*
 * Draws one card at one level, in colour or in greyscale, and opens its close view on a tap. Init
 * with a card id looks up three configs, and only when all are found does it fill the cell and
 * keep the card's config in m_cardUIConfig. That field then tells the other methods whether the
 * cell holds a card: IsReady, ShowCard and OpenCard take null for an empty cell. The Init without
 * parameters and a failed lookup both leave it null and hide the content.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>A card of a collection at one of its levels, whether the player has it or not. A tap shows it closely.</summary>
public sealed class ItemView : Component, ICardCell
{
    [Authored] private AddressableIconView m_preview = null!;
    [Authored(Meaning = "Shown of cards that the player lacks")] private AddressableIconView m_grayscalePreview = null!;
    [Authored(Meaning = "Takes the colour of the rarity")] private Image m_frame = null!;
    [Authored] private SceneObject m_levelMark = null!;
    [Authored] private Label m_levelText = null!;
    [Authored] private Label m_countText = null!;
    [Authored] private SceneObject m_notAvailableBanner = null!;
    [Authored] private Button m_button = null!;
    [Authored] private UiGroup m_group = null!;
    [Authored(Meaning = "The player hasn't looked at the card yet")] private IndicatorView m_indicator = null!;

    private CardUIConfig? m_cardUIConfig;
    private string? m_collectionId;
    private int m_itemLevel;

    private static IConfigService Configs => ServiceLocator.Get<IConfigService>();

    private static IFetchService Fetcher => ServiceLocator.Get<IFetchService>();

    private static ItemsViewModel Items => ServiceLocator.Get<ItemsViewModel>();

    /// <param name="cardId">A kind of card.</param>
    /// <param name="collectionId">None where nothing is new.</param>
    public void Init(string cardId, int? level, bool isOwned, string? collectionId = null)
    {
        // Cleared first, so that a failed lookup leaves a reused cell empty and not tied to its
        // former card.
        m_cardUIConfig = null;
        Object.Name = cardId;
        var (ui, card) = (Configs.FindCardUi(cardId), Configs.FindCard(cardId));
        var rarity = Configs.FindRarity(card?.@params?.rarity);
        // All three are needed. The message names the first that is missing, in the order card UI,
        // card, rarity.
        if (ui == null || card == null || rarity == null)
        {
            LogService.LogError(
                ui == null ? "Cant find card ui config with id " + cardId
                : card == null ? "Cant find card config with id " + cardId
                : "Cant find card rarity with id " + card.@params?.rarity, nameof(ItemView));
            HideAllContent();
            return;
        }
        m_cardUIConfig = ui;
        m_itemLevel = level ?? 1;
        (isOwned ? m_preview : m_grayscalePreview).Init(ui.assetThumbnailLong, Fetcher);
        // Just one of the two previews was initialised above, so the other has to be hidden or a
        // reused cell could show its former picture.
        m_preview.Object.SetActive(isOwned);
        m_grayscalePreview.Object.SetActive(!isOwned);
        m_frame.Color = rarity.frameUiColor?.GetColor() ?? m_frame.Color;
        m_levelText.Text = m_itemLevel.ToString();
        // Copies count at exactly this level: two at level 2 and one at level 3 give "×2" in a
        // cell for level 2.
        var count = Items.items.Values.Count(item => item.cId == cardId && item.level == m_itemLevel);
        m_countText.Text = "×" + count;
        SetAvailableStatus(isOwned);
        // A card counts for its collection even when all of them went into others.
        SetShowCountStatus(isOwned && count > 0);
        // Undoes the zero alpha that an earlier empty state may have left.
        m_group.Alpha = 1;
        m_collectionId = collectionId;
        m_indicator.Object.SetActive(collectionId != null);
        // The path is made of collection, level and card, the same three parts that OpenCard
        // passes when it turns the badge off, so both must change together.
        if (collectionId != null) m_indicator.Init([collectionId, m_itemLevel.ToString(), cardId]);
    }

    /// <summary>A place without a card.</summary>
    public void Init()
    {
        m_cardUIConfig = null;
        HideAllContent();
    }

    /// <summary>
    /// An empty cell has nothing to load and is ready at once. Both previews use the same
    /// thumbnail, so one question covers an owned and a lacking card.
    /// </summary>
    public bool IsReady() => m_cardUIConfig == null || AddressableImageLoader.IsResourceReady(m_cardUIConfig.assetThumbnailLong, Fetcher);

    public void ShowCard(float opacity)
    {
        // An empty cell keeps its zero alpha, whatever opacity is asked for.
        if (m_cardUIConfig != null) m_group.Alpha = opacity;
    }

    public void SetShowCountStatus(bool isShown) => m_countText.Object.SetActive(isShown);

    public void SetButtonActiveStatus(bool isActive) => m_button.Interactable = isActive;

    protected override void OnWake() => m_button.Clicked.Add(() => OpenCard().Forget(this));

    protected override void OnDisable()
    {
        m_preview.ClearTexture();
        m_grayscalePreview.ClearTexture();
    }

    /// <summary>
    /// A card that the player lacks can't be tapped. SetButtonActiveStatus is public, so a caller
    /// may change that after Init.
    /// </summary>
    private void SetAvailableStatus(bool isOwned)
    {
        m_notAvailableBanner.SetActive(!isOwned);
        m_frame.Object.SetActive(isOwned);
        m_levelMark.SetActive(isOwned);
        SetButtonActiveStatus(isOwned);
    }

    /// <summary>
    /// Hides through the group's alpha and leaves the object active; the button goes off too, so
    /// that an unseen cell takes no taps.
    /// </summary>
    private void HideAllContent()
    {
        m_group.Alpha = 0;
        SetButtonActiveStatus(false);
    }

    private async Task OpenCard()
    {
        if (m_cardUIConfig is not { } card) return;
        // The type is the part of the id before the first underscore: "red_07" gives "red", and an
        // id without an underscore is taken whole.
        Items.selectItem.Execute(new ItemModel { cId = card.id, type = card.id.Split('_')[0], level = m_itemLevel });
        if (m_collectionId != null)
            CollectionBadges.TurnOff(IndicatorNodesEnum.COLLECTION_CARD_ITEMS.GetStringPath(), m_collectionId, m_itemLevel.ToString(), card.id);
        // The frame belongs to the level, not to the card; a level without one opens no screen.
        if (Configs.FindFrame(m_itemLevel) is not { } frame) return;
        // Loaded here, the card is whole as soon as it shows.
        foreach (var address in (string[])[card.assetFront, card.assetBack, frame.assetFrame])
            await AddressablePrefabsLoader.LoadPrefab(address, Fetcher);
        ServiceLocator.Get<IUIService>().Open(Controllers.MENU_CONTROLLER, Windows.COLLECTABLE_ITEM_VIEW_SCREEN);
    }
}
