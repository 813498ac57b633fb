/*
 * Holds a connector's settings in public fields that can change after construction, as
 * AdNetworkConnector's setters do with five of them.
 */
namespace Ambervale.AdNetworkSDK;

/// <summary>What a channel hands to each connector that it makes.</summary>
public sealed class AdNetworkWorkParams(
    string gameId, bool autoLoadEnabled, List<AdType>? adTypesForAutoLoad, bool videoAvailable, bool mraidAvailable, bool test, bool isEditor,
    string bundle, bool isSspEnabled)
{
    public bool m_videoAvailable = videoAvailable;
    public bool m_mraidAvailable = mraidAvailable;
    public bool m_test = test;
    public bool m_isEditor = isEditor;
    public string m_bundle = bundle;
    public string m_gameId = gameId;
    public bool m_autoLoadEnabled = autoLoadEnabled;
    /// <summary>
    /// Null becomes an empty list, so it can be walked without a check; a given list is kept, not
    /// copied.
    /// </summary>
    public List<AdType> m_adTypesForAutoLoad = adTypesForAutoLoad ?? [];
    public bool m_isSspEnabled = isSspEnabled;
}
