namespace AV.Q4.Shared.Configs.Quest;

public static class QuestsConfigInitializer
{
    public static IConfigStorage<QuestConfig> LoadAndValidate(KeelContainer container)
    {
        RegisterTypes(container);
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<ICondition>(container));
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IQuestStepConfig>(container));
        var quests = container.Resolve<ConfigLoader>().LoadArray<QuestConfig>("Quests.json");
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

        void Register<T>() where T : IQuestStepConfig, new() => container.RegisterType<IQuestStepConfig, T>(new T().type.ToServerString());
    }
}
