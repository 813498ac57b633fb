using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>For testers: begins the whole game anew, if they say so twice.</summary>
public sealed class PopupNewGame : TweenedWindow
{
    [Dependency] private IResolver<IServerApi> serverApi { get; set; } = null!;

    /// <summary>While the game still starts, there is nothing to begin anew.</summary>
    [AuthoredAction]
    public void Ask()
    {
        if (serverApi.CanResolve()) OpenNow();
    }

    [AuthoredAction]
    public void Begin()
    {
        CloseNow();
        serverApi.Resolve().ResetFullProgress().Forget(this);
    }

    [AuthoredAction]
    public void Refuse() => CloseNow();
}
