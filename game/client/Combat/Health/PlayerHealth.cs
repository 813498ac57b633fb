namespace AV.Q4.Client.Core.Combat;

/// <summary>The player's health as the rules keep it. It can come back after a death.</summary>
public sealed class PlayerHealth : ICharacterHealth
{
    private static readonly ILog m_log = new Log<PlayerHealth>();

    public event Action? Dead;
    public event Action<int>? HealthChanged;

    public int health { get; private set; }

    public int maxHealth => gameState.readOnlyPlayerState.maxHealth;

    public bool isDead => health < 1;

    /// <summary>Always the first: shots at the player lose nothing on their way.</summary>
    public int throughOrder { get => 1; set { } }

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public void Initialize()
    {
        health = maxHealth;
        if (health > 0) gameState.readOnlyPlayerState.StateUpdated += OnStateUpdated;
        else Dead?.Invoke();
    }

    public void Dispose()
    {
        if (gameState?.readOnlyPlayerState is { } state) state.StateUpdated -= OnStateUpdated;
    }

    private void OnStateUpdated()
    {
        var before = health;
        if (gameState.readOnlyPlayerState.health == before)
        {
            // No mistake: the way home after a lost fight updates the state, too.
            if (isDead) m_log.Info("Player already dead");
            return;
        }
        health = gameState.readOnlyPlayerState.health;
        HealthChanged?.Invoke(health - before);
        if (isDead) Dead?.Invoke();
    }
}
