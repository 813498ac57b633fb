using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Keeps a button closed until its tutorials are through, or at a step that needs it.</summary>
public sealed class TutorialBlockedButton : Component
{
    [Authored] private Button m_button = null!;
    [Authored(Meaning = "Ids of tutorials")] private List<string> m_affectedTutorials = [];
    [Authored(Meaning = "Steps at which the button can be used")] private List<string> m_whiteList = [];

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    protected override void OnWake()
    {
        if (m_affectedTutorials.Count == 0)
        {
            m_button.Interactable = true;
            LogService.LogError("Empty " + Object.Path.Replace('/', '.'), nameof(TutorialBlockedButton));
        }
        foreach (var id in m_affectedTutorials) Hold(m_tutorialViewModel.ObserveChanges(id).Subscribe(_ => UpdateButtonState()));
    }

    private void UpdateButtonState()
    {
        var known = m_affectedTutorials.FindAll(m_tutorialViewModel.isFinishedDictionary.ContainsKey);
        m_button.Interactable = known.TrueForAll(m_tutorialViewModel.IsFinished) || known.Exists(id =>
            m_tutorialViewModel.currentStepDictionary.GetValueOrDefault(id)?.Value is { } step
                && (step == TutorialConstants.FINISH_STATE_ID || m_whiteList.Contains(step)));
    }
}
