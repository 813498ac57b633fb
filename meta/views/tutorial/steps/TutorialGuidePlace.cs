using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Lets the guide stand above what she speaks of, not in front of it.</summary>
public sealed class TutorialGuidePlace : Component
{
    [Authored(Meaning = "Holds the gaps in the shade")] private SceneObject m_masksHolder = null!;
    [Authored(Meaning = "Between her feet and the gap")] private float m_distance = 24;
    [Authored(Meaning = "No higher than this share of the screen, or her head would leave it")] private float m_highest = 0.85f;

    private float m_home;

    protected override void OnWake() => m_home = ((RectTransform)Transform).AnchoredPosition.Y;

    protected override void OnLateUpdate()
    {
        var rect = (RectTransform)Transform;
        var up = FindWayUp(rect);
        if (MathF.Abs(rect.AnchoredPosition.Y - m_home - up) > 0.5f) rect.AnchoredPosition = new Vector2(rect.AnchoredPosition.X, m_home + up);
    }

    private float FindWayUp(RectTransform rect)
    {
        var (screen, scale) = (((RectTransform)rect.Parent!).WorldRect, rect.WorldScale.Y);
        var height = rect.WorldRect.Size.Y;
        var home = rect.WorldRect.Min.Y - (rect.AnchoredPosition.Y - m_home) * scale;
        var feet = home;
        foreach (var mask in m_masksHolder.Transform.Children)
        {
            if (mask is not RectTransform { Object.ActiveSelf: true } gap) continue;
            var (low, high) = (gap.WorldRect.Min.Y, gap.WorldRect.Max.Y + m_distance * scale);
            if (low < feet + height && high > feet && high + height <= screen.Min.Y + screen.Size.Y * m_highest) feet = high;
        }
        return (feet - home) / scale;
    }
}
