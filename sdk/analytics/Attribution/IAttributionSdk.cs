namespace Ambervale.Analytics;

/// <summary>
/// The service that knows which campaign brought a player here. It answers on the main thread, and never inside the call
/// that asked.
/// </summary>
public interface IAttributionSdk
{
    /// <summary>The service's id of this installation.</summary>
    string InstallId { get; }

    void SetDebugMode(bool isOn);

    /// <param name="listener">Hears of the campaign and of the links that open the game.</param>
    void Initialize(string devKey, string appId, IAttributionListener listener);

    void SubscribeForDeepLinks();

    void Start();

    void WaitForTrackingAuthorisation(int seconds);

    /// <summary>Asks for the campaign's data once more, for the listener on the scene object of that name.</summary>
    void RequestConversionData(string callbackObject);

    void SendEvent(string name, IReadOnlyDictionary<string, string> parameters);

    void Stop(bool isStopped);
}

/// <summary>Takes the answers, each a text.</summary>
public interface IAttributionListener
{
    void OnConversionDataReceived(string data);

    void OnConversionDataFailed(string error);

    void OnAppOpenAttributionReceived(string data);

    void OnAppOpenAttributionFailed(string error);

    void OnDeepLinkReceived(string response) { }
}
