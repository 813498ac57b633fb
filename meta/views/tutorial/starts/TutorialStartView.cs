using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Begins a tutorial, or goes on with it, when its window opens. Of several on one window each waits for those before it.</summary>
public sealed class TutorialStartView : Component
{
    /// <summary>Without a line the jump fails again and again. Between two error messages the player must find time to leave by the mouse.</summary>
    private const float PAUSE = 5;

    [Authored] private string m_tutorialId = "";
    [Authored(Meaning = "Steps of other screens: from them it jumps to this one's first")] private List<string> m_checkpointSteps = [];
    [Authored] private BaseWindow m_window = null!;
    [Authored(Meaning = "Tutorials that come first; the configs know better")] private List<string> m_requiredTutors = [];

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    private bool m_isJumping;
    private bool m_isQueued;

    /// <summary>The jump hasn't worked. So many seconds in front of the page are left until it is tried again.</summary>
    private float? m_pause;

    private bool IsRunning =>
        m_isJumping || m_tutorialViewModel.currentTutor.CurrentValue == m_tutorialId && !m_tutorialViewModel.IsFinished(m_tutorialId);

    /// <summary>The other tutorials that start in the same window.</summary>
    private List<TutorialStartView> others => Object.GetComponents<TutorialStartView>().FindAll(other => other != this && other.m_window == m_window);

    protected override void OnWake()
    {
        m_requiredTutors = m_tutorialViewModel.actualTutorials.FirstOrDefault(t => t.id == m_tutorialId)?.requiredTutors ?? m_requiredTutors;
        foreach (var id in m_requiredTutors)
            Hold(m_tutorialViewModel.ObserveFinished(id).Where(isFinished => isFinished).Subscribe(_ => TutorSelectedOnQueue()));
        Hold(m_tutorialViewModel.currentTutor.Where(string.IsNullOrEmpty).Subscribe(_ => TutorSelectedOnQueue()));
        m_window.openStarted.Add(OnWindowOpen);
    }

    /// <summary>Whoever comes back to the hub needn't wait.</summary>
    protected override void OnEnable()
    {
        if (m_pause != null) m_pause = 0;
    }

    protected override void OnUpdate()
    {
        // Until the jump has worked, the step wants something of another screen, and this one would stay dark.
        if (m_pause != null && ServiceLocator.Get<IUIService>().GetCurrentWindow() == m_window)
        {
            m_pause -= Time.UnscaledDelta;
            if (m_pause <= 0) m_isQueued = true;
        }
        if (!m_isQueued) return;
        m_isQueued = false;
        if (m_window.state == WindowState.OPEN && m_window.Object.ActiveInHierarchy) OnWindowOpen();
    }

    private void OnWindowOpen()
    {
        m_pause = null;
        if (m_isJumping || !CanBegin(out var step) || others.Exists(o => o.IsRunning)) return;
        if (m_checkpointSteps.Contains(step)) JumpAndSelect().Forget();
        else SelectTutor();
    }

    private async Task JumpAndSelect()
    {
        m_isJumping = true;
        var hasJumped = await m_tutorialViewModel.ExecuteTutorialAction(m_tutorialId, TutorialConstants.SKIP_TO_CHECKPOINT_STEP);
        m_isJumping = false;
        if (!this.IsAlive()) return;
        // What the player did before he left the hub may have reached the server only now, and moved the lesson instead.
        if (CanBegin(out var step) && m_checkpointSteps.Contains(step)) m_pause = hasJumped ? 0 : PAUSE;
        SelectTutor();
    }

    /// <summary>
    /// It is this tutorial's turn after others. It begins in the next frame, when all views have heard that no tutorial is current.
    /// </summary>
    private void TutorSelectedOnQueue() => m_isQueued = true;

    private bool CanBegin(out string step)
    {
        step = m_tutorialViewModel.currentStepDictionary.GetValueOrDefault(m_tutorialId)?.Value ?? TutorialConstants.FINISH_STATE_ID;
        return step != TutorialConstants.FINISH_STATE_ID && !m_tutorialViewModel.IsFinished(m_tutorialId)
            && m_requiredTutors.TrueForAll(m_tutorialViewModel.IsFinished);
    }

    private void SelectTutor()
    {
        // Whoever left the hub before the server answered may be back on another screen, which this lesson would leave dark.
        if (m_window.state != WindowState.OPEN) return;
        // The lesson may have ended at the checkpoint.
        if (CanBegin(out _)) m_tutorialViewModel.switchCurrentTutorial.Execute(m_tutorialId);
        else others.ForEach(o => o.TutorSelectedOnQueue());
    }
}
