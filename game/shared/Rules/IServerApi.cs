using System.Numerics;

namespace AV.Q4.Shared;

/// <summary>
/// The only way to change the game state. What is refused is logged, changes nothing and answers false.
/// Everything runs on the main thread and is done when it returns, except for the tasks.
/// </summary>
public interface IServerApi
{
    IReadOnlyGameState gameState { get; }

    void UpdateEnergy();
    void UpdateAdEnergy();
    bool TrySpendEnergy(int locationId);
    void UpdateResurrections();
    bool TrySpendResurrection();

    void SetLastVisitedLocation(int regionId, int locationId);
    bool IsAvailableLocation(int locationId);
    bool TrySetMaxPassedLevel();

    /// <summary>What the place brings is the player's from now on, whatever becomes of him before he is home.</summary>
    void WinVisit();

    /// <summary>Carries out what was decided about leaving: pays and wounds.</summary>
    void EndVisit(Leaving leaving);

    bool TrySetDifficult(int locationId, LocationDifficultType difficult);

    bool TryCreateEnemy(CharacterState template, Vector3 position, float rotY, out int enemyServerId);
    bool TryCreateHiveEnemy(int hiveServerId, Vector3 position, float rotY, out int enemyServerId, out string enemyAddress);
    void InterruptHiveDestroying(int serverId);
    void StartHiveDestroying(int serverId);
    void FinishHiveDestroying(int serverId);

    bool TryStartAttack(ICombatCharacter attacker, IDamageTarget target);
    bool TryPerformAttack(ICombatCharacter attacker, IDamageTarget target);
    bool TryStartAbility(ICombatCharacter attacker, IDamageTarget? target, int abilityId);
    bool TryPerformAbilityAttack(ICombatCharacter attacker, IDamageTarget target, int abilityId);
    bool TryApplyAbilityEffect(ICombatCharacter target, int effectId);
    bool TryExplodeTrap(ICombatCharacter attacker, IDamageTarget? target);
    bool TryPerformHiveDamage(int hiveServerId, IDamageTarget target);
    void PerformDamage(IDamageTarget target, float damage);

    void StartManualReload();
    bool TryStartReloadWeapon();
    bool TryEndReloadWeapon();
    void CountHordeKill();
    void DestroyHorde();
    void ActivateTrap(int trapId);
    void DiscardBrokenWeapons();

    Task GenerateContainerContent(int containerId);
    Task OpenContainer(int containerId);
    void HoldContainerReward(int containerId);

    bool TransferItem(CellInfo src, CellInfo dst, IItem item);
    void ShiftItem(CellInfo src, IReadOnlyContainer dstContainer, IItem item);
    bool TrySwapItems(CellInfo src, CellInfo dst);
    void StackItems(CellInfo src, CellInfo dst);
    void SplitItem(CellInfo src);
    bool TryDeleteItem(CellInfo src);
    void ShiftAllItems(IReadOnlyContainer srcContainer, IReadOnlyContainer dstContainer);

    void UseItem(CellInfo src);
    void UseItem(ItemConfig itemConfig);
    bool TryReceiveItem(ItemConfig itemConfig, int itemCount, ItemGatheringType gatheringType);
    void GetEnemyRewards(int enemyId, Dictionary<ItemConfig, int> rewards);
    void PrimaryWeaponEquipped(ItemConfig itemConfig);
    bool TryEquipDroppedItem(ItemConfig itemConfig, int itemCount);
    bool TryRemoveBreakableWeapon();

    void UpdateRewardBonuses();
    void ReceivePassRewards(bool expectedLocationReward);
    void ReceiveLocationItems();

    /// <summary>Whether all that the player has found on this trip so far will fit into his bag.</summary>
    bool HasRoomForFinds();

    /// <summary>What found no room at the end of a trip, or of an earlier one, as far as there is some now.</summary>
    void ReceiveLeftBehind();

    void SortInventory();
    void RespawnPlayer();

    void StartCraft(IReadOnlyCraftMachine craftMachine, CraftRecipeConfig recipe, int count);
    void ActivateHoliday(int holidayId);
    bool TryToTakeCraftResult(IReadOnlyCraftMachine craftMachine);
    void UpgradeEntity(IReadOnlyUpgradableEntity<IUpgradableEntityConfig> upgradableEntity);
    void SetEntitySkin(IReadOnlyUpgradableEntity<IUpgradableEntityConfig> upgradableEntity, int skin);

    void SwitchStateOnMutableObject(IReadOnlyMutableObject mutableObject);
    void SetStateOnMutableObject(IReadOnlyMutableObject mutableObject, bool isMutated);
    void ResetMutableObjectState(int serverId);
    void ResetUpgradableObjectState(int serverId);
    void SetTutorialStep(TutorialStepType tutorialStepType);

    void PickupLocationItem(IReadOnlyLocationItem locationItem);
    void PickupCharacterDrop(int ownerId);
    void UseLocationItem(IReadOnlyLocationItem locationItem);
    void UseLocationItem(string itemId);
    void ConsumeItem(string requiredItem);

    void UpdatePlayerAbilityEffects();
    void UpdateEnemyAbilityEffects(int serverId);

    /// <summary>The fight stood still for so long: what lasts for seconds in it ends as much later.</summary>
    void DelayFight(TimeSpan by);

    void ApplyCure();
    void ApplyRest();
    void UpdateRest();

    void UpdateLimitedBundles();
    void BuyEnergy(int count);
    void RecoveryEnergyByAd();
    bool TryBuyBundle(int bundleId, out IReadOnlyPurchasedBundleNotify? bundleNotify);
    void UpdateAdAcceleration();
    void AccelerateCraftByAd(IReadOnlyCraftMachine craftMachine);
    void BuyCraftAcceleration(IReadOnlyCraftMachine craftMachine);

    void InvokeQuestTrigger(int serverId);
    void UpdateQuestInteractions(int serverId);

    /// <summary>Gives those of a new day.</summary>
    void UpdateDailyQuests();
    void AdReceivePassRewards();
    void UpdateAdDoubleRewards();
    void MarkAdRewardWatched();

    /// <summary>Wipes the save and quits.</summary>
    Task ResetFullProgress();
}
