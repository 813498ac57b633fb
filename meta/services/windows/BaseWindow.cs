using Quarry.Engine;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>A screen, popup or holder of the hub. How it comes and goes is up to its kind.</summary>
public abstract class BaseWindow : Component, IWindow
{
    [Authored] private Windows m_windowKey;
    [Authored] private Controllers m_controllerKey;
    [Authored(Meaning = "The window shown before it closes when this one opens")] private bool m_needClosePreviousWindow;

    protected Action? closeCallback;

    public IControllerConnector? connector { get; private set; }

    public WindowState state { get; protected set; } = WindowState.CLOSE;

    public Windows key => m_windowKey;

    public Controllers controllerKey => m_controllerKey;

    public bool needClosePreviousWindow => m_needClosePreviousWindow;

    [Authored] public AuthoredEvents openStarted { get; private set; } = new();

    [Authored] public AuthoredEvents openFinished { get; private set; } = new();

    [Authored] public AuthoredEvents closeStarted { get; private set; } = new();

    [Authored] public AuthoredEvents closeFinished { get; private set; } = new();

    public abstract void Open();

    public abstract void Close(Action? callback = null);

    public virtual void SetConnector(IControllerConnector? value) => connector = value;

    public void Register(IUIController controller) => controller.RegisterWindow(this);

    protected override void OnWake()
    {
        SetConnector(GetComponent<ControllerComponentConnector>());
        if (state == WindowState.CLOSE) Object.SetActive(false);
    }

    /// <summary>Takes the callback first: it may close the window again.</summary>
    protected void FinishClose()
    {
        closeFinished.Invoke();
        var callback = closeCallback;
        closeCallback = null;
        callback?.Invoke();
    }
}
