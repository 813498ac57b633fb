using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using AV.Q4.Client.Signals;

namespace AV.Q4.Client.Core.Combat;

/// <summary>The player is what he holds in his hands, and what the difficulty of the place makes of it.</summary>
public sealed class PlayerCharacterAttributes : BaseCharacterAttributes
{
    private const string DEFAULT_WEAPON = "DefaultWeapon";

    private IAttackViewProvider? m_attackViewProvider;
    private WeaponItemConfig? m_defaultWeaponConfig;
    private WeaponItemConfig? m_currentWeaponConfig;
    private float m_difficultDamage = 1;

    /// <summary>Units a second that the difficulty adds.</summary>
    public float difficultAffectedMovementSpeed { get; private set; }

    public WeaponItemConfig? currentWeaponItemConfig => m_currentWeaponConfig;

    public float noiseRange => weapon.noiseRange;

    public override CharacterSide characterSide => CharacterSide.FRIEND;
    public override float attackDistance => weapon.attackDistance;
    public override float visionDistance => attackDistance;
    public override float attackTargetingAngle => weapon.aimAssistAngle;
    public override float additionalTargetsAttackAngle => weapon.additionalTargetsAttackAngle;
    public override int damage => (int)(m_difficultDamage * weapon.damage);
    public override float fireRate => weapon.fireRate;
    public override float reloadDuration => weapon.reloadSpeed;
    public override bool isMelee => weapon.type.IsMeleeWeapon();
    public override float criticalDamageMultiplier => weapon.criticalDamageMultiplier;
    public override string characterName => gameSettings.playerName;
    public override string characterId => "Player";
    public override bool isActiveTrap => false;
    public override float fatalityExecutionChance => 0;
    public override bool weaponBroken => gameState.readOnlyEquipment.primary?.IsBroken() == true;
    public override bool weaponReady => m_attackViewProvider?.viewReady == true;
    public override bool isImpenetrable => true;
    public override float throughMultiplier => weapon.throughMultiplier;

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IConfigStorage<DifficultLevelConfig> difficultConfigs { get; set; } = null!;

    private WeaponItemConfig weapon =>
        m_currentWeaponConfig ?? throw new InvalidOperationException($"There is no weapon \"{DEFAULT_WEAPON}\" for empty hands.");

    public override float GetCriticalDamageProbability() => Math.Clamp(
        weapon.criticalDamageProbability + gameState.readOnlyPlayerAbilityEffects.Enumerate().GetCriticalDamageProbability(), 0, 1);

    public void Initialize(IAttackViewProvider? attackViewProvider)
    {
        m_attackViewProvider = attackViewProvider;
        m_defaultWeaponConfig = itemConfigs.GetConfig(DEFAULT_WEAPON) as WeaponItemConfig;
        gameState.readOnlyEquipment.PrimaryWeaponChanged += OnWeaponChanged;
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Subscribe<BeforeLocationUnload>(OnLocationUnload);
        OnWeaponChanged();
    }

    public void Dispose()
    {
        if (gameState == null) return;
        gameState.readOnlyEquipment.PrimaryWeaponChanged -= OnWeaponChanged;
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Unsubscribe<BeforeLocationUnload>(OnLocationUnload);
    }

    private void OnWeaponChanged()
    {
        m_currentWeaponConfig = gameState.readOnlyEquipment.primary is { } primary ? (WeaponItemConfig)primary.config : m_defaultWeaponConfig;
        NotifyChanged();
    }

    private void OnLocationInitialized()
    {
        IReadOnlyLocationDifficulty? difficulty = null;
        gameState.GetReadOnlyLocationState()?.TryGetDifficulty((int)gameState.readOnlyVisit.difficult, out difficulty);
        if (difficultConfigs.GetConfig(Math.Max(difficulty?.playerDifficulty ?? 1, 1)) is { } level)
        {
            (m_difficultDamage, difficultAffectedMovementSpeed) = (level.damageMultiplier, level.additiveMovementSpeed);
        }
        NotifyChanged();
    }

    private void OnLocationUnload()
    {
        (m_difficultDamage, difficultAffectedMovementSpeed) = (1, 0);
        NotifyChanged();
    }
}
