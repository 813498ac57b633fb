using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Game;

/// <summary>For developers: fetches the configs of the manifest server whose address is typed in.</summary>
public sealed class ConfigUpdaterTest : Component
{
    [Authored(Meaning = "Empty for the default server")] private TextField m_manifestUrl = null!;

    [AuthoredAction]
    public void UpdateManifest() => DataRepository.UpdateManifest(m_manifestUrl.Text).Forget(this);
}
