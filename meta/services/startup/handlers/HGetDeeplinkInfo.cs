using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Looks for a credential in the links that brought the player here, and puts it where the sign-in finds it.</summary>
public sealed class HGetDeeplinkInfo(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "GET_DEEPLINK_INFO";

    protected override AVMetaErrorType errorType => AVMetaErrorType.MEDIATION_INIT_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        if (data.m_deeplinkService.IsServiceReady()) UseCredentials(data);
        else LogService.LogWarning("Cant get deeplink, mediation not started", nameof(HGetDeeplinkInfo));
        return Task.CompletedTask;
    }

    private static void UseCredentials(InitialisationData data)
    {
        var model = data.m_model;
        var (token, authType) = Find(data.m_deeplinkService);
        // What was found is a secret; only its kind goes into the log.
        Log("[S_INFO] authType: " + authType);
        if (token == null)
        {
            Log("Auth token not found. Login as usual");
            return;
        }
        switch (authType)
        {
            case DeeplinkAuthTypes.AUTHORIZATION_CODE:
                data.m_authCodeToken = token;
                Log("[S_INFO]Found auth code token");
                break;
            case DeeplinkAuthTypes.INVITE:
                model.inviteCode.Value = data.m_authCodeToken = token;
                Log("[S_INFO]Found invite code token");
                break;
            default:
                data.m_loginHelper.KeepForLater(model.mainToken.Value);
                model.mainToken.Value = token;
                model.accessToken.Value = null;
                model.playerId.Value = null;
                Log("[S_INFO]Found main token");
                break;
        }
    }

    private static (string? Token, string? AuthType) Find(IDeeplinkService links)
    {
        string? authType = null;
        foreach (var source in Enum.GetValues<SOURCE_TYPE>())
        {
            if (links.GetDeeplinkCredentials(source, out authType) is { } token) return (token, authType);
        }
        return (null, authType);
    }

    private static void Log(string message) => LogService.LogMessage(message, nameof(HGetDeeplinkInfo));
}
