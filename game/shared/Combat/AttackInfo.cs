namespace AV.Q4.Shared.Core.Combat;

/// <summary>One hit that was dealt.</summary>
public sealed class AttackInfo
{
    /// <summary>Null where nobody dealt it.</summary>
    public ICombatCharacter? attacker { get; set; }

    /// <summary>What the target really lost.</summary>
    public int healthDelta { get; set; }

    public int damage { get; set; }

    public bool crit { get; set; }
}
