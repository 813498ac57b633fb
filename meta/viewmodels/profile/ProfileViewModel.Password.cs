/*
 * Replaces a forgotten password in two calls that share model.emailForPasswordChange.
 * SendPasswordCode stores the address there and asks for the mail; UpdatePassword reads it back
 * and sends it with the code and the new hash. The address is emptied when the first call fails,
 * when the second succeeds, or on clearEmailForPasswordChange, so a filled one tells that a change
 * is under way.
 */
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

// A forgotten password is replaced in two steps, with a mail between them; the address is kept even if the game is closed meanwhile.
public sealed partial class ProfileViewModel
{
    public ReadOnlyReactiveProperty<string?> emailForPasswordChange => model.emailForPasswordChange;

    public Command<string> sendRefreshPasswordCodeByEmail { get; } = new();

    /// <summary>
    /// Carries no address: that comes from the first step.
    /// </summary>
    public Command<UpdatePasswordWithRefreshCodeCommandData> updatePasswordWithRefreshCodeByEmail { get; } = new();

    /// <summary>
    /// Gives up the change; UpdatePassword then refuses until a new code is asked for.
    /// </summary>
    public Command clearEmailForPasswordChange { get; } = new();

    public Command onSendRefreshPasswordCodeByEmailSuccess { get; } = new();

    public Command<string?> onSendRefreshPasswordCodeByEmailError { get; } = new();

    public Command onUpdatePasswordWithRefreshCodeByEmailSuccess { get; } = new();

    /// <summary>
    /// Gets the server's error, or a message from UpdatePassword itself when no address is kept.
    /// </summary>
    public Command<string?> onUpdatePasswordWithRefreshCodeByEmailError { get; } = new();

    private void FollowPasswordIntents()
    {
        sendRefreshPasswordCodeByEmail.Subscribe(SendPasswordCode);
        updatePasswordWithRefreshCodeByEmail.Subscribe(UpdatePassword);
        clearEmailForPasswordChange.Subscribe(_ => model.emailForPasswordChange.Value = null);
    }

    private void SendPasswordCode(string email)
    {
        var address = email.ToLowerInvariant();
        // Stored before the call, so that the address isn't lost if the game closes before the
        // answer.
        model.emailForPasswordChange.Value = address;
        Send(m_commandFactory.CreateSendRefreshPasswordCodeByEmailCommand(address), _ => onSendRefreshPasswordCodeByEmailSuccess.Execute(),
            (_, error) =>
        {
            model.emailForPasswordChange.Value = null;
            onSendRefreshPasswordCodeByEmailError.Execute(error);
        });
    }

    private void UpdatePassword(UpdatePasswordWithRefreshCodeCommandData data)
    {
        // Null and empty are both refused, and nothing is sent.
        if (model.emailForPasswordChange.Value is not { Length: > 0 } email)
        {
            const string message = "Cant update password, because saved email is null or empty";
            LogError(message);
            onUpdatePasswordWithRefreshCodeByEmailError.Execute(message);
            return;
        }
        Send(m_commandFactory.CreateUpdatePasswordWithRefreshCodeByEmailCommand(email, data.m_passwordHash, data.m_code), _ =>
        {
            // Forgotten only on success: after a mistyped code the address stays, and the player
            // can try again without another mail.
            model.emailForPasswordChange.Value = null;
            onUpdatePasswordWithRefreshCodeByEmailSuccess.Execute();
        }, (_, error) => onUpdatePasswordWithRefreshCodeByEmailError.Execute(error));
    }
}

/// <param name="passwordHash">The salted digest; the password itself stays in the form.</param>
/// <param name="code">From the mail.</param>
public sealed class UpdatePasswordWithRefreshCodeCommandData(string passwordHash, int code)
{
    public string m_passwordHash = passwordHash;
    public int m_code = code;
}
