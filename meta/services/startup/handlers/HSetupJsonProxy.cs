namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Everything that the hub reads or writes as JSON goes through the proxy that this sets.</summary>
public sealed class HSetupJsonProxy(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "SETUP_JSON_PROXY";

    protected override AVMetaErrorType errorType => AVMetaErrorType.JSON_PROXY_INITIALISATION_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
        return Task.CompletedTask;
    }
}
