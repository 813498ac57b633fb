namespace Ambervale.Net.Auth.Profile
{
    /// <summary>The credentials of the signed-in player; null for what isn't known yet.</summary>
    public interface IAuthenticationProfile
    {
        /// <summary>Proves the account, for as long as it exists.</summary>
        string? MainToken { get; set; }

        /// <summary>Proves the session.</summary>
        string? AccessToken { get; set; }

        string? PlayerId { get; set; }
    }

    public static class TokenTypes
    {
        public const string MAIN_TOKEN = "mainToken";
        public const string GPGS_TOKEN = "gpgsToken";
        public const string APPLE_TOKEN = "appleToken";
    }
}

namespace Ambervale.Net.Settings
{
    public interface INetworkSettings
    {
        /// <summary>Without a slash at the end.</summary>
        string URL { get; }

        string NetworkProfile { get; }
    }
}
