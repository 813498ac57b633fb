using System.Globalization;
using Ambervale.AdNetworkSDK;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.Shop;
using AV.Q4.Client.Core.UI.Shop;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Shortens the running craft, for a film watched or for money.</summary>
public sealed class CraftAcceleration : KeelBehaviour
{
    // These buttons appear where the one was that starts a craft. Whoever presses that twice doesn't mean to pay.
    private const double DEAF_SECONDS = 0.6;

    [Authored] private Button? m_adButton;
    [Authored] private RichTextLocalization? m_adText;
    [Authored] private Label? m_adCount;
    [Authored] private SceneObject? m_adTimerIcon;
    [Authored(Meaning = "Used up, and available")] private List<Color> m_adButtonColors = [];
    [Authored] private Button? m_buyButton;
    [Authored] private CurrencyView? m_buyPrice;

    private Countdown? m_adWait;
    private Countdown? m_craftWait;
    private double m_shownAt;

    private bool isMeant => Time.RealNow - m_shownAt >= DEAF_SECONDS;

    [Dependency] private IPurchasingProvider purchasingProvider { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IGameMath gameMath { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IAdsProvider adsProvider { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;

    [AuthoredAction]
    public void Buy()
    {
        if (activeCraftMachineProvider.activeCraftMachine is { } machine) purchasingProvider.BuyCraftAcceleration(machine);
    }

    protected override void OnCreated()
    {
        m_adWait = new Countdown(timeProvider, left => m_adText?.SetManualText(left.FormatWait()), Refresh);
        // The price falls with the time that it saves.
        m_craftWait = new Countdown(timeProvider, _ => ShowPrice(), ShowPrice);
        m_adButton?.Clicked.Add(() =>
        {
            if (isMeant) WatchAd().Forget(this);
        });
        m_buyButton?.Clicked.Add(() =>
        {
            if (isMeant) Buy();
        });
    }

    protected override void OnEnable()
    {
        m_shownAt = Time.RealNow;
        activeCraftMachineProvider.CraftStarted += Refresh;
        activeCraftMachineProvider.CraftFinished += Refresh;
        activeCraftMachineProvider.CraftMachineStateUpdated += Refresh;
        activeCraftMachineProvider.RecipeSelected += OnRecipeSelected;
        Refresh();
    }

    protected override void OnDisable()
    {
        activeCraftMachineProvider.CraftStarted -= Refresh;
        activeCraftMachineProvider.CraftFinished -= Refresh;
        activeCraftMachineProvider.CraftMachineStateUpdated -= Refresh;
        activeCraftMachineProvider.RecipeSelected -= OnRecipeSelected;
    }

    protected override void OnUpdate()
    {
        m_adWait?.Update();
        m_craftWait?.Update();
    }

    private void OnRecipeSelected(CraftRecipeConfig? recipe) => Refresh();

    private void Refresh()
    {
        m_adButton?.Object.SetActive(false);
        m_adWait?.Stop();
        m_craftWait?.Stop();
        if (activeCraftMachineProvider.activeCraftMachine is not { isInProgress: true } machine
            || machine.recipe != activeCraftMachineProvider.selectedRecipe)
            return;
        m_craftWait?.Start(machine.totalFinishTime);
        serverApi.UpdateAdAcceleration();
        var limit = gameSettings.craftAdAccelerationLimit;
        var left = limit - gameState.readOnlyPlayerProfile.craftAdAccelerationCount;
        m_adButton?.Object.SetActive(true);
        m_adCount?.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{limit}");
        var isUsedUp = left < 1;
        if (m_adButtonColors.Count == 2) m_adButton?.GetComponent<Image>()?.Color = m_adButtonColors[isUsedUp ? 0 : 1];
        m_adTimerIcon?.SetActive(isUsedUp);
        m_adButton?.Interactable = !isUsedUp;
        if (isUsedUp) m_adWait?.Start(gameState.readOnlyPlayerProfile.prevAdAccelerationTime.AddSeconds(gameSettings.craftAdLimitRefreshTime));
        else m_adText?.StringReference = LocalizationExtensions.CreateStringUI("craft_acceleration", gameSettings.craftAdAccelerationTimeInMin);
    }

    private void ShowPrice()
    {
        if (activeCraftMachineProvider.activeCraftMachine is not { isInProgress: true } machine) return;
        if (currencyConfigs.GetConfig(gameSettings.craftAccelerationCurrency) is { } currency)
        {
            m_buyPrice?.Init(currency.icon, gameMath.GetTotalCraftAccelerationPrice(machine));
        }
    }

    private async Task WatchAd()
    {
        analyticEventSender.AdDisplayStarted("craft_acceleration", AdType.REWARDED);
        if (await adsProvider.ShowRewarded() && activeCraftMachineProvider.activeCraftMachine is { } machine) serverApi.AccelerateCraftByAd(machine);
    }
}
