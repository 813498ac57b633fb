/*
 * Holds the attribution service in use and a local one as the default. The local service makes a
 * random id once, keeps it in the preferences, and builds its conversion answer from whether that
 * happened in this run. Answers are posted to the main thread, which keeps them out of the call
 * that asked.
 */
using Newtonsoft.Json;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.Analytics;

/// <summary>Gives the attribution service of this system.</summary>
public static class AttributionSdk
{
    /// <summary>
    /// AttributionConnector reads this anew at each use, so a replacement takes effect with the
    /// next request.
    /// </summary>
    public static IAttributionSdk Current { get; set; } = new LocalAttribution();
}

/// <summary>
/// Stands in for the service on systems without a store: it says of every installation that no campaign brought it.
/// </summary>
internal sealed class LocalAttribution : IAttributionSdk
{
    private const string ID_KEY = "attribution_id";

    private bool m_isFirstLaunch;

    public string InstallId
    {
        get
        {
            // On the first run the key is missing, so the flag turns true and stays so until the
            // program ends. The next run finds the key, and the flag stays false.
            if (!Preferences.Has(ID_KEY))
            {
                m_isFirstLaunch = true;
                Preferences.Set(ID_KEY, Guid.NewGuid().ToString());
            }
            return Preferences.GetString(ID_KEY);
        }
    }

    private string Conversion
    {
        get
        {
            // Read for its side effect: it settles the flag. Without it, a first run could answer
            // "false" if nobody had asked for the id before.
            _ = InstallId;
            return JsonConvert.SerializeObject(new Dictionary<string, string> { ["is_first_launch"] = m_isFirstLaunch ? "true" : "false" });
        }
    }

    public void SetDebugMode(bool isOn) { }

    public void Initialize(string devKey, string appId, IAttributionListener listener) =>
        MainThread.Post(() => listener.OnConversionDataReceived(Conversion));

    public void SubscribeForDeepLinks() { }

    public void Start() { }

    public void WaitForTrackingAuthorisation(int seconds) { }

    /// <summary>
    /// The search runs when the posted work does, not at the call. Without a listener of that name
    /// nothing is sent; with several, the first found gets the answer.
    /// </summary>
    public void RequestConversionData(string callbackObject) => MainThread.Post(() =>
        Scenes.FindAll<IAttributionListener>()
            .Find(l => l is Component { Name: var name } && name == callbackObject)?.OnConversionDataReceived(Conversion));

    public void SendEvent(string name, IReadOnlyDictionary<string, string> parameters) { }

    public void Stop(bool isStopped) { }
}
