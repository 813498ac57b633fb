namespace Ambervale.AdNetworkSDK;

/// <summary>One advertising network. A channel asks its connectors one after another until one of them can help.</summary>
public interface ISdkConnector
{
    bool isInitialized { get; }

    bool isInitializeStarted { get; }

    /// <summary>Answers with exactly one completion or error; warnings may come before.</summary>
    void Initialize(IAdInitializationListener listener);

    void Load(AdType adType, IAdLoadListener listener, string? placementId);

    /// <summary>Answers with a start and a completion, or with an error.</summary>
    void Show(AdType adType, IAdShowListener listener, string? placementId);

    void HideBanner(IAdShowListener listener, string? placementId);

    IReadOnlyList<AdType> GetSupportedAdTypes();

    /// <summary>The name by which the ad server orders the connectors.</summary>
    string GetSdkId();
}

/// <summary>Switches of the SDK's own connectors, for trying things out.</summary>
public interface IDebugConnector
{
    void SetTestStatus(bool isTest);

    void SetVideoEnableStatus(bool isEnabled);

    void SetMraidEnableStatus(bool isEnabled);

    void SetIsEditor(bool isEditor);

    void SetBundle(string bundle);
}
