using System.Security.Cryptography;

namespace Quarry.Services.Hub;

/// <summary>Who a player is: a guest known by a token, or somebody with an e-mail address and a password.</summary>
public sealed class Accounts(HubStore store, Sessions sessions, Outbox outbox, HubConfigs configs)
{
    private const int CodeMinutes = 30;
    private const int FriendsPaidFor = 10;
    private const int MailsAnHour = 20;
    private const int CodesADay = 5;
    private const int CodesADayByCaller = 100;
    private const int PasswordsAMinute = 10;

    /// <summary>
    /// When the last mail went to each address. Entries are kept for a minute, in which the address gets no other mail.
    /// </summary>
    private readonly Dictionary<string, long> m_mailed = [];

    /// <summary>Mails by caller: one mailbox may have many addresses.</summary>
    private readonly Counter m_mails = new(3600);

    private readonly Tries m_codeTries = new(CodesADay, CodesADayByCaller, 24 * 3600);
    private readonly Tries m_passwordTries = new(PasswordsAMinute, 2 * PasswordsAMinute, 60);

    /// <summary>
    /// The hash of the password in a call; null for calls without a password. Hashing is slow on purpose. It happens before
    /// the call takes its turn, so that no other call waits for it.
    /// </summary>
    internal string? HashPassword(string method, JsonObject body)
    {
        var isLogin = method == "account/login-by-credentials";
        if (!isLogin && method is not ("account/set-credentials" or "account/update-password-with-refresh-code-by-email")) return null;
        var form = HubCall.Parse<Form>(body["data"]);
        // An unknown address takes as long as a known one, so that nobody can try out addresses.
        return Passwords.Hash(form.Password ?? "", isLogin ? store.FindByEmail(ReadEmail(form))?.Account.Password : null);
    }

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
        if (store.FindByEmail(email) is { Account.EmailConfirmed: true }) throw new Refusal("EMAIL_ALREADY_EXISTS");
        (account.Email, account.Password) = (email, call.PasswordHash);
        account.ConfirmCode = SendCode(account, mail => mail.Confirm, call.Visitor, call.Now);
        return GetModel(call);
    }

    public object? ResendCode(HubCall call)
    {
        var account = call.Player.Account;
        if (account.Email == null || account.EmailConfirmed) throw new Refusal("EMAIL_NOT_FOUND");
        account.ConfirmCode = SendCode(account, mail => mail.Confirm, call.Visitor, call.Now);
        return null;
    }

    public object? ConfirmEmail(HubCall call)
    {
        var account = call.Player.Account;
        Check(call.Player, account.ConfirmCode, call.Read<Form>().Code, call.Visitor, call.Now);
        // The code was accepted before, but the answer got lost and the client asks again.
        if (account.EmailConfirmed) return GetModel(call);
        TakeAddress(account);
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

    /// <summary>A code that signs the player in to another of our games. It works once, and only for some minutes.</summary>
    public object? CreateCode(HubCall call) => new { code = store.CreateCode(call.Player, call.Now) };

    internal object? Login(SignIn call)
    {
        var (type, token) = HubCall.Parse<Ticket>(call.Body);
        var isMain = type == "mainToken";
        var player = string.IsNullOrEmpty(token) ? null : isMain ? store.FindByToken(token) : store.FindByCode(token, call.Now);
        if (player == null) throw new Refusal(Refusal.NoAccount, RefusalStatus.Reinitialize);
        if (isMain) return Open(player, token!);
        store.Forget(token!);
        return Open(player, store.CreateToken(player));
    }

    internal object? LoginByPassword(SignIn call)
    {
        var player = store.FindByEmail(ReadEmail(call.Read<Form>())) ?? throw new Refusal("WRONG_CREDENTIALS");
        var isRight = Passwords.AreSame(player.Account.Password, call.PasswordHash);
        Check(player, isRight, player.Account.WrongPasswords, m_passwordTries, call.Visitor, call.Now, "WRONG_CREDENTIALS");
        return Open(player, store.CreateToken(player));
    }

    internal object? SendRestoreCode(SignIn call)
    {
        var player = store.FindByEmail(ReadEmail(call.Read<Form>())) ?? throw new Refusal("EMAIL_NOT_FOUND");
        player.Account.RestoreCode = SendCode(player.Account, mail => mail.Restore, call.Visitor, call.Now);
        store.Save(player);
        return null;
    }

    internal object? RestorePassword(SignIn call)
    {
        var form = call.Read<Form>();
        var player = store.FindByEmail(ReadEmail(form)) ?? throw new Refusal("EMAIL_NOT_FOUND");
        if (string.IsNullOrEmpty(form.Password)) throw new Refusal("WRONG_PASSWORD");
        Check(player, player.Account.RestoreCode, form.Code, call.Visitor, call.Now);
        player.Account.RestoreCode = null;
        player.Account.Password = call.PasswordHash;
        store.SaveNewPassword(player);
        sessions.Close(player.Model.PlayerId);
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

    /// <summary>
    /// Somebody else may have given the same address. He loses it only now, since only the code shows whose it is.
    /// </summary>
    private void TakeAddress(Account account)
    {
        if (store.FindByEmail(account.Email!) is not { } other || other.Account.Id == account.Id) return;
        if (other.Account.EmailConfirmed) throw new Refusal("EMAIL_ALREADY_EXISTS");
        (other.Account.Email, other.Account.Password, other.Account.ConfirmCode, other.Account.RestoreCode) = (null, null, null, null);
        store.Save(other);
    }

    /// <summary>Sends letters with rewards to the new player and to the friend who invited him.</summary>
    private void Thank(HubCall call)
    {
        if (call.Player.Account.InvitedBy is not { } id || store.Find(id) is not { } friend) return;
        var settings = call.Configs.Get<Referral>("referralSettings");
        Inbox.Send(call.Player, settings.OnRegisterToReferalInboxTemplateMessageId, call.Now);
        // Players could invent friends with invented addresses, so only the first few are paid for.
        if (friend.FriendsBrought++ >= FriendsPaidFor) return;
        Inbox.Send(friend, settings.OnRegisterToReferrerInboxTemplateMessageId, call.Now);
        store.Save(friend);
    }

    /// <summary>
    /// At most one mail a minute goes to an address. Whoever asks sooner uses the code in the last one, whatever it was sent for, and is
    /// shown it again: he may have put that mail away.
    /// </summary>
    private MailedCode SendCode(Account account, Func<Mail, string> subject, string visitor, long now)
    {
        var address = account.Email!;
        foreach (var old in m_mailed.Where(m => m.Value <= now - 60).ToList()) m_mailed.Remove(old.Key);
        var isTooSoon = m_mailed.ContainsKey(address) || m_mails.Get(visitor, now) >= MailsAnHour;
        var code = isTooSoon ? FindCode(account, now) ?? throw new Refusal(Refusal.TooManyTries)
            : new MailedCode { Code = RandomNumberGenerator.GetInt32(1000, 10000), Address = address, ExpiresAt = now + CodeMinutes * 60 };
        var mails = configs.GetEconomy<Dictionary<string, Mail>>("mails");
        var mail = mails.GetValueOrDefault(account.Locale) ?? mails["English"];
        var text = string.Format(System.Globalization.CultureInfo.InvariantCulture, mail.Text, code.Code, (code.ExpiresAt - now + 59) / 60);
        if (isTooSoon)
        {
            outbox.ShowAgain(subject(mail), text);
        }
        else
        {
            m_mailed[address] = now;
            m_mails.Add(visitor, now);
            outbox.Send(address, subject(mail), text);
        }
        return code;
    }

    private static MailedCode? FindCode(Account account, long now)
    {
        MailedCode?[] codes = [account.ConfirmCode, account.RestoreCode];
        return codes.Where(c => c?.Address == account.Email && c?.ExpiresAt > now).MaxBy(c => c!.ExpiresAt);
    }

    private void Check(HubPlayer player, MailedCode? expected, int code, string visitor, long now)
    {
        if (expected == null) throw new Refusal("WRONG_CODE");
        var isRight = expected.ExpiresAt > now && expected.Code == code;
        Check(player, isRight, player.Account.WrongCodes, m_codeTries, visitor, now, "WRONG_CODE");
        // The player has read this mail, so the next one to his address needn't wait for the minute to end.
        m_mailed.Remove(expected.Address);
    }

    /// <param name="failures">When wrong codes or passwords came. After too many of them, even the right one is refused for a while.</param>
    private void Check(HubPlayer player, bool isRight, List<long> failures, Tries tries, string visitor, long now, string error)
    {
        if (!tries.AreLeft(player.Account.Id, failures, visitor, now)) throw new Refusal(Refusal.TooManyTries);
        if (isRight) return;
        tries.Count(player.Account.Id, failures, visitor, now);
        // Saved here, since changes of refused calls aren't saved otherwise.
        store.Save(player);
        throw new Refusal(error);
    }

    private static string ReadEmail(Form form) =>
        form.Email?.Trim().ToLowerInvariant() is { Length: < 255 } email && System.Net.Mail.MailAddress.TryCreate(email, out var address)
            && address.Address == email
            ? email
            : throw new Refusal("WRONG_EMAIL");

    private sealed record Ticket(string? Type, string? Token);

    private sealed record Form(string? Email, string? Password, int Code, string? Locale);

    internal sealed record Mail(string Confirm, string Restore, string Text);

    private sealed record GameSettings(Dictionary<string, string> GameRewards);

    private sealed record Referral(string OnRegisterToReferrerInboxTemplateMessageId, string OnRegisterToReferalInboxTemplateMessageId);
}
