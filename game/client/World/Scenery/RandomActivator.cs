using Quarry.Engine;

namespace AV.Q4.Client.Core.Temp;

/// <summary>Shows one of several things, another one on each visit.</summary>
public sealed class RandomActivator : Component
{
    [Authored] private List<SceneObject?> _objects = [];

    protected override void OnWake()
    {
        if (_objects.Count == 0) return;
        // If the chosen object is missing, the next one in the list takes its turn.
        var chosen = _objects.FindIndex(Luck.Fate.Next(_objects.Count), o => o.IsAlive());
        for (var i = 0; i < _objects.Count; i++) _objects[i]?.SetActive(i == chosen);
    }
}
