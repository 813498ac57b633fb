using Ambervale.Lodestar;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.Helpers.InitialisationChain;
using Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Logs;

namespace Quarry.Meta.Tests.Startup;

public class DeeplinkTests : IDisposable
{
    private readonly Model m_model = new(((ModelFile)new ModelFile().GetDefaultData()).setupData);
    private readonly Lines m_log = new();

    public DeeplinkTests()
    {
        GameLoop.Reset();
        LodestarAPI.Reset();
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
        m_model.mainToken.Value = "old";
        m_model.playerId.Value = "p1";
        LogService.AddLogger(m_log, true);
    }

    public void Dispose() => LogService.RemoveAllLoggers();

    [Theory]
    [InlineData("""{"deep_link_sub1":"av_meta","deep_link_sub2":"secret"}""", null, "secret", null, null)]
    [InlineData("""{"deep_link_sub1":"av_meta","deep_link_sub2":"secret","deep_link_sub3":"*AV_META_AUTH_TYPE*"}""", null, "secret", null, null)]
    [InlineData("""{"deep_link_sub1":"av_meta","deep_link_sub2":"secret","deep_link_sub3":"what"}""", null, "secret", null, null)]
    [InlineData("""{"deep_link_sub1":"av_meta","deep_link_sub2":"secret","deep_link_sub3":"autorizationCode"}""", null, "old", "secret", null)]
    [InlineData("""{"deep_link_sub1":"av_meta","deep_link_sub2":"secret","deep_link_sub3":"invite"}""", null, "old", "secret", "secret")]
    [InlineData("""{"deepLink":"{\"deep_link_sub1\":\"av_meta\",\"deep_link_sub2\":\"secret\"}"}""", null, "secret", null, null)]
    [InlineData("""{"deep_link_sub1":"other","deep_link_sub2":"no"}""", """{"deep_link_sub1":"av_meta","deep_link_sub2":"secret"}""", "secret", null, null)]
    [InlineData("", "{}", "old", null, null)]
    public void Links_bring_credentials_of_three_kinds(string link, string? conversion, string mainToken, string? authCode, string? invite)
    {
        var data = Prepare(link, conversion);
        var handler = new HGetDeeplinkInfo(new InitChainProgressController());
        var visitor = new InitialisationVisitor(data);
        var visit = handler.Handle(visitor);
        GameLoop.RunFrame(0.1f);
        Assert.True(visit.IsCompletedSuccessfully && visitor.isVisitSuccess);
        Assert.Equal((mainToken, authCode, invite), (m_model.mainToken.Value, data.m_authCodeToken, m_model.inviteCode.Value));
        Assert.Equal(mainToken == "old" ? "p1" : null, m_model.playerId.Value);
        Assert.DoesNotContain("secret", m_log.Text);
    }

    [Fact]
    public void A_broken_link_is_an_error_that_can_be_tried_again()
    {
        var visitor = new InitialisationVisitor(Prepare("{broken", null));
        new HGetDeeplinkInfo(new InitChainProgressController()).Handle(visitor);
        GameLoop.RunFrame(0.1f);
        Assert.Equal(AVMetaErrorType.MEDIATION_INIT_ERROR, visitor.error!.errorType);
    }

    [Fact]
    public void The_query_of_an_address_is_read_name_by_name()
    {
        var parameters = LinkParameters.GetLinkParamsFromAppUrl("quarry://open?deep_link_sub1=av_meta&deep_link_sub2=a%2Bb&flag")!;
        Assert.Equal(("av_meta", "a+b", ""), (parameters["deep_link_sub1"], parameters["deep_link_sub2"], parameters["flag"]));
        Assert.Null(LinkParameters.GetLinkParamsFromAppUrl("quarry://open"));
        Assert.Null(LinkParameters.GetLinkParamsFromAppUrl(null));
    }

    private InitialisationData Prepare(string link, string? conversion)
    {
        ServiceLocator.Reset();
        ServiceLocator.InstantiateServiceLocator(() => { });
        GameLoop.RunFrame(0.1f);
        ServiceLocator.instance!
            .Register(m_model)
            .Register<IDeeplinkService>(new AttributionDeeplinkService(link, conversion, null, m_model, new ConfigService("", "", m_model)));
        return new InitialisationData { m_loginHelper = new LoginHelper(m_model, null!, null!) };
    }

    private sealed class Lines : ILogger
    {
        public string Text { get; private set; } = "";

        public void Log(string message) => Text += message;

        public void LogWarning(string warning) => Text += warning;

        public void LogErrors(string error) => Text += error;
    }
}
