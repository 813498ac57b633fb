namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>Makes every call to the hub's servers, ready to be handed to the queue. Passwords come as digests.</summary>
public interface ICommandFactory
{
    CreateWithPlayerCommand CreateCreateWithPlayerCommand(string? refCode);

    LoginCommand CreateMainTokenLoginCommand();

    LoginCommand CreateAuthCodeTokenLoginCommand(string authToken);

    LoginByCredentialsCommand CreateLoginByCredentialsCommand(string email, string password);

    RegisterAVAccountCommand CreateRegisterAVAccountCommand(string email, string password);

    SetLocaleCommand CreateSetLocaleCommand(string locale);

    ManifestSettingsCommand CreateSettingManifestCommand(string consumer, string compression);

    GetAccountInfoCommand CreateGetAccountInfoCommand();

    ConfirmEmailCommand CreateConfirmEmailCommand(int code);

    ResendConfirmCodeCommand CreateResendConfirmCodeCommand();

    CreateAuthorizationCodeCommand CreateCreateAuthorizationCodeCommand();

    DeleteAccountCommand CreateDeleteAccountCommand();

    GetPlayerCommand CreateGetPlayerCommand();

    GetUpdatesCommand CreateGetUpdatesCommand();

    RollGachaCommand CreateOpenChestCommand(string chestId, int chestCount);

    AutoUpgradeRoadMapCommand CreateCollectionAutoUpgradeRoadMapCommand();

    UpdateCollectionItemsCommand CreateUpdateCollectionItemsCommand(AutoUpgradeRoadMapResponse roadMap);

    ClaimCollectionRewardCommand CreateClaimCollectionRewardCommand(string collectionId, int level);

    ClaimDailyQuestRewardCommand CreateClaimDailyQuestRewardCommand(string questId);

    ClaimDailyQuestExperienceRewardCommand CreateClaimDailyQuestExperienceRewardCommand();

    /// <param name="op">One of the operators in <see cref="QuestConstants"/>.</param>
    UpdateDailyQuestProgressCommand CreateUpdateDailyQuestProgressCommand(string questId, float incProgress, string op = QuestConstants.SET_PROGRESS_OPERATOR);

    ClaimRegistrationRewardCommand CreateClaimRegistrationRewardCommand();

    SendRefreshPasswordCodeByEmailCommand CreateSendRefreshPasswordCodeByEmailCommand(string email);

    UpdatePasswordWithRefreshCodeByEmailCommand CreateUpdatePasswordWithRefreshCodeByEmailCommand(string email, string password, int code);

    UpdatePlayerNameCommand CreateUpdatePlayerNameCommand(string name);

    ClaimAdvertisingCommand CreateClaimAdvertisingCommand(string? adId, string adType, string? vendorId);

    ClaimAdProgressbarRewardCommand CreateClaimAdProgressbarRewardCommand();

    TutorialActionCommand CreateTutorialActionCommand(string tutorId, string actionName);

    GetGameStateCommand CreateGetGameStateCommand();

    UpdateQuestProgressCommand CreateUpdateQuestProgressCommand(string questId, float progress);

    ClaimQuestRewardCommand CreateClaimSingleQuestRewardCommand(string questId);

    ClaimAppInstallRewardCommand CreateClaimAppInstallRewardCommand(string hostId);

    SupportReportCommand CreateSupportReportCommand(string email, string subject, string comment, SupportReportData data);

    SetAvatarSlotsCommand CreateSetAvatarSlotsCommand(List<AvatarSlotData> slots);

    SetAvatarItemFavoriteStatusCommand CreateSetAvatarItemFavoriteStatusCommand(AvatarFavoriteItemData itemData);

    MintNftAvatarItemCommand CreateMintNftAvatarItemCommand(string itemId, string image, Dictionary<string, string> materials);

    MarkItemsViewedStatusCommand CreateMarkItemsViewedStatusCommand(List<string> itemIds);

    UpgradeAvatarItemCommand CreateUpgradeAvatarItemCommand(string itemId, List<string> donorIds);

    ClaimProfileLevelRewardCommand CreateClaimLevelRewardCommand();

    SetProfileAvatarCommand CreateSetProfileAvatarCommand(string avatarId);

    SetProfileFrameCommand CreateSetProfileFrameCommand(string frameId);

    SendClicksCommand CreateSendClicksCommand(string? playerId, int clicks, int totalClicks);

    ClaimClickerLevelRewardCommand CreateClaimClickerLevelRewardCommand();

    ClaimClickerPointsRewardsCommand CreateClaimClickerPointsRewardsCommand();

    GetGeneratorRewardsPlanCommand CreateGetGeneratorRewardsPlanCommand();

    ClaimGeneratorRewardsCommand CreateClaimGeneratorRewardsCommand();

    BuyFastRewardsCommand CreateBuyFastRewardsCommand(bool isAd);

    CollectionItemViewedCommand CreateCollectionItemViewedCommand(string collectionId, string itemCId);

    CollectionViewedCommand CreateCollectionViewedCommand(string collectionId);

    GetInboxMessagesCommand CreateGetInboxMessagesCommand(int page);

    ReadInboxMessagesCommand CreateReadInboxMessagesCommand(string messageId);

    DeleteInboxMessageCommand CreateDeleteInboxMessageCommand(string messageId);

    DeleteAllReadInboxMessageCommand CreateDeleteAllReadInboxMessageCommand();

    ClaimInboxMessageRewardCommand CreateClaimInboxMessagesRewardCommand(string messageId);

    ClaimAllInboxMessagesRewardsCommand CreateClaimAllInboxMessagesRewardsCommand();
}
