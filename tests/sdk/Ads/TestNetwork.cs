using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Native;
using Quarry.Engine;

namespace Quarry.Sdk.Tests.Ads;

/// <summary>An advertising network that does what its name says: "broken" ones answer everything with an error, "silent" ones nothing.</summary>
public sealed class TestNetwork(string id) : ISdkConnector
{
    /// <summary>
    /// Words are searched for anywhere in the id, so one network can combine several of them.
    /// </summary>
    private readonly bool m_isBroken = id.Contains("broken");

    public List<string> Asked { get; } = [];

    public bool isInitialized { get; private set; }

    public bool isInitializeStarted => false;

    /// <summary>
    /// "throwing" comes first and wins over the rest. "silent" calls nobody and stays
    /// uninitialized, but only here: the other methods look at "broken" alone. "chatty" reports
    /// completion once more, even after an error.
    /// </summary>
    public void Initialize(IAdInitializationListener listener)
    {
        Asked.Add("initialize");
        if (id.Contains("throwing")) throw new InvalidOperationException("no library");
        if (id.Contains("silent")) return;
        // Set before the listener is called, so that a listener which asks gets the right answer.
        isInitialized = !m_isBroken;
        if (m_isBroken) listener.OnInitializationError(InitializationErrorType.UNKNOWN, id);
        else listener.OnInitializationComplete();
        if (id.Contains("chatty")) listener.OnInitializationComplete();
    }

    public void Load(AdType adType, IAdLoadListener listener, string? placementId)
    {
        Asked.Add($"load {placementId}");
        if (m_isBroken) listener.OnLoadError(adType, LoadErrorType.CONNECTION_ERROR, id);
        else listener.OnLoadComplete(adType);
    }

    public void Show(AdType adType, IAdShowListener listener, string? placementId)
    {
        Asked.Add($"show {placementId}");
        if (m_isBroken)
        {
            listener.OnShowError(adType, ShowErrorType.NO_LOADED_CONTENT, id);
            return;
        }
        listener.OnShowStart(adType);
        // The platform name and id are made up, so a test can tell whether they are passed on or
        // replaced.
        listener.OnShowComplete(adType, ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON, "whoever", "7");
    }

    public void HideBanner(IAdShowListener listener, string? placementId)
    {
        Asked.Add("hide");
        if (m_isBroken) listener.OnShowError(AdType.BANNER, ShowErrorType.NO_BANNER_DISPLAYED, id);
        else listener.OnShowComplete(AdType.BANNER, ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON, "whoever", "7");
    }

    public IReadOnlyList<AdType> GetSupportedAdTypes() => [AdType.REWARDED];

    public string GetSdkId() => id;
}

/// <summary>A native library that can be told how to answer.</summary>
public sealed class TestLibrary : INativeAdSdk
{
    private int m_loaded;

    /// <summary>
    /// Read when the posted answer runs, not when the call is made, so a change in between still
    /// counts.
    /// </summary>
    public NativeError? Error { get; set; }

    public NativeShowState End { get; set; } = NativeShowState.COMPLETE;

    public List<string?> Shown { get; } = [];

    public void Initialize(string gameId, bool isTest, bool isSsp, Action done, Action<NativeError> failed) => Answer(done, failed);

    /// <summary>
    /// The number goes up only when a loading succeeds: the first ad is "ad1", and a failed one
    /// uses no number.
    /// </summary>
    public void Load(AdType adType, Action<string> loaded, Action<NativeError> failed) => Answer(() => loaded($"ad{++m_loaded}"), failed);

    public void Show(string id, Action<NativeShowState> changed, Action<NativeError> failed)
    {
        // Noted at once, even if the answer will be an error.
        Shown.Add(id);
        Answer(() =>
        {
            changed(NativeShowState.START);
            changed(End);
        }, failed);
    }

    public void ShowBanner(string id, Action shown, Action<NativeError> failed)
    {
        Shown.Add(id);
        Answer(shown, failed);
    }

    public void HideBanner(string? id, Action hidden, Action<NativeError> failed)
    {
        // Takes out the first entry with this id; an id that was not shown changes nothing.
        Shown.Remove(id);
        Answer(hidden, failed);
    }

    private void Answer(Action answer, Action<NativeError> failed) => MainThread.Post(() =>
    {
        if (Error != null) failed(Error);
        else answer();
    });
}
