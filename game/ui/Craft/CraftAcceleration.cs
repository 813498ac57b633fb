using Ambervale.AdNetworkSDK;
using System.Globalization;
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
    private readonly TimeExtensions.TimeLocalizationCache m_timeCache = new();

    [Authored(Meaning = "Seconds between two changes of the text")] private float m_updateThreshold = 1;
    [Authored] private Button? m_adButton;
    [Authored] private RichTextLocalization? m_adText;
    [Authored] private Label? m_adCount;
    [Authored] private SceneObject? m_adTimerIcon;
    [Authored(Meaning = "Used up, and available")] private List<Color> m_adButtonColors = [];
    [Authored] private Button? m_buyButton;
    [Authored] private CurrencyView? m_buyPrice;

    private bool m_requiredUpdate;
    private float m_updateTimeRemaining;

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
        m_adButton?.Clicked.Add(() => WatchAd().Forget(this));
        m_buyButton?.Clicked.Add(Buy);
    }

    protected override void OnEnable()
    {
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
        m_updateTimeRemaining -= Time.UnscaledDelta;
        if (m_updateTimeRemaining > 0) return;
        m_updateTimeRemaining = m_updateThreshold;
        ShowPrice();
        if (!m_requiredUpdate) return;
        var left = gameState.readOnlyPlayerProfile.prevAdAccelerationTime.AddSeconds(gameSettings.craftAdLimitRefreshTime) - timeProvider.utcTime;
        if (left > TimeSpan.Zero) m_adText?.SetManualText(left.FormatTimeLocalized(m_timeCache).ToString());
        else Refresh();
    }

    private void OnRecipeSelected(CraftRecipeConfig? recipe) => Refresh();

    private void Refresh()
    {
        m_adButton?.Object.SetActive(false);
        if (activeCraftMachineProvider.activeCraftMachine is not { isInProgress: true } machine || machine.recipe != activeCraftMachineProvider.selectedRecipe) return;
        ShowPrice();
        serverApi.UpdateAdAcceleration();
        var (limit, left) = (gameSettings.craftAdAccelerationLimit, gameSettings.craftAdAccelerationLimit - gameState.readOnlyPlayerProfile.craftAdAccelerationCount);
        m_adButton?.Object.SetActive(true);
        m_adCount?.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{limit}");
        m_requiredUpdate = left < 1;
        if (m_adButtonColors.Count == 2) m_adButton?.GetComponent<Image>()?.Color = m_adButtonColors[m_requiredUpdate ? 0 : 1];
        m_adTimerIcon?.SetActive(m_requiredUpdate);
        m_adButton?.Interactable = !m_requiredUpdate;
        if (!m_requiredUpdate) m_adText?.StringReference = LocalizationExtensions.CreateStringUI("craft_acceleration", gameSettings.craftAdAccelerationTimeInMin);
    }

    private void ShowPrice()
    {
        if (activeCraftMachineProvider.activeCraftMachine is not { isInProgress: true } machine) return;
        if (currencyConfigs.GetConfig(gameSettings.craftAccelerationCurrency) is { } currency) m_buyPrice?.Init(currency.icon, gameMath.GetTotalCraftAccelerationPrice(machine));
    }

    private async Task WatchAd()
    {
        analyticEventSender.AdDisplayStarted("craft_acceleration", AdType.REWARDED);
        if (await adsProvider.ShowRewarded() && activeCraftMachineProvider.activeCraftMachine is { } machine) serverApi.AccelerateCraftByAd(machine);
    }
}

/// <summary>The resources in the bag that speed up every craft.</summary>
public sealed class CraftBonusItemsWidget : KeelBehaviour
{
    [Authored(Meaning = "Also shows what there is none of")] private bool m_displayNone;
    [Authored] private CraftBonusItemView? m_template;

    private readonly Dictionary<ItemConfig, CraftBonusItemView> m_views = [];

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ICraftBonusesProvider craftBonusesProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    protected override void OnCreated()
    {
        if (m_template == null) return;
        m_template.Object.SetActive(false);
        foreach (var id in craftBonusesProvider.GetMainResources().Keys)
        {
            if (itemConfigs.GetConfig(id) is { } item) m_views[item] = m_template.Object.Clone(m_template.Transform.Parent).GetComponent<CraftBonusItemView>()!;
        }
        craftBonusesProvider.StateUpdated += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => craftBonusesProvider.StateUpdated -= Refresh;

    private void Refresh()
    {
        foreach (var (item, view) in m_views)
        {
            var count = gameState.readOnlyInventory.GetItem(item.id)?.count ?? 0;
            view.Object.SetActive(count > 0 || m_displayNone);
            if (count > 0 || m_displayNone) view.Init(item.icon, count);
        }
    }
}

public sealed class CraftBonusItemView : Component
{
    [Authored] private AsyncImage? m_icon;
    [Authored] private Label? m_count;

    public void Init(string icon, int count)
    {
        m_icon?.SetSpriteAsync(icon).Forget(this);
        m_count?.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
