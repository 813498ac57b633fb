/*
 * Finds the one active server in the settings asset and offers its address and name. The
 * constructor does all the work: it loads the asset, filters the flagged items and keeps a single
 * match, logging the reason when there is none. The properties only read the kept item.
 */
using Quarry.Engine;

namespace Ambervale.Net.Settings;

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
        // Zero, one and several active items are told apart by list length, and only the middle
        // case sets m_selected.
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

    public string URL => m_selected?.Url ?? "";

    /// <summary>
    /// Also used to look up test users and stored credentials, so it ties both to the server.
    /// </summary>
    public string NetworkProfile => m_selected?.Name ?? "";

    public static NetworkSettingsModel? Load() => Assets.Exists(AssetPath) ? Assets.Load<NetworkSettingsModel>(AssetPath) : null;
}
