namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

public sealed class HLoginPlayer(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "LOGIN_PLAYER";

    protected override AVMetaErrorType errorType => AVMetaErrorType.LOGIN_ERROR;

    /// <summary>Signs the player in. If this machine has lost its record of him, the servers beside the game may still know him.</summary>
    protected override Task Work(InitialisationData data)
    {
        var isForgotten = string.IsNullOrEmpty(data.m_model.mainToken.Value) && data.m_authCodeToken == null;
        return data.m_loginHelper.Login(isForgotten ? LodestarAPI.readmitPlayer?.Invoke() : data.m_authCodeToken);
    }
}
