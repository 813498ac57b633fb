/*
 * Turns the animation moments reported by CustomAnimatorEvents into effects, sounds, weapon
 * effects and plain C# events. HandleCustom first plays the moment's packages, then raises the
 * event that fits its type, on which the logic of abilities, finishing moves and interactions can
 * act. PlayFX and StopFX can also be called directly for effects that are not bound to a moment.
 * Where an effect appears is decided by GetPlace and carried out by Attach.
 */
using System.Numerics;
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>Shows what belongs to the moments of finishing moves, abilities and interactions, and tells them that it is time.</summary>
public sealed class CustomAnimatorEventsView : KeelBehaviour
{
    private static readonly ILog m_log = new Log<CustomAnimatorEventsView>();

    [Authored(Meaning = "For what appears above its head")] private Transform? m_aboveHead;

    private CustomAnimatorEvents? m_customEvents;
    private IAttackViewProvider? m_attackViewProvider;

    public event Action? AbilityAttackPerformed;
    public event Action? FatalityAttackPerformed;
    public event Action? InteractionStarted;
    public event Action? InteractionCompleted;
    public event Action? InteractionEventFired;
    public event Action? AbilityPreparingCompleted;
    public event Action? PreparedAbilityUsed;

    /// <summary>
    /// Read anew on each use, so a change of weapon takes effect at once; null while there is none.
    /// </summary>
    public IAttackView? currentWeapon => m_attackViewProvider?.currentView;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    // Effects on "the enemy" go to the player's target, whoever has this view.
    [Dependency] private PlayerCombatCharacter character { get; set; } = null!;

    /// <summary>
    /// The visual and the sound are independent: a package whose visual is missing or destroyed
    /// still plays its sound.
    /// </summary>
    public void PlayFX(FxPackage? package, FxSettings settings)
    {
        if (package == null) return;
        if (package.vfx.IsAlive())
        {
            // Placed before it is activated, so it doesn't show for a moment where it was last
            // used.
            Attach(package);
            package.vfx.Object.SetActive(true);
            package.vfx.SetLoop(!settings.isOneShot);
            package.vfx.SetLifeTimeByMagnitude(settings.magnitude);
            package.vfx.Play();
        }
        // The sound comes from the weapon's attack origin, or from this object if there is no
        // weapon, whatever attachment type the visual has.
        if (!package.sfx.IsEmpty) audioSystem.PlayOneShot(package.sfx, (currentWeapon?.attackOrigin ?? Transform).Position);
    }

    public void StopFX(FxPackage? package)
    {
        // Ends the visual alone; the sound was started as a one-shot and is not touched.
        if (package?.vfx is { } vfx && vfx.IsAlive()) vfx.Stop();
    }

    protected override void OnCreated()
    {
        m_customEvents = GetComponent<CustomAnimatorEvents>();
        // Searched upwards, since the provider may sit on a parent of the object that carries this
        // view.
        m_attackViewProvider = GetComponentInParent<IAttackViewProvider>();
        this.CheckNotNull(m_customEvents);
        this.CheckNotNull(m_attackViewProvider);
        if (m_customEvents != null) m_customEvents.CustomEvent += HandleCustom;
    }

    protected override void OnDestroy()
    {
        if (m_customEvents != null) m_customEvents.CustomEvent -= HandleCustom;
    }

    private void HandleCustom(CustomViewEvent custom)
    {
        // Moments play their effects without looping, since no matching call here would stop them.
        foreach (var package in custom.fxPackages) PlayFX(package, new FxSettings(isOneShot: true));
        // Types not listed here show their effects and raise nothing.
        switch (custom.combatEventType)
        {
            case CombatEventType.PLAY_ATTACK_FX: currentWeapon?.PlayAttack(); break;
            // Raises the same event as PERFORMED_FATALITY_ATTACK below, but without the weapon's
            // attack effect.
            case CombatEventType.PERFORMED_ATTACK: FatalityAttackPerformed?.Invoke(); break;
            case CombatEventType.PERFORMED_FATALITY_ATTACK:
                currentWeapon?.PlayAttack();
                FatalityAttackPerformed?.Invoke();
                break;
            // The weapon's own attack effect is not played here; an ability brings its effects in
            // the package.
            case CombatEventType.PERFORMED_ABILITY_ATTACK: AbilityAttackPerformed?.Invoke(); break;
            case CombatEventType.INTERACTION_START_FX: InteractionStarted?.Invoke(); break;
            case CombatEventType.INTERACTION_EVENT_FX: InteractionEventFired?.Invoke(); break;
            case CombatEventType.INTERACTION_COMPLETE_FX: InteractionCompleted?.Invoke(); break;
            case CombatEventType.ABILITY_PREPARING_COMPLETED: AbilityPreparingCompleted?.Invoke(); break;
            case CombatEventType.PREPARED_ABILITY_USED: PreparedAbilityUsed?.Invoke(); break;
        }
    }

    private void Attach(FxPackage package)
    {
        var (reference, parent) = GetPlace(package.attachmentType);
        var effect = package.vfx!.Transform;
        // The parent is set first: with keepWorld off, changing it later would shift an effect
        // already placed. Without attachAsChild the effect has no parent and stays where it
        // appeared instead of following.
        effect.SetParent(package.attachAsChild ? parent : null, keepWorld: false);
        // The offset is measured in the reference's own axes. With an unscaled reference at (5, 0,
        // 0) turned 180 degrees about Y, an offset of (0, 1, 2) gives (5, 1, -2).
        effect.Position = Vector3.Transform(package.positionOffset, reference.WorldMatrix);
        effect.Rotation = reference.Rotation * Rotations.Euler(package.rotationOffset);
    }

    /// <summary>
    /// Reference gives the position and rotation; Parent is what the effect follows if it is to be
    /// a child. A case whose guard fails falls through to this object's own transform, so an effect
    /// always has a place.
    /// </summary>
    private (Transform Reference, Transform? Parent) GetPlace(FxAttachmentType type)
    {
        switch (type)
        {
            // The parent is the one the weapon's pivot hangs on, so the effect becomes a sibling
            // of the pivot, not its child.
            case FxAttachmentType.WEAPON_ATTACK_ORIGIN when currentWeapon is { } weapon: return (weapon.attackOrigin, weapon.pivot.Parent);
            case FxAttachmentType.WEAPON_PIVOT when currentWeapon is { } weapon: return (weapon.pivot, weapon.pivot.Parent);
            // The target must be a living engine component to have a transform. Otherwise the
            // second ENEMY case logs the lack and the effect appears on this object.
            case FxAttachmentType.ENEMY when character.combatTarget is Component target && target.IsAlive():
                return (target.Transform, target.Transform);
            case FxAttachmentType.ABOVE_HEAD when m_aboveHead != null: return (m_aboveHead, m_aboveHead);
            case FxAttachmentType.ENEMY: m_log.Error("Enemy target is null!"); break;
        }
        return (Transform, Transform);
    }
}
