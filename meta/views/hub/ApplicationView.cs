using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Tells the hub when the window gets or loses the focus, and when the program ends.</summary>
public sealed class ApplicationView : Component
{
    private static ApplicationViewModel m_viewModel => ServiceLocator.Get<ApplicationViewModel>();

    protected override void OnApplicationFocus(bool focused) => m_viewModel.applicationLostFocusCommand.Execute(focused);

    protected override void OnApplicationQuit() => m_viewModel.applicationQuitCommand.Execute();
}
