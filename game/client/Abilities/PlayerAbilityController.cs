using System.Numerics;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Turns presses of the ability buttons into a queue that the player's mind works off.</summary>
public sealed class PlayerAbilityController : IAbilityController
{
    private const int MAX_ABILITY_SLOTS = 3;
    private const int NO_SLOT = -1;

    private static readonly ILog m_log = new Log<PlayerAbilityController>();

    private readonly Queue<IAbility> m_abilitiesUsageQueue = new();
    private readonly IAbility?[] m_abilitySlots = new IAbility?[MAX_ABILITY_SLOTS];
    private int m_preparingAbilityIndex = NO_SLOT;

    public event Action<int>? AbilityDequeued;

    /// <summary>The player has other abilities now.</summary>
    public event Action? SlotsChanged;

    /// <summary>What lies in the slots.</summary>
    public IAbilityConfig[] abilityConfigs { get; private set; } = [];

    public IAbility? activeAbility { get; set; }

    public PrepareAbilityState prepareAbilityState { get; set; }

    /// <summary>x and z from 0 to 1, 0.5 in the middle.</summary>
    public Vector3 abilityAimDelta { get; set; }

    public bool hasQueuedAbilities => m_abilitiesUsageQueue.Count > 0;

    [Dependency] private IAbilityFactory abilityFactory { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IPlayerNoiseGenerator playerNoiseGenerator { get; set; } = null!;

    /// <summary>Takes as many as there are slots.</summary>
    public void SetAbilitySlots(IReadOnlyList<IAbilityConfig>? configs)
    {
        abilityConfigs = [.. (configs ?? []).Take(MAX_ABILITY_SLOTS)];
        for (var slot = 0; slot < MAX_ABILITY_SLOTS; slot++)
        {
            m_abilitySlots[slot] = null;
            if (slot >= (configs?.Count ?? 0) || !abilityFactory.TryGetCachedAbility(configs![slot], out var ability)) continue;
            ability!.slotIndex = slot;
            m_abilitySlots[slot] = ability;
        }
        // The blow of a weapon that has broken is over.
        for (var i = m_abilitiesUsageQueue.Count; i > 0; i--)
        {
            var waiting = m_abilitiesUsageQueue.Dequeue();
            if (m_abilitySlots.Contains(waiting)) m_abilitiesUsageQueue.Enqueue(waiting);
        }
        SlotsChanged?.Invoke();
    }

    /// <summary>Uses an ability, or lets go of the one that is being aimed.</summary>
    public void UseAbility(int slot)
    {
        if (prepareAbilityState == PrepareAbilityState.PREPARING && slot == m_preparingAbilityIndex)
        {
            EndPreparing(PrepareAbilityState.START);
            return;
        }
        if (GetAbility(slot) is not { } ability || !CanStart(ability)) return;
        playerNoiseGenerator.GenerateNoise(ability.config.noiseRange);
        // Nothing was aimed, since the player was dazed when he pressed the button: he throws without aiming.
        if (ability.config.prepared && prepareAbilityState != PrepareAbilityState.PREPARING) EndPreparing(PrepareAbilityState.START);
        m_abilitiesUsageQueue.Enqueue(ability);
    }

    public void PrepareAbility(int slot)
    {
        if (GetAbility(slot) is not { } ability || !CanStart(ability)) return;
        (m_preparingAbilityIndex, prepareAbilityState) = (slot, PrepareAbilityState.PREPARING);
        m_abilitiesUsageQueue.Enqueue(ability);
    }

    public void CancelPrepareAbility() => EndPreparing(PrepareAbilityState.CANCEL);

    public void UpdatePrepareAbility(Vector3 aim) => abilityAimDelta = aim;

    /// <summary>1 right after the use, 0 when it can be used again.</summary>
    public float GetRemainingCooldown(int slot) =>
        slot is >= 0 and < MAX_ABILITY_SLOTS && m_abilitySlots[slot] is { config.cooldown: > 0 } ability
            ? Math.Clamp(ability.remainingCooldown / ability.config.cooldown, 0, 1)
            : 0;

    /// <summary>Whether the ability in this slot is being carried out or waits for its turn.</summary>
    public bool IsInUse(int slot) =>
        slot is >= 0 and < MAX_ABILITY_SLOTS && m_abilitySlots[slot] is { } ability
            && (ability == activeAbility || m_abilitiesUsageQueue.Contains(ability));

    /// <summary>The ability in this slot if it is a blow at somebody, for which the player walks up to him.</summary>
    public IAbility? FindStrike(int slot) =>
        slot is >= 0 and < MAX_ABILITY_SLOTS && m_abilitySlots[slot] is { needMoveToTarget: true } strike ? strike : null;

    /// <summary>Makes the oldest wish the active ability.</summary>
    public bool TryStartQueuedAbility()
    {
        if (!m_abilitiesUsageQueue.TryDequeue(out var ability))
        {
            m_log.Error("Abilities queue is empty!");
            return false;
        }
        activeAbility = ability;
        AbilityDequeued?.Invoke(ability.slotIndex);
        return true;
    }

    public void ClearActiveAbility() => activeAbility = null;

    /// <summary>Also forgets what has been asked for.</summary>
    public void Reset()
    {
        ClearActiveAbility();
        m_abilitiesUsageQueue.Clear();
    }

    private IAbility? GetAbility(int slot)
    {
        if (slot is < 0 or >= MAX_ABILITY_SLOTS || m_abilitySlots[slot] is not { } ability)
        {
            m_log.Error($"Can't enqueue ability from slot '{slot}'");
            return null;
        }
        if (gameState.readOnlyEquipment.primary is not { } weapon || !weapon.IsBroken()) return ability;
        m_log.Info($"Player's weapon {weapon.id} is broken. Can't use ability!");
        return null;
    }

    private bool CanStart(IAbility ability) => ability.isReady && ability != activeAbility && !m_abilitiesUsageQueue.Contains(ability);

    private void EndPreparing(PrepareAbilityState state)
    {
        (m_preparingAbilityIndex, prepareAbilityState) = (NO_SLOT, state);
        abilityAimDelta = Vector3.Zero;
    }
}
