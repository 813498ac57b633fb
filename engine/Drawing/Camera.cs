using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>
/// Sees along its object's forward axis. Draws while it is active; questions about the screen are answered always.
/// </summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> s_active = [];

    private Matrix4x4 m_view;
    private int m_seenFrom = -1;

    [Authored(Meaning = "Vertical angle of view in degrees")]
    public float FieldOfView { get; set; } = 40;

    [Authored(Meaning = "In narrower windows it shows as much to the sides as in one of this aspect, and more above and below")]
    public float LeastAspect { get; set; }

    [Authored] public float Near { get; set; } = 0.3f;

    [Authored] public float Far { get; set; } = 200;

    [Authored(Meaning = "Half the visible height; 0 for perspective")]
    public float OrthographicSize { get; set; }

    [Authored(Meaning = "Bits of the layers it draws")]
    public int Mask { get; set; } = Layers.World;

    [Authored(Meaning = "Cameras with higher numbers draw later, over the others")]
    public int Order { get; set; }

    [Authored] public bool DrawsSky { get; set; } = true;

    [Authored(Meaning = "Drawn on behind everything where there is no sky; see-through keeps what earlier cameras drew")]
    public Color Background { get; set; } = Color.Clear;

    [Authored(Meaning = "Laid over the whole picture; its shader includes ScreenFrame")]
    public Material? Effect { get; set; }

    [Authored(Meaning = "Smooths the edges in its picture also where the window doesn't: for a few large things, "
        + "since it costs four times the pixels")]
    public bool SmoothsEdges { get; set; }

    [Authored(Meaning = "Also draws beside an upright screen, where the window is wider")]
    public bool FillsWindow { get; set; }

    [Authored(Meaning = "Draws outlines, and whoever stands behind a wall: play needs that, a film doesn't")]
    public bool ShowsHints { get; set; } = true;

    /// <summary>Where it draws instead of the screen.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Active cameras in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> Active => s_active;

    /// <summary>The camera whose picture is the screen's, or null.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in s_active)
            {
                if (camera.Target == null) return camera;
            }
            return null;
        }
    }

    public float Aspect => Target != null ? (float)Target.Width / Target.Height : Screen.Width / Screen.Height;

    /// <summary>Half of what it shows from bottom to top, one unit away.</summary>
    public float HalfHeight => MathF.Tan(FieldOfView * Scalars.ToRadians / 2) * MathF.Max(1, LeastAspect / Aspect);

    public Matrix4x4 View
    {
        get
        {
            // Every sign over the world asks for its place on the screen in each frame.
            if (m_seenFrom == Transform.Version) return m_view;
            m_seenFrom = Transform.Version;
            var rotation = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));
            return m_view = Matrix4x4.CreateTranslation(-Transform.Position) * rotation;
        }
    }

    /// <summary>Left-handed like the world; depth runs from -1 to 1 as the card wants it.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var depth = Far - Near;
            if (OrthographicSize > 0)
            {
                return new Matrix4x4(
                    1 / (OrthographicSize * Aspect), 0, 0, 0,
                    0, 1 / OrthographicSize, 0, 0,
                    0, 0, 2 / depth, 0,
                    0, 0, -(Far + Near) / depth, 1);
            }
            var scale = 1 / HalfHeight;
            return new Matrix4x4(
                scale / Aspect, 0, 0, 0,
                0, scale, 0, 0,
                0, 0, (Far + Near) / depth, 1,
                0, 0, -2 * Far * Near / depth, 0);
        }
    }

    /// <summary>Place on the virtual screen; z is the distance in front of the camera, negative behind it.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var at = WorldToViewport(point);
        return new Vector3(at.X * Screen.Width, at.Y * Screen.Height, at.Z);
    }

    /// <summary>0 to 1 from the bottom left of the picture; z is the distance in front of the camera.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var clip = Vector4.Transform(seen, Projection);
        // Exactly beside the camera there is no place on the screen; a huge one is as good.
        var w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        return new Vector3((clip.X / w + 1) / 2, (clip.Y / w + 1) / 2, seen.Z);
    }

    public Vector3 ViewportToWorld(Vector2 viewport, float distance)
    {
        var (origin, direction) = ViewportRay(viewport);
        var along = Vector3.Dot(direction, Transform.Forward);
        return OrthographicSize > 0
            ? origin + Transform.Forward * (distance - Near)
            : Transform.Position + direction * (distance / MathF.Max(along, 1e-4f));
    }

    /// <summary>From the camera through a point of the virtual screen.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenRay(Vector2 point) => ViewportRay(point / Screen.Size);

    public (Vector3 Origin, Vector3 Direction) ViewportRay(Vector2 viewport)
    {
        var (x, y) = (viewport.X * 2 - 1, viewport.Y * 2 - 1);
        if (OrthographicSize > 0)
        {
            var side = new Vector3(x * OrthographicSize * Aspect, y * OrthographicSize, Near);
            return (Transform.Position + Vector3.Transform(side, Transform.Rotation), Transform.Forward);
        }
        var direction = new Vector3(x * HalfHeight * Aspect, y * HalfHeight, 1);
        return (Transform.Position, Vector3.Transform(direction, Transform.Rotation).Normalized());
    }

    public bool Sees(SceneObject target) => (Mask >> target.Layer & 1) != 0;

    protected internal override void OnAttached()
    {
        var at = s_active.FindIndex(c => c.Order > Order);
        s_active.Insert(at < 0 ? s_active.Count : at, this);
    }

    protected internal override void OnDetached() => s_active.Remove(this);

    internal static void Reset() => s_active.Clear();
}
