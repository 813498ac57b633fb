/*
 * Describes a test user by player id, description, server and the name of an environment variable.
 * The token is looked up at each read of MainToken and isn't kept in the record. AccountTest picks
 * a user by NetworkProfile and marks him active.
 */
using Quarry.Engine;

namespace Ambervale.Net.Auth.Profile;

/// <summary>Somebody to sign in as while testing. His token stands in the environment, never in a file of the game.</summary>
public sealed class AuthenticationTestUserProfile : IAuthoredRecord
{
    [Authored] private bool m_isActive;
    [Authored(Meaning = "Name of the environment variable that holds the main token")] private string m_mainToken = "";
    [Authored] private string m_playerId = "";
    [Authored] private string m_description = "";
    [Authored(Meaning = "Name of the server that the user belongs to")] private string m_networkProfile = "";

    public AuthenticationTestUserProfile() { }

    /// <summary>
    /// Here mainToken is the name of the variable, not the token itself. The user starts inactive,
    /// since no argument sets that.
    /// </summary>
    public AuthenticationTestUserProfile(string mainToken, string playerId, string description, string networkProfile) =>
        (m_mainToken, m_playerId, m_description, m_networkProfile) = (mainToken, playerId, description, networkProfile);

    public bool IsActive { get => m_isActive; set => m_isActive = value; }

    /// <summary>
    /// Null both when no variable is named and when the named one isn't set.
    /// </summary>
    public string? MainToken => m_mainToken.Length == 0 ? null : Environment.GetEnvironmentVariable(m_mainToken);

    public string PlayerId => m_playerId;

    public string Description => m_description;

    public string NetworkProfile => m_networkProfile;
}
