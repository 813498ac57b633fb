/*
 * Spreads each analytics report over a fixed set of senders: the reporting methods wrap their
 * arguments in a lambda, and Send runs it on one sender after another. Readiness goes the other
 * way, with the senders' flags combined into one that callers can watch. The two paths don't meet:
 * reports are passed on whether or not the flag is up, and each sender decides for itself what to
 * do with an early one.
 */
using Ambervale.Lodestar.Services.ScreenService;
using R3;

namespace Ambervale.Lodestar.Services;

/// <summary>Reports everything to each of several senders, and is ready once all of them are.</summary>
public sealed class AnalyticsService : IAnalyticsService
{
    /// <summary>
    /// Filled once in the constructor; its order is the order in which the senders get each report.
    /// </summary>
    private readonly IAnalyticsService[] m_analyticsServices;
    /// <summary>
    /// Starts as false and is written only by the subscription in the constructor.
    /// </summary>
    private readonly ReactiveProperty<bool> m_isAnalyticsReady = new();

    public AnalyticsService(IEnumerable<IAnalyticsService> analyticsServices)
    {
        // The sequence is copied, so that it isn't enumerated anew for each report.
        m_analyticsServices = [.. analyticsServices];
        // CombineLatest gives the latest flags once each sender has given one, and again at each
        // change. With AfStandaloneService, which starts as true, and DmpAnalyticsService, which
        // waits for SetReady, the flags are true and false and the result is false until SetReady
        // is called. A sender that falls back to false takes the result down with it.
        Observable.CombineLatest(m_analyticsServices.Select(sender => sender.isAnalyticsReady))
            .Subscribe(states => m_isAnalyticsReady.Value = states.All(isReady => isReady));
    }

    public ReadOnlyReactiveProperty<bool> isAnalyticsReady => m_isAnalyticsReady;

    /// <summary>
    /// AfStandaloneService lacks methods for some of these reports, so the interface must bring
    /// bodies of its own for them. A new report of that kind therefore compiles without a
    /// forwarding method here, but wouldn't reach the senders.
    /// </summary>
    public void MetaRegistrationEvent(string _email) => Send(s => s.MetaRegistrationEvent(_email));

    public void OpenMeta(string _source) => Send(s => s.OpenMeta(_source));

    public void OpenChest(string _chestId, int _count) => Send(s => s.OpenChest(_chestId, _count));

    /// <summary>
    /// The senders share one list object, so a sender that changed it would change what the next
    /// one sees.
    /// </summary>
    public void ResourceAdded(List<RewardEntity> _rewards, string _sourceType, string _sourceId) =>
        Send(s => s.ResourceAdded(_rewards, _sourceType, _sourceId));

    public void ResourceSpent(string _resId, int _resCount, string _sourceType, string _sourceId) =>
        Send(s => s.ResourceSpent(_resId, _resCount, _sourceType, _sourceId));

    public void QuestStateChanged(bool _isClaimed, string _questId, QuestAnalyticsCategory _questCategory) =>
        Send(s => s.QuestStateChanged(_isClaimed, _questId, _questCategory));

    public void QuestLineUpdated(bool _isRewardCompleted, int _currentValue, string _questId) =>
        Send(s => s.QuestLineUpdated(_isRewardCompleted, _currentValue, _questId));

    public void TutorialStatePassed(string _stateId, string _tutorId) => Send(s => s.TutorialStatePassed(_stateId, _tutorId));

    public void ChangedWindow(Controllers _prevController, Windows _prevWindow, Controllers _newController, Windows _newWindow) =>
        Send(s => s.ChangedWindow(_prevController, _prevWindow, _newController, _newWindow));

    public void CardUpgraded(string _recipientId, string _donor1Cid, int? _donor1Level, string _donor2Cid, int? _donor2Level) =>
        Send(s => s.CardUpgraded(_recipientId, _donor1Cid, _donor1Level, _donor2Cid, _donor2Level));

    public void CollectionUpdated(string _collectionId) => Send(s => s.CollectionUpdated(_collectionId));

    public void AbTestChanged() => Send(s => s.AbTestChanged());

    public void AdsWatched(string _placementId, string _metaPlacementId, string _watchId, string _source) =>
        Send(s => s.AdsWatched(_placementId, _metaPlacementId, _watchId, _source));

    public void HostProjectStateChanged(string _gameId, HostGameAnalyticsAction _action) => Send(s => s.HostProjectStateChanged(_gameId, _action));

    public void AvatarItemEquipped(AvatarItemFullData _itemData) => Send(s => s.AvatarItemEquipped(_itemData));

    public void AvatarItemFavorite(AvatarItemFullData _itemData) => Send(s => s.AvatarItemFavorite(_itemData));

    public void AvatarItemCollect(AvatarItemFullData _itemData, string _sourceType, string _sourceId) =>
        Send(s => s.AvatarItemCollect(_itemData, _sourceType, _sourceId));

    public void AvatarItemUpgrade(AvatarItemFullData _upgradedItem, List<AvatarItemFullData> _donorItems) =>
        Send(s => s.AvatarItemUpgrade(_upgradedItem, _donorItems));

    public void AvatarNftUpgrade(AvatarItemFullData? _upgradedItem,
        List<string> _buffsBeforeUpgrade, List<string> _buffsAfterUpgrade, List<string> _materials) =>
        Send(s => s.AvatarNftUpgrade(_upgradedItem, _buffsBeforeUpgrade, _buffsAfterUpgrade, _materials));

    public void ProfileLevelUp(int _newLevel) => Send(s => s.ProfileLevelUp(_newLevel));

    public void GainProfileExp(string _sourceType, string _sourceId, int _amount, string _currentLvl) =>
        Send(s => s.GainProfileExp(_sourceType, _sourceId, _amount, _currentLvl));

    public void ProfileChange(string _changeType, string _oldValue, string _newValue) =>
        Send(s => s.ProfileChange(_changeType, _oldValue, _newValue));

    public void ClickerProgress(int _level, int _point, string _action) => Send(s => s.ClickerProgress(_level, _point, _action));

    public void GeneratorClaim(int _level, long _time, string _type) => Send(s => s.GeneratorClaim(_level, _time, _type));

    public void ClickerBoostClaim(int _multiplier, int _duration) => Send(s => s.ClickerBoostClaim(_multiplier, _duration));

    public void Attribution(string _source, string _campaign, string _attributionId) => Send(s => s.Attribution(_source, _campaign, _attributionId));

    public void InitFinished(string _activeHost, long _ping) => Send(s => s.InitFinished(_activeHost, _ping));

    public void AdsLoaded(bool _isError) => Send(s => s.AdsLoaded(_isError));

    public void AdsSessionStats() => Send(s => s.AdsSessionStats());

    /// <summary>
    /// Null and empty steps are passed on as they are, because DmpAnalyticsService reports them
    /// differently.
    /// </summary>
    public void MetaLoading(bool _isFirstLoading, float _percentage, List<(string Name, long Time)>? _steps) =>
        Send(s => s.MetaLoading(_isFirstLoading, _percentage, _steps));

    private void Send(Action<IAnalyticsService> report)
    {
        // An exception from one sender leaves the loop, and the senders after it get nothing.
        foreach (var sender in m_analyticsServices) report(sender);
    }
}
