/*
 * Loads the quest configs from Quests.json or from a string and checks them before they are handed
 * on. Both ways go through Load, which registers the step config classes, sets up the converters
 * for conditions and steps, then reads and validates. The condition classes are registered
 * elsewhere, in ConditionExtensions.RegisterTypes.
 */
namespace AV.Q4.Shared.Configs.Quest;

public static class QuestsConfigInitializer
{
    public static IConfigStorage<QuestConfig> LoadAndValidate(KeelContainer container) =>
        Load(container, l => l.LoadArray<QuestConfig>("Quests.json"));

    public static void LoadAndValidateFromJson(KeelContainer container, string json) =>
        Load(container, l => l.LoadArrayFromJsonLine<QuestConfig>(json));

    private static IConfigStorage<QuestConfig> Load(KeelContainer container, Func<ConfigLoader, IConfigStorage<QuestConfig>> read)
    {
        RegisterTypes(container);
        // The converters are shared, so this drops those of other loaders too. Without it, each
        // load would add two more.
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<ICondition>(container));
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IQuestStepConfig>(container));
        var quests = read(container.Resolve<ConfigLoader>());
        // After this the steps can be used without a null check.
        QuestConfig.Validate(quests);
        return quests;
    }

    private static void RegisterTypes(KeelContainer container)
    {
        Register<UpgradeEnvironmentStepConfig>();
        Register<CraftItemsStepConfig>();
        Register<CollectItemsStepConfig>();
        Register<LocationPassStepConfig>();
        Register<KillEnemiesStepConfig>();
        Register<KillLocationEnemiesStepConfig>();
        Register<CompleteTutorialStepConfig>();
        Register<InvokeTriggerStepConfig>();
        Register<FinishInteractionStepConfig>();
        Register<CraftAnyItemsByTypeConfig>();
        Register<GatherAnyItemsByTypeStepConfig>();
        Register<WatchAdsStepConfig>();
        Register<IapPurchaseStepConfig>();
        Register<UseAbilityStepConfig>();
        Register<UseItemStepConfig>();
        Register<CompleteAnyQuestsStepConfig>();

        // Creates an instance just to read its type, hence the new() constraint. A new kind of
        // step needs a line above.
        void Register<T>() where T : IQuestStepConfig, new() => container.RegisterType<IQuestStepConfig, T>(new T().type.ToServerString());
    }
}
