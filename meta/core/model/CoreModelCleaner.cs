/*
 * Resets the model in two independent halves: CleanPlayerData for the player and his progress,
 * CleanAccountData for tokens and account details. CleanModel runs both with one default setup.
 * The values are written into the model's existing reactive fields and collections, so whoever
 * holds these sees the change. Helpers split the player's half into things, progress, flags and
 * clicker.
 */
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;

namespace Ambervale.Lodestar.DataModel;

/// <summary>Gives the model another player or account, as a rule the blank ones. What it knows by id stays known, at zero or finished.</summary>
public sealed class CoreModelCleaner(IModel model)
{
    /// <param name="setup">What a player starts with; without it, what a first start does.</param>
    public void CleanPlayerData(SdkModelSetupData? setup = null)
    {
        // The setup supplies the id, avatar and frame, indicator tree, progress, clicker,
        // generator and inbox. Things, balances, flags and tutorials get fixed blank values
        // whatever the setup holds.
        setup ??= CreateDefault();
        var player = setup.m_modelSnapshot;
        model.playerId.Value = player.playerId;
        ClearThings();
        model.profileAvatarId.Value = player.profile?.visuals?.avatarId;
        model.profileFrameId.Value = player.profile?.visuals?.frameId;
        model.profileVisuals.Clear();
        model.watchedProfileVisuals.Clear();
        model.newReceivedCollections.Clear();
        // The old tree is deleted before its replacement is stored, as the model holds the only
        // reference used here. On a first run there is none yet.
        model.baseTreeIndicator.Value?.DeleteIndicator();
        var tree = setup.m_coreModuleSetupData.baseTreeIndicatorData ?? ModelFile.BuildDefaultTree();
        model.baseTreeIndicator.Value = new ReactiveTreeIndicator(tree);
        foreach (var balance in model.currencies.Values)
        {
            // A new object is assigned instead of changing the amount in the old one, so the
            // reactive value itself is set. The id is carried over from the old balance.
            balance.Value = new CurrencyModel { cId = balance.Value?.cId!, amount = 0 };
        }
        foreach (var balance in model.fiatCurrencies.Values)
        {
            balance.Value = new FiatCurrencyModel { cId = balance.Value?.cId!, amount = 0 };
        }
        model.modelVersion.Value = 0;
        CleanProgress(player);
        CleanFlags();
        // Finished flags and steps are set together, so that both say the same about each
        // tutorial.
        foreach (var finished in model.tutorialsFinishStates.Values) finished.Value = true;
        foreach (var step in model.tutorialsSteps.Values) step.Value = TutorialConstants.FINISH_STATE_ID;
        model.currentTutorial.Value = null;
        CleanClicker(player.clicker, setup.m_coreModuleSetupData.m_unsyncedClicks);
        model.generator.Value = player.rewardsGenerator ?? new GeneratorModel();
        model.inbox.Value = player.inbox ?? new InboxModel();
    }

    /// <summary>
    /// Leaves the player alone. Without a setup, the account details come from a fresh default one.
    /// </summary>
    public void CleanAccountData(SdkModelSetupData? setup = null)
    {
        var account = (setup ?? CreateDefault()).m_coreModuleSetupData;
        model.ApplyTokens(account.m_accessToken, account.m_mainToken, account.m_sessionId);
        model.email.Value = account.m_email;
        model.accountId.Value = account.m_accountId;
        model.emailConfirmed.Value = account.m_emailConfirmed;
        model.passwordExist.Value = account.m_passwordExist;
        model.googleToken.Value = account.m_googleToken;
        model.appleToken.Value = account.m_appleToken;
        model.deviceInfo.Value = account.m_deviceInfo;
        model.locale.Value = account.m_locale;
        model.country.Value = account.m_country;
        model.inviteCode.Value = account.m_inviteCode;
    }

    public void CleanModel()
    {
        // Created once and shared, so that both halves start from the same defaults.
        var setup = CreateDefault();
        CleanPlayerData(setup);
        CleanAccountData(setup);
    }

    /// <summary>
    /// Takes the setup out of a newly built file's default data, so each call gets its own.
    /// </summary>
    private static SdkModelSetupData CreateDefault() => ((ModelFile)new ModelFile().GetDefaultData()).setupData;

    /// <summary>
    /// Collections are emptied, but the avatar keeps its parts as keys and loses only what is worn
    /// on them. The keys are copied first, so that the map isn't walked while it is written.
    /// </summary>
    private void ClearThings()
    {
        model.achievements.Clear();
        model.collections.Clear();
        model.items.Clear();
        model.reachedItems.Clear();
        model.dailyRewardsSlots.Clear();
        model.dailyQuestsSlots.Clear();
        model.singleQuestsSlots.Clear();
        model.storeOffers.Clear();
        model.buffs.Clear();
        model.hosts.Clear();
        model.unclaimedLevelRewards.Clear();
        // The next player's answer names only what he wears himself.
        foreach (var part in model.avatarSelectedItems.Keys.ToArray()) model.avatarSelectedItems[part] = "";
    }

    /// <summary>
    /// Profile, daily rewards and daily quests may each be missing from the player; their numbers
    /// then become 0 and the name null.
    /// </summary>
    private void CleanProgress(PlayerResponse player)
    {
        model.name.Value = player.profile?.name;
        model.level.Value = player.profile?.level ?? 0;
        model.levelExp.Value = player.profile?.levelExp ?? 0;
        model.totalExp.Value = player.profile?.totalExp ?? 0;
        model.dailyRewardsResetTime.Value = player.dailyRewards?.resetTime ?? 0;
        model.dailyQuestsResetTime.Value = player.dailyQuests?.resetTime ?? 0;
        model.currentQuestsExp.Value = player.dailyQuests?.exp ?? 0;
        model.lastRewardedQuestsExp.Value = player.dailyQuests?.rewardedExp ?? 0;
    }

    /// <summary>
    /// Takes no player, because status, ad progress and timers start the same for everyone.
    /// </summary>
    private void CleanFlags()
    {
        model.registrationStatus.Value = RegistrationStatus.NOT_REGISTERED;
        model.walletConnectedStatus.Value = WalletConnectedStatus.NOT_CONNECTED;
        model.maxAdsProgress.Value = 1;
        model.currentAdsProgress.Value = 0;
        model.advProgressbarTimer.Value = 0;
        model.advGachaTimer.Value = 0;
        model.fastRewardsTimer.Value = 0;
        model.advFastRewardsTimer.Value = 0;
        model.adsClickerBuffTimer.Value = 0;
    }

    /// <summary>
    /// Without a clicker the level is 0 and its state NOT_AVAILABLE, yet a click still brings 1
    /// exp. Unsynced clicks come separately, from the setup's module data.
    /// </summary>
    private void CleanClicker(ClickerModel? clicker, int unsyncedClicks)
    {
        model.clickerLevel.Value = clicker?.level ?? 0;
        model.clickerExp.Value = clicker?.exp ?? 0;
        model.clickerExpPerClick.Value = clicker?.clickExp ?? 1;
        model.clickerLevelState.Value = clicker?.levelState ?? ClickerLevelState.NOT_AVAILABLE;
        // Cleared before it is filled, so that rewards of the previous player don't stay in the
        // list.
        model.clickerUnclaimedPointsRewards.Clear();
        model.clickerUnclaimedPointsRewards.AddRange(clicker?.unclaimedPointsRewards ?? []);
        model.clickerTotalClicks.Value = clicker?.totalClicks ?? 0;
        model.clickerUnsyncedClicks.Value = unsyncedClicks;
    }
}
