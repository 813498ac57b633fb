using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>An enemy's health. Every hit breaks a piece off that is as wide as the damage.</summary>
public sealed class SegmentedHealthbar : KeelBehaviour
{
    [Authored] private Image? m_sliderCurrent;

    private ICombatCharacter? m_character;
    private float m_maxHealth;
    private float m_currentHealth;

    [Dependency] private IUniversalPool<HealthbarSegment> pool { get; set; } = null!;

    public void AttachToCharacter(ICombatCharacter character)
    {
        BuildUp();
        Detach();
        m_character = character;
        m_maxHealth = character.health.maxHealth;
        character.readOnlyCharacterState?.DamageReceived += OnDamageReceived;
        character.attack.ViewDamageReceived += OnViewDamage;
        character.health.HealthChanged += OnHealthChanged;
        Sync();
    }

    public void Detach()
    {
        if (m_character.IsAlive())
        {
            m_character.readOnlyCharacterState?.DamageReceived -= OnDamageReceived;
            m_character.attack.ViewDamageReceived -= OnViewDamage;
            m_character.health.HealthChanged -= OnHealthChanged;
        }
        m_character = null;
    }

    protected override void OnDestroy() => Detach();

    private void OnViewDamage(ICombatCharacter? attacker) => Sync();

    private void OnHealthChanged(int change)
    {
        if (change >= 0) Sync();
    }

    private void Sync()
    {
        m_currentHealth = m_character!.health.health;
        m_sliderCurrent?.FillAmount = m_currentHealth / m_maxHealth;
    }

    private void OnDamageReceived(AttackInfo attack)
    {
        var left = Math.Max(0, m_currentHealth - attack.damage) / m_maxHealth;
        m_sliderCurrent?.FillAmount = left;
        if (!Object.ActiveInHierarchy || pool.GetObject() is not { } segment) return;
        segment.Transform.SetParent(Transform, keepWorld: false);
        segment.Object.SetActive(true);
        // A blow can't take more from the bar than was left.
        segment.DoFlyOut(((RectTransform)Transform).Width, left, Math.Min(attack.damage, m_currentHealth) / m_maxHealth, attack.crit, pool);
    }
}
