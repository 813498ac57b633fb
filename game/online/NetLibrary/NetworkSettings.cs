/*
 * Lets a build choose its game server from an authored list. The model asset holds the servers,
 * each with a name, an address and an active flag. The manager loads the asset in its constructor
 * and keeps an item only when exactly one is flagged. URL and NetworkProfile read from that kept
 * item, so choosing another server later takes a new manager.
 */
using Quarry.Engine;

namespace Ambervale.Net.Settings;

/// <summary>A server that a build can talk to.</summary>
public sealed class NetworkSettingsItem : IAuthoredRecord
{
    [Authored] private string m_name = "";
    [Authored(Meaning = "The server's address, without a slash at the end")] private string m_url = "";
    [Authored(Meaning = "Exactly one of the list")] private bool m_isActive;

    public NetworkSettingsItem() { }

    public NetworkSettingsItem(string name, string url, bool isActive) => (m_name, m_url, m_isActive) = (name, url, isActive);

    public string Name => m_name;

    public string Url => m_url;

    public bool IsActive { get => m_isActive; set => m_isActive = value; }
}

/// <summary>All servers to choose from.</summary>
public sealed class NetworkSettingsModel : DataAsset
{
    [Authored] private List<NetworkSettingsItem> m_settingsItems = [];

    public List<NetworkSettingsItem> SettingsItems => m_settingsItems;

    /// <summary>
    /// Sets each flag by comparing names. With servers dev and live, choosing live turns dev off;
    /// an unknown name turns all of them off.
    /// </summary>
    public void SelectSettingsModel(string name) => m_settingsItems.ForEach(i => i.IsActive = i.Name == name);

    /// <summary>
    /// Removes each item of that name. If the active one goes, none is active until another is
    /// selected.
    /// </summary>
    public void RemoveSettingsModel(string name) => m_settingsItems.RemoveAll(i => i.Name == name);
}

/// <summary>Chooses the one active server, once. Without it there is no address, and every call fails as unreachable.</summary>
public sealed class NetworkSettingsManager : INetworkSettings
{
    public const string SETTINGS_OBJECT_RESOURCES_PATH = "Network";
    public const string SETTINGS_OBJECT_NAME = "NetworkSettings";

    private readonly NetworkSettingsItem? m_selected;

    public NetworkSettingsManager(Logger? logger = null)
    {
        if (Load() is not { } settings)
        {
            logger?.LogError($"Network settings file not exists in Resources folder. Expected path: [{AssetPath}]. "
                + "Select Ambervale/Network/CreateNetworkSettings and create it.");
            return;
        }
        // The patterns test how many items are active. Two active ones select neither, so the
        // order of the list never decides which server is used.
        switch (settings.SettingsItems.FindAll(i => i.IsActive))
        {
            case []:
                logger?.LogError($"No active network profiles found in {AssetPath} settings.");
                break;
            case [var active]:
                m_selected = active;
                logger?.Log($"Network profile loaded. Name : {active.Name}. Url: {active.Url}");
                break;
            default:
                logger?.LogError($"Multiple active network profiles found in {AssetPath} settings. Please check settings.");
                break;
        }
    }

    public static string AssetPath => SETTINGS_OBJECT_RESOURCES_PATH + "/" + SETTINGS_OBJECT_NAME;

    /// <summary>
    /// Stays non-null without a selection, so callers can build on it unchecked.
    /// </summary>
    public string URL => m_selected?.Url ?? "";

    public string NetworkProfile => m_selected?.Name ?? "";

    /// <summary>
    /// The existence check comes first, so a missing asset gives null without a load being tried.
    /// </summary>
    public static NetworkSettingsModel? Load() => Assets.Exists(AssetPath) ? Assets.Load<NetworkSettingsModel>(AssetPath) : null;
}
