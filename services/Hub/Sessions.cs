using System.Security.Cryptography;

namespace Quarry.Services.Hub;

/// <summary>
/// Who is signed in, in the hub or on the site's pages. Their tokens aren't the same: a page's address holds its token, which others
/// of the machine may see. Ends with the server; clients then sign in anew.
/// </summary>
public sealed class Sessions
{
    /// <summary>Anybody may sign in any number of times, so the player's oldest sessions end.</summary>
    private const int Most = 20;

    private readonly Lock m_lock = new();
    private readonly Dictionary<string, (string Player, bool IsPage)> m_sessions = [];
    private readonly Dictionary<(string Player, bool IsPage), Queue<string>> m_tokens = [];

    public string Open(string player, bool isPage = false)
    {
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        lock (m_lock)
        {
            if (!m_tokens.TryGetValue((player, isPage), out var tokens)) m_tokens[(player, isPage)] = tokens = new Queue<string>();
            tokens.Enqueue(token);
            m_sessions[token] = (player, isPage);
            if (tokens.Count > Most) m_sessions.Remove(tokens.Dequeue());
        }
        return token;
    }

    public string? Find(string? token, bool isPage = false)
    {
        lock (m_lock)
        {
            return token != null && m_sessions.TryGetValue(token, out var session) && session.IsPage == isPage ? session.Player : null;
        }
    }

    public void Close(string player)
    {
        lock (m_lock)
        {
            foreach (var isPage in (bool[])[false, true])
            {
                if (!m_tokens.Remove((player, isPage), out var tokens)) continue;
                foreach (var token in tokens) m_sessions.Remove(token);
            }
        }
    }
}
