using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>
/// The blows and shots of one combatant. Each is begun when the animation begins and lands at the moment that the
/// animation gives.
/// </summary>
public sealed class BaseCharacterAttack : ICharacterAttack
{
    /// <summary>How far a shooter may look past his target, in degrees to one side.</summary>
    private const float MAX_ATTACK_ANGLE = 35;
    private const float MAX_MELEE_ATTACK_ANGLE = 60;

    private static readonly ILog m_log = new Log<BaseCharacterAttack>();

    private BaseCombatCharacter m_combatCharacter = null!;
    private double m_prevAttackTime = double.NegativeInfinity;
    private bool m_isStartedAttack;

    public event Action? ViewDamagePerformed;
    public event Action<ICombatCharacter?>? ViewDamageReceived;

    [Dependency] private ICombat combat { get; set; } = null!;

    private bool isWaitFireCooldown => Time.Now < m_prevAttackTime + m_combatCharacter.attributes.fireRate;

    public void Initialize(BaseCombatCharacter owner) => m_combatCharacter = owner;

    public void Dispose() => m_combatCharacter = null!;

    public bool TryStartAttack(IDamageTarget target)
    {
        var angle = m_combatCharacter.attributes.isMelee ? MAX_MELEE_ATTACK_ANGLE : MAX_ATTACK_ANGLE;
        if (!m_combatCharacter.IsRotatedToTarget(target, m_combatCharacter.WidenAim(target, angle)) || isWaitFireCooldown) return false;
        if (!combat.TryStartAttack(m_combatCharacter, target)) return false;
        (m_isStartedAttack, m_prevAttackTime) = (true, Time.Now);
        return true;
    }

    public bool TryPerformAttack(IDamageTarget target)
    {
        if (!m_isStartedAttack || !combat.TryPerformAttack(m_combatCharacter, target)) return false;
        NotifyAttacked(target);
        m_isStartedAttack = false;
        return true;
    }

    /// <summary>Once one of them is refused, those before it are hurt but nobody is told.</summary>
    public bool TryPerformAttack(List<ICombatCharacter> targets)
    {
        if (!m_isStartedAttack) return false;
        foreach (var target in targets)
        {
            if (!combat.TryPerformAttack(m_combatCharacter, target)) return false;
        }
        NotifyAttacked(targets);
        m_isStartedAttack = false;
        return true;
    }

    public void NotifyAttacked(IEnumerable<ICombatCharacter> targets)
    {
        // A copy, since listeners may search for new targets and fill the same list.
        foreach (var target in targets.ToArray()) NotifyAttacked(target);
    }

    public void NotifyAttacked(IDamageTarget target)
    {
        ViewDamagePerformed?.Invoke();
        if (target is BaseCombatCharacter character && character.IsAlive()) character.attack.NotifyDamageReceived(m_combatCharacter);
        else m_log.Error("Target is not combat character");
    }

    public void NotifyDamageReceived(ICombatCharacter? attacker) => ViewDamageReceived?.Invoke(attacker);
}
