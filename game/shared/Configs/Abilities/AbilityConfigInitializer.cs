/*
 * Loads the ability list, validates each entry and, on the full load, links abilities to the
 * effects that their parameters name. Both public methods go through Load, which registers a
 * config class for each ability type, installs the JSON converter, reads and then validates. Only
 * LoadConfigs goes on to BindEffects, which loads the effects and fills in each ability's effect.
 * The order matters because both loads use the same converter list in JsonObjectDeserializer.
 */
namespace AV.Q4.Shared.Configs.Abilities;

/// <summary>
/// Loads abilities with their effects. The classes that carry abilities out belong to the client, which registers them
/// under the same names.
/// </summary>
public static class AbilityConfigInitializer
{
    public static IConfigStorage<IAbilityConfig> LoadConfigs(KeelContainer container)
    {
        var abilities = Load(container, l => l.LoadArray<IAbilityConfig>("Abilities.json"));
        // Must follow the reading of the abilities: loading the effects clears the ability
        // converter and leaves the effect converters installed.
        BindEffects(container, abilities);
        return abilities;
    }

    /// <summary>Without their effects.</summary>
    public static IConfigStorage<IAbilityConfig> LoadConfigsFromJson(KeelContainer container, string json) =>
        Load(container, l => l.LoadArrayFromJsonLine<IAbilityConfig>(json));

    private static IConfigStorage<IAbilityConfig> Load(KeelContainer container, Func<ConfigLoader, IConfigStorage<IAbilityConfig>> read)
    {
        RegisterConfigs(container);
        // Clearing comes before adding; the other way round, the ability converter would be gone
        // when the read starts.
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IAbilityConfig>(container));
        // The read arrives as a delegate so that it runs only after the registrations and the
        // converter are in place.
        var abilities = read(container.Resolve<ConfigLoader>());
        foreach (var ability in abilities.GetConfigs()) Validate(ability);
        return abilities;
    }

    /// <summary>
    /// A new AbilityType needs its own line here. The type's string is the key, not the class, so
    /// MARKSMANSHIP and BAT_STUN can share one meta class.
    /// </summary>
    private static void RegisterConfigs(KeelContainer container)
    {
        Register<PushBackAbilityMeta>(AbilityType.PUSH_BACK);
        Register<RollAbilityMeta>(AbilityType.ROLL);
        Register<SimpleAbilityEffectMeta>(AbilityType.MARKSMANSHIP);
        Register<SimpleAbilityEffectMeta>(AbilityType.BAT_STUN);
        Register<CoolingAbilityMeta>(AbilityType.COOLING);
        Register<GrenadeAbilityMeta>(AbilityType.GRENADE);
        Register<DashMeta>(AbilityType.DASH);
        Register<ExplosionMeta>(AbilityType.EXPLOSION);
        Register<ExplodingProjectileMeta>(AbilityType.EXPLODING_PROJECTILE);
        Register<SniperAbilityMeta>(AbilityType.SNIPER);
        Register<SquareAoeDamageMeta>(AbilityType.SQUARE_AOE_ATTACK);
        Register<SectorAoeDamageMeta>(AbilityType.SECTOR_AOE_ATTACK);
        Register<ThrowingStonesMeta>(AbilityType.THROWING_STONES);
        Register<JumpAoeDamageMeta>(AbilityType.JUMP_AOE_ATTACK);
        Register<TargetedDashMeta>(AbilityType.TARGETED_DASH);
        Register<WaveAoeDamageMeta>(AbilityType.WAVE_AOE_ATTACK);
        Register<SummonMeta>(AbilityType.SUMMON);

        void Register<TMeta>(AbilityType type) where TMeta : class =>
            container.RegisterType<IAbilityConfig, AbilityConfig<TMeta>>(type.ToServerString());
    }

    private static void Validate(IAbilityConfig ability)
    {
        var id = ability.id;
        // Catches an entry without an id as well, since its serverId stays 0.
        Rules.Refuse(ability.serverId < 1, "ServerId must be positive");
        Rules.Refuse(id.IsEmpty(), $"Id not set for ability with server Id {ability.serverId}");
        Rules.Refuse(ability.titleLocKey.IsEmpty(), "Title localization key not set for ability " + id);
        Rules.Refuse(ability.descriptionLocKey.IsEmpty(), "Description localization key not set for ability " + id);
        // Works on the closed type AbilityConfig<TMeta>, whose type argument shows the kind of
        // parameters; IAbilityConfig itself has no meta property.
        var isEnemys = ability.GetType().IsInheritedGenericFrom(typeof(IEnemyAbilityMeta));
        Rules.Refuse(ability.icon.IsEmpty() && !isEnemys, "Icon not set for ability " + id);
        // Zero passes this check and those below; only values under 0 are refused.
        Rules.Refuse(ability.damage < 0, "Damage multiplier must be positive for ability " + id);
        Rules.Refuse(ability.cooldown < 0, "Cooldown must be positive for ability " + id);
        Rules.Refuse(ability.minDistance < 0, "Min distance must be positive for ability " + id);
        Rules.Refuse(ability.maxDistance < 0, "Max distance must be positive for ability " + id);
        Rules.Refuse(ability.durabilityCost < 0, "Durability cost must be positive for ability " + id);
        Rules.Refuse(ability.noiseRange < 0, "Noise range must be positive for ability " + id);
    }

    private static void BindEffects(KeelContainer container, IConfigStorage<IAbilityConfig> abilities)
    {
        var effects = AbilityEffectConfigInitializer.LoadConfigs(container);
        container.RegisterInstance(effects);
        foreach (var ability in abilities.GetConfigs())
        {
            // effectMeta is null when the parameter class doesn't implement IAbilityEffectMeta, as
            // with GrenadeAbilityMeta; such abilities keep a null effect.
            if (ability.effectMeta is not { } meta || meta.effectName.IsEmpty()) continue;
            ability.effect = effects.GetConfig(meta.effectName) ?? throw new ConfigException("Not found ability " + meta.effectName);
        }
    }
}
