namespace AV.Q4.Client.Core.UI;

/// <summary>
/// The bar of one combatant. A loss is shown together with the reaction to the hit, which comes later than the loss
/// itself; only healing is shown at once.
/// </summary>
public sealed class CharacterHealthbar : BaseHealthbar
{
    private ICombatCharacter? m_targetCharacter;

    public void AttachToCharacter(ICombatCharacter character)
    {
        Detach();
        m_targetCharacter = character;
        Init(character.health.maxHealth, character.health.health, character.health.health);
        character.attack.ViewDamageReceived += OnViewDamage;
        character.health.HealthChanged += OnHealthChanged;
    }

    public void Detach()
    {
        if (m_targetCharacter == null) return;
        m_targetCharacter.attack.ViewDamageReceived -= OnViewDamage;
        m_targetCharacter.health.HealthChanged -= OnHealthChanged;
        m_targetCharacter = null;
    }

    protected override void OnDestroy() => Detach();

    private void OnViewDamage(ICombatCharacter? attacker) => UpdateHealth(m_targetCharacter!.health.health);

    private void OnHealthChanged(int change)
    {
        if (change >= 0) UpdateHealth(m_targetCharacter!.health.health);
    }
}
