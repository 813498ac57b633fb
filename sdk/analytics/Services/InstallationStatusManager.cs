using Quarry.Engine.Files;

namespace Ambervale.Analytics;

/// <summary>Tells the first launch after the installation from all others.</summary>
internal sealed class InstallationStatusManager(string prefix)
{
    private readonly string m_key = prefix + "_dmp_installed";

    public bool GetInstallationStatus() => Preferences.GetInt(m_key) == 1;

    public void SaveInstallationStatus(bool isInstalled)
    {
        if (isInstalled == GetInstallationStatus()) return;
        Preferences.Set(m_key, isInstalled ? 1 : 0);
        Preferences.Save();
    }
}
