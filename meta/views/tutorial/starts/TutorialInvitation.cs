using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Marks the way to the next tutorial, while the player is in none.</summary>
public sealed class TutorialInvitation : Component
{
    [Authored(Meaning = "Ids of tutorials that begin there")] private List<string> m_tutorialIds = [];
    [Authored] private SceneObject m_mark = null!;

    private static TutorialViewModel m_tutorials => ServiceLocator.Get<TutorialViewModel>();

    protected override void OnWake()
    {
        Hold(m_tutorials.currentTutor.Subscribe(_ => Show()));
        foreach (var tutorial in m_tutorials.actualTutorials) Hold(m_tutorials.ObserveFinished(tutorial.id).Subscribe(_ => Show()));
    }

    private void Show() => m_mark.SetActive(string.IsNullOrEmpty(m_tutorials.currentTutor.CurrentValue) && m_tutorials.actualTutorials.Any(t =>
        m_tutorialIds.Contains(t.id) && !m_tutorials.IsFinished(t.id) && t.requiredTutors.TrueForAll(m_tutorials.IsFinished)));
}
