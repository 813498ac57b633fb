using Newtonsoft.Json;

namespace Ambervale.Net.Auth.Profile;

/// <summary>The credentials kept for one server.</summary>
public sealed class AuthenticationProfileItem
{
    [JsonProperty(Order = 1)] public string? mainToken;
    [JsonProperty(Order = 2)] public string? playerId;
}

/// <summary>The credentials kept on this machine, by the name of their server.</summary>
public sealed class AuthenticationProfilesModel
{
    [JsonProperty("AuthenticationProfiles")] private readonly Dictionary<string, AuthenticationProfileItem> m_profiles = [];

    [JsonIgnore] public IReadOnlyDictionary<string, AuthenticationProfileItem> AuthenticationProfiles => m_profiles;

    public void SetItem(string networkProfile, AuthenticationProfileItem item) => m_profiles[networkProfile] = item;

    public AuthenticationProfileItem? FindItem(string networkProfile) => m_profiles.GetValueOrDefault(networkProfile);

    public void RemoveItem(string networkProfile) => m_profiles.Remove(networkProfile);
}
