using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Nothing goes on without the servers: the only way is out.</summary>
public sealed class PopupConnectionFailed : TweenedWindow
{
    [AuthoredAction]
    public void CloseApp() => GameLoop.Quit();
}
