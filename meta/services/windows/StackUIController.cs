namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Screens that are gone through one after the other, and back again.</summary>
public sealed class StackUIController(Controllers key, IUIController? parentController) : UIController(key, parentController)
{
    /// <summary>The last one is the current window.</summary>
    private readonly List<Windows> m_lastRememberedWindows = [];

    /// <summary>The way back stays: whoever returns finds what was here.</summary>
    public override void CloseAllWindows()
    {
        foreach (var window in controlledWindows.Where(w => w.state == WindowState.OPEN).ToArray()) window.Close();
    }

    public override IWindow? GetCurrentWindow() => m_lastRememberedWindows is [.., var last] ? GetWindow(last) : null;

    public override List<Windows> GetStack() => [.. m_lastRememberedWindows];

    public override void ClearStack() => m_lastRememberedWindows.Clear();

    protected override void Remember(IWindow window)
    {
        if (connector?.windowsToClearStack.Contains(window.key) == true) ClearStack();
        m_lastRememberedWindows.Add(window.key);
    }

    protected override void Forget(IWindow window)
    {
        if (m_lastRememberedWindows is [.., var last] && last == window.key) DropLast();
    }

    /// <summary>
    /// To open the window before this one by hand is to go back. A holder
    /// doesn't count: it may show another of its windows than then.
    /// </summary>
    protected override void PrepareReplacing(IWindow next)
    {
        if (next.connector == null && m_lastRememberedWindows is [.., var before, _] && before == next.key) DropLast();
    }

    private void DropLast() => m_lastRememberedWindows.RemoveAt(m_lastRememberedWindows.Count - 1);
}
