using System.Globalization;
using Ambervale.AdNetworkSDK;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Didn't make it: leave, try again, or stand up where one fell.</summary>
public sealed class DeathPanel : BaseResultPanel
{
    [Authored] private Button m_leaveButton = null!;
    [Authored] private Button m_retryButton = null!;
    [Authored] private Label? m_retryButtonText;
    [Authored] private Label? m_retryPriceText;
    [Authored] private Label? m_energyAmountText;
    [Authored] private Button m_resurrectButton = null!;
    [Authored] private Label? m_resurrectButtonText;
    [Authored] private Label? m_resurrectAmountText;
    [Authored(Meaning = "What to do better against the one who struck last, or what he has won all the same")] private Label? m_adviceText;
    [Authored(Meaning = "Says that his death has cost him a club")] private SceneObject? m_lostClub;
    [Authored(Meaning = "Says that going home costs him a wound")] private SceneObject? m_wound;
    [Authored(Meaning = "Over what he found")] private Label? m_foundTitle;
    [Authored(Meaning = "Over what was in crates")] private Label? m_insideTitle;

    private string m_lastAttacker = "";
    private bool m_hadClub;

    [Dependency] private IRestartLevelMediator restartLevelMediator { get; set; } = null!;
    [Dependency] private LocationPayout payout { get; set; } = null!;
    [Dependency] private IAdsProvider adsProvider { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;

    protected override void OnOpening()
    {
        base.OnOpening();
        serverApi.UpdateEnergy();
        serverApi.UpdateResurrections();
        gameState.readOnlyPlayerProfile.ProfileUpdated += RefreshButtons;
        RefreshButtons();
        var isLost = payout.Decide(WayOut.HOME).finds == Finds.LOST;
        m_foundTitle?.Key = isLost ? "death_found" : "result_found";
        m_insideTitle?.Key = isLost ? "death_chests" : "result_chests";
        var word = gameState.readOnlyVisit.stage switch
        {
            VisitStage.WON => "death_won",
            VisitStage.BEATEN => "death_beaten",
            _ => "fell_" + m_lastAttacker,
        };
        m_adviceText?.Words = new LocalizedString(LocalizationExtensions.UI_TABLE, word) { Otherwise = "" };
        m_lostClub?.SetActive(m_hadClub);
        m_wound?.SetActive(m_leaveButton.Object.ActiveSelf && payout.Decide(WayOut.HOME).isWounded);
        ShowLocationReward().Forget(this);
        ShowContainerReward().Forget(this);
    }

    protected override void OnClosed() => gameState.readOnlyPlayerProfile.ProfileUpdated -= RefreshButtons;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_leaveButton.Clicked.Add(restartLevelMediator.Leave);
        m_retryButton.Clicked.Add(restartLevelMediator.RestartCurrentLocation);
        m_resurrectButton.Clicked.Add(() => Resurrect().Forget(this));
        gameState.readOnlyPlayerState.DamageReceived += NoteBlow;
    }

    protected override void OnDestroy()
    {
        gameState.readOnlyPlayerProfile.ProfileUpdated -= RefreshButtons;
        gameState.readOnlyPlayerState.DamageReceived -= NoteBlow;
    }

    /// <summary>The last one counts. When this window opens, his club is gone already.</summary>
    private void NoteBlow(AttackInfo attack)
    {
        m_lastAttacker = attack.attacker?.attributes.characterId ?? "Blast";
        m_hadClub = gameState.readOnlyEquipment.cells.Any(c => c.item?.IsBreakableWeapon() == true);
    }

    private void RefreshButtons()
    {
        var profile = gameState.readOnlyPlayerProfile;
        var price = currentLocation.energyConsumption.GetValueOrDefault(currentDifficult);
        var canPay = profile.energy >= price;
        var canRestart = restartLevelMediator.canRestart;
        m_retryButton.Interactable = canPay && canRestart;
        // At home, and on the road there, both would lead to the same place.
        var isStart = gameState.currentLocationId == LocationUtils.GetStartLocationId(gameState.currentTutorialStep);
        m_leaveButton.Object.SetActive(!isStart);
        var isFirstRoad = gameState.currentLocationId == LocationUtils.TUTORIAL_LOCATION_ID;
        m_retryButtonText?.Words = new LocalizedString(LocalizationExtensions.UI_TABLE,
            isFirstRoad ? "death_restart" : canRestart ? "death_retry" : "death_tomorrow");
        m_retryPriceText?.Text = price.ToString(CultureInfo.InvariantCulture);
        m_energyAmountText?.Text = profile.energy.ToString(CultureInfo.InvariantCulture);
        m_energyAmountText?.Color = canPay ? Color.White : new Color(1, 0, 0);

        var isBoss = currentLocation.locationType == LocationType.BOSS;
        var left = (isBoss ? profile.readonlyBossResurrection : profile.readonlyDefaultResurrections).availableCount;
        var max = isBoss ? gameSettings.maxBossResurrections : gameSettings.maxDefaultResurrections;
        m_resurrectButton.Interactable = !gameState.wasResurrection && left > 0;
        // Whoever sees that some are left must learn why he can't have one.
        m_resurrectButtonText?.Words = new LocalizedString(LocalizationExtensions.UI_TABLE,
            gameState.wasResurrection ? "death_resurrected" : "death_resurrect");
        m_resurrectAmountText?.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{max}");
    }

    private async Task Resurrect()
    {
        analyticEventSender.AdDisplayStarted("death_resurrect", AdType.REWARDED);
        if (await adsProvider.ShowRewarded()) restartLevelMediator.Resurrect();
    }
}
