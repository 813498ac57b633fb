using Ambervale.Lodestar.Services.ScreenService;
using R3;

namespace Ambervale.Lodestar.Services;

/// <summary>
/// What the hub reports about its players. Nothing of the hub talks to an analytics library itself. A sender takes what
/// concerns it and leaves out the rest.
/// </summary>
public interface IAnalyticsService
{
    ReadOnlyReactiveProperty<bool> isAnalyticsReady { get; }

    void MetaRegistrationEvent(string _email) { }

    void OpenMeta(string _source) { }

    void OpenChest(string _chestId, int _count) { }

    void ResourceAdded(List<RewardEntity> _rewards, string _sourceType, string _sourceId) { }

    void ResourceSpent(string _resId, int _resCount, string _sourceType, string _sourceId) { }

    /// <param name="_isClaimed">The reward was taken; otherwise the quest was only completed.</param>
    void QuestStateChanged(bool _isClaimed, string _questId, QuestAnalyticsCategory _questCategory) { }

    /// <param name="_isRewardCompleted">A reward of the line was taken; otherwise a quest's, which moves the line.</param>
    void QuestLineUpdated(bool _isRewardCompleted, int _currentValue, string _questId) { }

    void TutorialStatePassed(string _stateId, string _tutorId) { }

    void ChangedWindow(Controllers _prevController, Windows _prevWindow, Controllers _newController, Windows _newWindow) { }

    void CardUpgraded(string _recipientId, string _donor1Cid, int? _donor1Level, string _donor2Cid, int? _donor2Level) { }

    void CollectionUpdated(string _collectionId) { }

    void AbTestChanged() { }

    void AdsWatched(string _placementId, string _metaPlacementId, string _watchId, string _source) { }

    void HostProjectStateChanged(string _gameId, HostGameAnalyticsAction _action) { }

    void AvatarItemEquipped(AvatarItemFullData _itemData) { }

    void AvatarItemFavorite(AvatarItemFullData _itemData) { }

    void AvatarItemCollect(AvatarItemFullData _itemData, string _sourceType, string _sourceId) { }

    void AvatarItemUpgrade(AvatarItemFullData _upgradedItem, List<AvatarItemFullData> _donorItems) { }

    void AvatarNftUpgrade(AvatarItemFullData? _upgradedItem,
        List<string> _buffsBeforeUpgrade, List<string> _buffsAfterUpgrade, List<string> _materials)
    { }

    void ProfileLevelUp(int _newLevel) { }

    void GainProfileExp(string _sourceType, string _sourceId, int _amount, string _currentLvl) { }

    /// <param name="_changeType">"name", "avatar" or "frame".</param>
    void ProfileChange(string _changeType, string _oldValue, string _newValue) { }

    void ClickerProgress(int _level, int _point, string _action) { }

    void GeneratorClaim(int _level, long _time, string _type) { }

    void ClickerBoostClaim(int _multiplier, int _duration) { }

    void Attribution(string _source, string _campaign, string _attributionId) { }

    void InitFinished(string _activeHost, long _ping) { }

    void AdsLoaded(bool _isError) { }

    void AdsSessionStats() { }

    /// <param name="_steps">Names and milliseconds; null while nothing is measured.</param>
    void MetaLoading(bool _isFirstLoading, float _percentage, List<(string Name, long Time)>? _steps) { }
}

public enum QuestAnalyticsCategory
{
    DAILY,
    PROJECT,
    DAILY_EVENT,
    SINGLE_EVENT,
    SINGLE_QUEST,
}

public enum HostGameAnalyticsAction
{
    OPEN,
    INSTALL,
    COLLECT_REWARD,
}
