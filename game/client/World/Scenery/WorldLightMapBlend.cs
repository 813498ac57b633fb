using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>The colours of a place by day and by night, in this order.</summary>
public sealed class WorldLightMapBlend : DataAsset
{
    [Authored(Meaning = "The sun's, and the moon's")] public List<Color> GlobalLight { get; set; } = [Color.White, Color.White];

    [Authored] public List<Color> Sky { get; set; } = [Color.White, Color.White];

    [Authored(Meaning = "Where the sky meets the land, and the haze")] public List<Color> Equator { get; set; } = [Color.White, Color.White];

    [Authored] public List<Color> Ground { get; set; } = [Color.White, Color.White];
}
