using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>The depth picture that the sun sees around what a camera looks at.</summary>
internal sealed class SunShadow
{
    private const float Reach = 26;

    // What is seen from above fits into less, and its edges are finer for it.
    private const float ReachFromAbove = 17;
    private const float Depth = 80;

    private readonly DrawList m_list = new();
    private GpuTarget? m_target;

    public Matrix4x4 Matrix { get; private set; }

    public uint Texture => m_target?.Depth ?? 0;

    /// <summary>Draws what throws shadows on anything that the camera sees between the two heights; false if there are no shadows.</summary>
    public bool Draw(Camera camera, Light? sun, float lowest, float highest)
    {
        var gpu = Gpu.Current;
        // Shaders want a picture of this kind even where there is no shadow.
        var size = sun is { ShadowStrength: > 0 } ? Math.Max(Quality.Current.ShadowSize, 1) : 1;
        if (m_target?.Width != size)
        {
            if (m_target != null) gpu.DestroyTarget(m_target);
            m_target = gpu.CreateTarget(size, size, color: false, depth: true);
        }

        if (size == 1) return false;

        var view = Place(camera, sun!, size);
        Matrix = view;
        var (from, to) = Seen(camera, view, lowest, highest);
        // Edges are soft, so a little more than is seen.
        var margin = new Vector2(4f / size);
        (from, to) = (Vector2.Max(from - margin, -Vector2.One), Vector2.Min(to + margin, Vector2.One));
        if (from.X >= to.X || from.Y >= to.Y) return false;
        m_list.Begin(null, Vector3.Zero, Vector3.UnitZ);
        var frustum = new Frustum(view * Cut(from, to));
        for (var i = 0; i < Renderer.Active.Count; i++)
        {
            var renderer = Renderer.Active[i];
            if (renderer.CastsShadows && camera.Sees(renderer.Object) && frustum.Sees(renderer.Bounds)) renderer.Collect(m_list);
        }
        gpu.Begin(m_target, new Rect(0, 0, size, size));
        gpu.Clip(new Rect((from + Vector2.One) / 2 * size, (to - from) / 2 * size));
        gpu.Clear(null, depth: true);
        gpu.SetState(DrawState.Opaque);
        DrawDepth(view);
        return true;
    }

    /// <summary>The part of the picture, from -1 to 1, that the camera can see anything of: mostly less than a third.</summary>
    private static (Vector2 From, Vector2 To) Seen(Camera camera, in Matrix4x4 view, float lowest, float highest)
    {
        var (from, to) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 4; corner++)
        {
            var (eye, way) = camera.ViewportRay(new Vector2(corner & 1, corner >> 1));
            // The horizon is in sight.
            if (way.Y > -0.02f) return (-Vector2.One, Vector2.One);
            foreach (var height in (ReadOnlySpan<float>)[lowest, highest])
            {
                var at = Vector3.Transform(eye + way * MathF.Max((height - eye.Y) / way.Y, 0), view);
                (from, to) = (Vector2.Min(from, new Vector2(at.X, at.Y)), Vector2.Max(to, new Vector2(at.X, at.Y)));
            }
        }
        return (from, to);
    }

    private static Matrix4x4 Cut(Vector2 from, Vector2 to)
    {
        var (size, middle) = (to - from, (from + to) / 2);
        return Matrix4x4.CreateTranslation(-middle.X, -middle.Y, 0) * Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 1);
    }

    /// <summary>Moves by whole texels only, or edges would crawl while the camera moves.</summary>
    private static Matrix4x4 Place(Camera camera, Light sun, int size)
    {
        var reach = camera.Transform.Forward.Y < -0.6f ? ReachFromAbove : Reach;
        var focus = Focus(camera);
        var rotation = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(sun.Transform.Rotation));
        var at = Vector3.Transform(focus, rotation);
        var texel = reach * 2 / size;
        at = new Vector3(MathF.Floor(at.X / texel) * texel, MathF.Floor(at.Y / texel) * texel, at.Z);
        var projection = new Matrix4x4(
            1 / reach, 0, 0, 0,
            0, 1 / reach, 0, 0,
            0, 0, 1 / Depth, 0,
            0, 0, 0, 1);
        return rotation * Matrix4x4.CreateTranslation(-at) * projection;
    }

    /// <summary>Where the camera looks: the ground in front of it, not farther than shadows reach.</summary>
    private static Vector3 Focus(Camera camera)
    {
        var (eye, forward) = (camera.Transform.Position, camera.Transform.Forward);
        var distance = forward.Y < -0.05f ? MathF.Min(eye.Y / -forward.Y, Reach * 1.2f) : Reach * 0.8f;
        return eye + forward * MathF.Max(distance, 4);
    }

    private void DrawDepth(in Matrix4x4 view)
    {
        var gpu = Gpu.Current;
        m_list.Sort();
        var plain = Shader.Find("Depth");
        var skinned = plain.Skinned;
        for (var i = 0; i < m_list.OpaqueCount; i++)
        {
            ref readonly var item = ref m_list[i];
            var isCrowd = item.Renderer is CrowdRenderer;
            if (!item.Material.CastsShadows || item.Instances > 0 && !isCrowd) continue;
            var shader = isCrowd ? Shader.Find("CrowdDepth") : item.Pose == null ? plain : skinned;
            shader.Use();
            if (isCrowd) item.Material.Apply(0, shader);
            gpu.Set(shader.Location("uViewProjection"), view);
            gpu.Set(shader.Location("uModel"), item.World);
            if (item.Pose != null) gpu.Set(shader.Location("uBones"), item.Pose);
            gpu.Draw(item.Geometry, item.First, item.Count, item.Instances);
        }
    }
}
