using System.Numerics;
using System.Runtime.InteropServices;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>A corner on its way to the card.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct UiVertex
{
    public static readonly VertexAttribute[] Layout =
    [
        new(0, 2, 0),
        new(1, 2, 8),
        new(2, 2, 16),
        new(3, 4, 24, NumberFormat.Byte),
    ];

    public Vector2 Position;
    public Vector2 Uv;

    /// <summary>0 to 1 across the graphic's rectangle, for materials.</summary>
    public Vector2 Local;
    public uint Color;

    public static UiVertex Lerp(in UiVertex a, in UiVertex b, float t) => new()
    {
        Position = Vector2.Lerp(a.Position, b.Position, t),
        Uv = Vector2.Lerp(a.Uv, b.Uv, t),
        Local = Vector2.Lerp(a.Local, b.Local, t),
        Color = a.Color,
    };
}

/// <summary>Neighbouring quads with the same material and texture: one draw call.</summary>
internal record struct UiRun(Material? Material, Texture Texture, int First, int Count);
