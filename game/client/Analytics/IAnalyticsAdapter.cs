namespace AV.Q4.Client;

/// <summary>The game's line to the service that knows where its players come from.</summary>
public interface IAnalyticsAdapter : IDisposable
{
    /// <summary>What the link said that opened the game; null without one.</summary>
    string? deepLinkResponse { get; }

    void Initialize(bool hasConsent);

    /// <summary>Ends with the service's first answer, or when it takes too long.</summary>
    Task WaitForInitialization(CancellationToken token);

    /// <summary>Adds the id of this installation to the parameters.</summary>
    void SendEvent(string name, Dictionary<string, string> parameters);
}
