using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The way from the hub's main screen to the wardrobe. A lesson that waits for just that goes on first.</summary>
public sealed class AvatarTouchDetectComponent : Component
{
    private const string OPEN_STEP = "open_custom_avatar_screen";

    [Authored(Meaning = "It can't be pressed while this one comes or goes")] private BaseWindow m_window = null!;
    [Authored] private Button m_button = null!;
    [Authored] private string m_tutorialId = TutorialConstants.AVATAR_TUTORIAL_ID;

    private CompositeDisposable m_tutorActionDisposable = [];
    private AvatarViewModel m_avatarViewModel = null!;
    private TutorialViewModel m_tutorialViewModel = null!;

    protected override void OnWake()
    {
        m_avatarViewModel = ServiceLocator.instance!.Resolve<AvatarViewModel>();
        m_tutorialViewModel = ServiceLocator.instance.Resolve<TutorialViewModel>();
        m_window.openStarted.Add(() => m_button.Interactable = false);
        // The wardrobe has its place behind the crates, as the hub's tiles have it.
        m_window.openFinished.Add(() => m_button.Interactable = m_tutorialViewModel.IsFinished(TutorialConstants.GACHA_TUTORIAL_ID));
        m_window.closeStarted.Add(() => m_button.Interactable = false);
        m_button.Clicked.Add(OpenAvatarCustomisationMenu);
    }

    protected override void OnDestroy() => m_tutorActionDisposable.Dispose();

    private void OpenAvatarCustomisationMenu()
    {
        m_tutorActionDisposable.Dispose();
        if (m_tutorialViewModel.currentTutor.CurrentValue != m_tutorialId || m_tutorialViewModel.IsFinished(m_tutorialId))
        {
            m_avatarViewModel.avatarClickedCommand.Execute();
            return;
        }
        // At its other steps the lesson waits on another screen.
        if (!m_tutorialViewModel.IsAt(m_tutorialId, OPEN_STEP)) return;
        m_tutorActionDisposable =
        [
            m_tutorialViewModel.onActionExecutedSuccess.Where(id => id == m_tutorialId).Subscribe(_ => End(isDone: true)),
            m_tutorialViewModel.onActionExecutedError.Where(id => id == m_tutorialId).Subscribe(_ => End(isDone: false)),
        ];
        m_tutorialViewModel.executeTutorialAction.Execute((m_tutorialId, TutorialConstants.DEFAULT_CLIENT_STEP));
    }

    private void End(bool isDone)
    {
        m_tutorActionDisposable.Dispose();
        if (isDone) m_avatarViewModel.avatarClickedCommand.Execute();
        else LogService.LogError("Error occurred while tutorial stage changing. Try later", nameof(AvatarTouchDetectComponent));
    }
}
