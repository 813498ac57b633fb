/*
 * Shows the token balance with its approximate USDT value, switches content by registration and
 * wallet status, and opens the web market. A click on the market button stores the time and asks
 * the ProfileViewModel for an authorization code. Success and error both end in OpenLink, which
 * builds the address with GetLink and hands it to OpenWithDelay. The balance and status
 * subscriptions are made once in OnWake, while the answers about the code are heard only between
 * OnEnable and OnDisable.
 */
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>The player's tokens and what they are worth, and the way to the market on the web, where the player is signed in already.</summary>
public sealed class MarketScreenView : Component
{
    [Authored(Meaning = "Of the balance")] private string m_counterFormat = "G";
    [Authored(Meaning = "From this value on the next format holds")] private float m_largeUsdt = 0.1f;
    [Authored] private string m_largeValueFormat = "F2";
    [Authored] private string m_smallValueFormat = "F5";
    [Authored] private string m_usdtLocale = "ui_usdtLabel";
    [Authored] private string m_approximateChar = "≈";
    [Authored(Meaning = "Milliseconds that pass at least between the click and the browser")] private int m_marketDelayMs = 100;
    [Authored] private Label m_avTokenCounter = null!;
    [Authored] private Label m_converterText = null!;
    [Authored] private List<SceneObject> m_registeredContent = [];
    [Authored] private List<SceneObject> m_notRegisteredContent = [];
    [Authored] private List<SceneObject> m_connectedWalletContent = [];
    [Authored] private List<SceneObject> m_notConnectedWalletContent = [];
    [Authored] private Button m_openAvMarketButton = null!;
    [Authored] private Button m_registerButton = null!;

    private static CurrenciesViewModel m_currencies => ServiceLocator.Get<CurrenciesViewModel>();
    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();

    private GameSettingsConfig? m_settings;
    private CompositeDisposable? m_answers;
    /// <summary>
    /// Real time in seconds of the latest click on the market button; OpenWithDelay measures from
    /// it.
    /// </summary>
    private double m_linkClickTime;

    protected override void OnWake()
    {
        m_settings = ServiceLocator.Get<IConfigService>().GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS);
        Hold(m_currencies.fiatAvmtCurrency.Subscribe(OnFiatAvmtChanged));
        // Every status but NOT_REGISTERED counts as registered, whereas the wallet below counts
        // only when it is CONNECTED.
        Hold(m_profile.registrationStatus.Subscribe(status => Switch(m_registeredContent, m_notRegisteredContent,
            status != RegistrationStatus.NOT_REGISTERED)));
        Hold(m_profile.walletStatus.Subscribe(status => Switch(m_connectedWalletContent, m_notConnectedWalletContent,
            status == WalletConnectedStatus.CONNECTED)));
        m_openAvMarketButton.Clicked.Add(OpenPortalMarketUrl);
        m_registerButton.Clicked.Add(RegistrationDoor.Open);
    }

    protected override void OnEnable()
    {
        m_answers =
        [
            m_profile.onCreateAuthorizationCodeSuccess.Subscribe(OpenLink),
            m_profile.onCreateAuthorizationCodeError.Subscribe(_ => OpenLink(null)),
        ];
        // The exchange rate isn't subscribed to, so showing the screen again computes the value
        // with the present rate even if the balance is unchanged.
        OnFiatAvmtChanged(m_currencies.fiatAvmtCurrency.CurrentValue);
    }

    protected override void OnDisable() => m_answers?.Dispose();

    private void OnFiatAvmtChanged(FiatCurrencyModel? tokens)
    {
        var amount = tokens?.amount ?? 0;
        var usdt = m_currencies.avmtUsdtExchangeRate.Value * amount;
        // With the default formats a value of 0.1 gives "0.10" and 0.05 gives "0.05000", so small
        // holdings don't shrink to zero.
        var format = usdt >= (decimal)m_largeUsdt ? m_largeValueFormat : m_smallValueFormat;
        m_avTokenCounter.Text = amount.ToString(m_counterFormat, CultureInfo.InvariantCulture);
        var unit = ServiceLocator.Get<ILocalizationService>().GetStringById(m_usdtLocale);
        m_converterText.Text = $"{m_approximateChar} {usdt.ToString(format, CultureInfo.InvariantCulture)} {unit}";
    }

    private static void Switch(List<SceneObject> whenSo, List<SceneObject> otherwise, bool isSo)
    {
        whenSo.ForEach(thing => thing.SetActive(isSo));
        otherwise.ForEach(thing => thing.SetActive(!isSo));
    }

    private void OpenPortalMarketUrl()
    {
        m_linkClickTime = Time.RealNow;
        m_profile.createAuthorizationCode.Execute();
    }

    private void OpenLink(string? code)
    {
        // Without game settings there is no address, and nothing is opened.
        if (m_settings == null) return;
        OpenWithDelay(GetLink(m_settings, code)).Forget(this);
    }

    private static string GetLink(GameSettingsConfig settings, string? code)
    {
        // Without a code or a template for it, the plain address is the answer.
        if (string.IsNullOrEmpty(code) || string.IsNullOrEmpty(settings.marketAuthLink)) return settings.marketLink;
        try
        {
            // Escaping keeps characters such as & or + inside the code from changing the address.
            // A template with a wrong placeholder, such as {1}, throws here and falls back to the
            // plain address.
            return string.Format(settings.marketAuthLink, Uri.EscapeDataString(code));
        }
        catch (FormatException)
        {
            return settings.marketLink;
        }
    }

    private async Task OpenWithDelay(string link)
    {
        // Waits the full delay, not the rest of it: with 100 ms, an answer after 30 ms opens the
        // page at about 130 ms, and one after 150 ms opens it at once.
        if ((Time.RealNow - m_linkClickTime) * 1000 < m_marketDelayMs) await Wait.RealSeconds(m_marketDelayMs / 1000f, this);
        await WebPage.Open(link);
    }
}
