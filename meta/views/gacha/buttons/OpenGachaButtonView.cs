/*
 * Opens chests that cost a currency, and draws their price, its colour, the tooltip and the
 * currency's icon. GetPrice is the one source for both the text and the check in
 * IsEnoughMoneyForOpen, so the two agree. Changes of chest, tickets, currencies, tutorial and
 * configs each start RedrawPrice, which runs straight through until it waits for the icon. Several
 * of these runs can therefore overlap, and each checks after its wait whether its chest is still
 * current.
 */
using System.Globalization;
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews.OpenGachaButtons;

/// <summary>Opens chests for their currency, and says what that costs.</summary>
public sealed class OpenGachaButtonView : BaseOpenGachaButton
{
    private const string LOG_SENDER = nameof(OpenGachaButtonView);

    [Authored] private Label m_openPriceText = null!;
    [Authored] private Color m_enoughMoneyTextColor = Theme.OnAccent;
    [Authored] private Color m_notEnoughMoneyTextColor = Theme.Bad;
    [Authored(Meaning = "Kinds of chests that it can open")] private List<GachaType> m_availableGachaTypes = [];
    [Authored(Meaning = "Explains why it can't be pressed; shown while the player has too little")] private SceneObject? m_tooltipButton;
    [Authored] private Image m_openButtonImage = null!;
    [Authored] private Sprite? m_regularTicketsIcon;
    [Authored] private Sprite? m_rareTicketsIcon;
    [Authored] private Sprite? m_epicTicketsIcon;

    private static ISpriteLoaderService m_spriteLoaderService => ServiceLocator.Get<ISpriteLoaderService>();

    protected override void OnWake()
    {
        base.OnWake();
        RedrawOn(gachaViewModel.currentGacha);
        RedrawOn(currenciesViewModel.ticketsCurrency.Skip(1));
        // Currencies known by now skip their first value, since OnEnable draws that state. One
        // that is added later redraws with its first value too, because it can change what the
        // player can afford.
        foreach (var currency in currenciesViewModel.currencies.Values) RedrawOn(currency.Skip(1));
        Hold(currenciesViewModel.currencies.ObserveAdd().Subscribe(added => RedrawOn(added.Value)));
    }

    protected override void Redraw() => RedrawPrice().Forget(this);

    protected override bool IsEnoughMoneyForOpen()
    {
        // Other kinds leave before the price is looked up, so they don't log a missing one.
        if (!m_availableGachaTypes.Contains(gachaType)) return false;
        // An exact balance is enough: with a price of 50, an amount of 50 passes and 49 does not.
        if (GetPrice() is { } price) return currenciesViewModel.GetCurrencyAmountById(price.CurrencyId) >= price.Amount;
        LogService.LogError($"Cant calculate amount for {openAmount} gacha {gacha?.m_id}!", LOG_SENDER);
        return false;
    }

    private async Task RedrawPrice()
    {
        // For a kind that it can't open, the button keeps its last look.
        if (!m_availableGachaTypes.Contains(gachaType)) return;
        if (GetPrice() is not { } price)
        {
            LogService.LogError($"gachaConfig with id={gacha?.m_id} not found!", LOG_SENDER);
            return;
        }
        button.Interactable = CanBeOpened();
        var isEnough = IsEnoughMoneyForOpen();
        m_tooltipButton?.SetActive(!isEnough);
        m_openPriceText.Color = isEnough ? m_enoughMoneyTextColor : m_notEnoughMoneyTextColor;
        m_openPriceText.Text = price.Amount.ToString(CultureInfo.InvariantCulture);
        // The chest is kept beside the task, because gacha reads the current one anew each time
        // and may give another after the wait.
        var (shown, picture) = (gacha, GetCurrencySprite());
        // An image without a picture is a white square, and the one of an event comes from the net.
        m_openButtonImage.Enabled = picture.IsCompleted;
        var sprite = await picture;
        // A late picture for a former chest is dropped, or it would cover what a newer redraw has
        // set.
        if (shown != gacha) return;
        m_openButtonImage.Sprite = sprite;
        m_openButtonImage.Enabled = sprite != null;
    }

    /// <summary>
    /// The configured amount is for one chest: 5 with an openAmount of 10 gives 50. Null when there
    /// is no current chest or it has no opening config.
    /// </summary>
    private (string CurrencyId, int Amount)? GetPrice() =>
        gacha?.m_config?.opening is { } opening ? (opening.currencyId, opening.amount * openAmount) : null;

    /// <summary>
    /// Kinds not listed give null, which leaves the image disabled.
    /// </summary>
    private async Task<Sprite?> GetCurrencySprite() => gachaType switch
    {
        GachaType.REGULAR or GachaType.AVATAR_REGULAR => m_regularTicketsIcon,
        GachaType.RARE => m_rareTicketsIcon,
        GachaType.EPIC => m_epicTicketsIcon,
        GachaType.EVENT => await GetEventCurrencySprite(),
        _ => null,
    };

    private async Task<Sprite?> GetEventCurrencySprite()
    {
        var id = configService.FindEventOfGacha(gacha?.m_id)?.id;
        if (configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi.Find(e => e.id == id) is not { } ui)
        {
            LogService.LogError("Cant find eventUI with id " + id, LOG_SENDER);
            return null;
        }
        ui.currencyIcon?.usedByHost = true;
        return await CdnSpriteLoader.LoadSprite(ui.currencyIcon, m_spriteLoaderService);
    }
}
