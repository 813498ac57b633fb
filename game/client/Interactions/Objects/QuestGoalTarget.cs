using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>What a quest asks to be done to, once.</summary>
public sealed class QuestGoalTarget : BaseInteractiveObject
{
    [Authored(Meaning = "There until it is done")] private SceneObject? m_questTargetObject;
    [Authored(Meaning = "There from then on")] private SceneObject? m_questCompleteObject;

    public override InteractionType interactionType => InteractionType.USE_QUEST_ITEM;

    public override IInteraction StartInteraction() => interactionFactory.CreateSlowInteraction(this, OnInteractionFinished);

    public override void OnInteractionFinished()
    {
        NotifyInteractionCompleted();
        interactionManager.UnregisterInteractiveObject(this);
        Show(isComplete: true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Show(isComplete: false);
    }

    private void Show(bool isComplete)
    {
        m_questTargetObject?.SetActive(!isComplete);
        m_questCompleteObject?.SetActive(isComplete);
    }
}
