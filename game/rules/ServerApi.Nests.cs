using System.Numerics;

namespace AV.Q4.Server;

/// <summary>Hives, traps, hordes, reloading, and what objects of a location tell the quests.</summary>
public sealed partial class ServerApi
{
    private const int NO_CHARACTER = 0;

    public bool TryCreateHiveEnemy(int hiveServerId, Vector3 position, float rotY, out int enemyServerId, out string enemyAddress)
    {
        (enemyServerId, enemyAddress) = (-1, "");
        if (FindHive(hiveServerId) is not { } hive) return Refuse($"Not found hiveState with hiveId '{hiveServerId}'!");
        if (!hive.TryPrepareNextCharacter(out var next)) return false;
        var character = new CharacterState(next!.characterStateTemplate)
        {
            pos = position,
            rotY = rotY,
            abilityEffects = serializationFactory.CreateEmptyAbilityEffects(),
        };
        next.AddSpawnedState(character);
        enemyServerId = AddCharacter(character);
        enemyAddress = next.address;
        return true;
    }

    public void StartHiveDestroying(int serverId)
    {
        if (FindHive(serverId) is { } hive) hive.ChangeState(HiveInteractionStateType.INTERACTING);
        else m_log.Error($"Not found hiveState with hiveId '{serverId}'!");
    }

    public void InterruptHiveDestroying(int serverId)
    {
        if (FindHive(serverId) is { } hive) hive.ChangeState(HiveInteractionStateType.SPAWNING);
        else m_log.Error($"Not found hiveState #{serverId}!");
    }

    public void FinishHiveDestroying(int serverId)
    {
        if (FindHive(serverId) is not { } hive) m_log.Error($"Not found hiveState #{serverId}!");
        else if (hive.currentStateType != HiveInteractionStateType.INTERACTING) m_log.Error($"Can't destroy non-interacting hive #{serverId}!");
        else hive.ChangeState(HiveInteractionStateType.DESTROYED);
    }

    public bool TryPerformHiveDamage(int hiveServerId, IDamageTarget target)
    {
        if (FindHive(hiveServerId) is not { } hive) return Refuse($"Not found hiveState #{hiveServerId}!");
        TryHit(null, hiveServerId, target, hive.explosionDamage);
        return true;
    }

    public void ActivateTrap(int trapId)
    {
        if (GetCharacterStateById(trapId) is not { } trap) return;
        if (!trap.enemyStateMachineType.IsTrap())
        {
            m_log.Error($"Character {trapId} is not a trap!");
            return;
        }
        trap.trapState ??= new TrapState();
        if (trap.trapState.wasActivated)
        {
            m_log.Debug($"Character {trapId} trap already triggered!");
            return;
        }
        m_log.Info($"Trigger trap {trapId}");
        trap.trapState.wasActivated = true;
        trap.NotifyUpdated();
    }

    public bool TryExplodeTrap(ICombatCharacter attacker, IDamageTarget? target)
    {
        var trapId = attacker.serverId;
        if (GetCharacterStateById(trapId) is not { } trap) return false;
        if (!trap.enemyStateMachineType.IsPassiveTrap()) return Refuse($"Character {trapId} is not a passive trap!");
        // Whatever has killed it has set it off, too.
        if (trap.health > 0 && trap.trapState?.wasActivated != true) return Refuse($"Character {trapId} trap is not triggered!");
        if (trap.health > 0) Kill(attacker);
        if (target == null) return false;
        var damage = CalcTrapDamage(attacker, trap.trapState!, out var crit);
        if (target.serverId != PLAYER_ID) return TryHit(attacker, trapId, target, damage);
        ApplyDamageToPlayer(attacker, trapId, damage, crit);
        return true;
    }

    /// <summary>Units of a horde have no character id, so only quests that ask for any kind of enemy count them.</summary>
    public void CountHordeKill() => m_gameState.quests.UpdateKillEnemiesSteps(NO_CHARACTER);

    public void DestroyHorde()
    {
        if (m_gameState.GetLocationState() is not { } location) return;
        foreach (var id in location.EnumerateHordeGroups())
        {
            if (location.TryGetHordeGroup(id, out HordeGroup? group)) group!.ClearHorde();
        }
    }

    public void StartManualReload()
    {
        var weapon = m_gameState.weaponState;
        if (!weapon.isReloading && !weapon.isFullAmmo) StartReload(weapon);
    }

    /// <summary>An empty magazine at once, one in use only after a pause.</summary>
    public bool TryStartReloadWeapon()
    {
        var weapon = m_gameState.weaponState;
        if (weapon.isReloading || weapon.isFullAmmo) return false;
        if (weapon.currentAmmoCount > 0 && now.Ticks - weapon.lastShotTime < TimeSpan.TicksPerMinute) return false;
        StartReload(weapon);
        return true;
    }

    public bool TryEndReloadWeapon()
    {
        var state = m_gameState.weaponState;
        if (!state.isReloading || itemConfigs.GetConfig(state.weaponId) is not WeaponItemConfig weapon) return false;
        if (now.Ticks - state.reloadStartTime < weapon.reloadSpeed * TimeSpan.TicksPerSecond) return false;
        ForceReloadWeapon();
        return true;
    }

    public void InvokeQuestTrigger(int serverId) => m_gameState.quests.UpdateInvokeTriggerSteps(m_gameState.currentLocationId, serverId);

    public void UpdateQuestInteractions(int serverId) =>
        m_gameState.quests.UpdateFinishInteractionSteps(m_gameState.currentLocationId, serverId);

    public void UpdateDailyQuests() => m_gameState.quests.NotifyUpdate(saveRequired: true);

    private Hive? FindHive(int serverId) =>
        m_gameState.GetLocationState() is { } place && place.TryGetHiveState(serverId, out Hive? found) ? found : null;

    private float CalcTrapDamage(ICombatCharacter trap, TrapState state, out bool crit)
    {
        crit = randomGenerator.GetRandom01() < trap.attributes.GetCriticalDamageProbability();
        return state.explosionDamage * (crit ? trap.attributes.criticalDamageMultiplier : 1);
    }

    private void StartReload(WeaponState weapon)
    {
        weapon.reloadStartTime = now.Ticks;
        weapon.isReloading = true;
        weapon.NotifyUpdated();
    }

    private void ForceReloadWeapon()
    {
        var state = m_gameState.weaponState;
        if (state.weaponId != 0 && itemConfigs.GetConfig(state.weaponId) is WeaponItemConfig weapon) state.currentAmmoCount = weapon.ammoCount;
        state.isReloading = false;
        state.NotifyUpdated();
    }
}
