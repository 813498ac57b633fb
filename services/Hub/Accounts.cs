using System.Security.Cryptography;

namespace Quarry.Services.Hub;

/// <summary>Who a player is: a guest known by a token, or somebody with an e-mail address and a password.</summary>
public sealed class Accounts(HubStore store, Sessions sessions, Outbox outbox, HubConfigs configs)
{
    private const int CodeMinutes = 30;
    private const int AuthorizationMinutes = 5;

    public object? GetModel(HubCall call) => new { model = Describe(call.Player) };

    public object? SetLocale(HubCall call)
    {
        call.Player.Account.Locale = call.Read<Form>().Locale is { Length: > 0 and < 40 } locale ? locale : throw new Refusal("WRONG_LOCALE");
        NewPlayers.Translate(call);
        return GetModel(call);
    }

    public object? SetCredentials(HubCall call)
    {
        var (form, account) = (call.Read<Form>(), call.Player.Account);
        var email = ReadEmail(form);
        if (string.IsNullOrEmpty(form.Password)) throw new Refusal("WRONG_PASSWORD");
        if (account.EmailConfirmed) throw new Refusal("ALREADY_REGISTERED");
        if (store.FindByEmail(email) is { } other && other.Account.Id != account.Id) throw new Refusal("EMAIL_ALREADY_EXISTS");
        (account.Email, account.Password) = (email, Passwords.Hash(form.Password));
        account.ConfirmCode = SendCode(account, mail => mail.Confirm, call.Now);
        return GetModel(call);
    }

    public object? ResendCode(HubCall call)
    {
        var account = call.Player.Account;
        if (account.Email == null || account.EmailConfirmed) throw new Refusal("EMAIL_NOT_FOUND");
        account.ConfirmCode = SendCode(account, mail => mail.Confirm, call.Now);
        return null;
    }

    public object? ConfirmEmail(HubCall call)
    {
        var account = call.Player.Account;
        Check(call.Player, account.ConfirmCode, call.Read<Form>().Code, call.Now);
        // The answer to the first time got lost.
        if (account.EmailConfirmed) return GetModel(call);
        account.EmailConfirmed = true;
        call.Model.Flags.Common.RegStatus = RegistrationStatus.RewardAvailable;
        Thank(call);
        return GetModel(call);
    }

    public object? ClaimRegistration(HubCall call)
    {
        var flags = call.Model.Flags.Common;
        if (flags.RegStatus != RegistrationStatus.RewardAvailable) throw new Refusal("NO_REWARD");
        flags.RegStatus = RegistrationStatus.Registered;
        return new { rewardEntities = Rewards.Grant(call, call.Configs.Get<GameSettings>("gameSettings").GameRewards["registration"]) };
    }

    /// <summary>Opens another game with the same account, once and soon.</summary>
    public object? CreateCode(HubCall call) => new { code = store.CreateToken(call.Player, call.Now + AuthorizationMinutes * 60) };

    internal object? Login(SignIn call)
    {
        var (type, token) = HubCall.Parse<Ticket>(call.Body);
        var player = string.IsNullOrEmpty(token) ? null : store.FindByToken(token, call.Now);
        if (player == null) throw new Refusal(Refusal.NoAccount, RefusalStatus.Reinitialize);
        if (type == "mainToken") return Open(player, token!);
        store.Forget(token!);
        return Open(player, store.CreateToken(player));
    }

    internal object? LoginByPassword(SignIn call)
    {
        var form = call.Read<Form>();
        // Both take the same time, so that nobody can try out addresses.
        var player = store.FindByEmail(ReadEmail(form));
        if (!Passwords.IsRight(form.Password ?? "", player?.Account.Password)) throw new Refusal("WRONG_CREDENTIALS");
        return Open(player!, store.CreateToken(player!));
    }

    internal object? SendRestoreCode(SignIn call)
    {
        var player = store.FindByEmail(ReadEmail(call.Read<Form>())) ?? throw new Refusal("EMAIL_NOT_FOUND");
        player.Account.RestoreCode = SendCode(player.Account, mail => mail.Restore, call.Now);
        store.Save(player);
        return null;
    }

    internal object? RestorePassword(SignIn call)
    {
        var form = call.Read<Form>();
        var player = store.FindByEmail(ReadEmail(form)) ?? throw new Refusal("EMAIL_NOT_FOUND");
        if (string.IsNullOrEmpty(form.Password)) throw new Refusal("WRONG_PASSWORD");
        Check(player, player.Account.RestoreCode, form.Code, call.Now);
        player.Account.RestoreCode = null;
        player.Account.Password = Passwords.Hash(form.Password);
        store.Save(player);
        return null;
    }

    internal object Open(HubPlayer player, string mainToken) => new
    {
        mainToken,
        accessToken = sessions.Open(player.Model.PlayerId),
        player.Model.PlayerId,
        sessionId = Guid.NewGuid().ToString("N"),
        model = Describe(player),
    };

    private static object Describe(HubPlayer player) => new
    {
        player.Account.Id,
        player.Account.Email,
        player.Account.EmailConfirmed,
        passwordExists = player.Account.Password != null,
        player.Account.Locale,
        player.Account.Country,
    };

    /// <summary>Whoever brought the player here hears of it.</summary>
    private void Thank(HubCall call)
    {
        if (call.Player.Account.InvitedBy is not { } id || store.Find(id) is not { } friend) return;
        var settings = call.Configs.Get<Referral>("referralSettings");
        Inbox.Send(call.Player, settings.OnRegisterToReferalInboxTemplateMessageId, call.Now);
        Inbox.Send(friend, settings.OnRegisterToReferrerInboxTemplateMessageId, call.Now);
        store.Save(friend);
    }

    private MailedCode SendCode(Account account, Func<Mail, string> subject, long now)
    {
        var mails = configs.GetEconomy<Dictionary<string, Mail>>("mails");
        var mail = mails.GetValueOrDefault(account.Locale) ?? mails["English"];
        var code = new MailedCode { Code = RandomNumberGenerator.GetInt32(1000, 10000), ExpiresAt = now + CodeMinutes * 60 };
        outbox.SendToPlayer(account.Email!, subject(mail), string.Format(System.Globalization.CultureInfo.InvariantCulture, mail.Text, code.Code, CodeMinutes));
        return code;
    }

    private void Check(HubPlayer player, MailedCode? expected, int code, long now)
    {
        if (expected is { TriesLeft: > 0 } && expected.ExpiresAt > now && expected.Code == code) return;
        if (expected != null)
        {
            expected.TriesLeft--;
            // A refused call keeps nothing else.
            store.Save(player);
        }
        throw new Refusal("WRONG_CODE");
    }

    private static string ReadEmail(Form form) =>
        form.Email?.Trim().ToLowerInvariant() is { Length: < 255 } email && System.Net.Mail.MailAddress.TryCreate(email, out _) ? email : throw new Refusal("WRONG_EMAIL");

    private sealed record Ticket(string? Type, string? Token);

    private sealed record Form(string? Email, string? Password, int Code, string? Locale);

    internal sealed record Mail(string Confirm, string Restore, string Text);

    private sealed record GameSettings(Dictionary<string, string> GameRewards);

    private sealed record Referral(string OnRegisterToReferrerInboxTemplateMessageId, string OnRegisterToReferalInboxTemplateMessageId);
}
