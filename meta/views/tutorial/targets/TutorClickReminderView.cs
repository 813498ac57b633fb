using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Points at what a step wants touched, when the player touches something else or nothing for a while.</summary>
public sealed class TutorClickReminderView : Component
{
    [Authored(Meaning = "What the step wants touched")] private SceneObject m_objctToClick = null!;
    [Authored] private float m_idleSecondsToShowHelper = 5;
    [Authored] private string m_tutor = "";
    [Authored] private string m_tutorStep = "";
    [Authored] private IndicatorView? m_indicatorView;
    [Authored(Meaning = "Names of further objects that are right")] private List<string> m_clickWhiteListNames = [];
    [Authored(Meaning = "It waits while one of them is open")] private List<Windows> m_windowsStopsChecking = [];

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();
    private static IUIService m_uiService => ServiceLocator.Get<IUIService>();

    private float m_idleTimer;

    protected override void OnWake()
    {
        Hold(m_tutorialViewModel.ObserveStep(m_tutor).Subscribe(_ =>
        {
            m_idleTimer = 0;
            ShowHelper(false);
        }));
    }

    protected override void OnEnable() => m_idleTimer = 0;

    protected override void OnLateUpdate()
    {
        if (!m_tutorialViewModel.IsAt(m_tutor, m_tutorStep)) return;
        if (m_uiService.GetCurrentWindow() is { } window && m_windowsStopsChecking.Contains(window.key))
        {
            ShowHelper(false);
            return;
        }
        if (Input.Touches is [{ Phase: TouchPhase.Began } touch, ..])
        {
            var isRight = IsAllowed(HitTest.Top(touch.Position)?.Object);
            if (isRight) m_idleTimer = 0;
            ShowHelper(!isRight);
        }
        m_idleTimer += Time.UnscaledDelta;
        if (m_idleTimer > m_idleSecondsToShowHelper && m_tutorialViewModel.currentTutor.CurrentValue == m_tutor) ShowHelper(true);
    }

    private bool IsAllowed(SceneObject? hit)
    {
        for (var at = hit; at != null; at = at.Parent)
            if (at == m_objctToClick || m_clickWhiteListNames.Contains(at.Name)) return true;
        return false;
    }

    private void ShowHelper(bool isShown) => m_indicatorView.OrNull()?.indicator?.SetSelfIndicatorStatus(isShown);
}
