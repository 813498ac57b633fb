using Newtonsoft.Json;
using Quarry.Engine.Files;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>Keeps the game server's account on this machine. The credential in it is protected.</summary>
public sealed class PlayerIdentityStorage
{
    private const string KEY = "PlayerIdentity";

    private static readonly ILog m_log = new Log<PlayerIdentityStorage>();

    public void Save(PlayerIdentity? identity)
    {
        Preferences.Set(KEY, ProtectedText.Protect(JsonConvert.SerializeObject(identity)));
        Preferences.Save();
    }

    /// <summary>Null when there is none, or none that can still be read: a new account is better than no game.</summary>
    public PlayerIdentity? Load()
    {
        var text = ProtectedText.Reveal(Preferences.GetString(KEY));
        if (text.Length == 0) return null;
        try
        {
            return JsonConvert.DeserializeObject<PlayerIdentity>(text);
        }
        catch (JsonException e)
        {
            // The text may hold the credential, and so may the reader's message.
            m_log.Error($"Can't read the stored player identity: {e.GetType().Name}");
            return null;
        }
    }
}
