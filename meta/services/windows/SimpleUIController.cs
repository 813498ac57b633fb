namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Windows without a way back, such as popups: when the current one closes, the latest of the others is current.</summary>
public sealed class SimpleUIController(Controllers key, IUIController? parentController) : UIController(key, parentController)
{
    private readonly List<IWindow> m_openedWindows = [];
    private IWindow? m_currentWindow;

    public override void CloseAllWindows()
    {
        foreach (var window in controlledWindows.Where(w => w.state != WindowState.CLOSE).ToArray()) CloseWindow(window.key);
    }

    public override IWindow? GetCurrentWindow() => m_currentWindow ??= m_openedWindows.LastOrDefault();

    public override List<Windows> GetStack() => [];

    public override void ClearStack() { }

    protected override void Remember(IWindow window)
    {
        m_openedWindows.Add(window);
        m_currentWindow = window;
    }

    protected override void Forget(IWindow window)
    {
        m_openedWindows.Remove(window);
        if (m_currentWindow == window) m_currentWindow = m_openedWindows.LastOrDefault();
    }

    protected override void FinishReplacing(IWindow previous) => m_openedWindows.Remove(previous);
}
