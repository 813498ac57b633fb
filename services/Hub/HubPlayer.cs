namespace Quarry.Services.Hub;

/// <summary>A player with the account and with what only the server remembers. Kept as one text.</summary>
public sealed class HubPlayer
{
    public PlayerModel Model { get; set; } = new();

    public Account Account { get; set; } = new();

    public List<Message> Messages { get; set; } = [];

    /// <summary>The latest advertisements that were paid for.</summary>
    public List<string> WatchedAds { get; set; } = [];

    public ClickBatch LastClicks { get; set; } = new(0, 0);

    /// <summary>The event whose currency and quests the player has now.</summary>
    public string? EventRun { get; set; }

    /// <summary>In this run of the event.</summary>
    public Dictionary<string, int> CodesWon { get; set; } = [];

    /// <summary>Tells a request that is sent again from a new one.</summary>
    public string? LastRequest { get; set; }

    public string? LastReply { get; set; }
}

/// <param name="Total">Before the batch.</param>
public sealed record ClickBatch(int Total, int Clicks);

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

    /// <summary>Whoever invited the player.</summary>
    public string? InvitedBy { get; set; }
}

public sealed class MailedCode
{
    public int Code { get; set; }

    public long ExpiresAt { get; set; }

    public int TriesLeft { get; set; } = 5;
}
