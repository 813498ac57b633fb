namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>There at once, and gone at once.</summary>
public sealed class SimpleUIWindow : BaseWindow
{
    public override void Open()
    {
        state = WindowState.OPEN;
        Object.SetActive(true);
        openStarted.Invoke();
        openFinished.Invoke();
    }

    public override void Close(Action? callback = null)
    {
        closeCallback = callback;
        state = WindowState.CLOSE;
        closeStarted.Invoke();
        Object.SetActive(false);
        FinishClose();
    }
}
