/*
 * Describes one server by name and address, with a flag that marks it as the chosen one; other
 * classes can switch the flag but only read the name and address.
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
