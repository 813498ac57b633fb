/*
 * Wraps plain arguments in a request record and that in a new command at each call; nothing is
 * sent here. In the short bodies the outer new is the command named as return type and the inner
 * new is its request record, whose unset fields keep their defaults. All but the sign-in with the
 * stored main token are default interface methods, so CommandFactory inherits the bodies and
 * callers reach them only through the ICommandFactory type. Most just pass arguments on; the
 * advertising, support and clicks calls also derive values.
 */
namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>
/// Makes every call to the hub's servers, ready to be handed to the queue. A call stands here once, with what it makes of its
/// arguments. Passwords come as digests.
/// </summary>
public interface ICommandFactory
{
    /// <summary>
    /// A null refCode is accepted and goes into the request as it is.
    /// </summary>
    CreateWithPlayerCommand CreateCreateWithPlayerCommand(string? refCode) => new(new() { refCode = refCode });

    /// <summary>
    /// Has no body because the token comes from the implementer's state: CommandFactory reads
    /// model.mainToken.Value when this is called, so a token stored later doesn't reach a command
    /// that was already made.
    /// </summary>
    LoginCommand CreateMainTokenLoginCommand();

    /// <summary>For an account that isn't this device's yet.</summary>
    LoginCommand CreateLinkedAccountLoginCommand(string mainToken) => new(new(TokenTypes.MAIN_TOKEN, mainToken));

    /// <summary>
    /// Builds the same LoginCommand as the main token calls, and only the token type tells them
    /// apart. Both tokens are plain strings, so handing one to the wrong method still compiles.
    /// </summary>
    LoginCommand CreateAuthCodeTokenLoginCommand(string authToken) => new(new(TokenTypes.AUTH_CODE_TOKEN, authToken));

    LoginByCredentialsCommand CreateLoginByCredentialsCommand(string email, string password) => new(new() { email = email, password = password });

    RegisterAVAccountCommand CreateRegisterAVAccountCommand(string email, string password) => new(new() { email = email, password = password });

    SetLocaleCommand CreateSetLocaleCommand(string locale) => new(new() { locale = locale });

    ManifestSettingsCommand CreateSettingManifestCommand(string consumer, string compression) => new(new(consumer, compression));

    GetAccountInfoCommand CreateGetAccountInfoCommand() => new();

    ConfirmEmailCommand CreateConfirmEmailCommand(int code) => new(new() { code = code });

    ResendConfirmCodeCommand CreateResendConfirmCodeCommand() => new();

    CreateAuthorizationCodeCommand CreateCreateAuthorizationCodeCommand() => new();

    DeleteAccountCommand CreateDeleteAccountCommand() => new();

    GetPlayerCommand CreateGetPlayerCommand() => new();

    GetUpdatesCommand CreateGetUpdatesCommand() => new();

    /// <summary>
    /// The request speaks of a gacha where callers speak of a chest: chestId becomes gachaId and
    /// chestCount becomes count, passed on as given.
    /// </summary>
    RollGachaCommand CreateOpenChestCommand(string chestId, int chestCount) => new(new() { gachaId = chestId, count = chestCount });

    AutoUpgradeRoadMapCommand CreateCollectionAutoUpgradeRoadMapCommand() => new();

    /// <summary>
    /// Takes the whole AutoUpgradeRoadMapResponse but uses only its roadMap, so such a response
    /// must be at hand first. A null response throws here, before a command exists.
    /// </summary>
    UpdateCollectionItemsCommand CreateUpdateCollectionItemsCommand(AutoUpgradeRoadMapResponse roadMap) => new(new() { roadMap = roadMap.roadMap });

    /// <summary>
    /// The caller names the level to claim, unlike CreateClaimLevelRewardCommand, whose request
    /// holds none.
    /// </summary>
    ClaimCollectionRewardCommand CreateClaimCollectionRewardCommand(string collectionId, int level) =>
        new(new() { collectionId = collectionId, level = level });

    ClaimDailyQuestRewardCommand CreateClaimDailyQuestRewardCommand(string questId) => new(new() { questId = questId });

    ClaimDailyQuestExperienceRewardCommand CreateClaimDailyQuestExperienceRewardCommand() => new();

    /// <param name="op">One of the operators in <see cref="QuestConstants"/>.</param>
    UpdateDailyQuestProgressCommand CreateUpdateDailyQuestProgressCommand(string questId, float incProgress,
        string op = QuestConstants.SET_PROGRESS_OPERATOR) =>
        new(new() { questId = questId, op = op, value = incProgress });

    ClaimRegistrationRewardCommand CreateClaimRegistrationRewardCommand() => new();

    SendRefreshPasswordCodeByEmailCommand CreateSendRefreshPasswordCodeByEmailCommand(string email) => new(new() { email = email });

    UpdatePasswordWithRefreshCodeByEmailCommand CreateUpdatePasswordWithRefreshCodeByEmailCommand(string email, string password, int code) =>
        new(new() { email = email, password = password, code = code });

    UpdatePlayerNameCommand CreateUpdatePlayerNameCommand(string name) => new(new() { name = name });

    /// <summary>
    /// A null adId becomes "test_" plus a new GUID, so two calls without an id get two different
    /// ids; an empty string is kept as it is. AVAD_VENDOR is the one vendorId that passes
    /// unchanged: null or another vendor becomes FARMER_VENDOR.
    /// </summary>
    ClaimAdvertisingCommand CreateClaimAdvertisingCommand(string? adId, string adType, string? vendorId) => new(new()
    {
        adId = adId ?? "test_" + Guid.NewGuid(),
        adType = adType,
        vendorId = vendorId == AdConstants.AVAD_VENDOR ? vendorId : AdConstants.FARMER_VENDOR,
    });

    ClaimAdProgressbarRewardCommand CreateClaimAdProgressbarRewardCommand() => new();

    TutorialActionCommand CreateTutorialActionCommand(string tutorId, string actionName) => new(new() { tutorialId = tutorId, action = actionName });

    GetGameStateCommand CreateGetGameStateCommand() => new();

    /// <summary>
    /// Sets no operator, so the record's default, SET_PROGRESS_OPERATOR, applies. The daily
    /// counterpart lets its caller choose one.
    /// </summary>
    UpdateQuestProgressCommand CreateUpdateQuestProgressCommand(string questId, float progress) => new(new() { questId = questId, value = progress });

    ClaimQuestRewardCommand CreateClaimSingleQuestRewardCommand(string questId) => new(new() { questId = questId });

    ClaimAppInstallRewardCommand CreateClaimAppInstallRewardCommand(string hostId) => new(new() { hostId = hostId });

    /// <summary>
    /// The subject gets the part of the email before the first @ appended: subject "Crash" and an
    /// email starting with "ann@" give "Crash_ann". An email without an @ is appended whole, and a
    /// null one throws.
    /// </summary>
    SupportReportCommand CreateSupportReportCommand(string email, string subject, string comment, SupportReportData data) =>
        new(new() { email = email, subject = $"{subject}_{email.Split('@')[0]}", comment = comment, payload = data });

    SetAvatarSlotsCommand CreateSetAvatarSlotsCommand(List<AvatarSlotData> slots) => new(new() { slots = slots });

    /// <summary>
    /// Takes the id and the flag out of itemData at once, so assigning its fields afterwards
    /// doesn't alter the command.
    /// </summary>
    SetAvatarItemFavoriteStatusCommand CreateSetAvatarItemFavoriteStatusCommand(AvatarFavoriteItemData itemData) =>
        new(new() { itemId = itemData.m_itemId, isFavorite = itemData.m_isFavorite });

    MintNftAvatarItemCommand CreateMintNftAvatarItemCommand(string itemId, string image, Dictionary<string, string> materials) =>
        new(new() { itemId = itemId, image = image, materials = materials });

    MarkItemsViewedStatusCommand CreateMarkItemsViewedStatusCommand(List<string> itemIds) => new(new() { itemsIds = itemIds });

    UpgradeAvatarItemCommand CreateUpgradeAvatarItemCommand(string itemId, List<string> donorIds) =>
        new(new() { itemId = itemId, donorsIds = donorIds });

    ClaimProfileLevelRewardCommand CreateClaimLevelRewardCommand() => new();

    SetProfileAvatarCommand CreateSetProfileAvatarCommand(string avatarId) => new(new() { avatarId = avatarId });

    SetProfileFrameCommand CreateSetProfileFrameCommand(string frameId) => new(new() { frameId = frameId });

    /// <summary>
    /// The request holds the clicks and a sign, which is the hash of playerId salted with clicks
    /// and totalClicks. The total has no field of its own, so it leaves its mark only in the sign;
    /// pass the three values that belong together.
    /// </summary>
    SendClicksCommand CreateSendClicksCommand(string? playerId, int clicks, int totalClicks) =>
        new(new() { clicks = clicks, sign = playerId.Salt(clicks, totalClicks).GetHash() });

    ClaimClickerLevelRewardCommand CreateClaimClickerLevelRewardCommand() => new();

    ClaimClickerPointsRewardsCommand CreateClaimClickerPointsRewardsCommand() => new();

    GetGeneratorRewardsPlanCommand CreateGetGeneratorRewardsPlanCommand() => new();

    ClaimGeneratorRewardsCommand CreateClaimGeneratorRewardsCommand() => new();

    BuyFastRewardsCommand CreateBuyFastRewardsCommand(bool isAd) => new(new() { isAd = isAd });

    CollectionItemViewedCommand CreateCollectionItemViewedCommand(string collectionId, string itemCId) =>
        new(new() { collectionId = collectionId, itemCId = itemCId });

    CollectionViewedCommand CreateCollectionViewedCommand(string collectionId) => new(new() { collectionId = collectionId });

    /// <summary>
    /// Fills only page of the record it shares with the calls for a single message; those fill only
    /// messageId and leave page at 0.
    /// </summary>
    GetInboxMessagesCommand CreateGetInboxMessagesCommand(int page) => new(new() { page = page });

    /// <summary>
    /// Takes one message id, although the name is plural.
    /// </summary>
    ReadInboxMessagesCommand CreateReadInboxMessagesCommand(string messageId) => new(new() { messageId = messageId });

    DeleteInboxMessageCommand CreateDeleteInboxMessageCommand(string messageId) => new(new() { messageId = messageId });

    DeleteAllReadInboxMessageCommand CreateDeleteAllReadInboxMessageCommand() => new();

    /// <summary>
    /// One id goes out here despite the plural name; to claim without naming a message, use
    /// CreateClaimAllInboxMessagesRewardsCommand.
    /// </summary>
    ClaimInboxMessageRewardCommand CreateClaimInboxMessagesRewardCommand(string messageId) => new(new() { messageId = messageId });

    ClaimAllInboxMessagesRewardsCommand CreateClaimAllInboxMessagesRewardsCommand() => new();
}
