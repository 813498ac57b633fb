/*
 * Checks how JsonLibraryProxy turns JSON into player records and back. Two tests read Change as a
 * PlayerResponse, one to compare single values, the other to alter a clone and see that the source
 * still serializes to the same text. The others cover the settings for local files, which keep the
 * concrete type of a record, and input that gives null instead of an exception.
 */
using Ambervale.Lodestar;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Helpers;
using Newtonsoft.Json;

namespace Quarry.Meta.Tests.Core;

public class PlayerRecordTests
{
    /// <summary>
    /// modelVersion is the largest ulong and would overflow a long, i2 is an explicit null rather
    /// than a missing key, and of the two enums one comes as a name, the other as a number.
    /// </summary>
    private const string Change = """
        {
            "playerId": "p1", "modelVersion": 18446744073709551615,
            "items": { "map": { "i1": { "cId": "card__fox", "level": 3, "stars": 2, "materials": { "1": "gold" } }, "i2": null } },
            "fiatCurrencies": { "map": { "AVMT": { "cId": "AVMT", "amount": 0.1 } } },
            "quests": { "map": { "q": { "progress": 1.5, "status": "READY_FOR_REWARD" } } },
            "flags": { "common": { "regStatus": 2 } },
            "clicker": { "unclaimedPointsRewards": [] }
        }
        """;

    private readonly JsonLibraryProxy m_json = new();

    [Fact]
    public void A_change_is_read_as_it_was_sent()
    {
        var change = m_json.DeserializeObject<PlayerResponse>(Change)!;

        Assert.Equal(ulong.MaxValue, change.modelVersion);
        Assert.Null(change.items!.map!["i2"]);
        Assert.Null(change.items.map["i1"]!.isViewed);
        Assert.Equal("gold", change.items.map["i1"]!.materials![1]);
        Assert.Equal(0.1m, change.fiatCurrencies!.map!["AVMT"]!.amount);
        Assert.Equal(QuestSlotStatus.READY_FOR_REWARD, change.quests!.map!["q"]!.status);
        Assert.Equal(RegistrationStatus.REGISTERED, change.flags!.common!.regStatus);
        Assert.Null(change.flags.common.ws);
        Assert.Empty(change.clicker!.unclaimedPointsRewards!);
        Assert.Null(change.profile);
    }

    [Fact]
    public void A_copy_says_the_same_and_shares_nothing_that_can_change()
    {
        var change = m_json.DeserializeObject<PlayerResponse>(Change)!;
        var before = m_json.SerializeObject(change);

        var copy = change.Clone();
        Assert.Equal(before, m_json.SerializeObject(copy));

        // The changes hit a nested dictionary, an outer map, a list and a plain record, so a
        // shallow copy at one of these levels would show in the text of the source.
        copy.items!.map!["i1"]!.materials![1] = "iron";
        copy.items.map.Remove("i2");
        copy.clicker!.unclaimedPointsRewards!.Add(1);
        copy.quests!.map!["q"]!.progress = 2;
        Assert.Equal(before, m_json.SerializeObject(change));
    }

    [Fact]
    public void The_file_remembers_which_record_it_holds_but_reaches_no_other_type()
    {
        // Both records sit in one map, so they can only come back as different types if the text
        // names them.
        var quests = new SingleQuestsModel { map = new() { ["q"] = new EventQuestModel { eventId = "e" }, ["r"] = new QuestModel { progress = 1 } } };

        var text = m_json.SerializeObject(quests, m_json.fileJsonSettings)!;
        Assert.DoesNotContain("null", text);
        var read = m_json.DeserializeObject<SingleQuestsModel>(text, m_json.fileJsonSettings)!;
        Assert.Equal("e", Assert.IsType<EventQuestModel>(read.map!["q"]).eventId);
        Assert.IsType<QuestModel>(read.map["r"]);

        // This $type names a class that is none of the records, and reading must end in an
        // exception.
        var forged = """{ "map": { "q": { "$type": "System.IO.FileInfo, System.Private.CoreLib", "fileName": "x" } } }""";
        Assert.Throws<JsonSerializationException>(() => m_json.DeserializeObject<SingleQuestsModel>(forged, m_json.fileJsonSettings));
    }

    [Fact]
    public void Whatever_is_no_object_yields_nothing()
    {
        Assert.All(["[]", "1", "{", "", "<html>", null], text => Assert.Null(m_json.Parse(text)));
        // Names are matched with their case, so "A" does not find "a".
        Assert.Null(m_json.TryGetValue("""{ "a": 1 }""", "A"));
        Assert.Null(m_json.GetObjectFromJContainer<QuestModel>(m_json.Parse("""{ "progress": "much" }""")));
        // Json.NET turns such texts into dates by default and could write another offset, so this
        // one must stay a string.
        Assert.Equal("""{"at":"2026-01-01T00:00:00+03:00"}""", m_json.SerializeObject(m_json.Parse("""{ "at": "2026-01-01T00:00:00+03:00" }""")));
    }
}
