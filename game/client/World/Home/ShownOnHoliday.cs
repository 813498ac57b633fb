using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Whoever starts a holiday sees it around the house until it is over.</summary>
public sealed class ShownOnHoliday : KeelBehaviour
{
    private const float SECONDS_BETWEEN_LOOKS = 0.5f;

    [Authored(Meaning = "Hidden in the scene")] private SceneObject m_shown = null!;

    private float m_nextLookIn;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnUpdate()
    {
        m_nextLookIn -= Time.Delta;
        if (m_nextLookIn > 0) return;
        m_nextLookIn = SECONDS_BETWEEN_LOOKS;
        m_shown.SetActive(gameState.readOnlyCraftBonuses.isActiveHoliday);
    }
}
