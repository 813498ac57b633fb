using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Closes a button while the player is in a tutorial that doesn't want it, and then leaves it as others had it.</summary>
public sealed class TutorialBlockedButtonSmart : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private List<AffectedTutorial> m_affectedTutorials = [];

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    private bool m_previousState;
    private bool m_isBlockedByThisScript;

    protected override void OnWake()
    {
        if (m_affectedTutorials.Count == 0)
        {
            LogService.LogError("Empty affected tutorials config: " + Object.Path.Replace('/', '.'), nameof(TutorialBlockedButton));
            return;
        }
        foreach (var tutorial in m_affectedTutorials.Where(t => t.TutorId != ""))
        {
            Hold(m_tutorialViewModel.ObserveChanges(tutorial.TutorId).Subscribe(_ => UpdateButtonState()));
        }
    }

    private void UpdateButtonState()
    {
        var blocks = m_tutorialViewModel.Closes(m_affectedTutorials);
        if (blocks && !m_isBlockedByThisScript) m_previousState = m_button.Interactable;
        if (blocks) m_button.Interactable = false;
        else if (m_isBlockedByThisScript) m_button.Interactable = m_previousState;
        m_isBlockedByThisScript = blocks;
    }
}
