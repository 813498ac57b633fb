/*
 * Draws the frame as a flattened ring at the foot of a world object, working from the joint bounds
 * of its renderers. The base class calls `CanSee` on each update and `ApplyTransform` only if that
 * holds, and both project the same point through `FindPlace`. The renderers are gathered once per
 * target, while their bounds are read anew each time, so the ring follows movement.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Lies on the ground round something in the world.</summary>
[ClassOrder(1100)]
public sealed class TutorialHighlight3D : BaseTutorialHighlight
{
    private const float SMALLEST = 112;
    private const float LARGEST = 420;

    /// <summary>Height of a ring on the ground as a share of its width, as the tilted camera sees it.</summary>
    private const float FLATNESS = 0.75f;

    private readonly List<Renderer> m_parts = [];

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    private Camera m_camera => cameraProvider.currentCamera;

    protected override void OnTargetChanged(Transform target)
    {
        m_parts.Clear();
        target.Object.GetComponentsInChildren(m_parts);
    }

    /// <summary>
    /// The projected point must have a positive Z and lie where `HudArea` leaves room, with no
    /// fullscreen window open.
    /// </summary>
    protected override bool CanSee(Transform target) =>
        m_camera.ShowsHints && windowManager.GetTopmostOpenedFullscreenWindow() == null && FindPlace(target) is { Z: > 0 } place
            && HudArea.IsFree(place);

    protected override void ApplyTransform(Transform target)
    {
        var place = FindPlace(target);
        rect.Position = new Vector3(place.X, place.Y, 0);
        rect.SizeOffset = m_settings.autoSize ? new Vector2(1, FLATNESS) * FindWidth() : m_settings.size;
    }

    private Vector3 FindPlace(Transform target)
    {
        // Without live renderers the target's own position serves. The offset is added before
        // projection, so it is in world units.
        var foot = FindBox() is { } box ? box.Center.WithY(box.Min.Y) : target.Position;
        return m_camera.WorldToScreen(foot + m_offset);
    }

    private Bounds? FindBox()
    {
        var box = Bounds.Empty;
        foreach (var part in m_parts)
        {
            if (part.IsAlive()) box = box.With(part.Bounds);
        }
        // A box to which nothing was added still has its maximum below its minimum, which tells
        // "no parts" from a real box.
        return box.Max.X < box.Min.X ? null : box;
    }

    private float FindWidth()
    {
        if (FindBox() is not { } box) return SMALLEST;
        // Wide enough to reach round the corners of the thing.
        var aside = m_camera.Transform.Right * new Vector2(box.Extents.X, box.Extents.Z).Length();
        // Projects half the footprint's diagonal. Extents of 3 and 4 give 5 units; if those span
        // 100 pixels, the width is 200 and the height 150.
        return Math.Clamp(2 * (m_camera.WorldToScreen(box.Center + aside).X - m_camera.WorldToScreen(box.Center).X), SMALLEST, LARGEST);
    }
}
