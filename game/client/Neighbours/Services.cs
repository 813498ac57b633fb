namespace AV.Q4.Client;

public interface IAnalyticsMediator
{
    Task InitializeAsync(CancellationToken token);
}

public interface IAdsProvider
{
    void Init();

    /// <summary>True when it was watched to the end.</summary>
    Task<bool> ShowRewarded();
}

public enum AdType
{
    INTERSTITIAL,
    REWARDED,
}

public interface IAnalyticEventSender
{
    void Login();

    void LocationLoading(string locationId, LocationDifficultType difficult, string process);

    void LocationComplete(string locationId, LocationDifficultType difficult, string result, float seconds, string weaponId);

    void WeaponEquipped(string itemId);

    void StartTutorial();

    void EndTutorial();

    void TutorialStep(TutorialStepType step);

    void AdDisplayStarted(string placementId, AdType adType);

    void StartCraft(string itemId);

    void ItemReceived(string itemId, string source);

    void ResourceAmountChanged(string resourceId, int changeAmount, int newBalance, string source, string sourceInfo);
}

[StandIn]
public sealed class AnalyticsMediator : IAnalyticsMediator
{
    public Task InitializeAsync(CancellationToken token) => Task.CompletedTask;
}

[StandIn]
public sealed class AdsProvider : IAdsProvider
{
    public void Init() { }

    public Task<bool> ShowRewarded() => Task.FromResult(true);
}

[StandIn]
public sealed class AnalyticEventSender : IAnalyticEventSender
{
    public void Login() { }

    public void LocationLoading(string locationId, LocationDifficultType difficult, string process) { }

    public void WeaponEquipped(string itemId) { }

    public void StartTutorial() { }

    public void EndTutorial() { }

    public void TutorialStep(TutorialStepType step) { }

    public void AdDisplayStarted(string placementId, AdType adType) { }

    public void StartCraft(string itemId) { }

    public void ItemReceived(string itemId, string source) { }

    public void ResourceAmountChanged(string resourceId, int changeAmount, int newBalance, string source, string sourceInfo) { }

    public void LocationComplete(string locationId, LocationDifficultType difficult, string result, float seconds, string weaponId) { }
}

[StandIn]
public sealed class IntroVideoLauncher;
