using System.Text;
using Ambervale.CloudStorage;
using AV.Q4.Client.AVMeta;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Engine.Net.Cloud;
using Quarry.Services;
using Xunit;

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

        save = Start();
        Assert.True(save.TryGetData(Key, out var json));
        Assert.Equal("new", json);

        m_services.Services.SetFault("cloud", Fault.None);
        ServicesFixture.Run(() => save.UploadData("Other", "x"));
        File.Delete(Directory.GetFiles(Path.Combine(m_services.Folder, "Cloud"), "users-*").FirstOrDefault(m_services.Folder + "/none"));
        Assert.True(Start().TryGetData(Key, out json));
        Assert.Equal("new", json);
    }

    [Theory]
    [InlineData("user.json")]
    [InlineData("user.json.spare")]
    public void One_damaged_file_doesnt_make_a_new_player(string file)
    {
        ServicesFixture.Run(() => Start().UploadData(Key, "progress"));
        File.WriteAllText(Path.Combine(m_services.Folder, "Cloud", file), "\0\0");

        Assert.True(Start().TryGetData(Key, out _));
        Assert.Contains("secret", File.ReadAllText(Path.Combine(m_services.Folder, "Cloud", file)), StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>The machine lost its power while the file was written.</summary>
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

    /// <summary>As if this process were a new one.</summary>
    internal static void ForgetProcess()
    {
        var folder = Path.Combine(Application.DataPath, "Cloud");
        AvCloudStorage.Reset();
        CloudUsers.Default = new CloudUsers(folder);
        CloudDocuments.Default = new CloudDocuments(folder, CloudUsers.Default);
    }

    private static AVAuth Start(int framesFaster = 1)
    {
        ForgetProcess();
        var save = new AVAuth();
        ServicesFixture.Run(save.AuthAsync, 0.001f * framesFaster);
        return save;
    }
}
