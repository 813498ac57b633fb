using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Shows something on those visits that begin while a quest is open, or after it.</summary>
public sealed class ShownByQuest : KeelBehaviour
{
    [Authored(Meaning = "Name of a quest")] private string m_quest = "";
    [Authored(Meaning = "Once the quest is done; otherwise while it is open")] private bool m_isAfterwards;
    [Authored(Meaning = "Hidden in the scene")] private SceneObject m_shown = null!;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        if (gameState.readOnlyQuests.TryFindState(m_quest, out var quest) && quest!.isCompleted == m_isAfterwards) m_shown.SetActive(true);
    }
}
