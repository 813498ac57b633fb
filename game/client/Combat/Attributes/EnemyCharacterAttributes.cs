using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>An enemy is what his kind is, made stronger by the difficulty.</summary>
public class EnemyCharacterAttributes : BaseCharacterAttributes
{
    /// <summary>Whoever reaches farther fights from afar.</summary>
    private const float MAX_MELEE_DISTANCE = 2.5f;

    private IEnemyCombatCharacter m_character = null!;
    private IReadOnlyCharacterState m_characterState = null!;
    private DifficultLevelConfig m_difficultLevelConfig = null!;

    public override CharacterSide characterSide => m_characterState.characterSide;
    public override float attackDistance => config.attackDistance;
    public override float visionDistance => config.visionDistance;
    public override float attackTargetingAngle => config.visionAngle;
    public override float additionalTargetsAttackAngle => 0;
    public override int damage => (int)(m_difficultLevelConfig.damageMultiplier * config.damage);
    public override float fireRate => config.fireRate;
    public override float reloadDuration => 0;
    public override bool isMelee => attackDistance < MAX_MELEE_DISTANCE;
    public override float criticalDamageMultiplier => config.criticalDamageMultiplier;
    public override string characterName => Localization.Get(LocalizationExtensions.ENEMIES_TABLE, config.localizedTitle);
    public override string characterId => config.id;

    /// <summary>A body that explodes never becomes a target; the others do once they have risen.</summary>
    public override bool isActiveTrap => m_characterState.enemyStateMachineType is var type &&
        (type.IsPassiveTrap() || (type.IsActiveTrap() && m_characterState.trapState?.wasActivated != true));

    public override float fatalityExecutionChance => config.fatalityReceiveExecutionChance;
    public override bool weaponBroken => false;
    public override bool weaponReady => true;
    public override bool isImpenetrable => config.isImpenetrable;
    public override float throughMultiplier => 0;

    private CharacterConfig config => m_character.config;

    public override float GetCriticalDamageProbability() => config.criticalDamageProbability;

    public void Initialize(IEnemyCombatCharacter character, IReadOnlyCharacterState state, DifficultLevelConfig difficult) =>
        (m_character, m_characterState, m_difficultLevelConfig) = (character, state, difficult);
}

/// <summary>The attributes of things that can be hit but don't fight.</summary>
public sealed class DummyCharacterAttributes : EnemyCharacterAttributes
{
    public override bool isMelee => true;
    public override bool isActiveTrap => false;
    public override float fatalityExecutionChance => 0;
}
