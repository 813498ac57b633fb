using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Brings what a step is about into view, and keeps the player from scrolling it away.</summary>
public sealed class TutorialScrollMover : Component
{
    [Authored] private ScrollView m_scrollRect = null!;
    [Authored(Meaning = "No: leaves scrolling to the player")] private bool m_canAffectScroll = true;
    [Authored] private string m_tutorialId = "";
    [Authored] private List<TutorRectTransformAndSteps> m_tutorObjects = [];

    protected override void OnWake()
    {
        if (string.IsNullOrEmpty(m_tutorialId))
        {
            LogService.LogError("Empty " + Object.Path.Replace('/', '.'), nameof(TutorialScrollMover));
            return;
        }
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        Hold(tutorials.ObserveChanges(m_tutorialId).Subscribe(_ => Follow(tutorials)));
    }

    private void Follow(TutorialViewModel tutorials)
    {
        var focus = m_tutorObjects.Find(o => o.TutorialSteps.Exists(step => tutorials.IsAt(m_tutorialId, step)));
        if (focus != null) m_scrollRect.Reveal(focus.RectTransform);
        if (m_canAffectScroll || tutorials.IsFinished(m_tutorialId)) m_scrollRect.Vertical = focus == null;
    }
}

public sealed class TutorRectTransformAndSteps : IAuthoredRecord
{
    [Authored] public RectTransform RectTransform { get; set; } = null!;

    [Authored(Meaning = "Steps that are about it")] public List<string> TutorialSteps { get; set; } = [];
}
