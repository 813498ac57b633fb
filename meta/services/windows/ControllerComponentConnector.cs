using Quarry.Engine;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>
/// Stands on the window that holds all windows of a controller. Only what it lists can be opened.
/// </summary>
public sealed class ControllerComponentConnector : Component, IControllerConnector
{
    [Authored(Meaning = "Whose windows these are")] private Controllers m_controllerKey;
    [Authored(Meaning = "Opening one of them forgets the way back")] private List<Windows> m_windowToClearStack = [];
    [Authored] private List<BaseWindow> m_windows = [];

    private BaseWindow? m_window;

    public IUIController? controller { get; private set; }

    public IWindow? window => m_window;

    public List<Windows> windowsToClearStack => m_windowToClearStack;

    /// <summary>Hands the windows to their controllers, those inside of holders included. Works on objects that never woke.</summary>
    public void Register()
    {
        controller = ServiceLocator.instance!.Resolve<IUIService>().GetController(m_controllerKey);
        m_window = GetComponent<BaseWindow>();
        if (controller == null) return;
        controller.SetConnector(this);
        foreach (var window in m_windows)
        {
            if (!window.IsAlive()) continue;
            window.Register(controller);
            window.GetComponent<ControllerComponentConnector>()?.Register();
        }
    }

    public bool IsActive() => m_window is { state: WindowState.OPEN };
}
