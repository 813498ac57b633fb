namespace Quarry.Services.Hub;

/// <summary>Every call of the gateway.</summary>
internal static class HubMethods
{
    /// <summary>Calls of players who are signed in.</summary>
    public static Dictionary<string, Func<HubCall, object?>> Create(Accounts accounts) => new()
    {
        ["account/get-account-model"] = accounts.GetModel,
        ["account/set-locale"] = accounts.SetLocale,
        ["account/set-credentials"] = accounts.SetCredentials,
        ["account/confirm-email"] = accounts.ConfirmEmail,
        ["account/resend-email-confirmation-code"] = accounts.ResendCode,
        // The protocol spells this name so.
        ["account/create-autorization-code"] = accounts.CreateCode,

        ["meta/get-player"] = call => new { playerModel = call.Model },
        ["meta/get-updates"] = _ => null,
        ["meta/get-game-state"] = Events.GetState,
        ["meta/tutorial-action"] = Tutorials.Act,

        ["meta/register-clicks"] = Clicker.Register,
        ["meta/claim-clicker-points-rewards"] = Clicker.ClaimPoints,
        ["meta/claim-clicker-level-reward"] = Clicker.ClaimLevel,
        ["meta/rg-get-reward-plan"] = Generator.Plan,
        ["meta/rg-claim-reward"] = Generator.Claim,
        ["meta/rg-claim-fast-rewards"] = Generator.BuyFast,
        ["meta/rg-claim-ads-fast-rewards"] = Generator.BuyFastWithAd,

        ["meta/roll-gacha"] = Gacha.Roll,
        ["meta/collection-viewed"] = Collections.View,
        ["meta/collection-item-viewed"] = Collections.ViewCard,
        ["meta/collection-claim-level-reward"] = Collections.ClaimLevel,
        ["meta/auto-upgrade-road-map"] = Cards.Plan,
        ["meta/update-collection-items"] = Cards.Merge,

        ["meta/claim-daily-quest-reward"] = Quests.ClaimDaily,
        ["meta/claim-quest-reward"] = Quests.ClaimSingle,
        ["meta/claim-daily-quests-experience-reward"] = Quests.ClaimExperience,
        ["meta/update-daily-quest-progress"] = Quests.UpdateDaily,
        ["meta/update-quest-progress"] = Quests.UpdateSingle,
        ["meta/claim-advertising"] = Ads.Claim,
        ["meta/claim-ad-progressbar-reward"] = Ads.ClaimBar,
        ["meta/claim-app-install-reward"] = Hosts.ClaimInstall,

        ["meta/claim-level-reward"] = Profiles.ClaimLevelReward,
        ["meta/claim-registration-reward"] = accounts.ClaimRegistration,
        ["meta/update-player-name"] = Profiles.Rename,
        ["meta/set-avatar"] = Profiles.SetAvatar,
        ["meta/set-frame"] = Profiles.SetFrame,

        ["meta/set-avatar-slots"] = Avatar.Wear,
        ["meta/set-item-is-favorite"] = Avatar.Favour,
        ["meta/upgrade-aa-item"] = Avatar.Upgrade,
        ["meta/mint-avatar-item-to-nft"] = Avatar.Mint,
        ["meta/mark-items-as-viewed"] = Items.MarkViewed,

        ["meta/im-get-messages"] = Inbox.Get,
        ["meta/im-mark-as-viewed"] = Inbox.View,
        ["meta/im-claim-message-reward"] = Inbox.Claim,
        ["meta/im-claim-all-rewards"] = Inbox.ClaimAll,
        ["meta/im-delete"] = Inbox.Delete,
        ["meta/im-clean"] = Inbox.Clean,
    };
}
