/*
 * Picks an enemy's run or walk speed from its configuration, multiplies it by the ability effects
 * and hands it to the base class. This needs an initialized combat character, so OnCreated either
 * sets the speed at once or waits for the Initialized event. A second controller ignores all speed
 * requests.
 */
namespace AV.Q4.Client.Core;

/// <summary>Moves an enemy at the speeds of its kind.</summary>
public sealed class MobMovementController : BaseMovementController, INonPlayerMovementController
{
    private IEnemyCombatCharacter? m_combatCharacter;
    private bool m_isRun;

    public void SetRun() => SetRun(true);

    public void SetWalk() => SetRun(false);

    public override void UpdateMovementSpeed()
    {
        // Without an initialized character the speed stays as it was.
        if (m_combatCharacter is not { isInitialized: true } character) return;
        var speed = m_isRun
            ? character.config.moveSpeed + character.difficultConfig.additiveMovementSpeed
            : character.config.walkSpeed;
        var effects = (character.readOnlyCharacterState as IReadOnlyCharacterState)?.readOnlyAbilityEffects;
        // No readable effects count as 1; a speed of 2 with a multiplier of 1.5 gives 3.
        SetMovementSpeed((effects?.Enumerate().GetMovementSpeedMultiplier() ?? 1) * speed);
    }

    protected override void OnCreated()
    {
        // Must come first: setting the speed uses the agent and the animation view found there.
        base.OnCreated();
        m_combatCharacter = GetComponent<IEnemyCombatCharacter>();
        this.CheckNotNull(m_combatCharacter);
        if (m_combatCharacter is { isInitialized: false }) m_combatCharacter.Initialized += OnInitialized;
        else UpdateMovementSpeed();
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter != null) m_combatCharacter.Initialized -= OnInitialized;
    }

    private void OnInitialized()
    {
        // Heard once only, so that a repeated event can't put a running enemy back to walking.
        m_combatCharacter!.Initialized -= OnInitialized;
        SetWalk();
    }

    private void SetRun(bool isRun)
    {
        m_isRun = isRun;
        UpdateMovementSpeed();
    }
}

/// <summary>Stands where it was put.</summary>
public sealed class DummyMovementController : BaseMovementController, INonPlayerMovementController
{
    public void SetRun() { }

    public void SetWalk() { }

    public override void UpdateMovementSpeed() { }

    /// <summary>
    /// Leaves out the base's frame step, so a direction given to MoveTo moves nothing.
    /// </summary>
    protected override void OnUpdate() { }
}
