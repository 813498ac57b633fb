using System.Text.Json.Nodes;

namespace Quarry.Services.Tests;

public sealed class HubWireTests : IDisposable
{
    private readonly HubClient m_client = new();

    public void Dispose() => m_client.Dispose();

    [Theory]
    [InlineData("meta/roll-gacha", "{}", "UNAUTHORIZED")]
    [InlineData("meta/fly", "{}", "UNKNOWN_METHOD")]
    [InlineData("account/login", """{"type":"mainToken","token":7}""", "WRONG_REQUEST")]
    [InlineData("account/login-by-credentials", """{"data":{"email":7}}""", "WRONG_REQUEST")]
    [InlineData("account/login-by-credentials", """{"data":null}""", "WRONG_REQUEST")]
    [InlineData("support-request", "{}", "WRONG_REQUEST")]
    public void Whatever_comes_gets_an_answer(string method, string body, string error) =>
        Assert.Equal(error, (string?)m_client.Post(method, JsonNode.Parse(body)!.AsObject())["error"]);

    [Fact]
    public void A_refused_call_changes_nothing()
    {
        var before = m_client.Player.ToJsonString();
        Assert.False((bool)m_client.Call("meta/set-avatar-slots", new { slots = new[] { new { itemId = "", slot = "legs" }, new { itemId = "nothing", slot = "body" } } })["success"]!);
        m_client.Refresh();
        Assert.Equal(before, m_client.Player.ToJsonString());
    }
}
