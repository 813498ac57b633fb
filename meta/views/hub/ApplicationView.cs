using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>
/// Tells the hub when the player leaves and comes back, and when the program ends. Whoever only uses another window beside it
/// still sees the hub, which must not stand still then.
/// </summary>
public sealed class ApplicationView : Component
{
    private static ApplicationViewModel m_viewModel => ServiceLocator.Get<ApplicationViewModel>();

    protected override void OnApplicationPause(bool paused) => m_viewModel.applicationLostFocusCommand.Execute(!paused);

    protected override void OnApplicationQuit() => m_viewModel.applicationQuitCommand.Execute();
}
