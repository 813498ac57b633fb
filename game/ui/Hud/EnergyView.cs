using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>How much energy the player has for travelling. Asks for what has been regained meanwhile.</summary>
public sealed class EnergyView : KeelBehaviour
{
    private const float ASK_SECONDS = 5;

    [Authored(Meaning = "The label on its own object if none is named")] private Label? m_energy;
    [Authored(Meaning = "Offers more; may be missing")] private Button? m_addEnergyButton;

    private int m_currentEnergy = -1;
    private float m_timer;

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_energy ??= GetComponent<Label>();
        m_addEnergyButton?.Clicked.Add(OfferEnergy);
    }

    protected override void OnEnable()
    {
        gameState.readOnlyPlayerProfile.ProfileUpdated += Refresh;
        serverApi.UpdateEnergy();
        Refresh();
    }

    protected override void OnDisable() => gameState.readOnlyPlayerProfile.ProfileUpdated -= Refresh;

    protected override void OnUpdate()
    {
        m_timer -= Time.UnscaledDelta;
        if (m_timer > 0) return;
        // Asks more often than energy comes back, since nobody knows when the running step began, and the clock may have jumped.
        m_timer = Math.Min(gameSettings.energyRecoveryRate, ASK_SECONDS);
        serverApi.UpdateEnergy();
    }

    private void OfferEnergy()
    {
        windowManager.FindWindow<PopupEnergyPurchasePanel>().OpenIfClosed();
    }

    private void Refresh()
    {
        var energy = gameState.readOnlyPlayerProfile.energy;
        if (energy == m_currentEnergy) return;
        m_currentEnergy = energy;
        m_energy?.Text = energy.ToString(CultureInfo.InvariantCulture);
    }
}
