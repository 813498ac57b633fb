using System.Security.Cryptography;
using System.Text;

namespace Quarry.Services.Hub;

/// <summary>Players, and the tokens by which they sign in. Only the hashes of tokens are stored.</summary>
public sealed class HubStore
{
    /// <summary>
    /// The column "email" belongs to one player: the first who gave that address, until another confirms it.
    /// </summary>
    private const string Saving = """
        INSERT INTO hub_players VALUES ($1, iif(EXISTS (SELECT 1 FROM hub_players WHERE email = $2 AND id <> $1), NULL, $2), $3)
        ON CONFLICT (id) DO UPDATE SET email = excluded.email, record = excluded.record
        """;

    private const int CodeSeconds = 300;
    private const int MostTokens = 10;

    private readonly Database m_database;
    private readonly DatabaseCopy m_copy;

    public HubStore(Database database, DatabaseCopy copy)
    {
        (m_database, m_copy) = (database, copy);
        database.Execute("""
            CREATE TABLE IF NOT EXISTS hub_players (id TEXT PRIMARY KEY, email TEXT UNIQUE, record TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS hub_tokens (hash BLOB PRIMARY KEY, player TEXT NOT NULL, expires INTEGER NOT NULL);
            CREATE INDEX IF NOT EXISTS hub_tokens_by_player ON hub_tokens (player);
            CREATE TABLE IF NOT EXISTS hub_last AS SELECT player FROM hub_tokens ORDER BY rowid DESC LIMIT 1;
            """);
    }

    /// <summary>
    /// Held while a player is changed. Clients wait for each answer before they call again, so nobody waits here for long.
    /// </summary>
    public Lock Turn { get; } = new();

    public HubPlayer? Find(string id) => Read(m_database.Query("SELECT record FROM hub_players WHERE id = $1", id));

    public HubPlayer? FindByEmail(string email) => Read(m_database.Query("SELECT record FROM hub_players WHERE email = $1", email));

    public void Save(HubPlayer player) => m_database.Execute(Saving, player.Model.PlayerId, player.Account.Email, HubJson.Write(player));

    /// <summary>Whoever was signed in is so no longer, since he may have known the old password.</summary>
    public void SaveNewPassword(HubPlayer player)
    {
        m_copy.Remove(Saving, player.Model.PlayerId, player.Account.Email, HubJson.Write(player));
        ForgetTokens(player);
    }

    public void Delete(HubPlayer player)
    {
        m_copy.Remove("DELETE FROM hub_players WHERE id = $1", player.Model.PlayerId);
        ForgetTokens(player);
    }

    /// <summary>A token for a device on which the player is new. The copy must know it soon, since nothing else lets him in again.</summary>
    public string CreateToken(HubPlayer player)
    {
        var token = CreateToken(player, long.MaxValue);
        _ = m_copy.Renew();
        return token;
    }

    /// <summary>A token that signs the player in once, within five minutes.</summary>
    public string CreateCode(HubPlayer player, long now) => CreateToken(player, now + CodeSeconds);

    /// <summary>
    /// Who plays on this machine now. The latest token doesn't show it: a guest who signs in to an account is asked afterwards whether he
    /// really wants to give up his own player.
    /// </summary>
    public void SetLast(HubPlayer player)
    {
        var id = player.Model.PlayerId;
        // Most starts change nothing, and so succeed on a full disk, too.
        if (m_database.Query("SELECT player FROM hub_last") is [[string last]] && last == id) return;
        // In this order, somebody is known even if the disk is full or the program ends in between.
        m_database.Execute("INSERT INTO hub_last VALUES ($1); DELETE FROM hub_last WHERE rowid < last_insert_rowid()", id);
    }

    /// <summary>Who played last on this machine, unless he was deleted or has a new password. Nobody else takes his place.</summary>
    public HubPlayer? FindLast() =>
        m_database.Query("SELECT player FROM hub_last ORDER BY rowid DESC LIMIT 1") is [[string id]] ? Find(id) : null;

    public HubPlayer? FindByToken(string token) => FindByToken(token, long.MaxValue, long.MaxValue);

    /// <summary>Codes are tokens that end soon.</summary>
    public HubPlayer? FindByCode(string code, long now) => FindByToken(code, now + 1, long.MaxValue - 1);

    public void Forget(string token) => m_database.Execute("DELETE FROM hub_tokens WHERE hash = $1", Hash(token));

    private void ForgetTokens(HubPlayer player) =>
        m_copy.Remove("DELETE FROM hub_tokens WHERE player = $1; DELETE FROM hub_last WHERE player = $1", player.Model.PlayerId);

    private string CreateToken(HubPlayer player, long expires)
    {
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        m_database.Execute("INSERT INTO hub_tokens VALUES ($1, $2, $3)", Hash(token), player.Model.PlayerId, expires);
        // Anybody may ask for any number of them, so the player's oldest make room: those of devices, or the codes.
        m_database.Execute("""
            DELETE FROM hub_tokens WHERE player = $1 AND (expires = $2) = $3 AND rowid NOT IN
                (SELECT rowid FROM hub_tokens WHERE player = $1 AND (expires = $2) = $3 ORDER BY rowid DESC LIMIT $4)
            """, player.Model.PlayerId, long.MaxValue, expires == long.MaxValue, MostTokens);
        return token;
    }

    private HubPlayer? FindByToken(string token, long earliestEnd, long latestEnd)
    {
        var rows = m_database.Query("SELECT player FROM hub_tokens WHERE hash = $1 AND expires BETWEEN $2 AND $3",
            Hash(token), earliestEnd, latestEnd);
        return rows is [[string id]] ? Find(id) : null;
    }

    private static HubPlayer? Read(List<object[]> rows) => rows is [[string record]] ? HubJson.Read<HubPlayer>(record) : null;

    private static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
