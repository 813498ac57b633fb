using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>The step was to bring its object up, or to send it away: done.</summary>
public sealed class TutorialOnActivationNextStep : Component
{
    [Authored(Meaning = "No: when it goes away")] private bool m_onActivation;
    [Authored(Meaning = "Only at this step; empty for any")] private string m_stepToSkip = "";

    protected override void OnEnable()
    {
        if (m_onActivation) Finish();
    }

    protected override void OnDisable()
    {
        if (!m_onActivation) Finish();
    }

    private void Finish()
    {
        if (!ServiceLocator.instance.IsAlive() || !ServiceLocator.instance.TryResolve<TutorialViewModel>(out var tutorials)) return;
        if (tutorials.currentTutor.CurrentValue is not { Length: > 0 } id) return;
        if (m_stepToSkip != "" && tutorials.currentStepDictionary.GetValueOrDefault(id)?.Value != m_stepToSkip) return;
        tutorials.executeTutorialAction.Execute((id, TutorialConstants.DEFAULT_CLIENT_STEP));
    }
}
