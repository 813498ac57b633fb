using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Opens or closes a window.</summary>
public sealed class SimpleUIButton : Component
{
    [Authored] private Controllers m_controllerKey;
    [Authored] private Windows m_windowKey;
    [Authored(Meaning = "Off: closes the window")] private bool m_open = true;
    [Authored(Meaning = "Steps of a tutorial that end with the press, before the window opens")] private List<string> m_tutorStepsToFinish = [];

    /// <summary>Whether there is such a window.</summary>
    public bool hasWindow => UiService.GetController(m_controllerKey)?.GetWindow(m_windowKey) != null;

    private static IUIService UiService => ServiceLocator.Get<IUIService>();

    protected override void OnStart() => GetComponent<Button>()!.Clicked.Add(Act);

    private void Act()
    {
        if (!m_open) UiService.Close(m_controllerKey, m_windowKey);
        else if (FindStepToFinish() is { } tutorialId) FinishStepAndOpen(tutorialId).Forget(this);
        else Open();
    }

    private void Open()
    {
        var isThere = UiService.GetCurrentWindow() is { state: WindowState.OPEN } current && current.key == m_windowKey;
        if (!isThere) UiService.Open(m_controllerKey, m_windowKey);
    }

    /// <summary>The tutorial whose present step is to press here.</summary>
    private string? FindStepToFinish()
    {
        if (m_tutorStepsToFinish.Count == 0 || ServiceLocator.Find<TutorialViewModel>() is not { } tutorials) return null;
        return tutorials.currentTutor.CurrentValue is { Length: > 0 } id && m_tutorStepsToFinish.Exists(step => tutorials.IsAt(id, step)) ? id : null;
    }

    /// <summary>The window waits until the server knows of it, or it would still show this step.</summary>
    private async Task FinishStepAndOpen(string tutorialId)
    {
        if (await ServiceLocator.Get<TutorialViewModel>().FinishStep(tutorialId, this)) Open();
    }
}
