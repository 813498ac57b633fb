/*
 * Draw works in a fixed order: it sets the sun, matrix and pass number, collects and sorts the
 * visible items, draws the shadow map, and only then paints. Paint goes from opaque items through
 * sky, extras and scene copy to see-through items, and may run a second time from SmoothEdges for
 * a part of the picture at double size. The fields from m_hasShadow down to m_pixel carry the
 * state of the current camera from step to step, so the helpers give right results only within a
 * Draw. Frame-wide shader values are sent once per shader and pass, by comparing Shader.Pass with
 * s_pass.
 */
using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>Draws what one camera sees: sky, opaque things, see-through things.</summary>
internal sealed class CameraPass
{
    /// <summary>
    /// Slot 0 belongs to the shadow map, which SetFrame binds.
    /// </summary>
    private const int FirstMaterialSlot = 1;

    // The texture slot after those that materials use and before those of the copied scene.
    private const int LightMapSlot = 12;

    // Darkens the picture towards its corners, by 15 % at most, to lead the player's eye to the middle.
    private const float CornerReach = 0.44f;

    /// <summary>
    /// Static because shaders are shared: each remembers the number of the pass for which it last
    /// got its frame values, and two instances counting on their own could reach the same number.
    /// </summary>
    private static int s_pass;

    private readonly DrawList m_list = new();
    private readonly DrawList m_extras = new();
    private readonly SunShadow m_shadow = new();
    /// <summary>
    /// Two vectors a light, position with range and then brightness, so there is room for four
    /// lights.
    /// </summary>
    private readonly Vector4[] m_lights = new Vector4[8];
    private readonly ScreenEffect m_effect = new();
    private readonly SceneCopy m_copy = new();
    private bool m_hasShadow;
    private Light? m_sun;
    private Matrix4x4 m_viewProjection;
    /// <summary>
    /// The pixels being painted now: the camera's own area, or the one that m_effect hands out
    /// while it is in between.
    /// </summary>
    private Rect m_area;
    private Rect? m_part;
    private Vector4 m_pixel;

    public void Draw(Camera camera, Rect area)
    {
        m_sun = Light.SunOf(camera.Mask);
        m_viewProjection = camera.View * camera.Projection;
        // Makes up for an area that is wider than the screen. With a screen of 900 pixels in an
        // area of 1600, x shrinks to 0.5625 of itself, so things keep their size and more shows at
        // the sides.
        if (camera.FillsWindow)
            m_viewProjection *= Matrix4x4.CreateScale(Graphics.ScreenArea.Width / area.Width, Graphics.ScreenArea.Height / area.Height, 1);
        // From here on each shader counts as out of date and gets this camera's values at its next
        // use. Without it, a shader would keep the matrix and eye of the camera before.
        s_pass++;
        var (lowest, highest) = Collect(camera);
        m_hasShadow = m_shadow.Draw(camera, m_sun, lowest, highest);

        var gpu = Gpu.Current;
        m_area = area;
        // The picture is 2 wide and 2 high in clip space, so this is the size of one pixel there.
        // SmoothEdges leaves it alone, so it still means a pixel of the final picture when
        // painting at double size.
        m_pixel = new Vector4(2 / area.Width, 2 / area.Height, 0, 0);
        m_extras.Begin(camera, camera.Transform.Position, camera.Transform.Forward);
        m_extras.ViewProjection = m_viewProjection;
        Graphics.CollectExtras(m_extras);
        m_extras.Sort();
        var target = camera.Target?.Gpu;
        if (camera.Effect != null) (target, m_area) = m_effect.Begin(area, 1);
        Paint(camera, target, null);
        if (camera.Effect != null) m_effect.End(camera.Target?.Gpu, area, null);
        else if (camera.SmoothsEdges && Quality.Current.SmoothEdges && !Window.HasSmoothEdges) SmoothEdges(camera, area);
    }

    /// <summary>
    /// Paints the part where something stands once more, with four times the
    /// pixels. What lies behind has no edges that would show.
    /// </summary>
    private void SmoothEdges(Camera camera, Rect area)
    {
        if (AreaOfStanding()?.Intersect(DrawList.Everywhere) is not { Width: > 0, Height: > 0 } standing) return;
        // Rounds the area to whole pixels, since a part of a pixel would leave a visible seam.
        var from = Vector2.Truncate((standing.Min + Vector2.One) / 2 * area.Size);
        // The extra pixel takes in the one that Truncate cut, and Min keeps it inside the picture.
        // For an area 1920 wide and a part from -0.5 to 0.5, x runs from 480 to 1441; at double
        // size that is 1922 pixels starting at 960.
        var to = Vector2.Min(Vector2.Truncate((standing.Max + Vector2.One) / 2 * area.Size) + Vector2.One, area.Size);
        // The corner values in SetFrame depend on m_area, which changes now, so all shaders must
        // get them again.
        s_pass++;
        (var target, m_area) = m_effect.Begin(area, 2);
        Paint(camera, target, new Rect(from * 2, (to - from) * 2));
        m_effect.End(camera.Target?.Gpu, area, new Rect(area.Min + from, to - from));
    }

    private void Paint(Camera camera, GpuTarget? target, Rect? part)
    {
        var gpu = Gpu.Current;
        m_part = part;
        gpu.Begin(target, m_area);
        gpu.Clip(part);
        // Only such a camera leaves earlier colours standing; its depth is cleared all the same.
        // One with a target clears even to a see-through background.
        var keeps = !camera.DrawsSky && camera.Background.A <= 0 && camera.Target == null;
        // A camera that draws a sky needs no background colour.
        gpu.Clear(keeps || camera.DrawsSky ? null : camera.Background, depth: true);
        DrawItems(camera, m_list, 0, m_list.OpaqueCount);
        // The sky is drawn after the opaque objects, so that it is painted only where none of them covers it.
        if (camera.DrawsSky) DrawSky(camera);
        DrawItems(camera, m_extras, 0, m_extras.Count);
        // Must come after all that the copy is to show and before the see-through items that read
        // it. It is skipped when none of them asks for it.
        if (SceneCopy.IsOn && IsCopyWanted()) m_copy.Take(m_area);
        DrawItems(camera, m_list, m_list.OpaqueCount, m_list.Count);
        if (camera.Effect != null) m_effect.Apply(camera.Effect);
    }

    /// <summary>Where on the picture there are things that throw shadows, from -1 to 1.</summary>
    private Rect? AreaOfStanding()
    {
        Rect? area = null;
        Renderer? last = null;
        for (var i = 0; i < m_list.OpaqueCount; i++)
        {
            // A renderer can add several items; skipping repeats in a row only saves work, since
            // joining the same area twice changes nothing.
            if (!m_list[i].Material.CastsShadows || m_list[i].Renderer is not { CastsShadows: true } renderer || renderer == last) continue;
            last = renderer;
            var (middle, e) = (renderer.Shape.Center, renderer.Shape.Extents);
            var own = Projector.AreaOf(middle, new Vector3(e.X, 0, 0), new Vector3(0, e.Y, 0), new Vector3(0, 0, e.Z), m_viewProjection);
            area = area?.With(own) ?? own;
        }
        return area;
    }

    /// <summary>Returns the heights between which all lies that the camera sees.</summary>
    private (float Lowest, float Highest) Collect(Camera camera)
    {
        // Starts the wrong way round so that the first renderer sets both. If none is seen, they
        // are returned like this.
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        m_list.Begin(camera, camera.Transform.Position, camera.Transform.Forward);
        var frustum = new Frustum(m_viewProjection);
        // At 40 degrees, with LeastAspect at 0, reach is twice ViewDistance; at 20 degrees it is
        // about 4.1 times. An orthographic camera has an infinite reach, so the frustum alone
        // decides.
        var (eye, reach) = (camera.Transform.Position, ReachOf(camera));
        // A for loop, since foreach over an interface allocates memory in every frame.
        for (var i = 0; i < Renderer.Active.Count; i++)
        {
            var renderer = Renderer.Active[i];
            if (!camera.Sees(renderer.Object)) continue;
            var bounds = renderer.Bounds;
            var far = reach * reach * bounds.Extents.LengthSquared();
            if (Vector3.DistanceSquared(bounds.Center, eye) > far || !frustum.Sees(bounds)) continue;
            renderer.Collect(m_list);
            lowest = MathF.Min(lowest, bounds.Center.Y - bounds.Extents.Y);
            highest = MathF.Max(highest, bounds.Center.Y + bounds.Extents.Y);
        }
        Ui.UiDrawing.CollectWorld(m_list, camera);
        m_list.Sort();
        return (lowest, highest);
    }

    /// <summary>From how far, in multiples of its radius, a thing is too small to be missed. Looking through a scope brings it nearer.</summary>
    private static float ReachOf(Camera camera) => camera.OrthographicSize > 0
        ? float.PositiveInfinity
        : Quality.Current.ViewDistance * 2 * MathF.Tan(20 * Scalars.ToRadians) / camera.HalfHeight;

    private bool IsCopyWanted()
    {
        for (var i = m_list.OpaqueCount; i < m_list.Count; i++)
        {
            if (SceneCopy.IsWantedBy(m_list[i].Material.Shader)) return true;
        }
        return false;
    }

    private void DrawItems(Camera camera, DrawList list, int from, int to)
    {
        var gpu = Gpu.Current;
        // Both start empty in each call, so the first item drawn sets material, clip and draw
        // state anew, whatever the sky or another list left behind.
        Material? last = null;
        Shader? lastShader = null;
        for (var i = from; i < to; i++)
        {
            ref readonly var item = ref list[i];
            var material = item.Material;
            // Overwrites m_lights, so these must be sent before the next item is looked at.
            var lights = FindLights(material.Shader, item.Renderer);
            var shader = item.UiTexture is { } picture ? Ui.UiDrawing.ShaderOf(material, picture) : material.Variant;
            if (item.Pose != null) shader = shader.Skinned;
            // This material shows a copy of the scene, which isn't made at this quality.
            if (!SceneCopy.IsOn && SceneCopy.IsWantedBy(shader)) continue;
            shader.Use();
            if (shader.Pass != s_pass) SetFrame(shader, camera);
            // The same material can come with another shader, for instance the skinned one, which
            // needs the values too.
            if (material != last || shader != lastShader)
            {
                (last, lastShader) = (material, shader);
                material.Apply(FirstMaterialSlot, shader);
                gpu.Clip(material.Area == DrawList.Everywhere ? m_part : PixelsOf(material.Area));
                gpu.Set(shader.Location("uTwoSided"), material.DoubleSided ? 1f : 0f);
                // Blended surfaces leave the depth alone, so they don't hide things behind them
                // that are drawn later.
                var writesDepth = material.Blend is BlendMode.None or BlendMode.Depth;
                gpu.SetState(new DrawState(material.Blend, !material.IgnoresDepth, writesDepth, !material.DoubleSided));
            }
            gpu.Set(shader.Location("uModel"), item.World);
            if (item.UiTexture != null) Ui.UiDrawing.SetTexture(shader, item.UiTexture);
            if (item.Pose != null) gpu.Set(shader.Location("uBones"), item.Pose);
            // Sent even when it is 0, or the shader would go on using the lights of the item
            // before.
            gpu.Set(shader.Location("uLightCount"), lights);
            if (lights > 0) gpu.Set(shader.Location("uLights"), m_lights.AsSpan(0, lights * 2));
            if (item.IsQuads) gpu.DrawQuads(item.Geometry, item.First, item.Count);
            else gpu.Draw(item.Geometry, item.First, item.Count, item.Instances);
        }
    }

    /// <summary>
    /// Turns an area from -1 to 1 into pixels, one larger each way so that no part of a pixel is
    /// lost, and keeps it within m_part. In a picture of 800 by 600 at 0, the right half becomes x
    /// 400 with a width of 401.
    /// </summary>
    private Rect PixelsOf(Rect area)
    {
        var from = (area.Min + Vector2.One) / 2 * m_area.Size;
        var pixels = new Rect(m_area.Min + from, area.Size / 2 * m_area.Size + Vector2.One);
        return m_part?.Intersect(pixels) ?? pixels;
    }

    /// <summary>
    /// The shader must already be in use, since the values are set by location alone.
    /// </summary>
    private void SetFrame(Shader shader, Camera camera)
    {
        shader.Pass = s_pass;
        var gpu = Gpu.Current;
        var air = Atmosphere.Current;
        gpu.Set(shader.Location("uViewProjection"), m_viewProjection);
        gpu.Set(shader.Location("uEye"), new Vector4(camera.Transform.Position, 1));
        gpu.Set(shader.Location("uPixel"), m_pixel);
        gpu.Set(shader.Location("uSunDirection"), new Vector4(m_sun?.Transform.Forward ?? -Vector3.UnitY, 0));
        gpu.Set(shader.Location("uSunColor"), m_sun?.Brightness ?? Vector4.Zero);
        gpu.Set(shader.Location("uAmbientSky"), air.AmbientSky.ToLight());
        gpu.Set(shader.Location("uAmbientGround"), air.AmbientGround.ToLight());
        gpu.Set(shader.Location("uSkyTop"), air.SkyTop.ToLight());
        gpu.Set(shader.Location("uSkyHorizon"), air.SkyHorizon.ToLight());
        var density = Atmosphere.FogEnabled ? air.FogDensity : 0;
        gpu.Set(shader.Location("uFogColor"), air.FogColor.ToLight() with { W = density });
        gpu.Set(shader.Location("uFogSun"), air.FogSunColor.ToLight());
        gpu.Set(shader.Location("uDarkTint"), Lean(air.DarkTint));
        gpu.Set(shader.Location("uLightTint"), Lean(air.LightTint));
        var reach = camera.Target == null ? CornerReach : 0;
        gpu.Set(shader.Location("uCorner"), reach);
        var perPixel = new Vector2(2 * reach) / m_area.Size;
        // Maps pixels to -reach at one edge, 0 in the middle and +reach at the other. For 1000
        // pixels from 0, a step is 0.00088, so pixel 500 gives 0.44 - 0.44 = 0. With a target all
        // of it is 0 and nothing darkens.
        gpu.Set(shader.Location("uCorners"), new Vector4(perPixel, -reach - m_area.X * perPixel.X, -reach - m_area.Y * perPixel.Y));
        // Relies on SunShadow.Draw returning true only when there is a sun.
        gpu.Set(shader.Location("uShadow"), m_hasShadow ? m_sun!.ShadowStrength : 0);
        gpu.Set(shader.Location("uShadowMatrix"), m_shadow.Matrix);
        gpu.Set(shader.Location("uShadowEdge"), m_shadow.Edge);
        if (SceneCopy.IsWantedBy(shader)) m_copy.HandTo(shader, camera);
        if (shader.Location("uShadowMap") is >= 0 and var map) gpu.SetTexture(0, map, m_shadow.Texture);
        // Leaves early for shaders without a light map, so values meant for every shader belong
        // above this line.
        if (shader.Location("uLightMap") is not (>= 0 and var slot)) return;
        // What is shown without the sky, like the figure in the player's bag, doesn't stand in the place.
        var baked = camera.DrawsSky ? air.LightMap : null;
        gpu.SetTexture(LightMapSlot, slot, (baked?.Cells ?? Texture.White).Id);
        gpu.Set(shader.Location("uLightMapCorner"), new Vector4(baked?.Corner ?? default, 0));
        gpu.Set(shader.Location("uLightMapSize"), baked?.Size ?? default);
        gpu.Set(shader.Location("uLampColor"), baked?.LampColor.ToLight() ?? default);
    }

    /// <summary>What a tint adds to colours without making them darker or lighter.</summary>
    private static Vector4 Lean(Color tint)
    {
        const float Strength = 0.16f;
        // The weights add up to 1, so a gray tint gives 0 and changes nothing. A tint of 1, 0.5,
        // 0.5 has a gray of 0.65 and gives 0.056, -0.024, -0.024.
        var gray = tint.R * 0.3f + tint.G * 0.59f + tint.B * 0.11f;
        return new Vector4(tint.R - gray, tint.G - gray, tint.B - gray, 0) * Strength;
    }

    /// <summary>The few lights that matter most to one object.</summary>
    private int FindLights(Shader shader, Renderer? renderer)
    {
        if (renderer == null || shader.Location("uLightCount") < 0) return 0;
        var most = Quality.Current.Lights;
        var count = 0;
        var (center, radius) = (renderer.Bounds.Center, renderer.Bounds.Extents.Length());
        // Quality.Current.Lights may be 4 at most, the room here and in m_lights.
        Span<float> weights = stackalloc float[4];
        foreach (var light in Light.Active)
        {
            if (light.Kind != LightKind.Point) continue;
            var distance = MathF.Max(Vector3.Distance(light.Transform.Position, center) - radius, 0);
            if (distance >= light.Range) continue;
            // Falls evenly to 0 at the light's range, measured from the sphere around the object.
            // Intensity 2, range 10, centre 7 away and radius 2 give a distance of 5 and a weight
            // of 1.
            var weight = light.Intensity * (1 - distance / light.Range);
            var at = count < most ? count++ : Weakest(weights[..most], weight);
            if (at < 0) continue;
            weights[at] = weight;
            m_lights[at * 2] = new Vector4(light.Transform.Position, light.Range);
            m_lights[at * 2 + 1] = light.Brightness;
        }
        return count;
    }

    /// <summary>
    /// Lowers the bar to each smaller weight it meets, so it ends at the smallest. Returns -1 if
    /// none is below the new one; an equal weight keeps its place. Of 3, 1, 2 a new 1.5 replaces
    /// the second.
    /// </summary>
    private static int Weakest(ReadOnlySpan<float> weights, float than)
    {
        var weakest = -1;
        for (var i = 0; i < weights.Length; i++)
        {
            if (weights[i] >= than) continue;
            than = weights[i];
            weakest = i;
        }
        return weakest;
    }

    private void DrawSky(Camera camera)
    {
        var gpu = Gpu.Current;
        var shader = Shader.Find("Sky");
        shader.Use();
        SetFrame(shader, camera);
        var half = camera.HalfHeight;
        // Turns a point of the picture at depth 1 into a direction in the world. The camera's
        // position is left out, so the sky doesn't move as the camera travels.
        var toWorld = Matrix4x4.CreateScale(half * camera.Aspect, half, 1) * Matrix4x4.CreateFromQuaternion(camera.Transform.Rotation);
        gpu.Set(shader.Location("uToWorld"), toWorld);
        gpu.SetState(new DrawState(BlendMode.None, TestDepth: true, WriteDepth: false, CullBack: false));
        gpu.Draw(m_effect.Whole, 0, 3);
    }
}
