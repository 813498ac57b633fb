using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Round something on the screen.</summary>
[ClassOrder(1100)]
public sealed class TutorialHighlight : BaseTutorialHighlight
{
    private RectTransform? m_followed;

    /// <summary>Goes over to something else without a new start.</summary>
    public void Follow(RectTransform target)
    {
        if (m_followed == target && Object.ActiveInHierarchy) return;
        m_followed = target;
        Show(target, Vector3.Zero);
    }

    protected override bool CanSee(Transform target)
    {
        if (target is not RectTransform { Object.ActiveInHierarchy: true } over) return false;
        // What lies above it within its own window belongs to it.
        return HitTest.Top(over.WorldRect.Center) is not { } top || top.GetComponentInParent<TweenedWindow>() == over.Object.GetComponentInParent<TweenedWindow>();
    }

    protected override void ApplyTransform(Transform target)
    {
        var area = ((RectTransform)target).WorldRect;
        rect.Position = new Vector3(area.Center, 0) + m_offset;
        rect.SizeOffset = area.Size;
    }
}
