/*
 * Gives the session an id, made once per instance and then kept, and a number that is read from
 * the game state on every call.
 */
namespace AV.Q4.Client.Settings;

public interface ISessionProvider
{
    /// <summary>New for every run.</summary>
    string sessionId { get; }

    int sessionNumber { get; }
}

public sealed class SessionProvider : ISessionProvider
{
    public string sessionId { get; } = Guid.NewGuid().ToString();

    public int sessionNumber => gameState.sessionNumber;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
}
