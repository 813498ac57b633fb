/*
 * Keeps the list of those who fight in the present location and is the gate through which attacks,
 * abilities and traps reach the server API. InitLocation enters the player and starts the culling,
 * others come and go through RegisterCharacter and UnregisterCharacter, and DeinitLocation empties
 * it all. List, spatial grid and culling must change together. Most requests are first checked
 * here for a living target, and only then passed on.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

public sealed class Combat : ICombat, ICullingHolder
{
    private const float CELL_SIZE = 5;
    private const string TARGET_IS_DEAD = "Target character is already dead";

    /// <summary>Zones that only notice people stop no blow.</summary>
    private static readonly int AttackIgnoreLayerMask = 1 << Layers.Trigger;

    private static readonly ILog m_log = new Log<Combat>();

    /// <summary>
    /// The place in this list is also the index of the character's point in the culling.
    /// </summary>
    private readonly List<ICombatCharacter> m_characters = [];
    private readonly SpatialGrid m_spatialGrid = new(CELL_SIZE);
    private int m_lastUpdateFrame;
    private ObjectCulling? m_charactersCulling;

    public event Action<ICombatCharacter, IDamageTarget?>? ShotFired;

    public IReadOnlyList<ICombatCharacter> characters => m_characters;

    public ISpatialGrid spatialGrid => m_spatialGrid;

    public ICombatCharacter? player { get; private set; }

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IResolver<ObjectCulling> cullingResolver { get; set; } = null!;

    /// <summary>
    /// The player has to be in the list before the culling starts, because Initialize asks for the
    /// point at index 0 at once.
    /// </summary>
    public void InitLocation(ICombatCharacter player)
    {
        this.player = player;
        m_characters.Add(player);
        m_spatialGrid.Add(player);
        m_charactersCulling = cullingResolver.Resolve();
        m_charactersCulling.Initialize(this, 1);
    }

    public void DeinitLocation()
    {
        m_charactersCulling?.Dispose();
        m_characters.Clear();
        m_spatialGrid.Clear();
    }

    /// <summary>
    /// A second registration is refused, since a character listed twice would also stand twice in
    /// the grid and in the culling.
    /// </summary>
    public void RegisterCharacter(ICombatCharacter character)
    {
        if (m_characters.Contains(character))
        {
            m_log.Warning($"Character with serverId {character.serverId} is already registered!");
            return;
        }
        m_characters.Add(character);
        m_spatialGrid.Add(character);
        ResizeCulling();
    }

    public void UnregisterCharacter(ICombatCharacter character)
    {
        if (!m_characters.Contains(character))
        {
            m_log.Warning($"Character with serverId {character.serverId} is already unregistered!");
            return;
        }
        m_spatialGrid.Remove(character);
        m_characters.Remove(character);
        // Removal moves all later characters down by one index. Resizing sets each point and
        // visibility anew, so that nobody keeps the values of his neighbour.
        ResizeCulling();
    }

    /// <summary>Costs something only at the first call in each frame.</summary>
    public void UpdateSpatialGrid()
    {
        // Movement after the first call is seen only in the next frame. Each listed character must
        // also be in the grid, because UpdatePosition looks up his cell without a check.
        if (m_lastUpdateFrame == Time.Frame) return;
        foreach (var character in m_characters) m_spatialGrid.UpdatePosition(character);
        m_lastUpdateFrame = Time.Frame;
    }

    /// <summary>
    /// The checks run from left to right, so the server API is asked only if the target lives and
    /// the line to it is free.
    /// </summary>
    public bool TryStartAttack(ICombatCharacter attacker, IDamageTarget target) =>
        IsLiving(target) && CanAttack(attacker, target, target.physicsPos - attacker.physicsPos) && serverApi.TryStartAttack(attacker, target);

    /// <summary>
    /// Neither life nor line of sight is checked here; the server API alone decides.
    /// </summary>
    public bool TryPerformAttack(ICombatCharacter attacker, IDamageTarget target) => serverApi.TryPerformAttack(attacker, target);

    /// <summary>Whether the target is the first thing that a shot would meet within the length of the direction.</summary>
    public bool CanAttack(ICombatCharacter attacker, IDamageTarget target, Vector3 direction) =>
        Physics.Raycast(attacker.physicsPos + Vector3.UnitY, direction, out var hit, direction.Length(), ~AttackIgnoreLayerMask) &&
        hit.Owner<IDamageTarget>() == target;

    /// <summary>
    /// An ability may start without a target, but not at a dead one.
    /// </summary>
    public bool TryStartAbility(ICombatCharacter attacker, IDamageTarget? target, int abilityId) =>
        (target == null || IsLiving(target)) && serverApi.TryStartAbility(attacker, target, abilityId);

    /// <summary>
    /// Here a missing target means failure, unlike at the start of the ability.
    /// </summary>
    public bool TryPerformAbilityAttack(ICombatCharacter attacker, IDamageTarget? target, int abilityId) =>
        target != null && IsLiving(target) && serverApi.TryPerformAbilityAttack(attacker, target, abilityId);

    public bool TryApplyAbilityEffect(ICombatCharacter target, int effectId) => IsLiving(target) && serverApi.TryApplyAbilityEffect(target, effectId);

    /// <summary>Lets a trap explode, also when nobody is near.</summary>
    public bool ExplodeTrap(ICombatCharacter trap, IDamageTarget? target) =>
        (target == null || IsLiving(target)) && serverApi.TryExplodeTrap(trap, target);

    public void ActivateTrap(ICombatCharacter trap)
    {
        if (IsLiving(trap, "Trap character is already dead")) serverApi.ActivateTrap(trap.serverId);
    }

    public bool TryPerformHiveDamage(int hiveId, IDamageTarget target) => IsLiving(target) && serverApi.TryPerformHiveDamage(hiveId, target);

    /// <summary>
    /// Only tells the listeners of ShotFired; no damage is dealt and the target may be null.
    /// </summary>
    public void NotifyShot(ICombatCharacter shooter, IDamageTarget? target) => ShotFired?.Invoke(shooter, target);

    /// <summary>
    /// The point lies one unit above the character's position.
    /// </summary>
    public Vector3 GetCullPoint(int index) => m_characters[index].pos + Vector3.UnitY;

    public void SetVisibility(int index, bool isVisible) => m_characters[index].isVisible = isVisible;

    /// <summary>
    /// Answers whether the target still lives, and logs the given text if not.
    /// </summary>
    private static bool IsLiving(IDamageTarget target, string otherwise = TARGET_IS_DEAD)
    {
        if (!target.health.isDead) return true;
        m_log.Debug(otherwise);
        return false;
    }

    private void ResizeCulling()
    {
        // There is no culling before InitLocation, and after DeinitLocation the field still holds
        // the disposed one; both cases are left out here.
        if (m_charactersCulling is { isAlive: true } culling) culling.Resize(m_characters.Count);
    }
}
