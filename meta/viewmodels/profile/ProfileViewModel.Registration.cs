/*
 * Ties an e-mail address to the account, confirms it by a code and collects the gift. Register and
 * ConfirmEmail write the server's answer into the model before they tell their listeners. Neither
 * asks for the gift: the subscription in FollowRegistrationIntents watches the registration status
 * and the hub, and starts ClaimRegistrationReward when a reward is available while the hub is
 * open.
 */
using System.Globalization;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

// A guest's account gets an e-mail address; a code from there confirms it and brings a gift.
public sealed partial class ProfileViewModel
{
    public ReadOnlyReactiveProperty<string?> email => model.email;

    public ReadOnlyReactiveProperty<bool> emailConfirmed => model.emailConfirmed;

    public ReadOnlyReactiveProperty<RegistrationStatus> registrationStatus => model.registrationStatus;

    public Command<(string email, string passwordHash)> register { get; } = new();

    /// <summary>Takes the code as it was typed.</summary>
    public Command<string> sendConfirmCodeCommand { get; } = new();

    public Command requestNewConfirmCodeCommand { get; } = new();

    public Command onRegistrationSuccess { get; } = new();

    public Command<string?> onRegistrationError { get; } = new();

    public Command onConfirmCodeSendSuccess { get; } = new();

    /// <summary>
    /// Gets WRONG_CODE without any call to the server when the typed text isn't a number.
    /// </summary>
    public Command<string?> onConfirmCodeSendError { get; } = new();

    public Command onNewCodeRequestSuccess { get; } = new();

    /// <summary>
    /// Carries no error, because the error popup is shown along with it.
    /// </summary>
    public Command onNewCodeRequestError { get; } = new();

    public Command<List<RewardEntity>> onRegistrationRewardClaimed { get; } = new();

    private void FollowRegistrationIntents(IMetaOpeningService metaOpeningService)
    {
        // Claimed whenever the hub opens with a reward to give: after the code was accepted, the answer may have got lost or the game
        // been closed.
        registrationStatus.CombineLatest(metaOpeningService.isMetaOpened, (status, isOpened) => isOpened
            && status == RegistrationStatus.REWARD_AVAILABLE)
            .DistinctUntilChanged().Where(isReady => isReady).Subscribe(_ => ClaimRegistrationReward().Forget());
        register.Subscribe(account => Register(account.email, account.passwordHash));
        sendConfirmCodeCommand.Subscribe(ConfirmEmail);
        requestNewConfirmCodeCommand.Subscribe(_ => Send(m_commandFactory.CreateResendConfirmCodeCommand(),
            _ => onNewCodeRequestSuccess.Execute(), (command, error) =>
        {
            // Without a command there is nothing worth logging, yet the listeners and the player
            // are still told; ShowErrorCommandPopup turns null into UNKNOWN.
            if (command != null) LogError("Can`t request new confirm code because of error " + error);
            onNewCodeRequestError.Execute();
            m_errorHandlingService.ShowErrorCommandPopup(command);
        }));
    }

    private void Register(string email, string passwordHash)
    {
        m_lastEnteredEmail = email.ToLowerInvariant();
        Send(m_commandFactory.CreateRegisterAVAccountCommand(m_lastEnteredEmail, passwordHash), command =>
        {
            // Applied before the event, so that whoever listens already reads the new account info
            // from the model.
            model.ApplyAccountInfo(command.response.model);
            // The field may be null by now, if clearTempData ran while the call was under way.
            m_analyticsService.MetaRegistrationEvent(m_lastEnteredEmail ?? "");
            onRegistrationSuccess.Execute();
        }, (_, error) => onRegistrationError.Execute(error));
    }

    private void ConfirmEmail(string typed)
    {
        // NumberStyles.None lets only digits through: "0042" gives 42, while " 42", "+42", "-42",
        // an empty text and a number too large for an int all fail.
        if (!int.TryParse(typed, NumberStyles.None, CultureInfo.InvariantCulture, out var code))
        {
            onConfirmCodeSendError.Execute(ErrorCodeConstants.WRONG_CODE);
            return;
        }
        Send(m_commandFactory.CreateConfirmEmailCommand(code), command =>
        {
            model.ApplyAccountInfo(command.response.model);
            // The player is loaded again before success is reported, so listeners don't act on old
            // data. The answer itself isn't looked at, since the code has been accepted by then.
            m_commandHandler.HandleCommand(m_commandFactory.CreateGetPlayerCommand(), _ => onConfirmCodeSendSuccess.Execute());
        }, (command, error) =>
        {
            if (command != null) LogError("Can`t confirm email because of error " + error);
            onConfirmCodeSendError.Execute(error);
        });
    }

    private async Task ClaimRegistrationReward()
    {
        // The status can change inside the answer to ConfirmEmail, which goes on to send a command
        // of its own, so the claim waits for its turn.
        await m_commandHandler.WaitUntilAvailable();
        // The reward may have been taken during the wait.
        if (registrationStatus.CurrentValue != RegistrationStatus.REWARD_AVAILABLE) return;
        // A failed claim is only reported. The next try comes when the condition turns true anew,
        // for example when the hub is closed and opened again.
        Send(m_commandFactory.CreateClaimRegistrationRewardCommand(), command =>
        {
            m_analyticsService.ResourceAdded(command.response.rewardEntities, "registration", "registration");
            onRegistrationRewardClaimed.Execute(command.response.rewardEntities);
        }, (command, _) => Report(command, "Can`t claim registration reward because of error "));
    }
}
