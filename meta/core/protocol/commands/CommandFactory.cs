using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <param name="model">Holds the token for signing in again.</param>
public sealed class CommandFactory(IModel model) : ICommandFactory
{
    public CreateWithPlayerCommand CreateCreateWithPlayerCommand(string? refCode) => new(new() { refCode = refCode });

    public LoginCommand CreateMainTokenLoginCommand() => new(new(TokenTypes.MAIN_TOKEN, model.mainToken.Value));

    public LoginCommand CreateAuthCodeTokenLoginCommand(string authToken) => new(new(TokenTypes.AUTH_CODE_TOKEN, authToken));

    public LoginByCredentialsCommand CreateLoginByCredentialsCommand(string email, string password) => new(new() { email = email, password = password });

    public RegisterAVAccountCommand CreateRegisterAVAccountCommand(string email, string password) => new(new() { email = email, password = password });

    public SetLocaleCommand CreateSetLocaleCommand(string locale) => new(new() { locale = locale });

    public ManifestSettingsCommand CreateSettingManifestCommand(string consumer, string compression) => new(new(consumer, compression));

    public GetAccountInfoCommand CreateGetAccountInfoCommand() => new();

    public ConfirmEmailCommand CreateConfirmEmailCommand(int code) => new(new() { code = code });

    public ResendConfirmCodeCommand CreateResendConfirmCodeCommand() => new();

    public CreateAuthorizationCodeCommand CreateCreateAuthorizationCodeCommand() => new();

    public DeleteAccountCommand CreateDeleteAccountCommand() => new();

    public GetPlayerCommand CreateGetPlayerCommand() => new();

    public GetUpdatesCommand CreateGetUpdatesCommand() => new();

    public RollGachaCommand CreateOpenChestCommand(string chestId, int chestCount) => new(new() { gachaId = chestId, count = chestCount });

    public AutoUpgradeRoadMapCommand CreateCollectionAutoUpgradeRoadMapCommand() => new();

    public UpdateCollectionItemsCommand CreateUpdateCollectionItemsCommand(AutoUpgradeRoadMapResponse roadMap) => new(new() { roadMap = roadMap.roadMap });

    public ClaimCollectionRewardCommand CreateClaimCollectionRewardCommand(string collectionId, int level) =>
        new(new() { collectionId = collectionId, level = level });

    public ClaimDailyQuestRewardCommand CreateClaimDailyQuestRewardCommand(string questId) => new(new() { questId = questId });

    public ClaimDailyQuestExperienceRewardCommand CreateClaimDailyQuestExperienceRewardCommand() => new();

    public UpdateDailyQuestProgressCommand CreateUpdateDailyQuestProgressCommand(string questId, float incProgress, string op) =>
        new(new() { questId = questId, op = op, value = incProgress });

    public ClaimRegistrationRewardCommand CreateClaimRegistrationRewardCommand() => new();

    public SendRefreshPasswordCodeByEmailCommand CreateSendRefreshPasswordCodeByEmailCommand(string email) => new(new() { email = email });

    public UpdatePasswordWithRefreshCodeByEmailCommand CreateUpdatePasswordWithRefreshCodeByEmailCommand(string email, string password, int code) =>
        new(new() { email = email, password = password, code = code });

    public UpdatePlayerNameCommand CreateUpdatePlayerNameCommand(string name) => new(new() { name = name });

    public ClaimAdvertisingCommand CreateClaimAdvertisingCommand(string? adId, string adType, string? vendorId) => new(new()
    {
        adId = adId ?? "test_" + Guid.NewGuid(),
        adType = adType,
        vendorId = vendorId == AdConstants.AVAD_VENDOR ? vendorId : AdConstants.FARMER_VENDOR,
    });

    public ClaimAdProgressbarRewardCommand CreateClaimAdProgressbarRewardCommand() => new();

    public TutorialActionCommand CreateTutorialActionCommand(string tutorId, string actionName) => new(new() { tutorialId = tutorId, action = actionName });

    public GetGameStateCommand CreateGetGameStateCommand() => new();

    public UpdateQuestProgressCommand CreateUpdateQuestProgressCommand(string questId, float progress) => new(new() { questId = questId, value = progress });

    public ClaimQuestRewardCommand CreateClaimSingleQuestRewardCommand(string questId) => new(new() { questId = questId });

    public ClaimAppInstallRewardCommand CreateClaimAppInstallRewardCommand(string hostId) => new(new() { hostId = hostId });

    public SupportReportCommand CreateSupportReportCommand(string email, string subject, string comment, SupportReportData data) =>
        new(new() { email = email, subject = $"{subject}_{email.Split('@')[0]}", comment = comment, payload = data });

    public SetAvatarSlotsCommand CreateSetAvatarSlotsCommand(List<AvatarSlotData> slots) => new(new() { slots = slots });

    public SetAvatarItemFavoriteStatusCommand CreateSetAvatarItemFavoriteStatusCommand(AvatarFavoriteItemData itemData) =>
        new(new() { itemId = itemData.m_itemId, isFavorite = itemData.m_isFavorite });

    public MintNftAvatarItemCommand CreateMintNftAvatarItemCommand(string itemId, string image, Dictionary<string, string> materials) =>
        new(new() { itemId = itemId, image = image, materials = materials });

    public MarkItemsViewedStatusCommand CreateMarkItemsViewedStatusCommand(List<string> itemIds) => new(new() { itemsIds = itemIds });

    public UpgradeAvatarItemCommand CreateUpgradeAvatarItemCommand(string itemId, List<string> donorIds) => new(new() { itemId = itemId, donorsIds = donorIds });

    public ClaimProfileLevelRewardCommand CreateClaimLevelRewardCommand() => new();

    public SetProfileAvatarCommand CreateSetProfileAvatarCommand(string avatarId) => new(new() { avatarId = avatarId });

    public SetProfileFrameCommand CreateSetProfileFrameCommand(string frameId) => new(new() { frameId = frameId });

    public SendClicksCommand CreateSendClicksCommand(string? playerId, int clicks, int totalClicks) =>
        new(new() { clicks = clicks, sign = playerId.Salt(clicks, totalClicks).GetHash() });

    public ClaimClickerLevelRewardCommand CreateClaimClickerLevelRewardCommand() => new();

    public ClaimClickerPointsRewardsCommand CreateClaimClickerPointsRewardsCommand() => new();

    public GetGeneratorRewardsPlanCommand CreateGetGeneratorRewardsPlanCommand() => new();

    public ClaimGeneratorRewardsCommand CreateClaimGeneratorRewardsCommand() => new();

    public BuyFastRewardsCommand CreateBuyFastRewardsCommand(bool isAd) => new(new() { isAd = isAd });

    public CollectionItemViewedCommand CreateCollectionItemViewedCommand(string collectionId, string itemCId) =>
        new(new() { collectionId = collectionId, itemCId = itemCId });

    public CollectionViewedCommand CreateCollectionViewedCommand(string collectionId) => new(new() { collectionId = collectionId });

    public GetInboxMessagesCommand CreateGetInboxMessagesCommand(int page) => new(new() { page = page });

    public ReadInboxMessagesCommand CreateReadInboxMessagesCommand(string messageId) => new(new() { messageId = messageId });

    public DeleteInboxMessageCommand CreateDeleteInboxMessageCommand(string messageId) => new(new() { messageId = messageId });

    public DeleteAllReadInboxMessageCommand CreateDeleteAllReadInboxMessageCommand() => new();

    public ClaimInboxMessageRewardCommand CreateClaimInboxMessagesRewardCommand(string messageId) => new(new() { messageId = messageId });

    public ClaimAllInboxMessagesRewardsCommand CreateClaimAllInboxMessagesRewardsCommand() => new();
}
