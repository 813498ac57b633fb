namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>The player's state and account as the servers have them.</summary>
public sealed class HGetPlayerInfo(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "GET_PLAYER_INFO";

    protected override AVMetaErrorType errorType => AVMetaErrorType.LOGIN_ERROR;

    protected override Task Work(InitialisationData data) => data.m_loginHelper.GetPlayerInfo();
}
