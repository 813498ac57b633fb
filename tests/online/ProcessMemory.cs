using Ambervale.CloudStorage;
using Quarry.Engine;
using Quarry.Engine.Net.Cloud;

namespace Quarry.Online.Tests;

public static class ProcessMemory
{
    /// <summary>Forgets everything that the process knows, as a new start would.</summary>
    public static void ForgetProcess()
    {
        var folder = Path.Combine(Application.DataPath, "Cloud");
        AvCloudStorage.Reset();
        CloudUsers.Default = new CloudUsers(folder);
        CloudDocuments.Default = new CloudDocuments(folder, CloudUsers.Default);
    }
}
