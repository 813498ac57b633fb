using System.Numerics;
using System.Runtime.InteropServices;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>
/// The hub's upright screen leaves room at both sides of a wide window, where the world goes on. What darkens the screen
/// darkens that as well, or the sides would be brighter than what one should look at.
/// </summary>
internal static class SideShade
{
    private static uint s_geometry;
    private static Color s_color;

    public static void Reset() => (s_geometry, s_color) = (0, Color.Clear);

    public static void Draw(Color color, Material plain)
    {
        var screen = Graphics.ScreenArea;
        if (screen.X < 1) return;
        var gpu = Gpu.Current;
        if (s_geometry == 0 || s_color != color) Build(color);
        var shader = UiDrawing.ShaderOf(plain, Texture.White);
        shader.Use();
        plain.Apply(1, shader);
        gpu.Set(shader.Location("uViewProjection"), Matrix4x4.Identity);
        gpu.Set(shader.Location("uModel"), Matrix4x4.Identity);
        UiDrawing.SetTexture(shader, Texture.White);
        Fill(0, screen.X);
        Fill(screen.X + screen.Width, Screen.WindowSize.X);
        gpu.Begin(null, screen);

        void Fill(float from, float to)
        {
            gpu.Begin(null, new Rect(from, 0, to - from, Screen.WindowSize.Y));
            shader.Use();
            gpu.SetState(DrawState.Flat with { Blend = BlendMode.Alpha });
            gpu.DrawQuads(s_geometry, 0, 1);
        }
    }

    private static void Build(Color color)
    {
        s_color = color;
        Span<UiVertex> corners = stackalloc UiVertex[4];
        Vector2[] places = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)];
        for (var i = 0; i < 4; i++) corners[i] = new UiVertex { Position = places[i], Color = color.Pack() };
        var bytes = MemoryMarshal.AsBytes(corners);
        if (s_geometry == 0) s_geometry = Gpu.Current.CreateGeometry(UiVertex.Layout, 28, bytes, dynamic: true);
        else Gpu.Current.UpdateGeometry(s_geometry, bytes);
    }
}
