using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>
/// Light in each part of a place, worked out ahead by the builder. The place is cut into cells, and the picture shows them
/// from above, one layer of height below the other. Red: how much of the sky's light arrives there. Green: how much of the
/// lamps' light does. Blue: the root of how brightly <see cref="BakedLamp"/>s shine there.
/// </summary>
/// <param name="Corner">The lowest corner of the first cell.</param>
/// <param name="LampColor">Of all baked lamps.</param>
public sealed record LightMap(Texture Cells, Vector3 Corner, Color LampColor)
{
    /// <summary>How long, wide and high a cell is.</summary>
    public const float Cell = 0.5f;

    public const int Layers = 10;

    internal Vector4 Size => new(Cells.Width, Layers, Cells.Height / Layers, 1 / Cell);
}

/// <summary>
/// A small lamp that never moves. It costs nothing, since it shines only through the place's <see cref="LightMap"/>, for
/// which the builder reads these values in the scene.
/// </summary>
public sealed class BakedLamp : Component
{
    [Authored] public float Intensity { get; set; } = 1;

    [Authored(Meaning = "How far it reaches")]
    public float Range { get; set; } = 5;
}
