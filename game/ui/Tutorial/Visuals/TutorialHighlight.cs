using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Round something on the screen.</summary>
[ClassOrder(1100)]
public sealed class TutorialHighlight : BaseTutorialHighlight
{
    /// <summary>A name that hangs on a mark, the key that presses a button: the frame would cut through them.</summary>
    private readonly List<Graphic> m_parts = [];
    private RectTransform? m_followed;

    /// <summary>Goes over to something else without a new start.</summary>
    public void Follow(TutorialHighlightSettings? settings, RectTransform target)
    {
        if (m_followed == target && Object.ActiveInHierarchy) return;
        m_followed = target;
        Show(settings, target, Vector3.Zero);
    }

    protected override void OnTargetChanged(Transform target)
    {
        m_parts.Clear();
        target.Object.GetComponentsInChildren(m_parts, includeInactive: true);
    }

    protected override bool CanSee(Transform target)
    {
        if (target is not RectTransform { Object.ActiveInHierarchy: true } over) return false;
        // Parts of the target's own window may lie over it; parts of other windows hide it.
        return HitTest.Top(over.WorldRect.Center) is not { } top
            || top.GetComponentInParent<TweenedWindow>() == over.Object.GetComponentInParent<TweenedWindow>();
    }

    protected override void ApplyTransform(Transform target)
    {
        var area = ((RectTransform)target).WorldRect;
        if (m_settings.autoSize)
        {
            foreach (var part in m_parts)
            {
                if (part.IsAlive() && part is { IsActiveAndEnabled: true, Color.A: > 0 } and not HitArea) area = area.With(part.Rect.WorldRect);
            }
        }
        rect.Position = new Vector3(area.Center, 0) + m_offset;
        rect.SizeOffset = m_settings.autoSize ? area.Size : m_settings.size;
    }
}
