/*
 * Holds the settings and the passing state of the hub, and restores the part that was saved.
 * FillLocal copies from the setup; what it doesn't name, such as isMetaOpened or currentGacha,
 * keeps its starting value until other code sets it.
 */
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>Settings, and the state of this run.</summary>
public sealed partial class Model
{
    public ReactiveProperty<bool> isMetaOpened { get; } = new();
    public ReactiveProperty<bool> isEventBannerOpened { get; } = new();
    public ReactiveProperty<string?> abTestName { get; } = new();
    /// <summary>
    /// FillLocal restores the two volumes but not these two switches, which start as false.
    /// </summary>
    public ReactiveProperty<bool> isSound { get; } = new();
    public ReactiveProperty<bool> isMusic { get; } = new();
    public ReactiveProperty<float> soundVolume { get; } = new();
    public ReactiveProperty<float> musicVolume { get; } = new();
    public ReactiveProperty<bool> isAutoMergeAvailable { get; } = new();
    public ReactiveProperty<bool> isMergeAvailable { get; } = new();
    /// <summary>
    /// FullGachaData has plain fields, so a change inside it tells nobody; observers only hear of
    /// another instance.
    /// </summary>
    public ReactiveProperty<FullGachaData?> currentGacha { get; } = new();
    public ReactiveProperty<bool> isGachaOpening { get; } = new();
    public ReactiveProperty<string?> emailForPasswordChange { get; } = new();
    public ReactiveProperty<bool> isLoginScreenViewed { get; } = new();
    public ReactiveProperty<long> lastRegistrationOfferPopupShowingDate { get; } = new();
    public ReactiveDictionary<string, EventsBannersShowTime> lastEventsBannersShowTime { get; } = [];
    public ReactiveCollection<string> newReceivedCollections { get; } = [];
    public ReactiveProperty<ClickerBuffMultiplier> clickerBuffMultiplier { get; } = new();
    public ReactiveProperty<long> clickerBuffKillTime { get; } = new();
    public ReactiveProperty<int> afAdsViewedCount { get; } = new();
    public ReactiveCollection<string> afSentEvents { get; } = [];
    public ReactiveCollection<GameEventConfig> readyEvents { get; } = [];

    private void FillLocal(SdkModelSetupData setup)
    {
        abTestName.Value = setup.m_abTestName;
        configManifest = setup.m_configManifest;
        // Volumes are taken as saved, with no check of their range.
        soundVolume.Value = setup.m_soundVolume;
        musicVolume.Value = setup.m_musicVolume;
        emailForPasswordChange.Value = setup.m_emailForPasswordChange;
        isLoginScreenViewed.Value = setup.m_isLoginScreenViewed;
        lastRegistrationOfferPopupShowingDate.Value = setup.m_lastRegistrationOfferPopupShowingDate;
        // The "!" only quiets the compiler and checks nothing at run time.
        Fill(lastEventsBannersShowTime, setup.m_lastEventsBannersShowTime!);
        afAdsViewedCount.Value = setup.m_afAdsViewedCount;
        // Appends, so a second call would list the events twice. A missing list counts as empty.
        afSentEvents.AddRange(setup.m_afSentEvents ?? []);
    }
}
