/*
 * Controls which touches reach the interface through invisible or masking graphics. The mask moves
 * its hole over the target every frame, and IsHit then lets touches in the hole or on the way out
 * pass to what lies beneath. It blocks only between Enable and Disable, while SetTarget and
 * SetWayOut may change the two exceptions at any time.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Swallows every touch but those on one control, and on the way out.</summary>
public sealed class InteractionMask : Image
{
    [Authored(Meaning = "The hole; follows the control")] private Image? m_interactableArea;

    private RectTransform? m_interactableAreaRect;
    private RectTransform? m_target;
    private RectTransform? m_wayOut;

    public void SetTarget(RectTransform? target) => m_target = target;

    /// <summary>A second control that can be touched: nobody is to be locked in.</summary>
    public void SetWayOut(RectTransform? wayOut) => m_wayOut = wayOut;

    public void Enable() => Hits = Hits.Take;

    public void Disable() => Hits = Hits.None;

    protected override void OnWake()
    {
        Disable();
        if (m_interactableArea == null) return;
        // The hole's own image would otherwise catch the touches meant for the control under it.
        m_interactableArea.Hits = Hits.None;
        m_interactableAreaRect = m_interactableArea.Rect;
    }

    protected override void OnUpdate()
    {
        if (!m_target.IsAlive() || m_interactableAreaRect == null) return;
        m_interactableAreaRect.Pivot = m_target.Pivot;
        m_interactableAreaRect.Position = m_target.Position;
        // Adds only the difference in size, so nothing changes once the hole matches the target.
        m_interactableAreaRect.SizeOffset += m_target.Size - m_interactableAreaRect.Size;
    }

    /// <summary>
    /// True means the mask takes the touch. The way out is tested first, so it stays usable even
    /// without a living target, when everything else is blocked.
    /// </summary>
    protected override bool IsHit(Vector2 local)
    {
        var place = Transform.TransformPoint(new Vector3(local, 0));
        if (m_wayOut.IsAlive() && m_wayOut.WorldRect.Contains(new Vector2(place.X, place.Y))) return false;
        if (!m_target.IsAlive() || m_interactableAreaRect == null) return true;
        var inHole = m_interactableAreaRect.InverseTransformPoint(place);
        return !m_interactableAreaRect.Rect.Contains(new Vector2(inHole.X, inHole.Y)) && base.IsHit(local);
    }
}

/// <summary>An invisible area that takes touches.</summary>
public class NonDrawingGraphic : Graphic
{
    protected override void Draw(Painter painter) { }
}

/// <summary>Takes touches inside a rectangle of the screen.</summary>
public sealed class RayInteractRect : NonDrawingGraphic
{
    public void SetRect(Rect rect)
    {
        Rect.AnchorMin = Rect.AnchorMax = Vector2.Zero;
        Rect.Pivot = new Vector2(0.5f);
        Rect.Position = new Vector3(rect.Center, 0);
        // The rectangle comes in screen units, so a width of 200 at a canvas scale of 2 is stored
        // as 100.
        Rect.SizeOffset = rect.Size / Rect.Canvas!.Scale;
    }

    public Rect GetRect() => Rect.Rect;
}
