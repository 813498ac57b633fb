namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Puts its effect on the player, and that is all.</summary>
public sealed class Marksmanship : Ability<SimpleAbilityEffectMeta>
{
    [Dependency] private PlayerCombatCharacter character { get; set; } = null!;

    public override void Start()
    {
        character.abilities.TryStartAbility(null, config.serverId);
        Use();
        state = IAbility.State.ANIMATED;
        if (config.effect is { } effect) character.abilities.ApplyAbilityEffect(effect.serverId);
    }
}
