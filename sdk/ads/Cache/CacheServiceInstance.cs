using Ambervale.AdNetworkSDK.Player;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Cache;

/// <summary>What one channel keeps on disk: advertisements, tracking calls to repeat, and the player's id.</summary>
public sealed partial class CacheServiceInstance(string instanceFolderName)
{
    /// <summary>Seconds to wait before asking again for an advertisement that nobody had.</summary>
    public float m_requestTimeOut = DefaultValues.REQ_TIMEOUT;

    /// <summary>A page failed, so the next advertisement shall be a film.</summary>
    public bool WantsFilm { get; set; }

    private static string Root => Path.Combine(Application.DataPath, "avad_cache");

    private static string UserFile => Path.Combine(Root, "user_data.json");

    private string Folder => Path.Combine(Root, instanceFolderName);

    /// <summary>Reads the player's id. The first call makes one up and stores it.</summary>
    public User GetUserData()
    {
        if (Json.ReadFile<User>(UserFile) is { id.Length: > 0 } known) return known;
        var user = new User { id = Guid.NewGuid().ToString() };
        SaveUserData(user);
        return user;
    }

    public void SaveUserData(User user)
    {
        Directory.CreateDirectory(Folder);
        FileControlService.WriteText(UserFile, Json.Write(user));
    }
}
