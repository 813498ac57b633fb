using System.Text.Json.Nodes;

namespace Quarry.Services.Tests;

public sealed class HubAccountTests : IDisposable
{
    private readonly HubClient m_client = new();

    public void Dispose() => m_client.Dispose();

    /// <summary>It lets them in before everything is fetched.</summary>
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
        // Whoever never got the answer sends the code again, which pays nothing more.
        Assert.True((bool)m_client.Call("account/confirm-email", new { code })["success"]!);
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-registration-reward"));

        Assert.Equal("WRONG_CREDENTIALS", (string?)m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password = "hash" })["error"]);
        Assert.True((bool)m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password = "HASH" })["success"]!);

        m_client.Call("account/send-refresh-password-code-by-email", new { email = "anna@valley.test" });
        m_client.Call("account/update-password-with-refresh-code-by-email", new { email = "anna@valley.test", password = "NEW", code = ReadCode() });
        Assert.True((bool)m_client.Call("account/login-by-credentials", new { email = "anna@valley.test", password = "NEW" })["success"]!);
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
        JsonObject Login() => m_client.Post("account/login", new JsonObject { ["type"] = "autorizationCode", ["token"] = code });
        Assert.Equal((string?)m_client.Player["playerId"], (string?)Login()["data"]!["playerId"]);
        Assert.False((bool)Login()["success"]!);
    }

    [Fact]
    public void Codes_can_not_be_guessed()
    {
        m_client.Call("account/set-credentials", new { email = "anna@valley.test", password = "HASH" });
        var code = ReadCode();
        for (var i = 0; i < 5; i++) m_client.Call("account/confirm-email", new { code = 1 });
        Assert.Equal("WRONG_CODE", (string?)m_client.Call("account/confirm-email", new { code })["error"]);
    }

    private int ReadCode() => int.Parse(File.ReadAllText(Directory.GetFiles(m_client.Outbox).Order().Last()).Split("code is ")[1][..4]);
}
