/*
 * Checks accounts and logins against the game service, both through MetaServer and with plain HTTP
 * posts, and then how commands become request bodies and how tokens are masked in text. The login
 * tests switch faults on and off in the fixture's services to steer what MetaServer meets. The
 * tests for bodies and masking only compare strings and send nothing.
 */
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Utils;
using AV.Q4.Server.MetaServerNet;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Services;

namespace Quarry.Online.Tests;

public sealed class GameServerTests : IDisposable
{
    private const string Url = "https://game.quarry.test";

    /// <summary>
    /// Needed even by tests that never name it, because the services that answer under Url live as
    /// long as this fixture.
    /// </summary>
    private readonly ServicesFixture m_services = new();

    public void Dispose() => m_services.Dispose();

    [Fact]
    public void A_new_account_is_made_once_and_logged_in_to_later()
    {
        var first = new MetaServer();
        first.Init(Url, null);
        // Without an identity and before any login, the manifest is refused.
        Assert.Throws<AuthorizationException>(() => ServicesFixture.Run(first.DownloadManifestAsync));
        var identity = ServicesFixture.Run(first.LoginAsync)!;
        Assert.Matches("^[0-9a-f]{24}$", identity.playerId);
        Assert.Equal(36, identity.mainToken!.Length);

        var later = new MetaServer();
        later.Init(Url, identity);
        // Assert.Same compares references: a known identity is handed back as the same object, so
        // no second account was made.
        Assert.Same(identity, ServicesFixture.Run(later.LoginAsync));
        Assert.NotNull(ServicesFixture.Run(later.DownloadManifestAsync));
    }

    [Fact]
    public void A_login_waits_while_it_is_refused_and_ends_when_it_can_never_work()
    {
        var server = new MetaServer { retryDelaySec = 0.05f };
        server.Init(Url, new AV.Q4.Shared.PlayerIdentity("unknown", "nobody"));
        // An unknown token ends the login at once with its own exception, because trying again
        // could not help.
        Assert.Throws<TokenNotFoundException>(() => ServicesFixture.Run(server.LoginAsync));

        m_services.Services.SetFault("game", Fault.Parse("delay=10"));
        // The others are more patient: on a busy machine, any answer may take a second.
        var hasty = new MetaServer { requestTimeoutSec = 1 };
        hasty.Init(Url, null);
        Assert.Throws<NetworkServiceException>(() => ServicesFixture.Run(hasty.LoginAsync));

        m_services.Services.SetFault("game", Fault.Parse("forbid"));
        // Dropping the unknown identity lets the same server object ask for a new account, which
        // the fault refuses for now.
        server.Init(Url, null);
        // So long that the login is stopped while it waits, however slow the machine is: between two waits, it would end without an error.
        server.retryDelaySec = 1000;
        using var stop = new CancellationTokenSource(200);
        Assert.ThrowsAny<OperationCanceledException>(() => ServicesFixture.Run(() => server.LoginAsync(stop.Token)));
        // With the short delay, the pause of 0.1 seconds leaves room for about two attempts. The
        // login must still be pending then, and the very same call must succeed after the fault is
        // lifted.
        server.retryDelaySec = 0.05f;
        Assert.NotNull(ServicesFixture.Run(async () =>
        {
            var login = server.LoginAsync();
            await Wait.Seconds(0.1);
            Assert.False(login.IsCompleted);
            m_services.Services.SetFault("game", Fault.None);
            return await login;
        }));
    }

    /// <summary>Others may know the id of a device, so nobody else may tie it to his account.</summary>
    [Fact]
    public void A_way_to_sign_in_stays_with_whoever_added_it()
    {
        var (owner, stranger) = (Call("account/create", new { })!, Call("account/create", new { })!);
        Assert.NotNull(Add(owner, "device", "ID-1"));
        Assert.Null(Add(stranger, "device", "ID-1"));
        Assert.Null(Add(stranger, "mainToken", "ID-2"));
        Assert.Null(Add(stranger, "device", ""));
        // Adding a token again to the account that already has it counts as success, unlike the
        // stranger's attempt above.
        Assert.NotNull(Add(owner, "device", "ID-1"));
        Assert.Equal(Find("mainToken", (string)owner["mainToken"]!), Find("device", "ID-1"));
        // Also when both ask at the same moment.
        for (var i = 10; i < 50; i++)
        {
            // Two is only the upper limit for parallel work, so the requests need not overlap in a
            // given round. Forty rounds with fresh ids, ID-10 to ID-49, make an overlap likely.
            var both = new[] { owner, stranger }.AsParallel().WithDegreeOfParallelism(2);
            Assert.Equal(1, both.Count(account => Add(account, "device", $"ID-{i}") != null));
        }
        // Each costs a look into the database.
        Assert.Null(Call("account/get-accounts", new { tokens = Enumerable.Repeat(new { type = "device", token = "ID-1" }, 21) }));

        JToken? Add(JToken account, string type, string token) => Call("account/add-token", new { mainToken = (string)account["mainToken"]!, type, token });
        // Takes the first account found, so a token tied to nobody fails here with an exception.
        string Find(string type, string token) => (string)Call("account/get-accounts", new { tokens = new[] { new { type, token } } })!["accounts"]![0]!["accountId"]!;
        // A refusal shows as null because the reply has no "data" property; a "data" holding a
        // JSON null would come back as a token that is not null. Task.Run keeps the blocked test
        // thread out of the request's continuations.
        static JToken? Call(string method, object body) =>
            JObject.Parse(Task.Run(() => Quarry.Engine.Net.Http.Post($"{Url}/{method}", JObject.FromObject(body).ToString())).GetAwaiter().GetResult().Text)["data"];
    }

    [Fact]
    public void A_body_holds_what_the_class_itself_asks_for_in_order()
    {
        var profile = new AuthenticationProfile { MainToken = "m", AccessToken = "a", PlayerId = "p" };
        Assert.Equal("""{"playerId":"p","type":"mainToken","token":"t"}""", RequestForm.CreateBody(new LoginCommand("mainToken", "t"), profile));
        Assert.Equal("""{"mainToken":"m"}""", RequestForm.CreateBody(new AddPlayerCommand(), profile));
        Assert.Equal("{}", RequestForm.CreateBody(new CreateWithPlayerCommand(), new AuthenticationProfile()));
        // The profile has an access token, but the attribute sits on the base class and so adds
        // nothing to the body of Heir. The null under "x" is kept, whereas the unset token of the
        // item below is left out.
        Assert.Equal("""{"data":{"x":null}}""", RequestForm.CreateBody(new Heir(), profile));
        Assert.Equal("""{"tokens":[{"type":"mainToken"}]}""", RequestForm.CreateBody(new GetAccountsCommand(new GetAccountsCommand.TokenRequestItem("mainToken")), profile));
        // The attribute and the command's own parameters both supply "mainToken", and the clash
        // must raise an error instead of one value silently winning.
        Assert.Throws<ArgumentException>(() => RequestForm.CreateBody(new Repeater(), profile));
        // With a null Service, the method follows the base address directly.
        Assert.Equal($"{Url}/get", RequestForm.CreateUrl(new NetworkSettings(Url), new Heir()));
    }

    [Fact]
    public void Tokens_never_reach_the_log()
    {
        // Covers an escaped quote inside a value, where masking must not stop early, and a space
        // after the colon, which must survive. The value "gpgsToken" stays because its key is
        // "type".
        const string Text = """{"mainToken":"a\"b","accessToken": "c","type":"gpgsToken","token":"d","playerId":"p"}""";
        Assert.Equal("""{"mainToken":"***","accessToken": "***","type":"gpgsToken","token":"***","playerId":"p"}""", Secrets.MaskTokens(Text));
    }

    [AccessTokenRequired]
    private class Marked : BaseCommandWithResponse
    {
        public override string? Service => null;

        public override string Method => "get";

        public override IReadOnlyDictionary<string, object?>? RequestData { get; } = new Dictionary<string, object?> { ["x"] = null };

        public override void ApplyResponse(JContainer data) { }
    }

    /// <summary>
    /// Has no attribute of its own, which is what the body test relies on.
    /// </summary>
    private sealed class Heir : Marked;

    [MainTokenRequired]
    private sealed class Repeater : Marked
    {
        public override IReadOnlyDictionary<string, object?> RequestParams { get; } = new Dictionary<string, object?> { ["mainToken"] = "mine" };
    }
}
