using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The way from the hub's main screen to the wardrobe. A lesson that waits for just that goes on first.</summary>
public sealed class AvatarTouchDetectComponent : Component
{
    private const string OPEN_STEP = "open_custom_avatar_screen";

    [Authored(Meaning = "It can't be pressed while this one comes or goes")] private BaseWindow m_window = null!;
    [Authored] private Button m_button = null!;
    [Authored] private string m_tutorialId = TutorialConstants.AVATAR_TUTORIAL_ID;

    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();
    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    protected override void OnWake()
    {
        m_window.openStarted.Add(() => m_button.Interactable = false);
        // The wardrobe has its place behind the crates, as the hub's tiles have it.
        m_window.openFinished.Add(() => m_button.Interactable = m_tutorialViewModel.IsFinished(TutorialConstants.GACHA_TUTORIAL_ID));
        m_window.closeStarted.Add(() => m_button.Interactable = false);
        m_button.Clicked.Add(OpenAvatarCustomisationMenu);
    }

    private void OpenAvatarCustomisationMenu()
    {
        if (m_tutorialViewModel.currentTutor.CurrentValue != m_tutorialId || m_tutorialViewModel.IsFinished(m_tutorialId))
        {
            m_avatarViewModel.avatarClickedCommand.Execute();
            return;
        }
        // At its other steps the lesson waits on another screen.
        if (!m_tutorialViewModel.IsAt(m_tutorialId, OPEN_STEP)) return;
        OpenWithLesson().Forget();
    }

    private async Task OpenWithLesson()
    {
        if (await m_tutorialViewModel.FinishStep(m_tutorialId, this)) m_avatarViewModel.avatarClickedCommand.Execute();
    }
}
