/*
 * Offers another try after a defeat, or the way home. OnOpening compares the player's energy and
 * materials with the price of a restart and sets texts, price and buttons once for this opening.
 * Both buttons pass the work to a mediator and close the window.
 */
using System.Globalization;
using AV.Q4.Client.Core.UI.Shop;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Nothing is left of what the player defended.</summary>
public sealed class HordeDefeatPanel : TweenedWindow
{
    [Authored] private Button m_restartButton = null!;
    [Authored] private Label? m_restartText;
    [Authored(Meaning = "For those who can pay another try, but have had enough")] private Button? m_leaveButton;
    [Authored(Meaning = "Shown only to who can pay it")] private List<SceneObject> m_price = [];
    [Authored] private Label? m_priceText;
    [Authored] private SceneObject? m_missing;
    [Authored(Meaning = "What the cover at the gun takes, which has to be built again")] private CurrencyView? m_materialPrice;

    [Dependency] private IRestartLevelMediator restartLevelMediator { get; set; } = null!;
    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnOpening()
    {
        // Comes before the comparison, because the energy is read just once for each opening.
        serverApi.UpdateEnergy();
        // Without enough energy for another try, the button leads home.
        var canPay = gameState.readOnlyPlayerProfile.energy >= restartLevelMediator.restartPrice;
        // Having exactly the price is enough: at a price of 5, energy 5 can pay and 4 can't. The
        // same answer decides the text, the leave button and the price.
        m_restartText?.Key = canPay ? "horde_restart" : "death_leave";
        m_leaveButton?.Object.SetActive(canPay);
        foreach (var part in m_price) part.SetActive(canPay);
        m_priceText?.Text = restartLevelMediator.restartPrice.ToString(CultureInfo.InvariantCulture);
        var materials = restartLevelMediator.FindMaterials(gameState.currentLocationId).ToList();
        m_materialPrice?.Object.SetActive(canPay && materials.Count > 0);
        // Only the first material is drawn, and only if its item is known; the check below goes
        // through the whole list.
        if (materials is [{ item: { } item } material, ..]) m_materialPrice?.Init(item.icon, material.count);
        // Materials matter only to those who have the energy. If 10 are needed and 7 are there,
        // the sign appears and the button is locked; with too little energy it stays usable, since
        // there is no leave button then.
        var isMissing = canPay && materials.Exists(m => gameState.GetAvailableItemsCount(m.id) < m.count);
        m_missing?.SetActive(isMissing);
        m_restartButton.Interactable = !isMissing;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_restartButton?.Clicked.Add(Restart);
        m_leaveButton?.Clicked.Add(GoHome);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_restartButton?.Clicked.Remove(Restart);
        m_leaveButton?.Clicked.Remove(GoHome);
    }

    private void Restart()
    {
        restartLevelMediator.RestartCurrentLocation();
        CloseNow();
    }

    private void GoHome()
    {
        // The journey isn't waited for, so the window closes right away, whatever comes of it.
        travelMediator.TryTravelToLocationAsync(LocationUtils.HOME_LOCATION_ID, StartPosMarker.MAIN, WayOut.HOME).Forget(this);
        CloseNow();
    }
}
