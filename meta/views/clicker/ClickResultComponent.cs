using System.Numerics;
using Ambervale.Lodestar.DataModel.AggregateDataStructures.Clicker;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.SoundService;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>Answers every tap that counts, at the finger.</summary>
public sealed class ClickResultComponent : Component
{
    [Authored(Meaning = "A ClickInfoComponent")] private SceneObject m_clickInfoComponent = null!;
    [Authored(Meaning = "Steps of a tutorial that a tap completes")] private List<string> m_tutorStepsToFinish = [];
    [Authored] private AudioMeta? m_onSuccessClickSound;
    [Authored(Meaning = "For taps that bring nothing, since he is too tired")] private AudioMeta? m_onRefusedSound;
    [Authored] private SoundPitchParams? m_pitchParams;

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    protected override void OnWake()
    {
        var clicker = ServiceLocator.Get<ClickerViewModel>();
        var clicks = clicker.onClickHandledCommand;
        Hold(clicks.Subscribe(ShowResult));
        Hold(clicks.Subscribe(_ => TryTutorAction()));
        Hold(clicker.onClickRefusedCommand.Subscribe(ShowRefusal));
    }

    private void ShowRefusal(Vector3 place)
    {
        Answer(place).ShowFull();
        m_onRefusedSound?.Play();
    }

    private void ShowResult(ClickResultData click)
    {
        Answer(click.m_touchPosition).SetExpCount(click.m_expCount);
        m_onSuccessClickSound?.Play(m_pitchParams);
    }

    private ClickInfoComponent Answer(Vector3 place)
    {
        var info = m_clickInfoComponent.Clone(Transform).GetComponent<ClickInfoComponent>()!;
        info.Transform.Position = place;
        return info;
    }

    private void TryTutorAction()
    {
        if (m_tutorialViewModel.isFinishingStep || m_tutorialViewModel.currentTutor.CurrentValue is not { Length: > 0 } tutorial || m_tutorialViewModel.IsFinished(tutorial)) return;
        if (!m_tutorStepsToFinish.Exists(step => m_tutorialViewModel.IsAt(tutorial, step))) return;
        m_onSuccessClickSound?.Play();
        m_tutorialViewModel.FinishStep(tutorial, this).Forget();
    }
}
