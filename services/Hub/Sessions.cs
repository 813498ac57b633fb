using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Quarry.Services.Hub;

/// <summary>
/// Who is signed in, in the hub or on the site's pages. Their tokens aren't the same: a page's address holds its token, which others
/// of the machine may see. Ends with the server; clients then sign in anew.
/// </summary>
public sealed class Sessions
{
    private readonly ConcurrentDictionary<string, (string Player, bool IsPage)> m_players = new();

    public string Open(string player, bool isPage = false)
    {
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        m_players[token] = (player, isPage);
        return token;
    }

    public string? Find(string? token, bool isPage = false) =>
        token != null && m_players.TryGetValue(token, out var session) && session.IsPage == isPage ? session.Player : null;

    public void Close(string player)
    {
        foreach (var (token, _) in m_players.Where(p => p.Value.Player == player)) m_players.TryRemove(token, out _);
    }
}
