using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Scrolls a list to one of its ends when it is shown, unless a tutorial has scrolled it somewhere else.</summary>
public sealed class ScrollOnActivation : Component
{
    [Authored] private ScrollView m_scrollRect = null!;
    [Authored(Meaning = "No: at the bottom")] private bool m_scrollToTop = true;

    protected override void OnEnable()
    {
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        if (tutorials.currentTutor.CurrentValue is { Length: > 0 } id && !tutorials.IsFinished(id)) return;
        m_scrollRect.Stop();
        m_scrollRect.NormalizedPosition = m_scrollToTop ? Vector2.One : Vector2.Zero;
    }
}
