/*
 * Puts a short-lived number where each tap landed, and plays its sound. Counted taps go to
 * ShowResult, which adds up quick ones, and to TryTutorAction, which may complete a tutorial step;
 * refused taps go to ShowRefusal. The last number, its time and the running sum are shared between
 * counted taps.
 */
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

    /// <summary>Taps that follow each other sooner share one number.</summary>
    private const double SHARED_SECONDS = 0.4;

    private ClickInfoComponent? m_last;
    private double m_lastTime;
    private int m_sum;

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    protected override void OnWake()
    {
        var clicker = ServiceLocator.Get<ClickerViewModel>();
        var clicks = clicker.onClickHandledCommand;
        Hold(clicks.Subscribe(ShowResult));
        Hold(clicks.Subscribe(_ => TryTutorAction()));
        Hold(clicker.onClickRefusedCommand.Subscribe(ShowRefusal));
    }

    /// <summary>
    /// Leaves the last number and the sum alone, so a refused tap doesn't break a run of counted
    /// ones.
    /// </summary>
    private void ShowRefusal(Vector3 place)
    {
        Answer(place).ShowFull();
        m_onRefusedSound?.Play();
    }

    private void ShowResult(ClickResultData click)
    {
        var info = Answer(click.m_touchPosition);
        // Sets the colour by this tap alone. It also writes the text, so ShowSum has to come after
        // it.
        info.SetExpCount(click.m_expCount);
        // Measured from the latest tap, not the first: taps of 2 at 0, 0.3 and 0.6 seconds show 2,
        // 4 and 6. The last number may also have destroyed itself by now, which starts a new sum.
        var isShared = m_last.IsAlive() && Time.RealNow < m_lastTime + SHARED_SECONDS;
        m_sum = isShared ? m_sum + click.m_expCount : click.m_expCount;
        if (isShared) m_last!.HideCount();
        info.ShowSum(m_sum);
        (m_last, m_lastTime) = (info, Time.RealNow);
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
        // Taps can come faster than a step is finished, and a second one mustn't finish it again.
        if (m_tutorialViewModel.isFinishingStep) return;
        if (m_tutorialViewModel.currentTutor.CurrentValue is not { Length: > 0 } tutorial || m_tutorialViewModel.IsFinished(tutorial)) return;
        if (!m_tutorStepsToFinish.Exists(step => m_tutorialViewModel.IsAt(tutorial, step))) return;
        m_onSuccessClickSound?.Play();
        m_tutorialViewModel.FinishStep(tutorial, this).Forget();
    }
}
