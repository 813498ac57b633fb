using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Probes;

/// <summary>Gives everything below its object values of its own, which no other user of the same materials gets.</summary>
public sealed class OwnValues : Component
{
    [Authored] public Dictionary<string, float> Floats { get; set; } = [];

    [Authored] public Dictionary<string, Color> Colors { get; set; } = [];

    protected override void OnStart()
    {
        var renderers = new List<Renderer>();
        Object.GetComponentsInChildren(renderers, includeInactive: true);
        foreach (var material in renderers.SelectMany(r => r.Materials))
        {
            foreach (var (name, value) in Floats) material.SetFloat(name, value);
            foreach (var (name, value) in Colors) material.SetColor(name, value);
        }
    }
}
