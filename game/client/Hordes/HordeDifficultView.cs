using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>
/// Shows what belongs to the chosen difficulty at the horde's place. It must be there before anybody else looks round: what the
/// horde tears down reports itself as it wakes, and would be attacked even when it was hidden afterwards.
/// </summary>
public sealed class HordeDifficultView : KeelBehaviour
{
    [Authored(Meaning = "Each view is hidden in the scene")] private List<DifficultSettings> m_difficultTypes = [];

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        var difficult = gameState.readOnlyLocationsPassing.GetDifficultSelection(LocationUtils.HORDE_LOCATION_ID);
        m_difficultTypes.Find(d => d.difficultType == difficult)?.difficultView?.SetActive(true);
    }
}
