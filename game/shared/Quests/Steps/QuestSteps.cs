namespace AV.Q4.Server.Steps;

public static class QuestSteps
{
    /// <summary>Each class under the name that its steps have in files.</summary>
    public static void Register(KeelContainer container)
    {
        Register<UpgradeEnvironmentStep>(QuestStepType.UPGRADE_ENVIRONMENT);
        Register<CraftItemsStep>(QuestStepType.CRAFT_ITEMS);
        Register<CollectItemsStep>(QuestStepType.COLLECT_ITEMS);
        Register<CompleteLocationStep>(QuestStepType.LOCATION_PASS);
        Register<KillEnemiesStep>(QuestStepType.KILL_ENEMIES);
        Register<KillLocationEnemiesStep>(QuestStepType.KILL_LOCATION_ENEMIES);
        Register<CompleteTutorialStep>(QuestStepType.COMPLETE_TUTORIAL_STEP);
        Register<InvokeTriggerStep>(QuestStepType.INVOKE_TRIGGER);
        Register<FinishInteractionStep>(QuestStepType.FINISH_INTERACTION);
        Register<CraftAnyItemsByType>(QuestStepType.CRAFT_ANY_ITEMS_BY_TYPE);
        Register<GatherAnyItemsByTypeStep>(QuestStepType.GATHER_ANY_ITEMS_BY_TYPE);
        Register<WatchAdsStep>(QuestStepType.WATCH_ADS);
        Register<IapPurchaseStep>(QuestStepType.IAP_PURCHASE);
        Register<UseAbilityStep>(QuestStepType.USE_ABILITY);
        Register<UseItemStep>(QuestStepType.USE_ITEM);
        Register<CompleteAnyQuestsStep>(QuestStepType.COMPLETE_ANY_QUESTS);

        void Register<T>(QuestStepType type) where T : class, IQuestStep, new() => container.RegisterType<IQuestStep, T>(type.ToServerString());
    }
}
