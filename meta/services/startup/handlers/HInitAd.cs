using Ambervale.AdNetworkSDK;
using Quarry.Engine;
using AdSdk = Ambervale.AdNetworkSDK.AdNetworkSDK;
using LogService = Ambervale.Lodestar.Services.Logger.LogService;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Starts the hub's channel of the advertising library. The hub opens without it, too; films come as soon as somebody sells them.</summary>
public sealed class HInitAd(InitChainProgressController progress) : InitHandler(progress)
{
    /// <summary>Seconds that the hub's start has for the first answer.</summary>
    private const float Patience = 3;

    public override string handlerId => "INIT_AD";

    protected override AVMetaErrorType errorType => AVMetaErrorType.AV_AD_INIT_ERROR;

    protected override Task Work(InitialisationData data)
    {
        var keys = LibrarySettings.Find(data.m_configService, ConfigsNames.AD_SETTINGS, "ad", "AdNetworkSDK", data.m_gameId, AdSdk.Version);
        var isSspEnabled = keys.sspKeysData?.isSspSupported == true;
        var parameters = new AdNetworkInitParams(
            isSspEnabled ? keys.sspKeysData!.androidSspKey : keys.android, ExternalLibrariesConstants.isTestApp, false, [], isSspEnabled);
        var listener = new Listener();
        new AdStarter(answer => AdSdk.InitMeta(parameters, answer), listener).Start();
        return Task.WhenAny(listener.Answer, Wait.RealSeconds(Patience));
    }

    /// <summary>A warning is no failure: advertisements work, if not all of them.</summary>
    private sealed class Listener : IAdInitializationListener
    {
        private readonly TaskCompletionSource m_answer = new();

        public Task Answer => m_answer.Task;

        public void OnInitializationComplete() => Succeed("AdNetworkSDK for meta successfully initialized");

        public void OnInitializationWarning(InitializationWarningType warningType, string message) =>
            Succeed($"AdNetworkSDK for meta successfully initialized with warning: {warningType}: {message}");

        public void OnInitializationError(InitializationErrorType errorType, string message)
        {
            LogService.LogWarning($"AdNetworkSDK for meta initialized with error {errorType}: {message}", nameof(HInitAd));
            m_answer.TrySetResult();
        }

        private void Succeed(string message)
        {
            LogService.LogMessage(message, nameof(HInitAd));
            m_answer.TrySetResult();
        }
    }
}
