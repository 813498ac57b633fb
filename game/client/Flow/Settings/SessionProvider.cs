namespace AV.Q4.Client.Settings;

public interface ISessionProvider
{
    /// <summary>New for every run.</summary>
    string sessionId { get; }

    int sessionNumber { get; }
}

public sealed class SessionProvider : ISessionProvider, IInitializable
{
    public string sessionId { get; private set; } = "";

    public int sessionNumber => gameState.sessionNumber;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public void Initialize() => sessionId = Guid.NewGuid().ToString();
}
