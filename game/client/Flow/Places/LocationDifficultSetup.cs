/*
 * Switches on the scene branch of one difficulty, switches the other branches off, and leaves a
 * random choice of the chests in that branch active. InitializeDifficult walks the authored
 * settings and hands each entry to TryActivateContainers, which acts only on a match.
 * LocationInitializer calls it before the objects of the place take their saved state.
 */
using AV.Q4.Client.Core.Chests;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Shows the variant of the place that belongs to the chosen difficulty, with only some of its chests.</summary>
public sealed class LocationDifficultSetup : Component, IRuntimeLocationObject
{
    private static readonly ILog m_log = new Log<LocationDifficultSetup>();

    [Authored] private List<DifficultSettings> m_difficultTypes = [];

    public IReadOnlyList<DifficultSettings> difficultTypes => m_difficultTypes;

    public void InitializeDifficult(LocationDifficultType difficult)
    {
        foreach (var settings in m_difficultTypes)
        {
            settings.difficultView?.SetActive(settings.difficultType == difficult);
            TryActivateContainers(settings, difficult);
        }
    }

    public void RestoreStateFrom(int serverId, IReadOnlyLocationState state) { }

    private static void TryActivateContainers(DifficultSettings settings, LocationDifficultType difficult)
    {
        if (settings.difficultType != difficult || settings.difficultView == null) return;
        var chests = new List<LocationChestView>();
        // Inactive chests are not collected, so the branch must be switched on before this; a
        // chest that is off in the scene neither counts nor gets chosen.
        settings.difficultView.GetComponentsInChildren(chests, includeInactive: false);
        if (settings.containersCount > chests.Count)
        {
            m_log.Error($"Difficult have more active containers ({settings.containersCount}) than real containers view in scene ({chests.Count})");
            return;
        }
        var order = chests.ToArray();
        Luck.Fate.Shuffle(order);
        // With five chests and a count of 2, the first two of the shuffled order stay and the
        // other three go; a count of 0 hides all five.
        for (var i = 0; i < order.Length; i++) order[i].Object.SetActive(i < settings.containersCount);
    }
}

public sealed class DifficultSettings : IAuthoredRecord
{
    [Authored] public LocationDifficultType difficultType { get; set; }

    /// <summary>The root of everything that is there only at this difficulty.</summary>
    [Authored] public SceneObject? difficultView { get; set; }

    [Authored(Meaning = "So many of its chests are there on each visit")]
    public int containersCount { get; set; }
}
