using System.Text.Json.Nodes;

namespace Quarry.Services.Tests;

/// <summary>Players who come back.</summary>
public sealed class HubDaysTests : IDisposable
{
    private readonly HubClient m_client = new();

    public void Dispose() => m_client.Dispose();

    [Fact]
    public void Whoever_collects_often_gets_as_much_as_whoever_waits()
    {
        using var patient = new HubClient();
        for (var i = 0; i < 12; i++)
        {
            m_client.Clock.Now += TimeSpan.FromMinutes(20);
            m_client.Claim("meta/rg-claim-reward");
        }
        patient.Clock.Now += TimeSpan.FromHours(4);
        patient.Claim("meta/rg-claim-reward");
        Assert.Equal(28, patient.Currency("tickets"));
        Assert.Equal(28, m_client.Currency("tickets"));
    }

    [Fact]
    public void Hours_bought_bring_about_the_tickets_that_they_cost_and_more_besides()
    {
        var before = m_client.Currency("tickets");
        Assert.Contains("experience", m_client.Claim("meta/rg-claim-fast-rewards"));
        Assert.InRange(m_client.Currency("tickets") - before, -1, 0);
    }

    [Fact]
    public void Each_day_on_which_the_player_looks_in_brings_one_letter()
    {
        m_client.Clock.Now += TimeSpan.FromDays(1);
        m_client.Call("meta/get-updates");
        m_client.Clock.Now += TimeSpan.FromDays(3);
        m_client.Call("meta/get-updates");
        m_client.Call("meta/get-updates");
        var titles = m_client.Call("meta/im-get-messages", new { page = 0 })["data"]!["messages"]!.AsArray().Select(m => (string?)m!["content"]!["title"]);
        Assert.Equal(["A start", "Welcome to the valley", "Morning", "Two hands, one vice"], titles);
    }

    [Fact]
    public void Whoever_plays_past_midnight_gets_the_new_quests_with_the_next_kill()
    {
        string[] Quests() => [.. m_client.Player["dailyQuests"]!["map"]!.AsObject().Select(q => q.Key)];
        m_client.Call("meta/get-updates");
        var yesterday = Quests();
        m_client.Clock.Now += TimeSpan.FromDays(1);
        var answer = m_client.Call("meta/update-daily-quest-progress", new { questId = "daily_trips", op = "set", value = 3f });
        Assert.Null(answer["error"]);
        Assert.Contains("daily_trips", yesterday);
        Assert.Contains("daily_haul", Quests());
    }

    [Fact]
    public void All_marks_that_the_day_has_reached_pay_at_once()
    {
        foreach (var (quest, value) in new[] { ("daily_trips", 2), ("daily_kills", 25), ("daily_resources", 60) })
        {
            m_client.Call("meta/update-daily-quest-progress", new { questId = quest, op = "set", value });
            m_client.Claim("meta/claim-daily-quest-reward", new { questId = quest });
        }
        Assert.Equal("tickets 13, experience 15", m_client.Claim("meta/claim-daily-quests-experience-reward"));
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-daily-quests-experience-reward"));
    }

    [Fact]
    public void An_event_keeps_its_tokens_while_others_come_and_go()
    {
        var folder = Directory.CreateTempSubdirectory("hub").FullName;
        foreach (var file in Directory.EnumerateFiles(Meta.Tests.HubFiles.Folder, "*.json", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(Meta.Tests.HubFiles.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        var list = Path.Combine(folder, "Configs", "gameEvents2.json");
        var events = JsonNode.Parse(File.ReadAllText(list))!.AsArray();
        var daily = events[0]!.DeepClone();
        (daily["id"], daily["runDays"], daily["currency"], daily["promoCodesPools"]) = ("market_day", 1, "marketTokens", new JsonArray());
        events.Add(daily);
        File.WriteAllText(list, events.ToJsonString());

        using (var client = new HubClient(hubPath: folder))
        {
            client.Call("meta/update-quest-progress", new { questId = "convoy_search", op = "set", value = 80 });
            Assert.Equal("convoyTokens 6", client.Claim("meta/claim-quest-reward", new { questId = "convoy_search" }));
            client.Clock.Now += TimeSpan.FromDays(1);
            client.Call("meta/get-updates");
            Assert.Equal(6, client.Currency("convoyTokens"));
            Assert.Equal("NO_REWARD", client.Claim("meta/claim-quest-reward", new { questId = "convoy_search" }));
            // The event's own next run begins with no tokens.
            client.Clock.Now += TimeSpan.FromDays(14);
            client.Call("meta/get-updates");
            Assert.Equal(0, client.Currency("convoyTokens"));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_clock_that_ran_ahead_for_a_while_costs_nothing()
    {
        m_client.Call("meta/update-quest-progress", new { questId = "convoy_search", op = "set", value = 80 });
        Assert.Equal("convoyTokens 6", m_client.Claim("meta/claim-quest-reward", new { questId = "convoy_search" }));
        m_client.Clock.Now += TimeSpan.FromDays(365);
        m_client.Call("meta/get-updates");
        Assert.Equal(0, m_client.Currency("convoyTokens"));

        m_client.Clock.Now -= TimeSpan.FromDays(365);
        m_client.Call("meta/get-updates");
        Assert.Equal(6, m_client.Currency("convoyTokens"));
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-quest-reward", new { questId = "convoy_search" }));
        var wait = (long)m_client.Player["dailyQuests"]!["resetTime"]! - m_client.Clock.GetUtcNow().ToUnixTimeSeconds();
        Assert.InRange(wait, 0, 24 * 60 * 60);
    }

    [Fact]
    public void What_nobody_collected_comes_by_letter()
    {
        m_client.Call("meta/update-daily-quest-progress", new { questId = "daily_trips", op = "set", value = 2 });
        m_client.Call("meta/update-quest-progress", new { questId = "convoy_search", op = "set", value = 80 });
        var tickets = m_client.Currency("tickets");
        m_client.Clock.Now += TimeSpan.FromDays(1);
        m_client.Call("meta/get-updates");
        Assert.Contains("The tickets are in your pocket now: 15.", Letters());
        Assert.Equal(tickets + 15, m_client.Currency("tickets"));

        m_client.Clock.Now += TimeSpan.FromDays(14);
        m_client.Call("meta/get-updates");
        Assert.Contains("Tickets for you: 3.", Letters());
        Assert.Equal((tickets + 18, 0), (m_client.Currency("tickets"), m_client.Currency("convoyTokens")));

        string Letters() => string.Join(' ', LetterTexts());
    }

    [Fact]
    public void Whoever_reads_no_letters_finds_one_with_the_sum_of_what_he_forgot()
    {
        var tickets = m_client.Currency("tickets");
        foreach (var (quest, value) in new[] { ("daily_trips", 2), ("daily_haul", 120) })
        {
            m_client.Call("meta/update-daily-quest-progress", new { questId = quest, op = "set", value });
            m_client.Clock.Now += TimeSpan.FromDays(1);
            m_client.Call("meta/get-updates");
        }
        var paid = m_client.Currency("tickets") - tickets;
        Assert.True(paid > 15);
        Assert.EndsWith($"now: {paid}.", Assert.Single(LetterTexts(), t => t.Contains("nobody came to collect")));
    }

    [Theory]
    [InlineData("gacha_tutor", "open_gacha", "meta/roll-gacha", "checkpoint")]
    [InlineData("gacha_tutor", "open_gacha", "meta/roll-gacha", "skipToScreenCheckPoint")]
    [InlineData("merge_tutor", "merge", "meta/update-collection-items", "checkpoint")]
    [InlineData("merge_tutor", "merge", "meta/update-collection-items", "skipToScreenCheckPoint")]
    public void A_lesson_that_was_broken_off_after_its_deed_is_over(string lesson, string step, string deed, string beginning)
    {
        while (Step() != step) m_client.Call("meta/tutorial-action", new { tutorialId = lesson, action = "defaultClient" });
        object arguments = deed == "meta/roll-gacha" ? new { gachaId = "chest_regular", count = 1 }
            : new { roadMap = m_client.Call("meta/auto-upgrade-road-map")["data"]!["roadMap"] };
        Assert.Null(m_client.Call(deed, arguments)["error"]);
        m_client.Call("meta/tutorial-action", new { tutorialId = lesson, action = beginning });
        Assert.Equal("finish", Step());

        string? Step() => (string?)m_client.Player["tutorials"]!["map"]![lesson]!["step"];
    }

    [Fact]
    public void What_is_bought_or_installed_on_a_page_reaches_the_hub()
    {
        using var rich = new HubClient("veteran");
        var link = (string)rich.Call("account/create-autorization-code")["data"]!["code"]!;
        var page = rich.Get("market.quarry.test", "market?code=" + link);
        var order = HubClient.ReadForm(page, "market_amber");
        var code = order["code"];
        // Others may have read the link, or the page's address. Neither opens the account.
        Assert.All([link, code], SignsNobodyIn);
        rich.Submit("market", order);
        rich.Submit("games/lastlight", new() { ["code"] = code });
        rich.Submit("market", new(HubClient.ReadForm(page, "market_steel")) { ["code"] = "guessed" });
        Assert.Equal("tickets 25, experience 30", rich.Claim("meta/claim-app-install-reward", new { hostId = "lastlight" }));
        Assert.Equal(49.6m, (decimal)rich.Player["fiatCurrencies"]!["map"]!["AVMT"]!["amount"]!);
        var letter = rich.Call("meta/im-get-messages", new { page = 0 })["data"]!["messages"]!.AsArray().Single(m => (string?)m!["content"]!["title"] == "An amber ticket")!;
        Assert.Equal("epicTickets 1", rich.Claim("meta/im-claim-message-reward", new { messageId = (string)letter["id"]! }));

        void SignsNobodyIn(string token) =>
            Assert.False((bool)rich.Post("account/login", new JsonObject { ["type"] = "code", ["token"] = token })["success"]!);
    }

    [Fact]
    public void Pressing_a_button_of_the_market_again_orders_again_only_once_the_page_has_answered()
    {
        using var rich = new HubClient("veteran");
        var code = (string)rich.Call("account/create-autorization-code")["data"]!["code"]!;
        for (var visit = 0; visit < 2; visit++)
        {
            var order = HubClient.ReadForm(rich.Get("market.quarry.test", "market?code=" + code), "market_amber");
            for (var press = 0; press < 3; press++) rich.Submit("market", order);
            code = order["code"];
        }
        rich.Refresh();
        Assert.Equal(50 - 2 * 0.4m, (decimal)rich.Player["fiatCurrencies"]!["map"]!["AVMT"]!["amount"]!);
    }

    private IEnumerable<string> LetterTexts() =>
        m_client.Call("meta/im-get-messages", new { page = 0 })["data"]!["messages"]!.AsArray().Select(m => (string)m!["content"]!["text"]!);
}
