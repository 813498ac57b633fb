using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using AV.Q4.Logs;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>Helpers that many scene components need for the engine's objects.</summary>
public static class EngineExtensions
{
    /// <summary>How far a point is moved on the screen to learn a direction in the world.</summary>
    private const float SCREEN_DIR_EXTRUSION = 50;

    private static readonly ILog m_log = new Log("Engine");

    /// <summary>Reports a field that the scene should have filled.</summary>
    public static void CheckNotNull(this Component component, object? reference, [CallerArgumentExpression(nameof(reference))] string name = "")
    {
        if (!reference.IsAlive()) m_log.Error($"{name} not set!", component);
    }

    public static void CheckNotNull(this Component component, string? text, [CallerArgumentExpression(nameof(text))] string name = "")
    {
        if (string.IsNullOrEmpty(text)) m_log.Error($"{name} not set!", component);
    }

    public static void CheckAny(this Component component, ICollection? array, [CallerArgumentExpression(nameof(array))] string name = "")
    {
        if (array == null) m_log.Error($"{name} not set!", component);
        else if (array.Count == 0) m_log.Error($"{name} is empty!", component);
    }

    public static void SetLoop(this ParticleSystem particles, bool enabled)
    {
        if (particles.Loop != enabled) particles.Loop = enabled;
    }

    /// <summary>Lets particles die after they have flown this distance.</summary>
    public static void SetLifeTimeByMagnitude(this ParticleSystem particles, float magnitude) =>
        particles.StartLifetime = magnitude / particles.StartSpeed;

    /// <summary>
    /// Turns a direction on the screen, such as that of a joystick, into the level direction at a point of the world
    /// that looks the same.
    /// </summary>
    public static bool TryConvertScreenDirToWorld(this Camera camera, Vector3 origin, Vector2 screenDir, out Vector3 worldDir)
    {
        worldDir = Vector3.Zero;
        if (screenDir.IsZero()) return false;
        var seen = camera.WorldToScreen(origin);
        var (from, way) = camera.ScreenRay(new Vector2(seen.X, seen.Y) + screenDir * SCREEN_DIR_EXTRUSION);
        var distance = MathF.Abs(way.Y) < 1e-6f ? 0 : (origin.Y - from.Y) / way.Y;
        if (distance <= 0)
        {
            m_log.Error("No collision with ground");
            return false;
        }
        worldDir = (from + way * distance - origin).Flat().Normalized();
        return true;
    }

    /// <summary>
    /// The point of a horizontal plane that the camera shows at this point of its picture. The camera must not look at it
    /// along the horizon.
    /// </summary>
    public static Vector3 ConvertViewportToWorldPlane(this Camera camera, Vector2 viewportPoint, float planeHeight)
    {
        var (origin, direction) = camera.ViewportRay(viewportPoint);
        return origin - direction * ((origin.Y - planeHeight) / direction.Y);
    }

    /// <summary>The first descendant, depth first, whose name contains a text in any case.</summary>
    public static bool TryFindContains(this Transform parent, string text, [NotNullWhen(true)] out Transform? found)
    {
        foreach (var child in parent.Children)
        {
            found = child;
            if (child.Name.Contains(text, StringComparison.OrdinalIgnoreCase) || child.TryFindContains(text, out found)) return true;
        }
        found = null;
        return false;
    }

    public static Vector2 Clamp(this Vector2 value, Vector2 min, Vector2 max) => Vector2.Min(Vector2.Max(value, min), max);
}

public static class ClientExtensions
{
    public const float DELTA = 0.000001f;

    public static bool IsZero(this Vector2 vector) => vector.LengthSquared() < DELTA;

    public static bool IsZero(this Vector3 vector) => vector.LengthSquared() < DELTA;

    public static bool IsEqualTo(this float left, float right) => left > right - DELTA && left < right + DELTA;
}
