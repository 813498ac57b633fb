/*
 * Supplies the credentials of one active test user, read from an authored asset. Construction runs
 * Reload, which loads the asset and, when exactly one user is active, copies that user's main
 * token and player id into an in-memory profile. The credential properties then read and write
 * that copy, so what a login changes doesn't reach the asset. The utilities at the end load the
 * asset for themselves and work on the users of one network profile.
 */
using Ambervale.Net.Utils;
using Quarry.Engine;

namespace Ambervale.Net.Auth.Profile;

/// <summary>Credentials that end with the program.</summary>
public sealed class TestAuthenticationProfile : IAuthenticationProfile
{
    public string? MainToken { get; set; }

    public string? AccessToken { get; set; }

    public string? PlayerId { get; set; }
}

/// <summary>Signs in as the one active test user. Without one it knows no credentials, and forgets those it is given.</summary>
public sealed class AuthenticationTestUserProfilesManager : IAuthenticationProfile
{
    public const string OBJECT_RESOURCES_PATH = "Network";
    public const string OBJECT_NAME = "TestUserProfiles";

    private readonly Logger? m_logger;
    private TestAuthenticationProfile? m_selected;

    public AuthenticationTestUserProfilesManager(Logger? logger = null)
    {
        m_logger = logger;
        Reload();
    }

    public static string AssetPath => OBJECT_RESOURCES_PATH + "/" + OBJECT_NAME;

    public AuthenticationTestUserProfilesModel? Profiles { get; private set; }

    /// <summary>
    /// With no user selected the getter gives null and the assignment is skipped, because ?. guards
    /// both directions.
    /// </summary>
    public string? MainToken { get => m_selected?.MainToken; set => m_selected?.MainToken = value; }

    public string? AccessToken { get => m_selected?.AccessToken; set => m_selected?.AccessToken = value; }

    public string? PlayerId { get => m_selected?.PlayerId; set => m_selected?.PlayerId = value; }

    public static AuthenticationTestUserProfilesModel? Load() =>
        Assets.Exists(AssetPath) ? Assets.Load<AuthenticationTestUserProfilesModel>(AssetPath) : null;

    public void Reload()
    {
        // Cleared first, so that each exit below that finds no single user leaves none selected. A
        // reload also drops the access token gained so far.
        m_selected = null;
        Profiles = Load();
        if (Profiles == null)
        {
            m_logger?.Log($"Test users scriptable object not found on path: [{AssetPath}]. Test user profiles will not be used.");
            return;
        }
        // Active users are counted over all network profiles, and the patterns test the list's
        // length: with two matches neither is taken.
        switch (Profiles.Profiles.FindAll(p => p.IsActive))
        {
            case []:
                m_logger?.Log($"No active test user profiles in [{AssetPath}] file. Test user profiles will not be used.");
                break;
            case [var user]:
                m_selected = new TestAuthenticationProfile { MainToken = user.MainToken, PlayerId = user.PlayerId };
                m_logger?.Log($"Test user profile loaded. Main token : {Secrets.MASK}. Player id : {user.PlayerId}");
                break;
            default:
                m_logger?.Log($"Multiple active test user profiles found in {AssetPath} settings. "
                    + $"Please check settings. Test user profiles will not be used.");
                break;
        }
    }
}

public static class AuthenticationTestUserProfilesManagerUtils
{
    /// <summary>
    /// Comparing with true turns the null of a missing asset into false.
    /// </summary>
    public static bool HasActiveTestProfile(string networkProfile) =>
        AuthenticationTestUserProfilesManager.Load()?.Profiles.Exists(p => p.IsActive && p.NetworkProfile == networkProfile) == true;

    /// <summary>
    /// Changes the loaded list only; this method doesn't save the asset, and without one it does
    /// nothing.
    /// </summary>
    public static void RemoveTestUsersForNetworkProfile(string networkProfile) =>
        AuthenticationTestUserProfilesManager.Load()?.Profiles.RemoveAll(p => p.NetworkProfile == networkProfile);
}
