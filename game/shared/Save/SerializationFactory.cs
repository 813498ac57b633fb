namespace AV.Q4.Server.Serialization;

/// <summary>Builds the live objects that need configs or services. What no config knows any more costs that one object, not the save.</summary>
public sealed class SerializationFactory
{
    private static readonly ILog m_log = new Log<SerializationFactory>();

    [Dependency] private IConfigStorage<CraftMachineConfig> craftMachineConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<CraftRecipeConfig> craftRecipes { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<UpgradableEnvironmentConfig> upgradableEnvironmentConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IBuilder<CraftMachine> craftMachineBuilder { get; set; } = null!;
    [Dependency] private IBuilder<Hive> hiveStateBuilder { get; set; } = null!;
    [Dependency] private IBuilder<AbilityEffects> abilityEffectsBuilder { get; set; } = null!;
    [Dependency] private IConfigStorage<IAbilityEffectConfig> effectConfigs { get; set; } = null!;
    [Dependency] private IResolver<IAbilityEffect> effectsResolver { get; set; } = null!;
    [Dependency] private IResolver<IQuestStep> questStepResolver { get; set; } = null!;
    [Dependency] private IConfigStorage<QuestConfig> questConfigs { get; set; } = null!;
    [Dependency] private IBuilder<QuestCollection> questCollectionBuilder { get; set; } = null!;
    [Dependency] private IBuilder<CraftBonusState> craftBonusStateBuilder { get; set; } = null!;
    [Dependency] private IRandomGenerator randomGenerator { get; set; } = null!;

    public AbilityEffects CreateEmptyAbilityEffects() => abilityEffectsBuilder.BuildUp(new AbilityEffects());

    public AbilityEffects CreateAbilityEffects(SerializableAbilityEffects record)
    {
        var effects = CreateEmptyAbilityEffects();
        foreach (var saved in record.effects)
        {
            if (effectConfigs.GetConfig(saved.id) is not { } config) continue;
            var effect = effectsResolver.ResolveByName(config.type.ToServerString());
            effect.Init(config, saved.endingTime);
            if (effect is IAbilityEffectStackable stackable) stackable.stacks = saved.stacks;
            effects.TryAddEffect(effect);
        }
        return effects;
    }

    public QuestCollection CreateEmptyQuestsCollection() => questCollectionBuilder.BuildUp(new QuestCollection());

    public QuestCollection CreateQuestCollection(SerializableQuestCollection record)
    {
        var quests = new QuestCollection { prevDailyGeneration = record.prevDailyGeneration };
        foreach (var saved in record.states.Where(s => !s.questType.IsMetaAV()))
        {
            if (questConfigs.GetConfig(saved.questId) is not { } config) continue;
            var quest = new QuestState(config, questStepResolver);
            for (var i = 0; i < Math.Min(quest.steps.Count, saved.steps?.Count ?? 0); i++) quest.steps[i].RestoreState(saved.steps![i]);
            quests.states.Add(quest);
        }
        return questCollectionBuilder.BuildUp(quests);
    }

    public CraftBonusState CreateCraftBonus() => craftBonusStateBuilder.BuildUp(new CraftBonusState());

    public CraftBonusState CreateCraftBonus(SerializableCraftBonusState record) => craftBonusStateBuilder.BuildUp(new CraftBonusState
    {
        mainResourcesActivation = record.mainResourcesActivation,
        holidayActivation = record.holidayActivation,
    });

    /// <summary>As the location is found on entering it.</summary>
    public LocationState CreateLocationStateFromConfig(LocationConfig config) => Create(config.defaultState, isLayout: true);

    /// <summary>Home as it was saved, with what updates of the game have built there since.</summary>
    public LocationState? CreateLocationState(SerializableLocationState? record)
    {
        if (record == null) return null;
        if (locationConfigs.GetConfig(LocationUtils.HOME_LOCATION_ID) is { } home) record.AddMissing(home.defaultState);
        return Create(record, isLayout: false);
    }

    public CharacterState CreateCharacterState(SerializableCharacter record)
    {
        var state = CreateTemplate(record);
        (state.restoreDeadBody, state.pos, state.rotY) = (record.restoreDeadBody, record.pos, record.rotY);
        state.abilityEffects = CreateEmptyAbilityEffects();
        return state;
    }

    private static CharacterState CreateTemplate(SerializableCharacter record) => new()
    {
        configId = record.configId,
        difficultConfigId = record.difficultConfigId,
        health = record.health,
        unscaledHealth = record.health,
        characterSide = record.characterSide,
        enemyStateMachineType = record.enemyStateMachineType,
        trapState = new TrapState(record.trapState),
        dropItemId = record.dropItemId,
        dropItemCount = record.dropItemCount,
        isLockedAttackTarget = record.isLockedAttackTarget,
        rewardConfigId = record.rewardConfigId,
    };

    private LocationState Create(SerializableLocationState record, bool isLayout)
    {
        var state = new LocationState();
        foreach (var (id, character) in record.characters) state.SetCharacterState(id, CreateCharacterState(character));
        foreach (var (id, hive) in record.hives) state.SetHiveState(id, CreateHive(id, hive));
        state.SetLocationDifficulty(record.difficultyLevels.Select(d => KeyValuePair.Create(d.Key, new LocationDifficulty(d.Value))),
            randomGenerator);
        foreach (var (id, chest) in record.containers) state.SetLocationContainer(CreateContainer(id, chest, isLayout));
        foreach (var (id, machine) in record.craftMachines)
        {
            if (CreateCraftMachine(id, machine) is { } created) state.SetCraftMachine(created);
        }
        foreach (var (id, group) in record.hordeGroups) state.SetHordeGroup(new HordeGroup(id, group));
        foreach (var (id, environment) in record.upgradableEnvironments)
        {
            if (CreateUpgradableEnvironment(id, environment) is { } created) state.SetUpgradableLocationEnvironment(created);
        }
        foreach (var (id, mutable) in record.mutableObjects) state.SetMutableObject(new MutableObject(id, mutable));
        foreach (var (id, item) in record.locationItems)
        {
            state.SetLocationItem(new LocationItem(id, item.items.Select(i => itemConfigs.GetConfig(i)).OfType<ItemConfig>(), item.isQuestItem));
        }
        return state;
    }

    private static LocationContainer CreateContainer(int id, SerializableContainer record, bool isLayout)
    {
        var container = new LocationContainer(id, record.containerRewardId, SharedSerializationUtils.ToContainerState(record.state));
        if (isLayout && record.state == SerializableContainerStatus.EMPTY) container.contentState = ContentGenerationState.READY;
        return container;
    }

    private Hive CreateHive(int id, SerializableHive record) => hiveStateBuilder.BuildUp(new Hive
    {
        serverId = id,
        isLooped = record.isLooped,
        maxActiveGroupsCount = record.maxActiveGroupsCount,
        rewardConfigId = record.rewardConfigId,
        explosionDelay = record.explosionDelay,
        explosionDamage = record.explosionDamage,
        explosionRadius = record.explosionRadius,
        groups = record.groups.ConvertAll(g => new HiveGroup
        {
            delay = g.delay,
            characters = g.characters.ConvertAll(c => new HiveCharacterState(CreateTemplate(c.characterStateTemplate), c.address, c.count, c.delay)),
        }),
        conditions = record.conditions?.ConvertAll(c => c.CreateState()) ?? [],
    });

    private CraftMachine? CreateCraftMachine(int id, SerializableCraftMachine record)
    {
        if (craftMachineConfigs.GetConfig(record.configId) is not { } config)
        {
            m_log.Error($"Craft machine config #{record.configId} not found");
            return null;
        }
        var recipe = record.recipeId < 1 ? null : craftRecipes.GetConfig(record.recipeId);
        if (recipe == null && record.recipeId >= 1) m_log.Error($"Craft recipe #{record.recipeId} not found");
        return craftMachineBuilder.BuildUp(new CraftMachine(id, config, record, recipe));
    }

    private UpgradableEnvironment? CreateUpgradableEnvironment(int id, SerializableUpgradableEnvironment record)
    {
        if (upgradableEnvironmentConfigs.GetConfig(record.configId) is { } config) return new UpgradableEnvironment(id, record, config);
        m_log.Error($"Upgradable environment config #{record.configId} not found");
        return null;
    }
}
