using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>A blow on a marked area before the enemy. Whoever leaves it in time is safe.</summary>
public abstract class AreaStrike<T, TView> : AnnouncedAbility<T, TView> where T : class where TView : BaseProgressAbilityView
{
    private const float TRANSITION = 0.25f;

    private float m_time;

    protected Vector3 m_damagePosition { get; private set; }

    protected Quaternion m_damageRotation { get; private set; }

    protected abstract float damageDelay { get; }

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;

    public override void Update()
    {
        if (m_time <= 0) return;
        m_time -= Time.Delta / damageDelay;
        m_abilityView.SetProgress(1 - MathF.Max(m_time, 0));
    }

    protected override void Announce()
    {
        m_time = 1;
        m_damagePosition = m_character.pos;
        m_damageRotation = Rotations.Yaw(m_character.rotY);
        PlayPreparing(damageDelay, TRANSITION);
        m_abilityView.Prepare();
        PlaceMark();
        m_abilityView.StartView();
    }

    protected override void OnAbilityPrepared()
    {
        m_animationView.UsePreparingAbility();
        Attack();
        m_abilityView.CompleteView();
    }

    protected override void Conceal()
    {
        base.Conceal();
        m_abilityView.StopView();
    }

    /// <summary>Puts the mark where the blow will land.</summary>
    protected abstract void PlaceMark();

    /// <param name="place">Seen from where the enemy stood, looking ahead.</param>
    protected abstract bool IsInArea(Vector3 place);

    private void Attack()
    {
        if (!m_mainTarget.IsAlive()) return;
        var place = Vector3.Transform(playerCharacter.pos - m_damagePosition, Quaternion.Inverse(m_damageRotation));
        if (IsInArea(place) && combat.CanAttack(m_character, m_mainTarget!, m_mainTarget!.pos - m_character.pos)) TryHit(m_mainTarget);
    }
}
