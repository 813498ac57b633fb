namespace AV.Q4.Server.Steps;

public sealed class CompleteTutorialStep : SingleStep<CompleteTutorialStepConfig>
{
    public bool TryUpdate(TutorialStepType step) => Advance((int)step >= config.tutorialStepId);
}

public sealed class WatchAdsStep : CountingStep<WatchAdsStepConfig>
{
    public bool TryUpdate() => Advance(!isCompleted);
}

public sealed class IapPurchaseStep : CountingStep<IapPurchaseStepConfig>
{
    public bool TryUpdate() => Advance(!isCompleted);
}

public sealed class UseAbilityStep : CountingStep<UseAbilityStepConfig>
{
    public bool TryUpdate(int abilityId) => Advance(!isCompleted && abilityId == config.abilityId);
}

public sealed class CompleteAnyQuestsStep : CountingStep<CompleteAnyQuestsStepConfig>
{
    public bool TryUpdate(QuestType questType) => Advance(!isCompleted && config.requiredQuestTypes?.Contains(questType) == true);
}
