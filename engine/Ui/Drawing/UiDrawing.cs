using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>Hands finished canvases to the card: those of the screen over everything else, those of the world to cameras.</summary>
internal static class UiDrawing
{
    // Behind those of materials and of the shadow.
    private const int TextureSlot = 8;

    private static Material? s_plain;

    /// <summary>The material of everything that has none of its own.</summary>
    private static Material Plain => s_plain ??= new Material(Shader.Find("Ui"), "Ui") { Blend = BlendMode.Alpha, DoubleSided = true };

    public static void Reset()
    {
        s_plain = null;
        SideShade.Reset();
    }

    public static void DrawScreen()
    {
        var gpu = Gpu.Current;
        var shade = Color.Clear;
        var projection = new Matrix4x4(2 / Screen.Width, 0, 0, 0, 0, 2 / Screen.Height, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1);
        for (var i = 0; i < Canvas.Active.Count; i++)
        {
            var canvas = Canvas.Active[i];
            if (!canvas.IsSeparate || canvas.Root.InWorld) continue;
            canvas.Refresh();
            shade = shade.Under(canvas.Mesh.Shade);
            for (var r = 0; r < canvas.Mesh.Runs.Count; r++)
            {
                var run = canvas.Mesh.Runs[r];
                var material = run.Material ?? Plain;
                var shader = ShaderOf(material, run.Texture);
                shader.Use();
                material.Apply(1, shader);
                gpu.Set(shader.Location("uViewProjection"), projection);
                gpu.Set(shader.Location("uModel"), Matrix4x4.Identity);
                SetTexture(shader, run.Texture);
                gpu.SetState(DrawState.Flat with { Blend = material.Blend == BlendMode.None ? BlendMode.Alpha : material.Blend });
                gpu.DrawQuads(canvas.Mesh.Geometry, run.First, run.Count);
            }
        }
        if (shade.A > 0) SideShade.Draw(shade, Plain);
    }

    public static void CollectWorld(DrawList list, Camera camera)
    {
        for (var i = 0; i < Canvas.Active.Count; i++)
        {
            var canvas = Canvas.Active[i];
            if (!canvas.InWorld || !canvas.IsSeparate || !camera.Sees(canvas.Object)) continue;
            canvas.Refresh();
            for (var r = 0; r < canvas.Mesh.Runs.Count; r++)
            {
                var run = canvas.Mesh.Runs[r];
                // See-through things are sorted by distance; later runs of a canvas count as a little nearer.
                var center = canvas.Transform.Position - camera.Transform.Forward * (0.25f * r);
                list.Add(new DrawItem
                {
                    Material = run.Material ?? Plain,
                    Geometry = canvas.Mesh.Geometry,
                    First = run.First,
                    Count = run.Count,
                    IsQuads = true,
                    World = canvas.Transform.WorldMatrix,
                    UiTexture = run.Texture,
                }, center);
            }
        }
    }

    /// <summary>Canvases hand their texture over by themselves, so the material can't know whether a picture is drawn.</summary>
    public static Shader ShaderOf(Material material, Texture texture) =>
        texture == Texture.White && material.Shader.Plain is { } plain ? plain : material.Shader;

    public static void SetTexture(Shader shader, Texture texture)
    {
        var gpu = Gpu.Current;
        gpu.SetTexture(TextureSlot, shader.Location("uTexture"), texture.Id);
        gpu.Set(shader.Location("uHasAlphaIn"), texture == Atlas.Texture ? 1f : 0f);
    }
}
