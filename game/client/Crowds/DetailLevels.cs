using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.LOD;

/// <summary>Says which renderers show a unit from nearby, from the middle distance and from afar.</summary>
public sealed class DetailLevels : Component
{
    [Authored(Meaning = "The finest first")] private List<DetailLevel> m_levels = [];

    public IReadOnlyList<DetailLevel> levels => m_levels;
}

public sealed class DetailLevel : IAuthoredRecord
{
    [Authored] public List<Renderer> m_renderers = [];
}
