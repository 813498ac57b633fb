/*
 * Passes the animation events of a fighter on to the view of his weapon. OnCreated looks up the
 * character, the weapon provider and the events provider among the children and subscribes; from
 * then on the clips decide when the attack is seen and heard and when trails start and stop. The
 * weapon is asked for at each event, so a new one needs no new subscription, and with none in hand
 * nothing happens.
 */
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>The animation of somebody who fights, in step with what is seen and heard of his weapon.</summary>
public class CombatCharacterView : BaseAnimationView
{
    private BaseCombatCharacter? m_combatCharacter;
    private IAttackViewProvider? m_weaponProvider;
    private AnimatorEventsProvider? m_eventsProvider;

    /// <summary>
    /// Here any attack holds the character in place; the player's view also looks at the weapon.
    /// </summary>
    public override bool isLockedByAttack => isAttacking;

    /// <summary>
    /// Reads the enemies' combat layer, so a character animated on another layer has to override
    /// it, as the player's view does.
    /// </summary>
    public virtual bool isInFatalityState => animator.IsStateTag(AnimatorLayers.ENEMY_COMBAT, AnimatorParameters.FatalityTagHash);

    protected IAttackView? weaponView => m_weaponProvider?.currentView;

    public void PlayWeaponAttack() => weaponView?.PlayAttack();

    protected override void OnCreated()
    {
        base.OnCreated();
        m_combatCharacter = GetComponentInChildren<BaseCombatCharacter>(includeInactive: true);
        m_weaponProvider = GetComponentInChildren<IAttackViewProvider>(includeInactive: true);
        m_eventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_weaponProvider);
        this.CheckNotNull(m_eventsProvider);
        if (m_eventsProvider != null)
        {
            m_eventsProvider.AttackFxStarted += PlayWeaponAttack;
            m_eventsProvider.TrailsStarted += OnTrailsStarted;
            m_eventsProvider.TrailsFinished += OnTrailsFinished;
        }
        // Not awaited, because the character may become initialized only some time after this view
        // is created.
        if (m_combatCharacter != null) LieDownIfDead(m_combatCharacter).Forget(this);
    }

    protected override void OnDestroy()
    {
        // Without a provider OnCreated subscribed to nothing, so there is nothing to take back.
        if (m_eventsProvider == null) return;
        m_eventsProvider.AttackFxStarted -= PlayWeaponAttack;
        m_eventsProvider.TrailsStarted -= OnTrailsStarted;
        m_eventsProvider.TrailsFinished -= OnTrailsFinished;
    }

    /// <summary>Whoever was dead when the place was entered doesn't die again.</summary>
    private async Task LieDownIfDead(BaseCombatCharacter character)
    {
        // Whether he is dead is asked only once the character is initialized; before that his
        // health needn't be filled in yet.
        await Wait.Until(() => character.isInitialized, this);
        if (character.health.isDead) this.AnimateForceDeath();
    }

    private void OnTrailsStarted(TrailType type) => weaponView?.StartShowTrail(type);

    private void OnTrailsFinished() => weaponView?.StopShowTrail();
}
