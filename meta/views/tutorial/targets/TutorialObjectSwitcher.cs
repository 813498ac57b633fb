using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Adds something to a screen for certain steps of a tutorial.</summary>
public sealed class TutorialObjectSwitcher : Component
{
    [Authored(Meaning = "Always shown")] private SceneObject? m_defaultObj;
    [Authored] private string m_tutorialId = "";
    [Authored] private List<TutorialObjectSwitcherData> m_stepsData = [];

    protected override void OnWake()
    {
        if (string.IsNullOrEmpty(m_tutorialId))
        {
            LogService.LogError("Empty " + Object.Path.Replace('/', '.'), nameof(TutorialObjectSwitcher));
            return;
        }
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        Hold(tutorials.ObserveChanges(m_tutorialId).Subscribe(_ => Show(tutorials)));
    }

    private void Show(TutorialViewModel tutorials)
    {
        var shown = m_stepsData.Find(s => tutorials.IsAt(m_tutorialId, s.TutorialStepId));
        foreach (var step in m_stepsData) step.Obj.SetActive(step == shown);
        m_defaultObj.OrNull()?.SetActive(true);
    }
}

public sealed class TutorialObjectSwitcherData : IAuthoredRecord
{
    [Authored] public string TutorialStepId { get; set; } = "";

    [Authored] public SceneObject Obj { get; set; } = null!;
}
