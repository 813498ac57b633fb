using Quarry.Engine;

namespace AV.Q4.Server;

/// <summary>Chests, drops of enemies, and what passing a location pays.</summary>
public sealed partial class ServerApi
{
    private const double GENERATION_TIME = 0.1;
    private const double OPENING_LIMIT = 5;

    public async Task GenerateContainerContent(int containerId)
    {
        m_log.Debug($"Generating content for container {containerId}");
        if (FindChest(containerId) is not { } chest) return;
        if (chest.containerState == ContainerState.OPENED)
        {
            m_log.Info($"Container {containerId} already opened");
            return;
        }
        if (chest.contentState != ContentGenerationState.NOT_GENERATED)
        {
            m_log.Error(chest.contentState == ContentGenerationState.GENERATING
                ? $"Content generation for container {containerId} is in progress"
                : $"Content for container {containerId} already was generated");
            return;
        }
        if (Layout()?.containers.GetValueOrDefault(containerId) is not { } layout)
        {
            m_log.Error($"Can't find content for container {containerId} in location {m_gameState.currentLocationId}");
            return;
        }
        chest.contentState = ContentGenerationState.GENERATING;
        await Wait.Seconds(GENERATION_TIME);
        try
        {
            foreach (var reward in Draw(layout.containerRewardId)) chest.FillRewards(reward.item!.serverId, DrawCount(reward));
            chest.contentState = ContentGenerationState.READY;
            chest.NotifyUpdated();
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    }

    public async Task OpenContainer(int containerId)
    {
        if (FindChest(containerId) is not { } chest) return;
        if (chest.containerState == ContainerState.OPENED)
        {
            m_log.Error($"Container {containerId} already opened");
            return;
        }
        if (chest.contentState == ContentGenerationState.NOT_GENERATED) GenerateContainerContent(containerId).Forget();
        try
        {
            await Wait.Until(() => chest.contentState == ContentGenerationState.READY).WithTimeLimit(OPENING_LIMIT);
        }
        catch (TimeoutException)
        {
            m_log.Error($"Container {containerId} has no content");
            return;
        }
        // At home all of it goes into the bag at once. What doesn't fit would be gone, so the chest waits until there is room.
        if (isAtHome && !HasRoomFor(chest.rewardsIdCountPair.Select(r => (r.Key, r.Value))))
        {
            m_log.Info($"There is no room for what is in container {containerId}");
            return;
        }
        chest.containerState = ContainerState.OPENED;
        chest.NotifyUpdated();
    }

    /// <summary>At home it goes into the bag; elsewhere it is paid out with the location.</summary>
    public void HoldContainerReward(int containerId)
    {
        if (FindChest(containerId) is not { } chest) return;
        if (isAtHome)
        {
            if (chest.containerState == ContainerState.OPENED && !chest.isEmptied) SaveOnce(() => Empty(chest));
            return;
        }
        var held = m_gameState.rewards.containersRewards;
        foreach (var (itemId, count) in chest.rewardsIdCountPair) Add(held, itemId, count);
        UpdateQuestItemsCollection();
        if (m_gameState.visit.stage == VisitStage.WON) SaveGameState();
    }

    private void Empty(LocationContainer chest)
    {
        chest.isEmptied = true;
        foreach (var (itemId, count) in chest.rewardsIdCountPair)
        {
            if (itemConfigs.GetConfig(itemId) is { } item) TryReceiveItem(item, count, ItemGatheringType.HOME_CHEST);
        }
    }

    public bool HasRoomForFinds()
    {
        UpdateRewardBonuses();
        var multiplier = GetMultiplier();
        return HasRoomFor(m_gameState.rewards.containersRewards.Select(r => (r.Key, (int)(r.Value * multiplier)))
            .Concat(m_gameState.GetLocationState()?.CountPickedUp().Select(i => (i.Key, i.Value)) ?? []));
    }

    public void GetEnemyRewards(int enemyId, Dictionary<ItemConfig, int> rewards)
    {
        rewards.Clear();
        if (FindCharacter(enemyId) is not { } enemy)
        {
            m_log.Error($"Can't find character {enemyId} in location {m_gameState.currentLocationId}");
            return;
        }
        foreach (var reward in Draw(enemy.rewardConfigId)) rewards[reward.item!] = rewards.GetValueOrDefault(reward.item!) + DrawCount(reward);
    }

    public void UpdateRewardBonuses()
    {
        var rewards = m_gameState.rewards;
        if (now.Date == rewards.prevBonusUseTime.Date) return;
        // Windows ask this again and again before the first use of the day.
        if (rewards.bonusesAmount == gameSettings.rewardBonusesAmount) return;
        rewards.bonusesAmount = gameSettings.rewardBonusesAmount;
        rewards.NotifyBonusUpdated();
        SaveGameState();
    }

    public void ReceivePassRewards(bool expectedLocationReward) => PayPassRewards(expectedLocationReward, [], []);

    public void AdReceivePassRewards()
    {
        UpdateAdDoubleRewards();
        var profile = m_gameState.playerProfile;
        if (profile.adDoubleRewardCount >= gameSettings.adDoubleRewardsMaxCount)
        {
            m_log.Error("Can't double reward");
            return;
        }
        profile.adDoubleRewardCount++;
        profile.prevAdDoubleRewardTime = now;
        profile.NotifyUpdated();
        PayPassRewards(true, new(m_gameState.rewards.locationRewards), new(m_gameState.rewards.containersRewards));
    }

    public void UpdateAdDoubleRewards()
    {
        var profile = m_gameState.playerProfile;
        if (profile.adDoubleRewardCount == 0 || !IsOver(profile.prevAdDoubleRewardTime, gameSettings.adDoubleRewardsRefreshTime)) return;
        profile.adDoubleRewardCount = 0;
        profile.NotifyUpdated();
        SaveGameState();
    }

    public void MarkAdRewardWatched()
    {
        m_gameState.quests.UpdateWatchingAds();
        SaveGameState();
    }

    public void ReceiveLocationItems()
    {
        var owed = m_gameState.rewards.owedFromGround;
        foreach (var (itemId, count) in owed.Concat(m_gameState.GetLocationState()?.CountPickedUp() ?? []))
        {
            if (itemConfigs.GetConfig(itemId) is { } item) ReceiveWhatFits(item, count, ItemGatheringType.LOCATION_ITEM);
        }
        owed.Clear();
        m_gameState.inventory.NotifyStateUpdated();
        SaveGameState();
    }

    /// <summary>What is known as paid already is added to what the player is shown.</summary>
    private void PayPassRewards(bool expectedLocationReward, Dictionary<int, int> paidByPlace, Dictionary<int, int> paidByChests)
    {
        var rewards = m_gameState.rewards;
        TryUseBonus(out var multiplier);
        var received = new Dictionary<int, int>();
        if (expectedLocationReward) UpdateLocationRewards(multiplier, received);
        foreach (var itemId in rewards.containersRewards.Keys.ToList())
        {
            var count = rewards.containersRewards[itemId] = (int)(rewards.containersRewards[itemId] * multiplier);
            if (itemConfigs.GetConfig(itemId) is { } item) ReceiveWhatFits(item, count, ItemGatheringType.LOCATION_CHEST_REWARD);
        }
        foreach (var (itemId, count) in paidByPlace) received[itemId] = received.GetValueOrDefault(itemId) + count;
        foreach (var (itemId, count) in paidByChests) rewards.containersRewards[itemId] += count;
        rewards.locationRewards = received;
        rewards.NotifyBonusUpdated();
        rewards.NotifyRewardsReceived();
        SaveGameState();
    }

    private bool TryUseBonus(out float multiplier)
    {
        UpdateRewardBonuses();
        var rewards = m_gameState.rewards;
        rewards.isUsedBonus = IsDoubledTrip();
        multiplier = GetMultiplier();
        if (rewards.isUsedBonus) rewards.bonusesAmount--;
        if (rewards.isUsedBonus) rewards.prevBonusUseTime = now;
        return rewards.isUsedBonus;
    }

    /// <summary>Only places on the map use up one of the day's doubled trips, not the first road and the cellar.</summary>
    private bool IsDoubledTrip() =>
        m_gameState.rewards.bonusesAmount > 0 && locationConfigs.GetConfig(m_gameState.currentLocationId)?.regionId > 0;

    private float GetMultiplier() => IsDoubledTrip() ? gameSettings.rewardBonusMultiplier : 1;

    private void UpdateLocationRewards(float multiplier, Dictionary<int, int> received)
    {
        var locationId = m_gameState.currentLocationId;
        var difficult = m_gameState.visit.difficult;
        if (locationConfigs.GetConfig(locationId) is not { } location) return;
        var place = $"for location {locationId} with difficult {difficult}";
        if (!location.weightedRewards.TryGetValue(difficult, out var weighted)) m_log.Error("Can't find weighted rewards " + place);
        else if (!location.maxWeightedRewards.TryGetValue(difficult, out var maximum)) m_log.Error("Can't find max weighted rewards count " + place);
        else if (!location.randomRewards.TryGetValue(difficult, out var random)) m_log.Error("Can't find random rewards " + place);
        else
        {
            // Bags are taken first, since a bigger one has room for the rest.
            var found = weighted.GetRewards(randomGenerator, maximum).Concat(random.GetRewards(randomGenerator));
            ReceiveReward([.. found.OrderBy(r => r.item is not BagItemConfig)], received, multiplier);
        }
    }

    private void ReceiveReward(IRewardItem[] rewards, Dictionary<int, int> received, float multiplier)
    {
        foreach (var reward in rewards)
        {
            var count = (int)(DrawCount(reward) * multiplier);
            ReceiveWhatFits(reward.item!, count, ItemGatheringType.LOCATION_GUARANTEE_REWARD);
            received[reward.item!.serverId] = received.GetValueOrDefault(reward.item.serverId) + count;
        }
    }

    /// <summary>The rest waits at home until there is room, and the player is told.</summary>
    private void ReceiveWhatFits(ItemConfig item, int count, ItemGatheringType gatheringType) =>
        ReceiveWhatFits(item, count, gatheringType, m_gameState.rewards.leftBehind);

    private void ReceiveWhatFits(ItemConfig item, int count, ItemGatheringType gatheringType, Dictionary<int, int> left)
    {
        if (item is BagItemConfig bag && m_gameState.inventory.GetFreeSpaceFor(item) < count && TryChangeIntoBiggerBag(bag)) count--;
        var fitting = Math.Min(count, m_gameState.inventory.GetFreeSpaceFor(item));
        if (fitting > 0) TryReceiveItem(item, fitting, gatheringType);
        if (count <= fitting) return;
        Add(left, item.serverId, count - fitting);
        // Errands count by where things were found. Once these come out of the pile, nobody knows that any more, so they count now.
        m_gameState.quests.UpdateGatherItemsSteps(item.id, item.type, count - fitting, gatheringType);
    }

    /// <summary>Nobody leaves a big bag behind because his small one is full: he puts it on, and the small one into it.</summary>
    private bool TryChangeIntoBiggerBag(BagItemConfig found)
    {
        var (equipment, inventory) = (m_gameState.equipment, m_gameState.inventory);
        var worn = equipment.bag;
        if (worn != null && worn.itemConfig.capacity >= found.capacity) return false;
        equipment.SetItem(EquipmentCellType.BAG, itemFactory.CreateItem(found.id));
        if (worn != null && inventory.FindFirstEmptyCell(out var cell)) inventory.SetItem(cell, worn);
        equipment.NotifyStateUpdated();
        inventory.NotifyStateUpdated();
        return true;
    }

    private LocationContainer? FindChest(int containerId)
    {
        if (m_gameState.GetLocationState() is { } place && place.TryGetContainer(containerId, out LocationContainer? chest)) return chest;
        m_log.Error($"Can't find container {containerId} in location {m_gameState.currentLocationId}");
        return null;
    }

    private IRewardItem[] Draw(int rewardConfigId) =>
        rewardConfigId < 1 ? [] : containerRewardConfigs.GetConfig(rewardConfigId)?.GetRewards(randomGenerator) ?? [];

    private int DrawCount(IRewardItem reward) => randomGenerator.GetRandom(reward.minCount, reward.maxCount);

    private void UpdateQuestItemsCollection()
    {
        m_gameState.quests.UpdateCollectItemsSteps();
        // Quests that ask for a bag to be used count it as soon as it is worn, also if the player has worn it since before the quest.
        if (m_gameState.equipment.bag is { } bag) m_gameState.quests.UpdateUsingItem(bag.id);
    }
}
