namespace AV.Q4.Shared.Combat.Abilities;

public interface IAbilityFactory
{
    /// <summary>One object for each config, shared by all who ask.</summary>
    bool TryGetCachedAbility(IAbilityConfig config, out IAbility? ability);

    /// <summary>A new object at every call.</summary>
    bool TryResolveAbility(IAbilityConfig config, out IAbility? ability);
}

public sealed class AbilityFactory : IAbilityFactory
{
    private static readonly ILog m_log = new Log<AbilityFactory>();

    private readonly Dictionary<string, IAbility> m_cachedAbilities = [];

    [Dependency] private IResolver<IAbility> abilitiesResolver { get; set; } = null!;

    public bool TryGetCachedAbility(IAbilityConfig config, out IAbility? ability)
    {
        if (m_cachedAbilities.TryGetValue(config.id, out ability)) return true;
        if (!TryResolveAbility(config, out ability)) return false;
        m_cachedAbilities[config.id] = ability!;
        return true;
    }

    public bool TryResolveAbility(IAbilityConfig config, out IAbility? ability)
    {
        var name = config.type.ToServerString();
        ability = null;
        if (!abilitiesResolver.CanResolveByName(name))
        {
            m_log.Error("Can't resolve ability with id: " + config.id);
            return false;
        }
        ability = abilitiesResolver.ResolveByName(name);
        ability.Init(config);
        return true;
    }
}
