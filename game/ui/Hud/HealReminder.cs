using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>While the player is badly hurt and has something that heals, puts a ring and a name on the button that uses it.</summary>
public sealed class HealReminder : KeelBehaviour
{
    private const float PULSE_SECONDS = 0.8f;

    [Authored(Meaning = "Of the greatest health")] private float m_share = 0.4f;
    [Authored] private SceneObject m_mark = null!;
    [Authored(Meaning = "Breathes")] private UiGroup m_ring = null!;

    private Button? m_button;

    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;

    protected override void OnCreated() => m_button = GetComponent<Button>();

    protected override void OnUpdate()
    {
        var isNeeded = m_button is { Interactable: true } && player is { isInitialized: true, health.isDead: false }
            && player.health.health < m_share * player.health.maxHealth;
        if (m_mark.ActiveSelf != isNeeded) m_mark.SetActive(isNeeded);
        if (isNeeded) m_ring.Alpha = 0.65f + 0.35f * MathF.Sin((float)(Time.RealNow * 2 * Math.PI / PULSE_SECONDS));
    }
}
