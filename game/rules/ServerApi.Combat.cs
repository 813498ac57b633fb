/*
 * Resolves combat on the saved game state, for the player and for the characters of the current
 * location. Attacks and abilities come in through the Try methods, which work out the damage and
 * send it one of two ways: ApplyDamageToPlayer, where armor lowers it, or
 * TryApplyDamageToCharacter, which also handles weapon wear and kills. Both ways change the state
 * first and then notify its listeners. Ammunition is spent when an attack starts, wear is counted
 * when it lands, and ability effects carry an absolute end time.
 */
using System.Numerics;

namespace AV.Q4.Server;

/// <summary>Attacks, damage, abilities and their effects.</summary>
public sealed partial class ServerApi
{
    /// <summary>
    /// Can't clash with a character's id, since AddCharacter counts from 1.
    /// </summary>
    private const int PLAYER_ID = 0;

    /// <summary>Damage that nobody deals.</summary>
    private const int NO_ATTACKER_ID = -1;

    /// <summary>
    /// Copies the template, so the new enemy gets its own position and its own empty effects. Needs
    /// a current location to be put into.
    /// </summary>
    public bool TryCreateEnemy(CharacterState template, Vector3 position, float rotY, out int enemyServerId)
    {
        var character = new CharacterState(template)
        {
            pos = position,
            rotY = rotY,
            abilityEffects = serializationFactory.CreateEmptyAbilityEffects()
        };
        enemyServerId = AddCharacter(character);
        return true;
    }

    /// <summary>
    /// Only the player's ranged weapon is checked and charged; enemies, bare hands and melee
    /// weapons pass. With one round left the shot succeeds and leaves 0, and the next call returns
    /// false and changes nothing. A shot also ends a reload that is under way.
    /// </summary>
    public bool TryStartAttack(ICombatCharacter attacker, IDamageTarget target)
    {
        if (attacker.serverId != PLAYER_ID) return true;
        if (m_gameState.equipment.primary is not { } weapon || weapon.type.IsMeleeWeapon()) return true;
        var state = m_gameState.weaponState;
        if (state.currentAmmoCount < 1) return false;
        state.currentAmmoCount--;
        state.lastShotTime = now.Ticks;
        state.isReloading = false;
        state.NotifyUpdated();
        return true;
    }

    public bool TryPerformAttack(ICombatCharacter attacker, IDamageTarget target)
    {
        var damage = CalcDamage(attacker, target, out var crit);
        if (target.serverId == PLAYER_ID)
        {
            ApplyDamageToPlayer(attacker, attacker.serverId, damage, crit);
            return true;
        }
        // The damage is already worked out, so losing these effects doesn't alter the present hit.
        m_gameState.playerAbilityEffects.RemoveAll<IAbilityEffectCancellableOnAttack>();
        return TryApplyDamageToCharacter(
            attacker, attacker.serverId, target.serverId, target.pos, target.rotY, damage, crit, true, target.health.throughOrder);
    }

    /// <summary>
    /// Only counts the player's use for quests. The damage follows in TryPerformAbilityAttack.
    /// </summary>
    public bool TryStartAbility(ICombatCharacter attacker, IDamageTarget? target, int abilityId)
    {
        if (attacker.serverId == PLAYER_ID)
        {
            m_gameState.quests.UpdateUsingAbility(abilityId);
            SaveGameState();
        }
        return true;
    }

    public bool TryPerformAbilityAttack(ICombatCharacter attacker, IDamageTarget target, int abilityId)
    {
        if (abilityConfigs.GetConfig(abilityId) is not { } ability) return Refuse($"Not found ability config {abilityId}");
        // The user of a suicide ability dies before its target is hit. The isDead check keeps
        // further calls, for other targets, from killing it again.
        if (ability.isSuicide && !attacker.health.isDead) Kill(attacker);
        // Its own death was dealt with above, so it isn't hit a second time.
        if (ability.isSuicide && target == attacker) return true;
        return TryHit(attacker, attacker.serverId, target, ability.damage * GetAbilityDamageMultiplier(attacker.serverId));
    }

    /// <summary>
    /// An effect on the player is saved at once; one on a character only changes the location's
    /// state. False means that the effect is barred in a tutorial, has no config, or that the
    /// character is unknown.
    /// </summary>
    public bool TryApplyAbilityEffect(ICombatCharacter target, int effectId)
    {
        if (effectId == CoreAbilityEffects.PENALTY_EFFECT && LocationUtils.HasTutorial(m_gameState.currentLocationId)) return false;
        if (CreateEffect(effectId) is not { } effect) return false;
        if (target.serverId != PLAYER_ID)
        {
            if (GetCharacterStateById(target.serverId) is not { } character) return false;
            (character.abilityEffects ??= serializationFactory.CreateEmptyAbilityEffects()).TryAddEffect(effect);
            return true;
        }
        m_gameState.playerAbilityEffects.TryAddEffect(effect);
        SaveGameState();
        return true;
    }

    public void PerformDamage(IDamageTarget target, float damage) => TryHit(null, NO_ATTACKER_ID, target, damage);

    public void UpdatePlayerAbilityEffects() => m_gameState.playerAbilityEffects.RemoveExpiredEffects();

    public void UpdateEnemyAbilityEffects(int serverId)
    {
        if (FindCharacter(serverId) is { } character) character.abilityEffects?.RemoveExpiredEffects();
        else m_log.Error($"Not found character with server id #{serverId}");
    }

    /// <summary>
    /// Moves stored times forward by a pause, so that no effect or reload runs on during it. A
    /// reload begun at tick 100 and delayed by 50 counts from 150, which leaves its elapsed time as
    /// it was. Without a current location only the player's times move.
    /// </summary>
    public void DelayFight(TimeSpan by)
    {
        m_gameState.playerAbilityEffects.Delay(by);
        m_gameState.weaponState.reloadStartTime += by.Ticks;
        if (m_gameState.GetLocationState() is not { } place) return;
        foreach (var id in place.EnumerateCharacters()) FindCharacter(id)?.abilityEffects?.Delay(by);
        foreach (var id in place.EnumerateHives()) FindHive(id)?.Delay(by);
    }

    /// <summary>
    /// The new id is the highest plus one: 1 in an empty location, 6 after 1, 2 and 5. The
    /// character is stored before ScaleEnemyHealth, which is given only the id and the location.
    /// </summary>
    private int AddCharacter(CharacterState character)
    {
        var location = m_gameState.GetLocationState()!;
        var id = location.EnumerateCharacters().DefaultIfEmpty(0).Max() + 1;
        location.SetCharacterState(id, character);
        ScaleEnemyHealth(id, location);
        return id;
    }

    /// <summary>
    /// Quiet lookup for callers that can go on without a character; GetCharacterStateById adds an
    /// error to the log.
    /// </summary>
    private CharacterState? FindCharacter(int serverId) =>
        m_gameState.GetLocationState() is { } place && place.TryGetCharacterState(serverId, out CharacterState? found) ? found : null;

    private CharacterState? GetCharacterStateById(int serverId)
    {
        var character = FindCharacter(serverId);
        if (character == null) m_log.Error($"Character state {serverId} not found in location {m_gameState.currentLocationId}");
        return character;
    }

    /// <summary>
    /// Damage falls with each target a hit has passed through. With damage 20 and a multiplier of
    /// 0.5, the third target takes 20 * 0.5^2 = 5, and the first takes the full 20. A critical hit
    /// is multiplied in before that.
    /// </summary>
    private float CalcDamage(IDamageTarget attacker, IDamageTarget target, out bool crit)
    {
        var attributes = attacker.attributes;
        crit = randomGenerator.GetRandom01() < attributes.GetCriticalDamageProbability();
        var damage = attributes.damage * (crit ? attributes.criticalDamageMultiplier : 1);
        return target.health.throughOrder < 2 ? damage : damage * MathF.Pow(attributes.throughMultiplier, target.health.throughOrder - 1);
    }

    /// <summary>One hit without a critical chance and without wear.</summary>
    private bool TryHit(ICombatCharacter? attacker, int attackerId, IDamageTarget target, float damage)
    {
        if (target.serverId != PLAYER_ID)
        {
            return TryApplyDamageToCharacter(
                attacker, attackerId, target.serverId, target.pos, target.rotY, damage, crit: false, reduceDurability: false, order: 1);
        }
        ApplyDamageToPlayer(attacker, attackerId, damage, crit: false);
        return true;
    }

    /// <summary>
    /// Deals the character exactly its current health, so one with 40 drops to 0 and goes through
    /// the ordinary death handling.
    /// </summary>
    private void Kill(ICombatCharacter character) => TryHit(character, character.serverId, character, character.health.health);

    private void ApplyDamageToPlayer(ICombatCharacter? attacker, int attackerServerId, float damage, bool crit)
    {
        // Immunity only zeroes the damage. The attack still runs to its end, so listeners hear of
        // it.
        if (m_gameState.playerAbilityEffects.Contains(CoreAbilityEffects.IMMUNITY_EFFECT)) damage = 0;
        m_log.Debug($"Character {attackerServerId} is dealing {damage} damage to player");
        // Math.Round takes halves to the even number: 30 damage at 0.75 is 22.5 and becomes 22.
        var reduced = (int)Math.Round((double)damage * CalcDamageReductionMultiplier());
        // The ceiling leaves room for rounding up: 2.6 without armor becomes 3, which is within
        // bounds. A breach is only logged.
        if (reduced < 0 || reduced > Math.Ceiling(damage))
        {
            m_log.Error($"Reduced damage: {reduced}. Original damage: {damage}. Is crit: {crit}");
            m_log.Error($"Total armor: {EquipmentLogic.GetTotalArmor(m_gameState.equipment)}");
        }
        var player = m_gameState.playerState;
        var before = player.health;
        player.health = Math.Max(0, before - reduced);
        // healthDelta is the health really lost. A player with 10 health hit for 22 is told damage
        // 22 and healthDelta 10.
        player.NotifyAttacked(new AttackInfo { attacker = attacker, damage = reduced, crit = crit, healthDelta = before - player.health });
        player.NotifyUpdated();
    }

    private float CalcDamageReductionMultiplier()
    {
        float armor = EquipmentLogic.GetTotalArmor(m_gameState.equipment);
        // Leaves early so that the division below can't become 0 / 0 when the base armor is 0 too.
        if (armor == 0) return 1;
        // The share of damage that armor takes away. Armor 50 with base 150, multiplier 1 and
        // power 1 gives 50 / 200 = 0.25, so 0.75 of the hit remains.
        var share = gameSettings.armorMultiplier * MathF.Pow(armor / (gameSettings.baseArmor + armor), gameSettings.armorPower);
        // NaN fails this range test as well, and then the hit counts in full.
        if (share is >= 0 and <= 1) return 1 - share;
        m_log.Error($"Wrong damage reduction base: {share}");
        return 1;
    }

    /// <summary>
    /// Returns false, with the target unchanged, for an unknown character or a broken weapon. The
    /// order is only logged here, as CalcDamage has already applied its falloff.
    /// </summary>
    private bool TryApplyDamageToCharacter(
        ICombatCharacter? attacker, int attackerServerId, int targetServerId, Vector3 position, float rotY, float damage, bool crit,
        bool reduceDurability, int order)
    {
        if (GetCharacterStateById(targetServerId) is not { } target) return false;
        var dealt = (int)MathF.Round(damage);
        var weapon = m_gameState.equipment.primary;
        if (attackerServerId == PLAYER_ID && reduceDurability)
        {
            if (weapon?.IsBroken() == true)
            {
                m_log.Debug($"Player's weapon {weapon.id} is broken. Can't attack!");
                return false;
            }
            // Wear comes after the check for a broken weapon, so the blow that breaks it still
            // lands and the next one is refused.
            ReducePlayersWeaponDurability(dealt);
        }
        m_log.Debug($"Attacker {attackerServerId} is dealing {dealt} damage to character {targetServerId} "
            + $"by order {order} with weapon {weapon.GetName()}");

        var before = target.health;
        target.health -= dealt;
        // Keeps the health before difficulty scaling in step. With a multiplier of 1.5, 30 dealt
        // takes 20 off, and 31 also takes 20, because the cast drops the fraction.
        target.unscaledHealth -= (int)(dealt / (GetLevel(target.difficultConfigId)?.healthMultiplier ?? 1));
        // On death both health values are set to exactly 0, and the place where the target stood
        // in the fight is stored with it.
        if (target.health < 1)
        {
            (target.pos, target.rotY, target.health, target.unscaledHealth) = (position, rotY, 0, 0);
            // Only the hit that takes a living target to zero counts as a kill; later hits on the
            // body don't advance quests again.
            if (before > 0) CountKill(target, targetServerId);
        }
        target.NotifyAttacked(new AttackInfo { attacker = attacker, damage = dealt, crit = crit, healthDelta = before - target.health });
        target.NotifyUpdated();
        return true;
    }

    private void CountKill(CharacterState target, int serverId)
    {
        m_gameState.quests.UpdateKillEnemiesSteps(target.configId);
        m_gameState.quests.UpdateLocationKillEnemiesSteps(m_gameState.currentLocationId, serverId);
        TakeKeyOf(serverId);
        if (isAtHome) SaveGameState();
    }

    /// <summary>
    /// An attacker that can't be found is treated as difficulty 1, and a level without a config
    /// leaves the damage as it is.
    /// </summary>
    private float GetAbilityDamageMultiplier(int attackerServerId)
    {
        if (attackerServerId == PLAYER_ID) return GetPlayerLevel()?.abilityDamageMultiplier ?? 1;
        return GetLevel(FindCharacter(attackerServerId)?.difficultConfigId ?? 1)?.abilityDamageMultiplier ?? 1;
    }

    /// <summary>
    /// The config's type names the effect class to resolve. The end is a fixed time: a duration of
    /// 10 applied at 12:00:00 ends at 12:00:10, which is why DelayFight has to shift it. Null means
    /// there is no such config.
    /// </summary>
    private IAbilityEffect? CreateEffect(int effectId)
    {
        if (effectConfigs.GetConfig(effectId) is not { } config) return null;
        var effect = effectsResolver.ResolveByName(config.type.ToServerString());
        effect.Init(config, now.AddSeconds(config.duration));
        return effect;
    }

    private void ApplyPlayerAbilityEffect(int effectId)
    {
        if (CreateEffect(effectId) is { } effect) m_gameState.playerAbilityEffects.TryAddEffect(effect);
        SaveGameState();
    }

    /// <summary>Only clubs wear.</summary>
    private void ReducePlayersWeaponDurability(int damage)
    {
        // A weapon whose maxDurability is -1 is exempt, and so is one whose tier has no config.
        if (m_gameState.equipment.primary is not { } weapon || !weapon.IsBreakableWeapon() || weapon.maxDurability == -1) return;
        if (weaponDurabilityTiersConfig.GetConfig(weapon.config.tier) is not { } tier) return;
        var durability = DurabilityCalculator.CalculateWeaponDurability(weapon.durability, tier.damageDealtPerDurability, damage);
        // Durability changes by giving the weapon a new state; the equipment's listeners are told
        // afterwards, whether or not it broke.
        weapon.SetState(ItemState.CreateNonStackableItem(weapon.config.serverId, durability));
        if (weapon.IsBroken()) m_log.Info($"Weapon {weapon.GetName()} destroyed");
        m_gameState.equipment.NotifyStateUpdated();
    }
}
