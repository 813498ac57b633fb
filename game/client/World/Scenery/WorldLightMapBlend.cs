using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>The colours of a place by day and by night, in this order, and how much of its light arrives where.</summary>
public sealed class WorldLightMapBlend : DataAsset
{
    // Smaller changes can't be seen.
    private const float Step = 1 / 64f;

    private float m_lerp;

    [Authored(Meaning = "The sun's, and the moon's")] public List<Color> GlobalLight { get; set; } = [Color.White, Color.White];

    [Authored] public List<Color> Sky { get; set; } = [Color.White, Color.White];

    [Authored(Meaning = "Where the sky meets the land, and the haze")] public List<Color> Equator { get; set; } = [Color.White, Color.White];

    [Authored] public List<Color> Ground { get; set; } = [Color.White, Color.White];

    [Authored(Meaning = "Pictures that the builder makes of the scene; see LightMap")] public List<LightMapBlend> Maps { get; set; } = [];

    [Authored(Meaning = "Lowest corner of what the maps show")] public Vector3 Corner { get; set; }

    [Authored(Meaning = "Colour of the baked lamps")] public Color LampColor { get; set; } = Color.White;

    /// <summary>Makes the maps in use, which show the day at first.</summary>
    public void Prepare()
    {
        m_lerp = 0;
        foreach (var map in Maps) map.Prepare();
    }

    /// <summary>Blends the day's maps (0) with the night's (1) into those in use.</summary>
    public void Render(float lerp)
    {
        lerp = MathF.Round(lerp / Step) * Step;
        if (lerp == m_lerp) return;
        m_lerp = lerp;
        foreach (var map in Maps) map.Render(lerp);
    }
}
