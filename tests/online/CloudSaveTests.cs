using System.Text;
using Ambervale.CloudStorage;
using AV.Q4.Client.AVMeta;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Engine.Net.Cloud;
using Quarry.Services;
using static Quarry.Online.Tests.ProcessMemory;

namespace Quarry.Online.Tests;

public sealed class CloudSaveTests : IDisposable
{
    private const string Key = "PlayerProfile";

    private readonly ServicesFixture m_services = new();

    public void Dispose() => m_services.Dispose();

    [Fact]
    public void A_new_player_has_no_save_and_finds_it_in_the_next_start()
    {
        var save = Start();
        Assert.False(save.TryGetData(Key, out _));
        var player = AvCloudStorage.authId;
        ServicesFixture.Run(() => save.UploadData(Key, "{\"text\":\"\\\"ä\\\"\"}"));

        save = Start();

        Assert.Equal(player, AvCloudStorage.authId);
        Assert.True(save.TryGetData(Key, out var json));
        Assert.Equal("{\"text\":\"\\\"ä\\\"\"}", json);
    }

    [Fact]
    public void A_write_that_arrives_late_changes_nothing()
    {
        var headers = new Dictionary<string, string>();
        var user = JObject.Parse(Send(HttpMethod.Post, CloudUsers.Address + "/users", "").Text);
        headers["Authorization"] = "Bearer " + user["secret"];
        var document = $"{CloudUsers.Address}/documents/users/{user["id"]}";

        Assert.True(Send(HttpMethod.Put, document + "/5", """{"save":"new"}""").IsSuccess);
        Assert.Equal(409, Send(HttpMethod.Put, document + "/4", """{"save":"old"}""").Status);
        Assert.Contains("new", Send(HttpMethod.Get, document).Text);

        HttpReply Send(HttpMethod method, string url, string? text = null) =>
            Task.Run(() => Http.Send(method, url, text == null ? null : Encoding.UTF8.GetBytes(text), 10, headers)).GetAwaiter().GetResult();
    }

    [Fact]
    public void What_was_never_delivered_is_read_in_the_next_start_and_delivered_then()
    {
        var save = Start();
        ServicesFixture.Run(() => save.UploadData(Key, "old"));
        m_services.Services.SetFault("cloud", Fault.Parse("refuse"));
        _ = save.UploadData(Key, "new");

        m_services.Services.SetFault("cloud", Fault.None);
        save = Start();
        Assert.True(save.TryGetData(Key, out var json));
        Assert.Equal("new", json);

        ServicesFixture.Run(() => save.UploadData("Other", "x"));
        File.Delete(Directory.GetFiles(Path.Combine(m_services.Folder, "Cloud"), "users-*").FirstOrDefault(m_services.Folder + "/none"));
        Assert.True(Start().TryGetData(Key, out json));
        Assert.Equal("new", json);
    }

    /// <summary>A game that was cut off left its save in a folder that nobody may write to any more, so each start finds it there again.</summary>
    [Fact]
    public void A_save_that_was_left_over_never_wins_over_a_newer_one()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "first"));
        var file = Path.Combine(m_services.Folder, "Cloud", $"users-{AvCloudStorage.authId}.json");
        const string Left = "2\n{\"PlayerProfile\":\"left over\"}";
        foreach (var (expected, next) in ((string, string)[])[("left over", "second"), ("second", "third"), ("third", "fourth")])
        {
            File.WriteAllText(file, Left);
            var save = Start();
            Assert.True(save.TryGetData(Key, out var json));
            Assert.Equal(expected, json);
            ServicesFixture.Run(() => save.UploadData(Key, next));
        }
    }

    [Theory]
    [InlineData("user.json", false)]
    [InlineData("user.json", true)]
    [InlineData("user.json.spare", false)]
    [InlineData("user.json.spare", true)]
    public void One_useless_file_doesnt_make_a_new_player(string name, bool isFolder)
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "progress"));
        var file = Path.Combine(m_services.Folder, "Cloud", name);
        File.Delete(file);
        if (isFolder) Directory.CreateDirectory(file);
        else File.WriteAllText(file, "\0\0");

        Assert.True(Start().TryGetData(Key, out _));
        Assert.Contains("secret", File.ReadAllText(file), StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Changes are kept in a file until the server has them. Here a folder of the same name is in the way.</summary>
    [Fact]
    public void Changes_are_delivered_though_they_cant_be_kept()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "old"));
        var place = Path.Combine(m_services.Folder, "Cloud", $"users-{AvCloudStorage.authId}.json");
        Directory.CreateDirectory(place);
        Directory.CreateDirectory(place + ".new");
        var save = Start();
        foreach (var text in (string[])["newer", "newest"]) ServicesFixture.Run(() => save.UploadData(Key, text));

        Assert.True(Start().TryGetData(Key, out var json));
        Assert.Equal("newest", json);
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("empty")]
    [InlineData("gone")]
    [InlineData("folder")]
    public void The_servers_come_back_with_what_the_player_had(string harm)
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "progress"));
        var file = Path.Combine(m_services.Folder, "services.db");
        m_services.Restart(() =>
        {
            File.Delete(file);
            if (harm == "folder") Directory.CreateDirectory(file);
            else if (harm != "gone") File.WriteAllBytes(file, harm == "empty" ? [] : Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("junk", 5000))));
        });

        Assert.True(Start().TryGetData(Key, out var json));
        Assert.Equal("progress", json);
    }

    [Theory]
    [InlineData(6)]
    // The machine's clock was set back.
    [InlineData(-600)]
    public void The_copy_is_renewed_while_somebody_plays(int minutes)
    {
        var save = Start();
        // Two that follow each other fast may be sent as one.
        _ = save.UploadData(Key, "begun");
        ServicesFixture.Run(() => save.UploadData(Key, "begun, and saved again"));
        // A new player is in it at once, with the first or with both.
        Assert.True(SpinWait.SpinUntil(() => IsInCopy("begun"), 20_000));
        m_services.Ahead = TimeSpan.FromMinutes(minutes);
        ServicesFixture.Run(() => save.UploadData(Key, "played on"));

        Assert.True(SpinWait.SpinUntil(() => IsInCopy("played on"), 20_000));

        bool IsInCopy(string text)
        {
            var file = Path.Combine(m_services.Folder, "services.db.copy");
            if (!File.Exists(file)) return false;
            using var copy = new Database(file);
            return copy.Query("SELECT fields FROM cloud_documents") is [[string fields]] && fields.Contains(text);
        }
    }

    [Fact]
    public void A_full_disk_takes_nothing_away()
    {
        m_services.Stop();
        using var disk = new SmallDisk(m_services.Folder);
        m_services.Start();
        var save = Start();
        ServicesFixture.Run(() => save.UploadData(Key, "progress"));
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(m_services.Folder, "services.db.copy")), 20_000));
        disk.Fill();
        if (disk.IsReal) PlayInHub();
        // Much more than he had before.
        var last = disk.IsReal ? new string('x', 200_000) : "progress";
        if (disk.IsReal) ServicesFixture.Run(() => save.UploadData(Key, last));
        m_services.Stop();
        // The servers have made some room as they ended.
        disk.Fill();
        for (var attempt = 0; attempt < 3; attempt++) Assert.ThrowsAny<Exception>(m_services.Start);
        disk.MakeRoom();
        m_services.Start();

        Assert.True(Start().TryGetData(Key, out var json));
        Assert.Equal(last, json);

        // Each of the other servers' many small changes replaces an earlier one, and takes no more room than that.
        void PlayInHub()
        {
            var database = new Database(Path.Combine(m_services.Folder, "services.db"));
            for (var change = 0; change < 100; change++)
            {
                var content = $"\"{change}{new string('x', 20_000)}\"";
                database.Execute("INSERT OR REPLACE INTO cloud_documents VALUES ('hub', 'hub', 1, $1)", content);
            }
        }
    }

    [Fact]
    public void The_copy_on_this_machine_outlives_the_servers_files()
    {
        var save = Start();
        ServicesFixture.Run(() => save.UploadData(Key, "progress"));
        save.KeepCopy(Key, "progress");
        m_services.Restart(() => Array.ForEach(Directory.GetFiles(m_services.Folder, "services.db*"), File.Delete));
        ForgetProcess();
        save = new AVAuth();
        Assert.Throws<CloudLostException>(() => ServicesFixture.Run(save.AuthAsync));

        Assert.True(save.TryBeginWithCopy(Key));
        ServicesFixture.Run(save.AuthAsync);
        // Killed before anything is saved, the game finds it all the same.
        foreach (var start in (AVAuth[])[save, Start()])
        {
            Assert.True(start.TryGetData(Key, out var json));
            Assert.Equal("progress", json);
        }
    }

    [Fact]
    public void Only_a_player_whose_save_is_gone_for_good_may_begin_anew()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "progress"));
        var player = AvCloudStorage.authId;
        m_services.Restart(() => Array.ForEach(Directory.GetFiles(m_services.Folder, "services.db*"), File.Delete));
        ForgetProcess();
        var save = new AVAuth();
        Assert.Throws<CloudLostException>(() => ServicesFixture.Run(save.AuthAsync));

        save.BeginAnew();
        ServicesFixture.Run(save.AuthAsync);
        Assert.False(save.TryGetData(Key, out _));
        ServicesFixture.Run(() => save.UploadData(Key, "new"));
        Assert.NotEqual(player, AvCloudStorage.authId);

        // A refusal for another reason must not lead to a new game.
        CloudUsers.Default.Readmit(player, "a wrong secret");
        Assert.Throws<TimeoutException>(() => Start(framesFaster: 20));
    }

    [Fact]
    public void The_servers_know_the_player_whom_the_game_has_forgotten()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "progress"));
        var player = AvCloudStorage.authId;
        Directory.Delete(Path.Combine(m_services.Folder, "Cloud"), recursive: true);
        ForgetProcess();
        var (id, secret) = m_services.Services.ReadmitPlayer()!.Value;
        CloudUsers.Default.Readmit(id, secret);

        Assert.True(Start().TryGetData(Key, out _));
        Assert.Equal(player, AvCloudStorage.authId);
    }

    [Fact]
    public void A_start_that_failed_can_be_tried_again()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "progress"));
        m_services.Services.SetFault("cloud", Fault.Parse("refuse"));
        ForgetProcess();
        var save = new AVAuth();
        Assert.Throws<TimeoutException>(() => ServicesFixture.Run(save.AuthAsync, 0.02f));
        m_services.Services.SetFault("cloud", Fault.None);
        ServicesFixture.Run(save.AuthAsync);
        Assert.True(save.TryGetData(Key, out _));
    }

    /// <summary>The file looks as it may after a power cut while it was written.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("7\n{\"PlayerProfile\":\"ne")]
    public void A_damaged_file_of_changes_gives_way_to_what_was_delivered(string left)
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "delivered"));
        File.WriteAllText(Path.Combine(m_services.Folder, "Cloud", $"users-{AvCloudStorage.authId}.json"), left);

        Assert.True(Start().TryGetData(Key, out var json));
        Assert.Equal("delivered", json);
    }

    [Theory]
    [InlineData("refuse-reads")]
    [InlineData("cut")]
    [InlineData("wrong-size")]
    [InlineData("delay=60")]
    public void A_failed_read_never_counts_as_no_save(string fault)
    {
        var save = Start();
        ServicesFixture.Run(() => save.UploadData(Key, "progress"));
        m_services.Services.SetFault("cloud", Fault.Parse(fault));

        Assert.Throws<TimeoutException>(() => Start(framesFaster: 20));
    }

    [Fact]
    public void Nobody_else_can_read_a_document()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "mine"));
        var reply = Http.GetBlocking($"{CloudUsers.Address}/documents/users/{AvCloudStorage.authId}");
        Assert.Equal(401, reply.Status);
    }

    /// <summary>Neither he nor the servers' copy, on which the start after that one relies, may lose anything.</summary>
    [Theory]
    [InlineData("a wrong letter in the index of the saves")]
    [InlineData("a wrong letter in his name")]
    [InlineData("a wrong letter in his save")]
    [InlineData("a wrong letter in his save and in its copy")]
    [InlineData("the end of the copy missing")]
    [InlineData("a bad sector")]
    [InlineData("the servers' folder of another computer")]
    [InlineData("his record as it was before the servers gave him another")]
    [InlineData("emptied while he plays")]
    [InlineData("all of the servers' files gone while he plays")]
    [InlineData("no save of his")]
    public void Whatever_happened_to_a_file_the_player_goes_on_with_the_newest_save(string harm)
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "older"));
        var save = Start();
        ServicesFixture.Run(() => save.UploadData(Key, "newest"));
        var file = Path.Combine(m_services.Folder, "services.db");
        var user = Path.Combine(m_services.Folder, "Cloud", "user.json");
        switch (harm)
        {
            case "a wrong letter in the index of the saves":
                m_services.Restart(() => Change(file, AvCloudStorage.authId, FindPage(file, "sqlite_autoindex_cloud_documents_1")));
                break;
            case "a wrong letter in his name":
                m_services.Restart(() => Change(file, AvCloudStorage.authId, FindPage(file, "cloud_users")));
                break;
            case "a wrong letter in his save":
                m_services.Restart(() => Change(file, "\":\"newest"));
                break;
            case "a wrong letter in his save and in its copy":
                save.KeepCopy(Key, "newest");
                m_services.Restart(() => Array.ForEach([file, file + ".copy"], f => Change(f, "\":\"newest")));
                break;
            case "the end of the copy missing":
                // A long record lies there, as in every real game.
                using (var database = new Database(file))
                    database.Execute("INSERT INTO hub_players VALUES ('hub', NULL, json_quote(hex(zeroblob(9000))))");
                m_services.Restart(() => { });
                m_services.Restart(() =>
                {
                    using var copy = File.OpenWrite(file + ".copy");
                    copy.SetLength(copy.Length - 100);
                });
                break;
            case "a bad sector" when OperatingSystem.IsLinux():
                // The system answers reads of this file as it does those of a damaged disk.
                m_services.Restart(() =>
                {
                    Change(file, "SQLite format");
                    File.CreateSymbolicLink(file + "-wal", "/proc/self/mem");
                });
                break;
            case "the servers' folder of another computer":
                foreach (var name in (string[])[user, user + ".spare"]) File.WriteAllText(name, """{"id":"somebody","secret":"else"}""");
                break;
            case "his record as it was before the servers gave him another":
                m_services.Services.ReadmitPlayer();
                break;
            case "emptied while he plays":
                ServicesFixture.Run(() => save.UploadData(Key, "before"));
                File.WriteAllBytes(file, []);
                // As after some minutes in which nobody used them.
                SqliteConnection.ClearAllPools();
                _ = save.UploadData(Key, "newest");
                m_services.Restart(() => { });
                break;
            case "all of the servers' files gone while he plays":
                save.KeepCopy(Key, "older");
                m_services.Services.SetFault("cloud", Fault.Parse("refuse"));
                _ = save.UploadData(Key, "newest");
                m_services.Restart(() => Array.ForEach(Directory.GetFiles(m_services.Folder, "services.db*"), File.Delete));
                break;
            case "no save of his":
                save.KeepCopy(Key, "newest");
                using (var database = new Database(file)) database.Execute("DELETE FROM cloud_documents");
                break;
        }

        Assert.Equal("newest", StartLikeTheGame());
        m_services.Restart(() => File.Delete(file));
        Assert.Equal("newest", StartLikeTheGame());
    }

    /// <summary>A dying disk may take a letter from one file and all of the other.</summary>
    [Fact]
    public void A_copy_that_cant_be_read_keeps_nobody_from_playing()
    {
        if (!OperatingSystem.IsLinux()) return;
        ServicesFixture.Run(() => Start().UploadData(Key, "newest"));
        var file = Path.Combine(m_services.Folder, "services.db");
        using (var database = new Database(file)) database.Execute("INSERT INTO hub_players VALUES ('hub', NULL, 'damaged')");
        m_services.Restart(() =>
        {
            File.Delete(file + ".copy");
            File.CreateSymbolicLink(file + ".copy", "/proc/self/mem");
        });
        Assert.Equal("newest", StartLikeTheGame());
    }

    /// <summary>The servers' copy is older than his save, but that is whole.</summary>
    [Theory]
    [InlineData("a wrong letter in the hub's record")]
    [InlineData("a wrong letter in the hub's index")]
    [InlineData("a wrong length in the hub's index")]
    [InlineData("the servers' file deleted while he plays")]
    public void Damage_that_left_the_newest_save_whole_brings_no_older_one_back(string harm)
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "an hour ago"));
        var file = Path.Combine(m_services.Folder, "services.db");
        using (var database = new Database(file)) database.Execute("INSERT INTO hub_players VALUES ('hub', 'player@home.test', '{}')");
        m_services.Restart(() => { });
        var copy = File.ReadAllBytes(file + ".copy");
        var save = Start();
        if (harm == "the servers' file deleted while he plays") File.Delete(file);
        ServicesFixture.Run(() => save.UploadData(Key, "newest"));
        m_services.Restart(() =>
        {
            if (harm == "the servers' file deleted while he plays") return;
            // As after a power cut.
            File.WriteAllBytes(file + ".copy", copy);
            if (harm == "a wrong letter in the hub's record") Change(file, "{}");
            // Before each entry of an index stands how long its parts are.
            else Change(file, (harm == "a wrong length in the hub's index" ? "\u0003-\t" : "") + "player@home.test",
                FindPage(file, "sqlite_autoindex_hub_players_2"));
        });

        Assert.Equal("newest", StartLikeTheGame());
    }

    /// <summary>A power cut in the middle of a change leaves a journal, which undoes that change in whatever file then has the name.</summary>
    [Fact]
    public void A_start_that_was_cut_off_takes_nothing_back_in_the_next_one()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "newest"));
        var file = Path.Combine(m_services.Folder, "services.db");
        m_services.Restart(() =>
        {
            File.Copy(file, file + ".cut");
            using var connection = new SqliteConnection($"Data Source={file}.cut;Pooling=False");
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = """
                PRAGMA journal_mode = DELETE;
                PRAGMA synchronous = OFF;
                UPDATE cloud_documents SET fields = replace(fields, 'newest', 'older!');
                BEGIN;
                DELETE FROM cloud_documents;
                """;
            command.ExecuteNonQuery();
            File.Copy(file + ".cut-journal", file + ".new-journal");
            Change(file, AvCloudStorage.authId, FindPage(file, "sqlite_autoindex_cloud_documents_1"));
        });

        Assert.Equal("newest", StartLikeTheGame());
    }

    /// <summary>The power went while a player was being deleted from the copy, and the servers' file is lost, too.</summary>
    [Fact]
    public void A_copy_whose_change_was_cut_off_still_brings_everything_back()
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "newest"));
        var file = Path.Combine(m_services.Folder, "services.db");
        m_services.Restart(() =>
        {
            using (var connection = new SqliteConnection($"Data Source={file}.copy;Pooling=False"))
            {
                connection.Open();
                using var command = connection.CreateCommand();
                command.CommandText = "PRAGMA synchronous = OFF; BEGIN; DELETE FROM cloud_documents";
                command.ExecuteNonQuery();
                File.Copy(file + ".copy-journal", file + ".journal");
                command.CommandText = "COMMIT";
                command.ExecuteNonQuery();
            }
            File.Move(file + ".journal", file + ".copy-journal");
            File.Delete(file);
        });

        Assert.Equal("newest", StartLikeTheGame());
    }

    /// <summary>Where a table or an index begins in the file.</summary>
    private static long FindPage(string file, string name)
    {
        using var database = new Database(file);
        return ((long)database.Query("SELECT rootpage FROM sqlite_master WHERE name = $1", name)[0][0] - 1) * 4096;
    }

    private static void Change(string file, string text, long from = 0)
    {
        var content = File.ReadAllBytes(file);
        var place = content.AsSpan((int)from).IndexOf(Encoding.UTF8.GetBytes(text));
        Assert.True(place >= 0);
        content[from + place] = (byte)'z';
        File.WriteAllBytes(file, content);
    }

    /// <summary>The save that the player gets.</summary>
    private string StartLikeTheGame()
    {
        ForgetProcess();
        var user = CloudUsers.Default.Current;
        if (m_services.Services.ReadmitPlayer(user?.Id ?? "", user?.Secret ?? "") is var (id, secret)) CloudUsers.Default.Readmit(id, secret);
        var save = new AVAuth();
        try
        {
            ServicesFixture.Run(save.AuthAsync);
        }
        catch (CloudLostException)
        {
            Assert.True(save.TryBeginWithCopy(Key));
            ServicesFixture.Run(save.AuthAsync);
        }
        save.TryGetData(Key, out var json);
        return json;
    }

    private static AVAuth Start(int framesFaster = 1)
    {
        ForgetProcess();
        var save = new AVAuth();
        ServicesFixture.Run(save.AuthAsync, 0.001f * framesFaster);
        return save;
    }
}
