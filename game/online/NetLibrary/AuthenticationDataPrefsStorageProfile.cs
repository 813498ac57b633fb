/*
 * Keeps the main token and player id of each server in the preferences, all under one key, as
 * protected JSON. An AuthenticationDataPrefsStorageProfile loads the whole set when it is built,
 * works on its own server's item and writes the whole set back at each change. Each instance keeps
 * the copy it loaded, so it doesn't see what is saved elsewhere afterwards.
 */
using Newtonsoft.Json;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.Net.Auth.Profile;

public interface IAuthenticationDataStorageProfile
{
    string? MainToken { get; set; }

    string? PlayerId { get; set; }

    string NetworkProfile { get; }

    AuthenticationProfilesModel AuthenticationProfiles { get; }

    void Save();
}

public static class AuthenticationDataPrefsStorageProfileUtils
{
    public const string AUTHENTICATION_DATA = "authentication-data";

    public static AuthenticationProfilesModel LoadFromPrefs()
    {
        var text = ProtectedText.Reveal(Preferences.GetString(AUTHENTICATION_DATA));
        try
        {
            // DeserializeObject gives null for blank text or a JSON null; an empty model stands
            // in, so callers never get null.
            return JsonConvert.DeserializeObject<AuthenticationProfilesModel>(text) ?? new AuthenticationProfilesModel();
        }
        catch (JsonException e)
        {
            // Logs just the type, because the message of a JsonException can quote the text it
            // failed on, and this text holds tokens.
            EngineLog.Error($"The stored profiles can't be read: {e.GetType().Name}");
            return new AuthenticationProfilesModel();
        }
    }

    public static void SaveToPrefs(AuthenticationProfilesModel profiles) =>
        Preferences.Set(AUTHENTICATION_DATA, ProtectedText.Protect(JsonConvert.SerializeObject(profiles)));

    public static void RemoveSavedProfile(string networkProfile)
    {
        // Loads the set afresh and saves it without this one item, so the other servers keep
        // theirs. A name that isn't stored changes nothing in the set.
        var profiles = LoadFromPrefs();
        profiles.RemoveItem(networkProfile);
        SaveToPrefs(profiles);
    }
}

/// <summary>Writes every change of one server's credentials back to the preferences, together with those of all others.</summary>
public sealed class AuthenticationDataPrefsStorageProfile : IAuthenticationDataStorageProfile
{
    private readonly AuthenticationProfileItem m_item;

    public AuthenticationDataPrefsStorageProfile(string networkProfile)
    {
        NetworkProfile = networkProfile;
        AuthenticationProfiles = AuthenticationDataPrefsStorageProfileUtils.LoadFromPrefs();
        if (AuthenticationProfiles.FindItem(networkProfile) is { } item)
        {
            // The same object that the set holds, not a copy, so what a setter changes here is
            // already part of what Save writes.
            m_item = item;
            return;
        }
        m_item = new AuthenticationProfileItem();
        // A server met for the first time gets its item stored at once, with both values still
        // null.
        SaveItem();
    }

    public string NetworkProfile { get; }

    public AuthenticationProfilesModel AuthenticationProfiles { get; }

    public string? MainToken
    {
        get => m_item.mainToken;
        set
        {
            m_item.mainToken = value;
            SaveItem();
        }
    }

    public string? PlayerId
    {
        get => m_item.playerId;
        set
        {
            m_item.playerId = value;
            SaveItem();
        }
    }

    public void Save() => AuthenticationDataPrefsStorageProfileUtils.SaveToPrefs(AuthenticationProfiles);

    private void SaveItem()
    {
        AuthenticationProfiles.SetItem(NetworkProfile, m_item);
        Save();
    }
}
