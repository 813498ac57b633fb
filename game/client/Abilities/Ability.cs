/*
 * Keeps the state and the cooldown clock of a special attack, while subclasses supply the attack
 * itself by overriding the virtual members. Init must come first, because the cooldown and the
 * parameters are read from the config. Use starts the cooldown separately from Start, and isReady
 * needs both an elapsed cooldown and the state NONE.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>What all special attacks share: their parameters, how far they are, and the time between two uses.</summary>
/// <typeparam name="T">The parameters of this kind.</typeparam>
public abstract class Ability<T> : IAbility where T : class
{
    private const float COOLDOWN_DELTA = 0.001f;

    private static readonly ILog m_log = new Log("Ability");

    // An ability is ready as soon as it exists.
    private double m_prevUseTime = float.MinValue;

    public IAbility.State state { get; protected set; }

    public virtual bool needRotateToTarget => false;

    public virtual bool needMoveToTarget => false;

    public virtual bool needTarget => false;

    public virtual bool executeAfterDeath => false;

    public virtual float performDistance => -1;

    public IAbilityConfig config { get; private set; } = null!;

    public T meta { get; private set; } = null!;

    /// <summary>
    /// Used at second 100 with a cooldown of 8, it has 5 left at 103, and 0 rather than -2 at 110.
    /// </summary>
    public float remainingCooldown => (float)Math.Max(0, m_prevUseTime + cooldown - Time.Now);

    public bool isReady => remainingCooldown < COOLDOWN_DELTA && state == IAbility.State.NONE;

    public int slotIndex { get; set; }

    /// <summary>Seconds between two uses.</summary>
    protected virtual float cooldown => config.cooldown;

    public void Init(IAbilityConfig config)
    {
        this.config = config;
        // The pattern also fails when the config has the right type but a null meta. Then meta
        // stays null and OnInit isn't run.
        if (config is AbilityConfig<T> { meta: { } found })
        {
            meta = found;
            OnInit();
        }
        else m_log.Error($"Can't get meta config for ability \"{config.id}\" with type {typeof(T).Name}");
    }

    public void Use() => m_prevUseTime = Time.Now;

    public virtual void Prepare() { }

    public abstract void Start();

    public virtual void Update() { }

    public virtual void UpdatePreparing() { }

    public virtual void UpdatePreparingAbilityPosition(Vector3 aim) { }

    public virtual void Finish() => state = IAbility.State.NONE;

    /// <summary>
    /// A cancelled ability isn't ready, even with its cooldown over, until the state is NONE again,
    /// as Finish makes it.
    /// </summary>
    public virtual void Cancel() => state = IAbility.State.CANCELED;

    public virtual void SetTarget(ICombatCharacter? target) { }

    protected virtual void OnInit() { }

    protected void SetRemainingCooldown(float seconds) => m_prevUseTime = Time.Now + seconds - config.cooldown;
}
