using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Skips tutorials that another one has made pointless.</summary>
public sealed class TutorialSelfSkipView : Component
{
    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    [AuthoredAction]
    public void CheckAndSkipTutorials() => CheckAndSkipTutorialsAsync().Forget(this);

    protected override void OnWake()
    {
        Hold(ServiceLocator.Get<ProfileViewModel>().onSwitchAccountSuccess.Subscribe(_ => CheckAndSkipTutorials()));
        CheckAndSkipTutorials();
    }

    private async Task CheckAndSkipTutorialsAsync()
    {
        foreach (var tutorial in m_tutorialViewModel.actualTutorials.ToList())
        {
            if (!m_tutorialViewModel.isFinishedDictionary.ContainsKey(tutorial.id) || m_tutorialViewModel.IsFinished(tutorial.id)) continue;
            if (tutorial.skipIfAnyFinished?.Exists(m_tutorialViewModel.IsFinished) == true) await Skip(tutorial.id);
        }
    }

    private async Task Skip(string id)
    {
        // The server would be sent nothing, so no answer would come either.
        if (m_tutorialViewModel.currentStepDictionary.GetValueOrDefault(id)?.Value is null or TutorialConstants.FINISH_STATE_ID) return;
        LogService.LogMessage("Try skip tutor " + id, nameof(TutorialSelfSkipView));
        if (await m_tutorialViewModel.ExecuteTutorialAction(id, TutorialConstants.COMMON_SKIP_ACTION))
            LogService.LogMessage($"Skip tutor {id} success", nameof(TutorialSelfSkipView));
        else LogService.LogError($"Skip tutor {id} failed", nameof(TutorialSelfSkipView));
    }
}
