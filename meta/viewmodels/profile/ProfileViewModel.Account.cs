/*
 * Moves the player from one account to another. A login or a link first leaves its answer in
 * m_lastLoginData, and loginByLastLoginData then starts SwitchAccount, which puts the new tokens
 * into the model and loads the player. LogOut takes the same road with a fresh guest from the
 * server, but without a question in between. While m_isSwitching is set, further switches and
 * log-outs are refused; if the player can't be loaded, an AccountSnapshot brings the former
 * account back.
 */
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

// Signing in, out and over to another account. Signing in only finds the account: the player is asked before it takes over.
public sealed partial class ProfileViewModel
{
    /// <summary>
    /// Tries in all, the first one included, with SWITCH_PAUSE seconds before each further one.
    /// </summary>
    private const int SWITCH_ATTEMPTS = 3;
    private const double SWITCH_PAUSE = 2;

    /// <summary>
    /// Set by SwitchAccount and kept through the pauses between tries, until FinishSwitch or the
    /// last failed try clears it.
    /// </summary>
    private bool m_isSwitching;
    /// <summary>
    /// The account that SwitchAccount will take over. LogOut and clearTempData empty it, so that an
    /// older find can't be opened by mistake.
    /// </summary>
    private CreateWithPlayerResponse? m_lastLoginData;
    /// <summary>
    /// Kept in lower case; Register writes it too.
    /// </summary>
    private string? m_lastEnteredEmail;
    /// <summary>
    /// Set by LogOut. With a value, FinishSwitch first switches the language and then reports
    /// success; with null it reports at once.
    /// </summary>
    private SystemLanguage? m_prevAccountLanguage;
    /// <summary>
    /// Held in a field so that the handler can end its own subscription.
    /// </summary>
    private IDisposable? m_switchLanguageDisposable;

    public ReadOnlyReactiveProperty<string?> accessToken => model.accessToken;

    public ReadOnlyReactiveProperty<WalletConnectedStatus> walletStatus => model.walletConnectedStatus;

    public IReadOnlyReactiveCollection<BuffModel> buffs => model.buffs;

    public Command logOut { get; } = new();

    /// <summary>
    /// Does nothing, and raises neither success nor error, when no login data is kept or a switch
    /// is already running.
    /// </summary>
    public Command loginByLastLoginData { get; } = new();

    public Command<(string email, string passwordHash)> getLoginData { get; } = new();

    /// <summary>Looks for the account to which a link leads.</summary>
    public Command getLinkedLoginData { get; } = new();

    /// <summary>
    /// The account to which a link leads was found. As after <see cref="onLogInSuccess"/>, it is opened only when the player
    /// agrees.
    /// </summary>
    public Command onLinkedAccountFound { get; } = new();

    /// <summary>The server no longer lets this device into its account: a guest goes on.</summary>
    public Command leaveLostAccount { get; } = new();

    public Command createAuthorizationCode { get; } = new();

    public Command deleteAccount { get; } = new();

    /// <summary>
    /// For a found account that isn't wanted: loginByLastLoginData then has nothing to open.
    /// </summary>
    public Command clearTempData { get; } = new();

    public Command noticeLoginScreenOpened { get; } = new();

    public Command onLogInSuccess { get; } = new();

    public Command<string?> onLogInError { get; } = new();

    /// <summary>
    /// Comes after a log-out too, because that is a switch to a new guest.
    /// </summary>
    public Command onSwitchAccountSuccess { get; } = new();

    /// <summary>
    /// Raised when no new guest could be had, or when the last try to load the player failed.
    /// </summary>
    public Command<string?> onSwitchAccountError { get; } = new();

    public Command<string> onCreateAuthorizationCodeSuccess { get; } = new();

    public Command onCreateAuthorizationCodeError { get; } = new();

    public Command onAccountDeleteSuccess { get; } = new();

    public Command onAccountDeleteError { get; } = new();

    private void FollowAccountIntents()
    {
        logOut.Subscribe(_ => LogOut());
        loginByLastLoginData.Subscribe(_ => SwitchAccount());
        getLoginData.Subscribe(login => GetLoginData(login.email, login.passwordHash));
        getLinkedLoginData.Subscribe(_ => GetLinkedLoginData().Forget());
        leaveLostAccount.Subscribe(_ =>
        {
            // Only an account with an e-mail address counts as signed out; a guest without one
            // gives false. The address is read before LogOut, because the switch that follows
            // clears the model.
            model.wasSignedOut = !string.IsNullOrEmpty(model.email.Value);
            LogOut();
        });
        createAuthorizationCode.Subscribe(_ => Send(
            m_commandFactory.CreateCreateAuthorizationCodeCommand(),
            command => onCreateAuthorizationCodeSuccess.Execute(command.response.code),
            (_, _) => onCreateAuthorizationCodeError.Execute()));
        deleteAccount.Subscribe(_ => Send(m_commandFactory.CreateDeleteAccountCommand(), _ =>
        {
            // Whoever deleted the account himself isn't asked later whether to sign in to it again.
            model.email.Value = null;
            onAccountDeleteSuccess.Execute();
        }, (command, _) =>
        {
            onAccountDeleteError.Execute();
            m_errorHandlingService.ShowErrorCommandPopup(command);
        }));
        clearTempData.Subscribe(_ => (m_lastEnteredEmail, m_lastLoginData) = (null, null));
        noticeLoginScreenOpened.Subscribe(_ => model.isLoginScreenViewed.Value = true);
    }

    /// <summary>
    /// Asks the server for a new guest and switches to him. The old tokens stay in the model until
    /// the guest has arrived, so a failed call leaves the player in his account.
    /// </summary>
    private void LogOut()
    {
        // Whoever has signed out already doesn't need a second new guest.
        if (m_isSwitching || model.blockingCommand.Value is CreateWithPlayerCommand) return;
        // An account found earlier must not be opened while the guest is on his way.
        m_lastLoginData = null;
        // Read now, since SwitchAccount clears the model before FinishSwitch needs the language.
        m_prevAccountLanguage = model.language.Value;
        OnProfileLoaded(model.profileAvatarId.Value, model.profileFrameId.Value);
        Send(m_commandFactory.CreateCreateWithPlayerCommand(null), command =>
        {
            m_lastEnteredEmail = null;
            m_lastLoginData = command.response;
            loginByLastLoginData.Execute();
        }, (command, error) =>
        {
            onSwitchAccountError.Execute(error);
            Report(command, "Can`t log out, because of error: ");
        });
    }

    private void GetLoginData(string email, string passwordHash)
    {
        // Lower case as in Register, so that a capital letter typed at sign-in still matches the
        // registered address.
        m_lastEnteredEmail = email.ToLowerInvariant();
        Send(m_commandFactory.CreateLoginByCredentialsCommand(m_lastEnteredEmail, passwordHash), command =>
        {
            KeepLoginData(command.response);
            onLogInSuccess.Execute();
        }, (_, error) => onLogInError.Execute(error));
    }

    /// <summary>Asks again at the next visit if nobody answers.</summary>
    private async Task GetLinkedLoginData()
    {
        // Without a link there is no need to wait. The token is read again after the wait, because
        // it may have been used up meanwhile.
        if (model.linkedMainToken == null) return;
        await m_commandHandler.WaitUntilAvailable();
        if (model.linkedMainToken is not { } token) return;
        Send(m_commandFactory.CreateLinkedAccountLoginCommand(token), command =>
        {
            // An answered link is done with, even if it leads to the account that is already open
            // and the player hears nothing.
            model.linkedMainToken = null;
            if (command.response.model?.id == model.accountId.Value) return;
            KeepLoginData(command.response);
            onLinkedAccountFound.Execute();
        }, (_, error) =>
        {
            // Only a deleted account settles the matter. After any other error, such as a lost
            // connection, the token stays for another try.
            var isGone = error == ErrorCodeConstants.DOCUMENT_WAS_DELETED;
            if (isGone) model.linkedMainToken = null;
            var outcome = isGone ? "The link leads to no account" : "Nobody can say now where the link leads";
            LogService.LogMessage(outcome, nameof(ProfileViewModel));
        });
    }

    /// <summary>
    /// Puts the login into the type that a new guest comes in, so that SwitchAccount handles both
    /// alike.
    /// </summary>
    private void KeepLoginData(LoginResponse login)
    {
        m_lastLoginData = new() { mainToken = login.mainToken, accessToken = login.accessToken, sessionId = login.sessionId, model = login.model };
        UpdatePreviousData();
    }

    private void SwitchAccount()
    {
        if (m_isSwitching || m_lastLoginData is not { } login) return;
        m_isSwitching = true;
        // Must be taken before ClearModelData, or PutBack would have nothing to restore.
        var left = new AccountSnapshot(model);
        model.ClearModelData();
        // CreateGetPlayerCommand takes no account, so the new tokens have to be in the model
        // before LoadPlayer sends it.
        model.ApplyTokens(login.accessToken, login.mainToken, login.sessionId);
        model.playerId.Value = login.playerId;
        LoadPlayer(login, left, SWITCH_ATTEMPTS);
    }

    /// <summary>
    /// The count includes this try: it runs with 3, then 2, then 1, and a failure at 1 gives up.
    /// </summary>
    private void LoadPlayer(CreateWithPlayerResponse login, AccountSnapshot left, int attempts) =>
        Send(m_commandFactory.CreateGetPlayerCommand(), _ => FinishSwitch(login), (command, error) =>
        {
            if (attempts > 1)
            {
                LoadPlayerLater(login, left, attempts - 1).Forget();
                return;
            }
            // The switch failed, so the player goes back to the account that he had.
            left.PutBack();
            // Cleared after the model is restored and before the event, so that a listener may
            // start a new switch at once.
            m_isSwitching = false;
            onSwitchAccountError.Execute(error);
            Report(command, "Can`t get player, because of error: ");
        });

    private async Task LoadPlayerLater(CreateWithPlayerResponse login, AccountSnapshot left, int attempts)
    {
        await Wait.RealSeconds(SWITCH_PAUSE);
        // Another command may have started during the pause.
        await m_commandHandler.WaitUntilAvailable();
        LoadPlayer(login, left, attempts);
    }

    private void FinishSwitch(CreateWithPlayerResponse login)
    {
        m_isSwitching = false;
        if (login.model != null) model.ApplyAccountInfo(login.model);
        UpdatePreviousData();
        if (m_prevAccountLanguage is not { } language)
        {
            onSwitchAccountSuccess.Execute();
            return;
        }
        // The guest speaks the language of whoever left, and is ready only then.
        m_switchLanguageDisposable = m_localizationService.onLanguageSwitched.Subscribe(_ =>
        {
            // Ends after the first change of language; otherwise each later change in the settings
            // would report a switched account again.
            m_switchLanguageDisposable?.Dispose();
            m_prevAccountLanguage = null;
            onSwitchAccountSuccess.Execute();
        });
        // Executed only after the subscription stands, or a switch that ends at once would go
        // unheard and success would not be reported.
        m_localizationService.switchLanguage.Execute(language);
    }
}
