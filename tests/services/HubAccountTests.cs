using System.Text.Json.Nodes;

namespace Quarry.Services.Tests;

public sealed class HubAccountTests : IDisposable
{
    private readonly HubClient m_client = new();

    public void Dispose() => m_client.Dispose();

    /// <summary>Games show a new player the hub before everything is fetched, so they must recognise him.</summary>
    [Fact]
    public void Games_know_a_new_player_by_his_first_version()
    {
        Assert.Equal(1, (int)m_client.Player["modelVersion"]!);
        m_client.Call("meta/update-player-name", new { name = "Anna" });
        Assert.Equal(2, (int)m_client.Player["modelVersion"]!);
    }

    [Fact]
    public void A_guest_is_known_again_after_a_restart()
    {
        m_client.Call("meta/update-player-name", new { name = "Anna" });
        m_client.Restart();
        Assert.Equal(1, (int)m_client.Call("meta/get-updates")["status"]!);

        var login = m_client.Post("account/login", new JsonObject { ["type"] = "mainToken", ["token"] = (string?)m_client.Tokens["mainToken"] });
        m_client.Tokens = login["data"]!.AsObject();
        Assert.Equal("Anna", (string?)m_client.Call("meta/get-player")["data"]!["playerModel"]!["profile"]!["name"]);

        m_client.Call("account/delete-account");
        login = m_client.Post("account/login", new JsonObject { ["type"] = "mainToken", ["token"] = (string?)m_client.Tokens["mainToken"] });
        Assert.Equal("DOCUMENT_WAS_DELETED", (string?)login["error"]);
    }

    [Fact]
    public void Nothing_is_left_of_a_deleted_player()
    {
        m_client.Call("account/set-credentials", new { email = "anna@valley.test", password = "HASH" });
        m_client.Restart();
        Assert.Contains("services.db.copy", FilesWith("anna@valley.test"));
        File.WriteAllText(Path.Combine(m_client.Folder, "services.db.damaged"), "anna@valley.test");

        m_client.Tokens = m_client.Post("account/login", new JsonObject { ["type"] = "mainToken", ["token"] = (string?)m_client.Tokens["mainToken"] })["data"]!.AsObject();
        m_client.Call("account/delete-account");
        // At once, since the next start may find the database damaged.
        Assert.True(SpinWait.SpinUntil(() => !FilesWith("anna@valley.test").Any(), 20_000));
        m_client.Restart();
        Assert.Empty(FilesWith("anna@valley.test"));
        Assert.Empty(FilesWith((string)m_client.Player["playerId"]!));

        IEnumerable<string> FilesWith(string text) => Directory.GetFiles(m_client.Folder, "services.db*")
            .Where(f => Read(f).AsSpan().IndexOf(System.Text.Encoding.UTF8.GetBytes(text)) >= 0).Select(f => Path.GetFileName(f));

        // The server makes its copy at the same time: it shortens files, and has some that are there for a moment only.
        static byte[] Read(string file)
        {
            try
            {
                using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
                using var all = new MemoryStream();
                stream.CopyTo(all);
                return all.ToArray();
            }
            catch (FileNotFoundException)
            {
                return [];
            }
            catch (EndOfStreamException)
            {
                return Read(file);
            }
        }
    }

    /// <summary>Then there is no new copy, and the next start goes on from the old one.</summary>
    [Fact]
    public void A_deleted_player_stays_so_when_the_database_was_damaged_before()
    {
        var deleted = m_client.Tokens;
        m_client.Tokens = m_client.Call("account/create-with-player")["data"]!.AsObject();
        m_client.Restart();
        var file = Path.Combine(m_client.Folder, "services.db");
        using (var database = new Database(file))
        {
            var page = (long)database.Query("SELECT rootpage FROM sqlite_master WHERE name = 'ad_sales'")[0][0];
            using var stream = File.OpenWrite(file);
            stream.Position = (page - 1) * 4096;
            stream.Write(new byte[4096]);
        }
        m_client.Post("account/delete-account", new JsonObject { ["accessToken"] = (string?)SignIn(deleted)["data"]!["accessToken"] });
        m_client.Restart();
        Assert.False((bool)SignIn(deleted)["success"]!);
        Assert.True((bool)SignIn(m_client.Tokens)["success"]!);

        JsonObject SignIn(JsonObject tokens) =>
            m_client.Post("account/login", new JsonObject { ["type"] = "mainToken", ["token"] = (string?)tokens["mainToken"] });
    }

    [Fact]
    public void An_account_is_registered_confirmed_and_opened_elsewhere()
    {
        Assert.Equal("WRONG_EMAIL", (string?)m_client.Call("account/set-credentials", new { email = "anna", password = "HASH" })["error"]);
        m_client.Call("account/set-credentials", new { email = "Anna@Valley.test", password = "HASH" });
        Assert.Equal("WRONG_CODE", (string?)m_client.Call("account/confirm-email", new { code = 1 })["error"]);
        var code = ReadCode();
        var confirmed = m_client.Call("account/confirm-email", new { code });
        Assert.True((bool)confirmed["data"]!["model"]!["emailConfirmed"]!);
        Assert.Equal(1, (int)m_client.Player["flags"]!["common"]!["regStatus"]!);
        Assert.StartsWith("tickets 50", m_client.Claim("meta/claim-registration-reward"));
        // A client that never got the answer sends the code again. That succeeds, but pays nothing more.
        Assert.True((bool)m_client.Call("account/confirm-email", new { code })["success"]!);
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-registration-reward"));

        Assert.Equal("WRONG_CREDENTIALS", (string?)m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password = "hash" })["error"]);
        Assert.True((bool)m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password = "HASH" })["success"]!);

        m_client.Call("account/send-refresh-password-code-by-email", new { email = "anna@valley.test" });
        m_client.Call("account/update-password-with-refresh-code-by-email", new { email = "anna@valley.test", password = "NEW", code = ReadCode() });
        Assert.True((bool)m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password = "NEW" })["success"]!);
    }

    /// <summary>He has lost the game's own record of him, and only the servers still know who he was.</summary>
    [Fact]
    public void Whoever_only_looked_for_another_account_gets_his_own_back()
    {
        var anna = (string?)m_client.Player["playerId"];
        m_client.Call("account/set-credentials", new { email = "anna@valley.test", password = "HASH" });
        m_client.Tokens = m_client.Call("account/create-with-player")["data"]!.AsObject();
        m_client.Refresh();
        var guest = (string?)m_client.Player["playerId"];
        Assert.NotNull(SignIn("HASH"));
        Assert.Equal(guest, Readmit());
        m_client.Clock.Now += TimeSpan.FromMinutes(1);
        m_client.Call("account/send-refresh-password-code-by-email", new { email = "anna@valley.test" });
        m_client.Call("account/update-password-with-refresh-code-by-email", new { email = "anna@valley.test", password = "NEW", code = ReadCode() });
        Assert.Equal(guest, Readmit());

        // Now he does take over the other account.
        var own = m_client.Tokens;
        m_client.Tokens = SignIn("NEW")!;
        m_client.Refresh();
        Assert.Equal(anna, Readmit());

        m_client.Tokens = own;
        m_client.Refresh();
        SignIn("NEW");
        m_client.Call("account/delete-account");
        Assert.Null(m_client.Services.ReadmitHubPlayer());

        JsonObject? SignIn(string password) =>
            m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password })["data"] as JsonObject;
        string? Readmit() => (string?)m_client.Post("account/login", new JsonObject
        {
            ["type"] = "autorizationCode",
            ["token"] = m_client.Services.ReadmitHubPlayer(),
        })["data"]?["playerId"];
    }

    /// <summary>The disk has room for a part of the change only.</summary>
    [Fact]
    public void Whoever_played_last_is_known_until_the_next_player_is()
    {
        using var database = new Database(Path.Combine(m_client.Folder, "services.db"));
        database.Execute("CREATE TRIGGER full BEFORE INSERT ON hub_last BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END");
        Assert.False((bool)m_client.Call("account/create-with-player")["success"]!);
        Assert.NotNull(m_client.Services.ReadmitHubPlayer());
    }

    [Fact]
    public void Whoever_brings_a_friend_hears_of_it_when_the_friend_registers()
    {
        var host = m_client.Tokens;
        m_client.Tokens = m_client.Call("account/create-with-player", new { refCode = (string?)host["playerId"] })["data"]!.AsObject();
        m_client.Refresh();
        m_client.Call("account/set-credentials", new { email = "friend@valley.test", password = "HASH" });
        m_client.Call("account/confirm-email", new { code = ReadCode() });
        Assert.Contains("joined_friend", Templates());
        m_client.Tokens = host;
        m_client.Refresh();
        Assert.Contains("friend_joined", Templates());

        IEnumerable<string?> Templates() => m_client.Call("meta/im-get-messages", new { page = 0 })["data"]!["messages"]!.AsArray().Select(m => (string?)m!["cId"]);
    }

    [Fact]
    public void A_code_for_another_game_works_once()
    {
        var code = (string?)m_client.Call("account/create-autorization-code")["data"]!["code"];
        JsonObject Login(string type) => m_client.Post("account/login", new JsonObject { ["type"] = type, ["token"] = code });
        Assert.False((bool)Login("mainToken")["success"]!);
        Assert.Equal((string?)m_client.Player["playerId"], (string?)Login("autorizationCode")["data"]!["playerId"]);
        Assert.False((bool)Login("autorizationCode")["success"]!);

        // However many he asks for, only the latest are kept, and he stays signed in.
        for (var i = 0; i < 30; i++) code = (string?)m_client.Call("account/create-autorization-code")["data"]!["code"];
        using (var database = new Database(Path.Combine(m_client.Folder, "services.db")))
        {
            Assert.InRange((long)database.Query("SELECT count(*) FROM hub_tokens")[0][0], 2, 12);
        }
        Assert.True((bool)Login("autorizationCode")["success"]!);
        code = (string?)m_client.Tokens["mainToken"];
        Assert.True((bool)Login("mainToken")["success"]!);
    }

    [Fact]
    public void Codes_can_not_be_guessed()
    {
        m_client.Call("account/set-credentials", new { email = "anna@valley.test", password = "HASH" });
        var code = ReadCode();
        m_client.Clock.Now += TimeSpan.FromMinutes(1);
        for (var i = 0; i < 5; i++)
        {
            // A new mail doesn't reset the count of wrong codes, and within a minute no new mail is sent.
            m_client.Call("account/send-refresh-password-code-by-email", new { email = "anna@valley.test" });
            Assert.Equal(2 + i / 2, Directory.GetFiles(m_client.Outbox).Length);
            Assert.Equal("WRONG_CODE", Restore(1));
            m_client.Clock.Now += TimeSpan.FromSeconds(30);
        }
        Assert.Equal("TOO_MANY_TRIES", Restore(ReadCode()));
        Assert.Equal("TOO_MANY_TRIES", (string?)m_client.Call("account/confirm-email", new { code })["error"]);

        string? Restore(int guess) => (string?)m_client.Call("account/update-password-with-refresh-code-by-email", new { email = "anna@valley.test", password = "MINE", code = guess })["error"];
    }

    [Fact]
    public void Strangers_neither_guess_codes_at_many_accounts_nor_keep_the_owners_out()
    {
        var owner = m_client.Address;
        string[] emails = [.. Enumerable.Range(0, 22).Select(i => $"player{i}@valley.test")];
        foreach (var email in emails)
        {
            m_client.Address = $"203.0.113.{Array.IndexOf(emails, email)}";
            m_client.Tokens = m_client.Call("account/create-with-player")["data"]!.AsObject();
            m_client.Refresh();
            m_client.Call("account/set-credentials", new { email, password = "HASH" });
        }
        m_client.Clock.Now += TimeSpan.FromMinutes(1);
        foreach (var email in emails)
        {
            m_client.Address = $"203.0.113.{Array.IndexOf(emails, email)}";
            m_client.Call("account/send-refresh-password-code-by-email", new { email });
        }

        // Whoever rents addresses has many networks.
        Assert.Equal(100, Enumerable.Range(0, 110).Count(i =>
        {
            m_client.Address = $"2001:db8:0:{i:x4}::7";
            return Restore(emails[i / 5], 1) == "WRONG_CODE";
        }));
        m_client.Address = owner;
        Assert.Null(Restore(emails[0], ReadCode(emails[0])));

        string? Restore(string email, int code) =>
            (string?)m_client.Call("account/update-password-with-refresh-code-by-email", new { email, password = "NEW", code })["error"];
    }

    [Fact]
    public void One_caller_gets_no_more_than_20_mails_an_hour()
    {
        for (var i = 0; i < 30; i++) m_client.Call("account/set-credentials", new { email = $"anna+{i}@valley.test", password = "HASH" });
        Assert.Equal(20, Directory.GetFiles(m_client.Outbox).Length);
    }

    [Fact]
    public void Passwords_can_not_be_guessed()
    {
        m_client.Call("account/set-credentials", new { email = "anna@valley.test", password = "HASH" });
        for (var i = 0; i < 10; i++) Assert.Equal("WRONG_CREDENTIALS", Login($"{i}"));
        Assert.Equal("TOO_MANY_TRIES", Login("HASH"));
        m_client.Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Null(Login("HASH"));

        // Mistakes made while the clock ran ahead don't count until that day comes again.
        for (var i = 0; i < 10; i++) Login($"{i}");
        m_client.Clock.Now -= TimeSpan.FromDays(1);
        Assert.Null(Login("HASH"));

        string? Login(string password) => (string?)m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password })["error"];
    }

    [Fact]
    public void A_new_password_signs_everybody_out()
    {
        m_client.Call("account/set-credentials", new { email = "anna@valley.test", password = "HASH" });
        m_client.Clock.Now += TimeSpan.FromMinutes(1);
        m_client.Call("account/send-refresh-password-code-by-email", new { email = "anna@valley.test" });
        m_client.Call("account/update-password-with-refresh-code-by-email", new { email = "anna@valley.test", password = "NEW", code = ReadCode() });
        Assert.Equal("UNAUTHORIZED", (string?)m_client.Call("meta/get-updates")["error"]);
        Assert.Equal("DOCUMENT_WAS_DELETED", (string?)m_client.Post("account/login", new JsonObject { ["type"] = "mainToken", ["token"] = (string?)m_client.Tokens["mainToken"] })["error"]);
    }

    [Fact]
    public void No_password_is_kept_as_it_was_sent()
    {
        m_client.Call("account/set-credentials", new { email = "anna@valley.test", password = "AS_IT_WAS_SENT" });
        var record = Assert.Single(m_client.ReadRecords());
        Assert.Contains("anna@valley.test", record);
        Assert.DoesNotContain("AS_IT_WAS_SENT", record);
    }

    [Fact]
    public void An_address_belongs_to_whoever_confirms_it()
    {
        var stranger = m_client.Tokens;
        Assert.Equal("WRONG_EMAIL", Register("anna@valley.test, other@valley.test"));
        Assert.Equal("WRONG_EMAIL", Register("anna <anna@valley.test>"));
        Assert.Null(Register("anna@valley.test"));
        m_client.Clock.Now += TimeSpan.FromMinutes(1);
        m_client.Tokens = m_client.Call("account/create-with-player")["data"]!.AsObject();
        m_client.Refresh();
        Assert.Null(Register("anna@valley.test", "HERS"));
        // Until the code shows whose the address is, it stays with whoever gave it first.
        Assert.Equal((string?)stranger["playerId"], (string?)SignIn("HASH")["data"]?["playerId"]);
        Assert.Null((string?)m_client.Call("account/confirm-email", new { code = ReadCode() })["error"]);
        Assert.Equal((string?)m_client.Player["playerId"], (string?)SignIn("HERS")["data"]?["playerId"]);

        // The other player keeps his account, but loses the address.
        m_client.Tokens = stranger;
        m_client.Refresh();
        Assert.Equal("EMAIL_ALREADY_EXISTS", Register("anna@valley.test"));

        string? Register(string email, string password = "HASH") =>
            (string?)m_client.Call("account/set-credentials", new { email, password })["error"];
        JsonObject SignIn(string password) => m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password });
    }

    private int ReadCode(string address = "") =>
        int.Parse(Directory.GetFiles(m_client.Outbox).Order().Select(File.ReadAllText).Last(m => m.Contains(address))
            .Split("code is ")[1][..4]);
}
