namespace Quarry.Services.Hub;

/// <summary>A player with the account and with what only the server remembers. Kept as one text.</summary>
public sealed class HubPlayer
{
    public PlayerModel Model { get; set; } = new();

    public Account Account { get; set; } = new();

    public List<Message> Messages { get; set; } = [];

    /// <summary>The latest advertisements that were paid for.</summary>
    public List<string> WatchedAds { get; set; } = [];

    /// <summary>When the last of them was paid for, in Unix seconds.</summary>
    public long LastAdAt { get; set; }

    public ClickBatch LastClicks { get; set; } = new(0, 0);

    /// <summary>The runs of events whose currencies and quests the player has now.</summary>
    public string? EventRun { get; set; }

    /// <summary>What the player had in the latest runs that are over.</summary>
    public List<LeftRun> LeftRuns { get; set; } = [];

    /// <summary>Unix seconds, to the minute.</summary>
    public long LastSeen { get; set; }

    /// <summary>How many of each promo code the player has won in the current runs.</summary>
    public Dictionary<string, int> CodesWon { get; set; } = [];

    /// <summary>What the generator has made but not paid yet, since it pays in whole pieces.</summary>
    public Dictionary<string, decimal> IncomeLeft { get; set; } = [];

    /// <summary>How many of the letters of every day the player has got.</summary>
    public int LettersSent { get; set; }

    /// <summary>On how many days the player has got new daily quests.</summary>
    public int QuestDays { get; set; }

    /// <summary>Goals of quests that the player has reached in the hub at least once, by which lessons know that they are over.</summary>
    public HashSet<string> Done { get; set; } = [];

    /// <summary>What the player has bought on the market's page since the last call.</summary>
    public List<string> Orders { get; set; } = [];

    /// <summary>Games that the player has installed from their pages.</summary>
    public List<string> Installs { get; set; } = [];

    /// <summary>How many of the player's invited friends have registered.</summary>
    public int FriendsBrought { get; set; }

    /// <summary>
    /// The hash of the last request, by which a repeated one is recognised. Its text may hold a password, so that isn't kept.
    /// </summary>
    public string? LastRequest { get; set; }

    public string? LastReply { get; set; }
}

public sealed record LeftRun(string Run, int Tokens, Dictionary<string, int> CodesWon, Dictionary<string, QuestModel> Quests);

/// <param name="Total">The player's taps before this batch.</param>
/// <param name="DoneAt">The earliest moment, in Unix seconds, at which fingers could have made all taps so far.</param>
public sealed record ClickBatch(int Total, int Clicks, double DoneAt = 0);

public sealed class Account
{
    public string Id { get; set; } = "";

    public string? Email { get; set; }

    public bool EmailConfirmed { get; set; }

    public string? Password { get; set; }

    public string Locale { get; set; } = "English";

    public string Country { get; set; } = "";

    public MailedCode? ConfirmCode { get; set; }

    public MailedCode? RestoreCode { get; set; }

    /// <summary>When wrong codes came. They count by account: a new mail brings no new tries.</summary>
    public List<long> WrongCodes { get; set; } = [];

    public List<long> WrongPasswords { get; set; } = [];

    /// <summary>The id of the player who invited this one.</summary>
    public string? InvitedBy { get; set; }
}

public sealed class MailedCode
{
    public int Code { get; set; }

    /// <summary>The address that it was mailed to.</summary>
    public string Address { get; set; } = "";

    public long ExpiresAt { get; set; }
}
