/*
 * Keeps the authored servers as a live list and edits it by name.
 */
using Quarry.Engine;

namespace Ambervale.Net.Settings;

/// <summary>All servers to choose from.</summary>
public sealed class NetworkSettingsModel : DataAsset
{
    [Authored] private List<NetworkSettingsItem> m_settingsItems = [];

    public List<NetworkSettingsItem> SettingsItems => m_settingsItems;

    /// <summary>
    /// Names that occur twice are activated together, which the manager then rejects.
    /// </summary>
    public void SelectSettingsModel(string name) => m_settingsItems.ForEach(i => i.IsActive = i.Name == name);

    public void RemoveSettingsModel(string name) => m_settingsItems.RemoveAll(i => i.Name == name);
}
