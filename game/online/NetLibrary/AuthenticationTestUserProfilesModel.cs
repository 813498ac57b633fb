/*
 * Holds the authored list of test users, handed out live, and edits it by main token.
 */
using Quarry.Engine;

namespace Ambervale.Net.Auth.Profile;

public sealed class AuthenticationTestUserProfilesModel : DataAsset
{
    [Authored] private List<AuthenticationTestUserProfile> m_profiles = [];

    public List<AuthenticationTestUserProfile> Profiles => m_profiles;

    /// <summary>
    /// Rewrites each flag, so an unknown token leaves no profile active.
    /// </summary>
    public void SelectActiveProfile(string mainToken) => m_profiles.ForEach(p => p.IsActive = p.MainToken == mainToken);

    public void RemoveProfile(string mainToken)
    {
        if (m_profiles.Find(p => p.MainToken == mainToken) is { } profile) m_profiles.Remove(profile);
    }
}
