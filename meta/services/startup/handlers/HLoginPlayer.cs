namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

public sealed class HLoginPlayer(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "LOGIN_PLAYER";

    protected override AVMetaErrorType errorType => AVMetaErrorType.LOGIN_ERROR;

    protected override Task Work(InitialisationData data) => data.m_loginHelper!.Login(data.m_authCodeToken);
}
