using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>
/// The depth picture that the sun sees around what a camera looks at. What stands still has a picture of its own, a little
/// larger than what is seen, so that it need not be drawn in each frame; what moves is added to a copy of it.
/// </summary>
internal sealed class SunShadow
{
    private const float Reach = 26;

    // A camera that looks down sees less ground. A smaller area then gives shadows finer edges.
    private const float ReachFromAbove = 17;
    private const float Depth = 80;

    // How far the camera may go before the picture follows it, as a part of the picture's half.
    private const float Spare = 0.08f;

    private readonly DrawList m_still = new();
    private readonly DrawList m_moving = new();
    private GpuTarget? m_stillTarget;
    private GpuTarget? m_target;
    private Vector2 m_stillFrom;
    private Vector2 m_stillTo;
    private int m_drawn;

    public Matrix4x4 Matrix { get; private set; }

    /// <summary>Shadows fade away around what the camera looks at now, not around the middle of the picture, or they would do so in steps.</summary>
    public Vector4 Edge { get; private set; }

    public uint Texture => m_target?.Depth ?? 0;

    /// <summary>Draws what throws shadows on anything that the camera sees between the two heights; false if there are no shadows.</summary>
    public bool Draw(Camera camera, Light? sun, float lowest, float highest)
    {
        // Shaders need some shadow texture even without shadows, so a single pixel is kept for them.
        var size = sun is { ShadowStrength: > 0 } ? Math.Max(Quality.Current.ShadowSize, 1) : 1;
        if (m_target?.Width != size) CreateTargets(size);
        if (size == 1) return false;

        Follow(Place(camera, sun!, size));
        var (from, to) = Seen(camera, Matrix, lowest, highest);
        // A little more than the visible part, since soft edges also read the pixels beside it.
        (from, to) = Widened(from, to, 4f / size);
        if (from.X >= to.X || from.Y >= to.Y) return false;
        if (Vector2.Max(from, m_stillFrom) != from || Vector2.Min(to, m_stillTo) != to) (m_stillFrom, m_stillTo) = Widened(from, to, Spare);
        Collect(camera, new Frustum(Matrix * Cut(m_stillFrom, m_stillTo)), new Frustum(Matrix * Cut(from, to)));

        var gpu = Gpu.Current;
        var content = HashOfStill();
        if (content != m_drawn)
        {
            m_drawn = content;
            gpu.Begin(m_stillTarget, new Rect(0, 0, size, size));
            gpu.Clip(PixelsOf(m_stillFrom, m_stillTo, size));
            gpu.Clear(null, depth: true);
            DrawDepth(m_still);
        }
        gpu.CopyDepth(m_stillTarget!, m_target!, PixelsOf(from, to, size));
        gpu.Begin(m_target, new Rect(0, 0, size, size));
        gpu.Clip(PixelsOf(from, to, size));
        DrawDepth(m_moving);
        return true;
    }

    private void CreateTargets(int size)
    {
        var gpu = Gpu.Current;
        if (m_target != null) gpu.DestroyTarget(m_target);
        if (m_stillTarget != null) gpu.DestroyTarget(m_stillTarget);
        m_target = gpu.CreateTarget(size, size, color: false, depth: true);
        m_stillTarget = size == 1 ? null : gpu.CreateTarget(size, size, color: false, depth: true);
        m_drawn = 0;
    }

    /// <summary>
    /// Moves the shadow picture only when the camera has left its middle or the sun has turned, since everything in it
    /// must then be drawn again.
    /// </summary>
    private void Follow(Matrix4x4 view)
    {
        var way = Matrix.Translation - view.Translation;
        var isNear = MathF.Max(MathF.Abs(way.X), MathF.Max(MathF.Abs(way.Y), MathF.Abs(way.Z))) < Spare;
        if (!isNear || view with { Translation = Matrix.Translation } != Matrix)
        {
            (Matrix, m_stillFrom, m_stillTo, way) = (view, Vector2.Zero, Vector2.Zero, Vector3.Zero);
        }
        Edge = new Vector4(16, -8 - 8 * way.X, -8 - 8 * way.Y, 0) / (1 - Spare);
    }

    private void Collect(Camera camera, in Frustum stillIn, in Frustum movingIn)
    {
        m_still.Begin(null, Vector3.Zero, Vector3.UnitZ);
        m_moving.Begin(null, Vector3.Zero, Vector3.UnitZ);
        for (var i = 0; i < Renderer.Active.Count; i++)
        {
            var renderer = Renderer.Active[i];
            if (!renderer.CastsShadows || !camera.Sees(renderer.Object)) continue;
            var bounds = renderer.Bounds;
            if (renderer.IsStill)
            {
                if (stillIn.Sees(bounds)) renderer.Collect(m_still);
            }
            else if (movingIn.Sees(bounds))
            {
                renderer.Collect(m_moving);
            }
        }
        m_still.Sort();
        m_moving.Sort();
    }

    private int HashOfStill()
    {
        var hash = new HashCode();
        hash.Add(Matrix);
        hash.Add((m_stillFrom, m_stillTo));
        for (var i = 0; i < m_still.OpaqueCount; i++)
        {
            ref readonly var item = ref m_still[i];
            hash.Add((item.Renderer, item.Geometry, item.First, item.Material.CastsShadows));
            hash.Add(item.World);
        }
        return hash.ToHashCode();
    }

    /// <summary>The part of the picture, from -1 to 1, that the camera can see anything of: mostly less than a third.</summary>
    private static (Vector2 From, Vector2 To) Seen(Camera camera, in Matrix4x4 view, float lowest, float highest)
    {
        var (from, to) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 4; corner++)
        {
            var (eye, way) = camera.ViewportRay(new Vector2(corner & 1, corner >> 1));
            // The camera sees the horizon, so any part of the shadow picture may be visible.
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

    private static (Vector2 From, Vector2 To) Widened(Vector2 from, Vector2 to, float by) =>
        (Vector2.Max(from - new Vector2(by), -Vector2.One), Vector2.Min(to + new Vector2(by), Vector2.One));

    private static Rect PixelsOf(Vector2 from, Vector2 to, int size) => new((from + Vector2.One) / 2 * size, (to - from) / 2 * size);

    private void DrawDepth(DrawList list)
    {
        var gpu = Gpu.Current;
        gpu.SetState(DrawState.Opaque);
        var plain = Shader.Find("Depth");
        var skinned = plain.Skinned;
        for (var i = 0; i < list.OpaqueCount; i++)
        {
            ref readonly var item = ref list[i];
            var isCrowd = item.Renderer is CrowdRenderer;
            if (!item.Material.CastsShadows || item.Instances > 0 && !isCrowd) continue;
            var shader = isCrowd ? Shader.Find("CrowdDepth") : item.Pose == null ? plain : skinned;
            shader.Use();
            if (isCrowd) item.Material.Apply(0, shader);
            gpu.Set(shader.Location("uViewProjection"), Matrix);
            gpu.Set(shader.Location("uModel"), item.World);
            if (item.Pose != null) gpu.Set(shader.Location("uBones"), item.Pose);
            gpu.Draw(item.Geometry, item.First, item.Count, item.Instances);
        }
    }
}
