/*
 * Ties a window's opening and closing to the avatar's animation. On wake it hooks both start
 * events of the window; opening raises an animator flag and requests a state, closing lowers the
 * same flag. It reaches the avatar through commands of the shared view model.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Lets the avatar move as it fits the window that is open.</summary>
public sealed class AvatarAnimationStateChanger : Component
{
    [Authored] private BaseWindow m_window = null!;
    [Authored(Meaning = "Flag of the avatar's animator while the window is open")] private string m_boolName = "";
    [Authored] private string m_stateName = "";

    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();

    protected override void OnWake()
    {
        m_window.closeStarted.Add(OnStartClose);
        m_window.openStarted.Add(OnStartOpen);
    }

    private void OnStartOpen()
    {
        // The flag goes up before the state is requested; closing requests no state.
        m_avatarViewModel.setAnimationBoolCommand.Execute(new AnimationBoolData(m_boolName, true));
        m_avatarViewModel.changeStateCommand.Execute(m_stateName);
    }

    private void OnStartClose() => m_avatarViewModel.setAnimationBoolCommand.Execute(new AnimationBoolData(m_boolName, false));
}
