using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>The step is to have its object up, or away: done.</summary>
public sealed class TutorialOnActivationNextStep : Component
{
    [Authored(Meaning = "No: when it goes away")] private bool m_onActivation;
    [Authored(Meaning = "Only at this step; empty for any")] private string m_stepToSkip = "";

    private IDisposable? m_stepDisposable;

    protected override void OnEnable()
    {
        if (!m_onActivation) return;
        if (m_stepToSkip == "") Finish();
        else
        {
            // The step may come only now: a window begins its tutorial after it came up, and a page may have been up before.
            var tutorials = ServiceLocator.Get<TutorialViewModel>();
            m_stepDisposable = tutorials.currentTutor
                .Select(id => string.IsNullOrEmpty(id) ? Observable.Empty<string?>() : tutorials.ObserveStep(id)).Switch().Subscribe(_ => Finish());
        }
    }

    protected override void OnDisable()
    {
        m_stepDisposable?.Dispose();
        if (!m_onActivation) Finish();
    }

    private void Finish()
    {
        if (ServiceLocator.Find<TutorialViewModel>() is not { } tutorials) return;
        if (tutorials.currentTutor.CurrentValue is not { Length: > 0 } id || tutorials.IsFinished(id)) return;
        if (m_stepToSkip != "" && tutorials.currentStepDictionary.GetValueOrDefault(id)?.Value != m_stepToSkip) return;
        tutorials.executeTutorialAction.Execute((id, TutorialConstants.DEFAULT_CLIENT_STEP));
    }
}
