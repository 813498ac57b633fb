/*
 * Copies an enemy's health out of the shared character state and turns its changes into events.
 * Initialize sets the starting value and subscribes to the state; from then on OnStateUpdated
 * compares, stores and raises HealthChanged, and Dead when nothing is left. Dispose ends the
 * subscription.
 */
namespace AV.Q4.Client.Core.Combat;

/// <summary>Follows the health that the rules keep, and says how much went and when it is over. Nobody comes back.</summary>
public sealed class EnemyHealth : ICharacterHealth
{
    private static readonly ILog m_log = new Log<EnemyHealth>();

    private IReadOnlyCharacterState? m_characterState;
    private CharacterConfig? m_characterConfig;
    private DifficultLevelConfig? m_difficultLevelConfig;

    public event Action? Dead;
    public event Action<int>? HealthChanged;

    public int health { get; private set; }

    public int maxHealth => (int)((m_difficultLevelConfig?.healthMultiplier ?? 1) * (m_characterConfig?.maxHealth ?? 0));

    public bool isDead => health < 1;

    public int throughOrder { get; set; } = 1;

    public void Initialize(IReadOnlyCharacterState state, CharacterConfig config, DifficultLevelConfig difficult)
    {
        (m_characterState, m_characterConfig, m_difficultLevelConfig) = (state, config, difficult);
        // The cast drops the fraction: 1.5 times 25 gives 37, and a result below 1 gives 0, which
        // raises Dead at once without subscribing. Listeners must therefore be attached before
        // this call.
        health = (int)(difficult.healthMultiplier * state.unscaledHealth);
        if (health > 0) state.StateUpdated += OnStateUpdated;
        else Dead?.Invoke();
    }

    public void Dispose()
    {
        if (m_characterState != null) m_characterState.StateUpdated -= OnStateUpdated;
    }

    private void OnStateUpdated()
    {
        if (isDead)
        {
            m_log.Warning($"Character {m_characterConfig!.id} has already died");
            return;
        }
        var before = health;
        if (m_characterState!.health == before) return;
        health = m_characterState.health;
        HealthChanged?.Invoke(health - before);
        if (isDead) Dead?.Invoke();
    }
}
