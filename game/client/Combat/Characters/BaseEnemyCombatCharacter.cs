/*
 * Turns a scene object into a particular enemy from the location's saved state. RestoreStateFrom
 * looks up the state and two configs, places the body, lets the subclass set up its parts through
 * InitializeComponents, and then registers the enemy for combat if it is alive. Until that has
 * succeeded, config and difficultConfig are null.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>An enemy. Comes to life when the game state says who he is and whether he still lives.</summary>
public abstract class BaseEnemyCombatCharacter : BaseCombatCharacter, IRuntimeLocationObject, IEnemyCombatCharacter
{
    private static readonly ILog m_log = new Log<BaseEnemyCombatCharacter>();

    public virtual CharacterConfig config { get; private set; } = null!;

    public virtual DifficultLevelConfig difficultConfig { get; private set; } = null!;

    public virtual bool isLockedAttackTarget => m_characterState?.isLockedAttackTarget == true;

    public override IReadOnlyBaseCharacterState? readOnlyCharacterState => m_characterState;

    protected IReadOnlyCharacterState? m_characterState { get; private set; }

    [Dependency] protected ICombat combat { get; private set; } = null!;
    [Dependency] private IConfigStorage<CharacterConfig> characterStorage { get; set; } = null!;
    [Dependency] private IConfigStorage<DifficultLevelConfig> difficultStorage { get; set; } = null!;

    /// <summary>
    /// A failed lookup logs and returns before anything is assigned, so the character stays
    /// unplaced, unregistered and uninitialized.
    /// </summary>
    public virtual void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (!state.TryGetCharacterState(serverId, out var character))
        {
            m_log.Error($"Can't find state for character {serverId}", this);
            return;
        }
        if (characterStorage.GetConfig(character!.configId) is not { } found)
        {
            m_log.Error($"Config not found for character {serverId}", this);
            return;
        }
        // Levels below 1 are raised to 1, so a state with 0 gets the config of level 1.
        if (difficultStorage.GetConfig(Math.Max(character.difficultConfigId, 1)) is not { } difficult)
        {
            m_log.Error($"Difficult config not found for character {serverId}", this);
            return;
        }
        (config, difficultConfig, m_characterState, this.serverId) = (found, difficult, character, serverId);
        PutAt(character);
        // Must follow the assignment above, as subclasses read the state and configs here, and
        // precede the isDead check, which relies on the health set up here.
        InitializeComponents(state);
        if (!health.isDead) combat.RegisterCharacter(this);
        // Raises Initialized, so its listeners find a living enemy already registered.
        isInitialized = true;
        // Comes last, so a dead enemy is fully set up and announced before it is hidden.
        if (health.isDead && !character.restoreDeadBody) Object.SetActive(false);
    }

    protected abstract void InitializeComponents(IReadOnlyLocationState state);

    private void PutAt(IReadOnlyCharacterState character)
    {
        Transform.Position = character.pos;
        Transform.Rotation = Rotations.Yaw(character.rotY);
        // An agent that has a path already would walk back to it.
        if (GetComponentInChildren<NavAgent>(includeInactive: true) is { } agent) agent.Warp(character.pos);
        RefreshPhysicsPos();
    }
}
