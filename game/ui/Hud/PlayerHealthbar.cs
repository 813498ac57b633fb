using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The player's own health, shown by the panels that hold it.</summary>
public sealed class PlayerHealthbar : AnimatedProgressBar
{
    [Authored(Meaning = "The player's name")] private Label? m_title;
    [Authored] private Image? m_healthSlider;
    [Authored(Meaning = "From dying to healthy")] private Gradient? m_gradient;
    [Authored(Meaning = "Take the gradient's colour")] private List<Image> m_gradientImages = [];
    [Authored] private Label? m_healthText;

    private bool m_isBound;

    public event Action? HealthChanged;

    [Dependency] private PlayerCombatCharacter combatCharacter { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public void Show()
    {
        BuildUp();
        Object.SetActive(true);
        m_title?.Words = LocalizationExtensions.PlayerName;
        SetNow(0, combatCharacter.health.maxHealth, combatCharacter.health.health);
        if (!m_isBound)
        {
            m_isBound = true;
            combatCharacter.attack?.ViewDamageReceived += OnViewDamage;
            combatCharacter.health.HealthChanged += OnHealthChanged;
            gameState.readOnlyPlayerState.StateUpdated += OnStateUpdated;
        }
        UpdateHealth();
    }

    public void Hide()
    {
        if (Object.IsAlive()) Object.SetActive(false);
        if (!m_isBound) return;
        m_isBound = false;
        combatCharacter.attack?.ViewDamageReceived -= OnViewDamage;
        combatCharacter.health.HealthChanged -= OnHealthChanged;
        gameState.readOnlyPlayerState.StateUpdated -= OnStateUpdated;
    }

    protected override void Repaint() => m_healthSlider?.FillAmount = m_progress;

    protected override void OnDestroy() => Hide();

    private void OnViewDamage(ICombatCharacter? attacker) => UpdateHealth();

    private void OnHealthChanged(int change) => UpdateHealth();

    private void OnStateUpdated()
    {
        var state = gameState.readOnlyPlayerState;
        SetNow(0, state.maxHealth, state.health);
        // Only this event tells of a new maximum.
        ShowTarget();
    }

    private void UpdateHealth()
    {
        max = combatCharacter.health.maxHealth;
        value = combatCharacter.health.health;
        ShowTarget();
        HealthChanged?.Invoke();
    }

    private void ShowTarget()
    {
        var color = m_gradient?.Evaluate(max > 0 ? value / max : 0) ?? Color.White;
        foreach (var image in m_gradientImages) image.Color = color;
        m_healthText?.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)value}/{(int)max}");
    }
}
