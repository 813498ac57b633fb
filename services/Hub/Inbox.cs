namespace Quarry.Services.Hub;

/// <summary>Messages to the player. Some hold a reward, which nobody can throw away unclaimed.</summary>
internal static class Inbox
{
    private const int PageSize = 20;

    /// <summary>One page of messages. An empty page tells the client that there are no more.</summary>
    public static object? Get(HubCall call)
    {
        var page = Math.Max(0, call.Read<Selection>().Page);
        var sorted = call.Player.Messages.OrderBy(m => m.IsViewed).ThenBy(m => m.CreatedAt);
        return new { messages = sorted.Skip(page * PageSize).Take(PageSize).Select(m => Write(call, m)) };
    }

    public static object? View(HubCall call)
    {
        var message = Find(call);
        message.IsViewed = true;
        return new { message = Write(call, message) };
    }

    public static object? Claim(HubCall call)
    {
        var message = Find(call);
        return new { rewardEntities = Pay(call, message), message = Write(call, message) };
    }

    public static object? ClaimAll(HubCall call) =>
        new { rewardEntities = Rewards.Merge(call.Player.Messages.SelectMany(m => Pay(call, m)).ToList()) };

    public static object? Delete(HubCall call)
    {
        var message = Find(call);
        if (IsOwed(call, message)) throw new Refusal("REWARD_NOT_CLAIMED");
        call.Player.Messages.Remove(message);
        return null;
    }

    public static object? Clean(HubCall call)
    {
        call.Player.Messages.RemoveAll(m => m.IsViewed && !IsOwed(call, m));
        return null;
    }

    /// <param name="template">One of the "inboxMessageTemplates".</param>
    public static void Send(HubPlayer player, string template, long now) =>
        player.Messages.Add(new Message { Id = Guid.NewGuid().ToString("N"), CId = template, CreatedAt = now });

    /// <summary>
    /// Tells the player of tickets that he has been given. Nothing if there were none. Whoever reads no letters for a week finds one with
    /// the sum, not seven alike.
    /// </summary>
    public static void Tell(HubCall call, string template, int tickets)
    {
        if (tickets <= 0) return;
        var unread = call.Player.Messages.Find(m => m.CId == template && !m.IsViewed);
        if (unread != null) call.Player.Messages.Remove(unread);
        Send(call.Player, template, call.Now);
        call.Player.Messages[^1].Tickets = tickets + (unread?.Tickets ?? 0);
    }

    public static void CatchUp(HubCall call) => call.Model.Inbox.UnreadCount = call.Player.Messages.Count(m => !m.IsViewed);

    public static Letter ReadLetter(HubConfigs configs, string template, string language)
    {
        var texts = configs.GetEconomy<Dictionary<string, Dictionary<string, Letter>>>("letters")[template];
        return texts.GetValueOrDefault(language) ?? texts["English"];
    }

    /// <summary>A message as clients see it, in the language that the player has chosen now.</summary>
    private static object Write(HubCall call, Message message)
    {
        var letter = ReadLetter(call.Configs, message.CId, call.Player.Account.Locale);
        return new
        {
            message.Id,
            message.CId,
            FindTemplate(call, message)?.Type,
            message.IsViewed,
            message.IsClaimed,
            content = letter with { Text = letter.Text.Replace("{0}", $"{message.Tickets}", StringComparison.Ordinal) },
            message.CreatedAt,
        };
    }

    private static List<RewardEntity> Pay(HubCall call, Message message)
    {
        if (!IsOwed(call, message)) return [];
        message.IsClaimed = message.IsViewed = true;
        return Rewards.Grant(call, FindReward(call, message)!);
    }

    private static bool IsOwed(HubCall call, Message message) => !message.IsClaimed && FindReward(call, message) != null;

    private static string? FindReward(HubCall call, Message message) =>
        FindTemplate(call, message)?.RewardId is { Length: > 0 } reward ? reward : null;

    private static Template? FindTemplate(HubCall call, Message message) =>
        call.Configs.Get<List<Template>>("inboxMessageTemplates").Find(t => t.Id == message.CId);

    private static Message Find(HubCall call)
    {
        var id = call.Read<Selection>().MessageId;
        return call.Player.Messages.Find(m => m.Id == id) ?? throw new Refusal("UNKNOWN_MESSAGE");
    }

    private sealed record Selection(string? MessageId, int Page);

    private sealed record Template(string Id, string Type, string? RewardId);

    public sealed record Letter(string Title, string Description, string Text);
}

public sealed class Message
{
    public string Id { get; set; } = "";

    /// <summary>The template.</summary>
    public string CId { get; set; } = "";

    public bool IsViewed { get; set; }

    public bool IsClaimed { get; set; }

    public long CreatedAt { get; set; }

    /// <summary>Of how many tickets it tells, where its text has a place for them.</summary>
    public int Tickets { get; set; }
}
