using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Logs;
using Quarry.Meta.Tests.Core;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class ProfileViewModelTests : IDisposable
{
    private readonly HubSession m_hub = new();
    private readonly NoPlayers m_queue;
    private readonly ProfileViewModel m_profile;

    public ProfileViewModelTests()
    {
        m_queue = new NoPlayers(m_hub.Queue);
        var language = new LanguageViewModel(m_hub.Model, new NoConfigs(), m_hub.Factory, m_hub.Queue);
        m_profile = new ProfileViewModel(m_hub.Model, m_hub.Factory, m_queue, m_hub, m_hub, language, new NoConfigs(), m_hub, "1.2", new CombineSubscriptionService());
        m_hub.onMetaOpenedFirstTimeInSession.Execute();
        m_hub.Reports.Clear();
    }

    public void Dispose() => m_hub.Dispose();

    [Fact]
    public void Picture_and_frame_are_tried_on_and_saved_one_after_the_other()
    {
        var (oldIcon, oldFrame) = (m_profile.profileAvatarId.CurrentValue, m_profile.profileFrameId.CurrentValue);
        var owned = m_profile.profileVisualAvailability.Where(v => v.Value && v.Key != oldIcon && v.Key != oldFrame).Select(v => v.Key).ToList();
        var (icon, frame) = (owned.First(v => v.StartsWith("icon", StringComparison.Ordinal)), owned.First(v => v.StartsWith("frame", StringComparison.Ordinal)));

        m_profile.selectProfileAvatar.Execute(oldIcon);
        m_profile.selectProfileFrame.Execute(oldFrame);
        m_profile.selectProfileFrame.Execute("frame_that_nobody_made");
        Assert.Equal((oldFrame, false), (m_profile.selectedProfileFrame.Value, m_profile.hasUnsavedChanges.Value));
        m_profile.selectProfileAvatar.Execute(icon);
        m_profile.selectProfileFrame.Execute(frame);
        Assert.True(m_profile.hasUnsavedChanges.Value);

        m_hub.Await(() => m_profile.saveProfileVisuals.Execute(), m_profile.onSetProfileFrameSuccess.Select(id => (object?)id));
        Assert.Equal((icon, frame, false), (m_profile.profileAvatarId.CurrentValue, m_profile.profileFrameId.CurrentValue, m_profile.hasUnsavedChanges.Value));
        Assert.Equal([$"avatar: {oldIcon} -> {icon}", $"frame: {oldFrame} -> {frame}"], m_hub.Reports);
    }

    [Fact]
    public void Names_are_changed_or_refused_with_a_reason()
    {
        var old = m_profile.userName.CurrentValue;
        Assert.Equal((1, (object?)"WRONG_NAME"), Rename("x"));
        Assert.Equal(0, Rename("Anna").Signal);
        Assert.Equal("Anna", m_profile.userName.CurrentValue);
        Assert.Equal([$"name: {old} -> Anna"], m_hub.Reports);

        (int Signal, object? Value) Rename(string name) =>
            m_hub.Await(() => m_profile.changeUserName.Execute(name), m_profile.onChangeNameSuccess.Select(_ => (object?)null), m_profile.onChangeNameError.Select(e => (object?)e));
    }

    [Fact]
    public void Level_rewards_are_taken_from_the_lowest_up()
    {
        m_hub.WaitFor(done => m_hub.Queue.HandleCommand(m_hub.Factory.CreateGetPlayerCommand(), _ => done()));
        var first = m_profile.firstUnclaimedLvlReward;
        Assert.Equal(m_profile.unclaimedLevelRewards.Keys.Min(int.Parse), first);
        var (_, rewards) = m_hub.Await(() => m_profile.getProfileLevelReward.Execute(), m_profile.onProfileLevelRewardClaimed.Select(r => (object?)r));
        Assert.NotEmpty((List<RewardEntity>)rewards!);
        Assert.False(m_profile.unclaimedLevelRewards.ContainsKey(first.ToString()));
        Assert.True(m_profile.firstUnclaimedLvlReward > first);
    }

    [Fact]
    public void A_guest_registers_leaves_and_comes_back()
    {
        var player = m_profile.playerId.CurrentValue;
        var password = "Right1Password!".Salt().GetHash();
        Assert.Equal(0, m_hub.Await(() => m_profile.register.Execute(("Anna@Example.org", password)), Signal(m_profile.onRegistrationSuccess)).Signal);
        Assert.Equal(("anna@example.org", false), (m_profile.email.CurrentValue, m_profile.emailConfirmed.CurrentValue));
        Assert.Equal(["registered anna@example.org"], m_hub.Reports);

        Observable<object?>[] confirmed = [Signal(m_profile.onConfirmCodeSendSuccess), m_profile.onConfirmCodeSendError.Select(e => (object?)e)];
        Assert.Equal((1, (object?)"WRONG_CODE"), m_hub.Await(() => m_profile.sendConfirmCodeCommand.Execute("99999999999"), confirmed));
        Assert.Equal((1, (object?)"WRONG_CODE"), m_hub.Await(() => m_profile.sendConfirmCodeCommand.Execute("1"), confirmed));
        m_hub.IsOpened.Value = false;
        Assert.Equal(0, m_hub.Await(() => m_profile.sendConfirmCodeCommand.Execute(m_hub.LastMailedCode.ToString()), confirmed).Signal);
        Assert.Equal((true, RegistrationStatus.REWARD_AVAILABLE), (m_profile.emailConfirmed.CurrentValue, m_profile.registrationStatus.CurrentValue));
        // A player who closes the hub before the gift arrives gets it when he opens the hub again.
        m_hub.Await(() => m_hub.IsOpened.Value = true, m_profile.onRegistrationRewardClaimed.Select(_ => (object?)null));
        Assert.Equal(RegistrationStatus.REGISTERED, m_profile.registrationStatus.CurrentValue);

        // The language stays after signing out.
        m_hub.WaitFor(done => m_hub.Queue.HandleCommand(m_hub.Factory.CreateSetLocaleCommand("Spanish"), answer =>
        {
            m_hub.Model.ApplyAccountInfo(((Ambervale.Lodestar.DataModel.Commands.SetLocaleCommand)answer).response.model);
            done();
        }));
        m_hub.Await(() => m_profile.logOut.Execute(), Signal(m_profile.onSwitchAccountSuccess));
        Assert.NotEqual(player, m_profile.playerId.CurrentValue);
        Assert.Equal((null, SystemLanguage.Spanish), (m_profile.email.CurrentValue, m_hub.Model.language.Value));

        var guest = m_profile.playerId.CurrentValue;
        Observable<object?>[] signedIn = [Signal(m_profile.onLogInSuccess), m_profile.onLogInError.Select(e => (object?)e)];
        Assert.Equal((1, (object?)"WRONG_CREDENTIALS"), m_hub.Await(() => m_profile.getLoginData.Execute(("anna@example.org", "?")), signedIn));
        Assert.Equal(0, m_hub.Await(() => m_profile.getLoginData.Execute(("ANNA@example.org", password)), signedIn).Signal);
        Assert.Equal(guest, m_profile.playerId.CurrentValue);
        m_hub.Await(() => m_profile.loginByLastLoginData.Execute(), Signal(m_profile.onSwitchAccountSuccess));
        Assert.Equal((player, "anna@example.org"), (m_profile.playerId.CurrentValue, m_profile.email.CurrentValue));
        Assert.Empty(m_hub.ErrorPopups);
    }

    [Fact]
    public void Whoever_cant_get_into_another_account_keeps_his_own()
    {
        m_hub.Await(() => m_profile.register.Execute(("ann@example.org", "pass")), Signal(m_profile.onRegistrationSuccess));
        var ann = m_profile.playerId.CurrentValue;
        m_hub.Await(() => m_profile.logOut.Execute(), Signal(m_profile.onSwitchAccountSuccess));
        m_hub.Await(() => m_profile.changeUserName.Execute("Guest"), Signal(m_profile.onChangeNameSuccess.Select(_ => Unit.Default)));
        var guest = Describe();

        m_hub.Await(() => m_profile.getLoginData.Execute(("ann@example.org", "pass")), Signal(m_profile.onLogInSuccess));
        Observable<object?>[] switched = [Signal(m_profile.onSwitchAccountSuccess), m_profile.onSwitchAccountError.Select(e => (object?)e)];
        m_queue.Refusals = 3;
        Assert.Equal((1, (object?)"gone"), m_hub.Await(() => m_profile.loginByLastLoginData.Execute(), switched));
        Assert.Equal(guest, Describe());
        Assert.Single(m_hub.ErrorPopups);
        m_queue.Refusals = 3;
        Assert.Equal(1, m_hub.Await(() => m_profile.logOut.Execute(), switched).Signal);
        Assert.Equal(guest, Describe());

        m_hub.Await(() => m_profile.getLoginData.Execute(("ann@example.org", "pass")), Signal(m_profile.onLogInSuccess));
        m_queue.Refusals = 2;
        Assert.Equal(0, m_hub.Await(() => m_profile.loginByLastLoginData.Execute(), switched).Signal);
        Assert.Equal(ann, m_profile.playerId.CurrentValue);

        string Describe()
        {
            var setup = new ModelSetupDataHelper(m_hub.Model, m_hub.Model).GetModelSetupData();
            var core = setup.m_coreModuleSetupData;
            var tokens = $"{core.m_accessToken} {core.m_mainToken} {core.m_sessionId}";
            // Left out of the text below, where they are encrypted anew each time.
            core.m_accessToken = core.m_mainToken = core.m_sessionId = null;
            return tokens + JsonStaticProxy.SerializeObject(setup);
        }
    }

    [Fact]
    public void No_log_holds_what_lets_others_into_the_account()
    {
        var log = new Lines();
        LogService.AddLogger(log, true);
        var model = m_hub.Model;
        List<string?> secrets = ["PASSWORD-HASH", "NEW-HASH"];
        foreach (var token in (Observable<string?>[])[model.mainToken, model.accessToken, model.sessionId]) token.Subscribe(secrets.Add);

        m_hub.Await(() => m_profile.register.Execute(("eve@example.org", "PASSWORD-HASH")), Signal(m_profile.onRegistrationSuccess));
        secrets.Add(m_hub.LastMailedCode.ToString());
        m_hub.Await(() => m_profile.sendConfirmCodeCommand.Execute(m_hub.LastMailedCode.ToString()), m_profile.onRegistrationRewardClaimed.Select(_ => (object?)null));
        secrets.Add((string)m_hub.Await(() => m_profile.createAuthorizationCode.Execute(), m_profile.onCreateAuthorizationCodeSuccess.Select(c => (object?)c)).Value!);
        m_hub.Await(() => m_profile.sendRefreshPasswordCodeByEmail.Execute("eve@example.org"), Signal(m_profile.onSendRefreshPasswordCodeByEmailSuccess));
        secrets.Add(m_hub.LastMailedCode.ToString());
        m_hub.Await(() => m_profile.updatePasswordWithRefreshCodeByEmail.Execute(new("NEW-HASH", m_hub.LastMailedCode)), Signal(m_profile.onUpdatePasswordWithRefreshCodeByEmailSuccess));
        m_hub.Await(() => m_profile.logOut.Execute(), Signal(m_profile.onSwitchAccountSuccess));
        m_hub.Await(() => m_profile.getLoginData.Execute(("eve@example.org", "NEW-HASH")), Signal(m_profile.onLogInSuccess));
        m_hub.Await(() => m_profile.loginByLastLoginData.Execute(), Signal(m_profile.onSwitchAccountSuccess));
        LogService.RemoveAllLoggers();

        Assert.Contains("login-by-credentials", log.Text);
        Assert.InRange(secrets.Count, 12, 100);
        // Only whole words count: a short code may stand within a time or a size by chance.
        Assert.DoesNotContain(secrets, secret => !string.IsNullOrEmpty(secret) && System.Text.RegularExpressions.Regex.IsMatch(log.Text, $@"(?<![\w.]){secret}(?![\w.])"));
    }

    [Fact]
    public void A_link_into_another_account_costs_no_guest_his_own_unasked()
    {
        var (guest, own) = (m_profile.playerId.CurrentValue, m_hub.Model.mainToken.Value);
        m_hub.Await(() => m_profile.logOut.Execute(), Signal(m_profile.onSwitchAccountSuccess));
        var (other, link) = (m_profile.playerId.CurrentValue, m_hub.Model.mainToken.Value);

        // The guest starts the game by a link that somebody else has sent him.
        m_hub.Model.mainToken.Value = link;
        var login = new LoginHelper(m_hub.Model, m_hub.Queue, m_hub.Factory);
        login.KeepForLater(own);
        m_hub.WaitFor(login.Login());
        m_hub.WaitFor(login.GetPlayerInfo());
        Assert.Equal(guest, m_profile.playerId.CurrentValue);

        m_hub.Await(() => m_profile.getLinkedLoginData.Execute(), Signal(m_profile.onLinkedAccountFound));
        Assert.Equal(guest, m_profile.playerId.CurrentValue);
        m_hub.Await(() => m_profile.loginByLastLoginData.Execute(), Signal(m_profile.onSwitchAccountSuccess));
        Assert.Equal(other, m_profile.playerId.CurrentValue);
    }

    [Fact]
    public void A_forgotten_password_is_replaced_with_a_mailed_code()
    {
        Observable<object?>[] sent = [Signal(m_profile.onSendRefreshPasswordCodeByEmailSuccess), m_profile.onSendRefreshPasswordCodeByEmailError.Select(e => (object?)e)];
        Observable<object?>[] changed = [Signal(m_profile.onUpdatePasswordWithRefreshCodeByEmailSuccess), m_profile.onUpdatePasswordWithRefreshCodeByEmailError.Select(e => (object?)e)];
        Assert.Equal((1, (object?)"EMAIL_NOT_FOUND"), m_hub.Await(() => m_profile.sendRefreshPasswordCodeByEmail.Execute("ben@example.org"), sent));
        Assert.Null(m_profile.emailForPasswordChange.CurrentValue);
        Assert.Equal((1, (object?)"Cant update password, because saved email is null or empty"), Change(1));

        m_hub.Await(() => m_profile.register.Execute(("ben@example.org", "old")), Signal(m_profile.onRegistrationSuccess));
        Assert.Equal(0, m_hub.Await(() => m_profile.sendRefreshPasswordCodeByEmail.Execute("Ben@example.org"), sent).Signal);
        Assert.Equal((1, (object?)"WRONG_CODE"), Change(1));
        Assert.Equal("ben@example.org", m_profile.emailForPasswordChange.CurrentValue);
        Assert.Equal(0, Change(m_hub.LastMailedCode).Signal);
        Assert.Null(m_profile.emailForPasswordChange.CurrentValue);
        Assert.Equal(0, m_hub.Await(() => m_profile.getLoginData.Execute(("ben@example.org", "new")), Signal(m_profile.onLogInSuccess)).Signal);

        // A device that was signed in with the old password is signed out, and the player is told so at the next start.
        m_hub.WaitFor(new LoginHelper(m_hub.Model, m_hub.Queue, m_hub.Factory).Login());
        Assert.True(m_hub.Model.wasSignedOut);

        (int Signal, object? Value) Change(int code) => m_hub.Await(() => m_profile.updatePasswordWithRefreshCodeByEmail.Execute(new("new", code)), changed);
    }

    [Fact]
    public void Nobody_is_asked_to_sign_in_again_to_the_account_that_he_deleted()
    {
        m_hub.Await(() => m_profile.register.Execute(("dora@example.org", "word")), Signal(m_profile.onRegistrationSuccess));
        m_hub.Await(() => m_profile.deleteAccount.Execute(), Signal(m_profile.onAccountDeleteSuccess));
        // He ends the game before the new guest is there.
        m_hub.WaitFor(new LoginHelper(m_hub.Model, m_hub.Queue, m_hub.Factory).Login());
        Assert.False(m_hub.Model.wasSignedOut);
    }

    /// <summary>The queue of a server that refuses to hand out players for a while.</summary>
    private sealed class NoPlayers(ICommandHandler queue) : ICommandHandler
    {
        public int Refusals { get; set; }

        public bool IsAvailable() => queue.IsAvailable();

        public void HandleCommand(BaseMetaCommand _command, Action<BaseMetaCommand>? _callback)
        {
            if (_command is not GetPlayerCommand || Refusals == 0)
            {
                queue.HandleCommand(_command, _callback);
                return;
            }
            Refusals--;
            _command.errorMessage = "gone";
            _callback!(_command);
        }
    }

    private sealed class Lines : ILogger
    {
        public string Text { get; private set; } = "";

        public void Log(string message) => Text += message + "\n";

        public void LogWarning(string warning) => Log(warning);

        public void LogErrors(string error) => Log(error);
    }

    private static Observable<object?> Signal(Observable<Unit> signal) => signal.Select(_ => (object?)null);
}
