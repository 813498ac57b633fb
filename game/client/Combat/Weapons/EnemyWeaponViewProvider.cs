/*
 * Looks up the enemy's weapon view once, on waking, and returns the same one from then on, which
 * is why viewReady is always true. It also sets the pace of the attack animation from the
 * character's fire rate.
 */
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>An enemy keeps what it was made with.</summary>
public sealed class EnemyWeaponViewProvider : Component, IAttackViewProvider
{
    /// <summary>
    /// Has to match the real clips, since the attack rate is set from this number and not from the
    /// clips themselves.
    /// </summary>
    [Authored(Meaning = "Seconds that its attack clips last")] private float m_animationAttackDuration = 1.5f;

    private BaseAnimationView? m_animationView;
    private BaseEnemyCombatCharacter? m_combatCharacter;
    private IAttackView? m_defaultWeapon;

    public IAttackView? currentView => m_defaultWeapon;

    public bool viewReady => true;

    protected override void OnWake()
    {
        m_animationView = GetComponentInChildren<BaseAnimationView>(includeInactive: true);
        m_combatCharacter = GetComponentInChildren<BaseEnemyCombatCharacter>(includeInactive: true);
        m_defaultWeapon = GetComponentInChildren<IAttackView>(includeInactive: true);
        this.CheckNotNull(m_animationView);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_defaultWeapon);
        if (m_combatCharacter != null) SetAttackRate(m_combatCharacter).Forget(this);
    }

    private async Task SetAttackRate(BaseEnemyCombatCharacter character)
    {
        // The fire rate is read only after initialization, and just once: a later change doesn't
        // reach the animation from here.
        await Wait.Until(() => character.isInitialized, this);
        m_animationView?.SetAttackRate(character.attributes.fireRate, m_animationAttackDuration);
    }
}
