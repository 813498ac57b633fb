/*
 * Holds the account's values and fills part of them from what was saved on this device.
 * FillAccount lets the cleaner work on the setup first and only then reads from it. It appends to
 * the collections, so it expects them empty. CoreModelUpdater later adds to reachedItems but
 * leaves the unsynced clicks alone.
 */
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>The account, and what the hub itself remembers of its player.</summary>
public sealed partial class Model
{
    /// <summary>
    /// These three are plain values: unlike the properties below, they tell nobody when they
    /// change.
    /// </summary>
    public string? hostPlayerId { get; set; }
    public string? linkedMainToken { get; set; }
    public bool wasSignedOut { get; set; }
    public ReactiveProperty<ReactiveTreeIndicator?> baseTreeIndicator { get; } = new();
    public ReactiveProperty<string?> mainToken { get; } = new();
    public ReactiveProperty<string?> accessToken { get; } = new();
    public ReactiveProperty<string?> sessionId { get; } = new();
    public ReactiveProperty<DeviceInfo?> deviceInfo { get; } = new();
    public ReactiveProperty<string?> gameId { get; } = new();
    public ReactiveProperty<long> serverTime { get; } = new();
    public ReactiveProperty<string?> inviteCode { get; } = new();
    /// <summary>
    /// Starts as English, where the others start as null, zero or false.
    /// </summary>
    public ReactiveProperty<SystemLanguage> language { get; } = new(SystemLanguage.English);
    public ReactiveProperty<string?> accountId { get; } = new();
    public ReactiveProperty<string?> email { get; } = new();
    public ReactiveProperty<bool> emailConfirmed { get; } = new();
    public ReactiveProperty<bool> passwordExist { get; } = new();
    public ReactiveProperty<string?> googleToken { get; } = new();
    public ReactiveProperty<string?> appleToken { get; } = new();
    public ReactiveProperty<string?> locale { get; } = new();
    public ReactiveProperty<string?> country { get; } = new();
    public ReactiveCollection<string> watchedProfileVisuals { get; } = [];
    public ReactiveCollection<string> reachedItems { get; } = [];
    public ReactiveProperty<int> clickerUnsyncedClicks { get; } = new();

    private void FillAccount(SdkModelSetupData setup)
    {
        // Has to come before the reads below, so that they see the setup as the cleaner leaves it.
        m_cleaner.CleanAccountData(setup);
        // Invitations come with a link and count for that start alone.
        inviteCode.Value = null;
        var core = setup.m_coreModuleSetupData;
        // Without saved data no tree is built and the property is left as it is.
        if (core.baseTreeIndicatorData is { } tree) baseTreeIndicator.Value = new ReactiveTreeIndicator(tree);
        // The saved kinds keep UpdateItemsData from adding them a second time.
        reachedItems.AddRange(core.reachedItems ?? []);
        watchedProfileVisuals.AddRange(core.watchedProfileVisuals ?? []);
        clickerUnsyncedClicks.Value = core.m_unsyncedClicks;
        gameId.Value = core.m_gameId;
    }
}
