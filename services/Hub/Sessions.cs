using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Quarry.Services.Hub;

/// <summary>Who is signed in. Ends with the server; clients then sign in anew.</summary>
public sealed class Sessions
{
    private readonly ConcurrentDictionary<string, string> m_players = new();

    public string Open(string player)
    {
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        m_players[token] = player;
        return token;
    }

    public string? Find(string? token) => token != null && m_players.TryGetValue(token, out var player) ? player : null;

    public void Close(string player)
    {
        foreach (var (token, _) in m_players.Where(p => p.Value == player)) m_players.TryRemove(token, out _);
    }
}
