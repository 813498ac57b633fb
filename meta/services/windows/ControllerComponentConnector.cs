using Quarry.Engine;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>
/// Stands on the window that holds all windows of a controller: those right below it, and any others that it lists.
/// </summary>
public sealed class ControllerComponentConnector : Component, IControllerConnector
{
    [Authored(Meaning = "Whose windows these are")] private Controllers m_controllerKey;
    [Authored(Meaning = "Opening one of them forgets the way back")] private List<Windows> m_windowToClearStack = [];
    [Authored(Meaning = "Windows of this controller that lie elsewhere")] private List<BaseWindow> m_windows = [];

    private BaseWindow? m_window;

    public IUIController? controller { get; private set; }

    public IWindow? window => m_window;

    public List<Windows> windowsToClearStack => m_windowToClearStack;

    /// <summary>Hands the windows to their controllers, those inside of holders included. Works on objects that never woke.</summary>
    public void Register()
    {
        controller = ServiceLocator.Get<IUIService>().GetController(m_controllerKey);
        m_window = GetComponent<BaseWindow>();
        if (controller == null) return;
        controller.SetConnector(this);
        var below = Object.Children.Select(child => child.Object.GetComponent<BaseWindow>()).OfType<BaseWindow>();
        foreach (var window in m_windows.Where(w => w.IsAlive()).Union(below))
        {
            window.Register(controller);
            window.GetComponent<ControllerComponentConnector>()?.Register();
        }
    }

    public bool IsActive() => m_window is { state: WindowState.OPEN };
}
