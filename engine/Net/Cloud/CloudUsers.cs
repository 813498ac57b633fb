using System.Text;
using Newtonsoft.Json;
using Quarry.Engine.Files;

namespace Quarry.Engine.Net.Cloud;

/// <summary>Who plays on this machine: signed in without a form, kept across starts. Deleting the folder makes a new player.</summary>
public sealed class CloudUsers(string folder)
{
    public const string Address = "https://cloud.quarry.test";

    private readonly string m_file = Path.Combine(folder, "user.json");

    public static CloudUsers Default { get => field ??= new CloudUsers(Path.Combine(Application.DataPath, "Cloud")); set; }

    public CloudUser? Current { get => field ??= ReadKept(); private set; }

    /// <exception cref="CloudException">The service didn't sign anybody in.</exception>
    public async Task<CloudUser> SignInAnonymously(CancellationToken token = default)
    {
        var reply = await Http.Post(Address + "/users", "", token: token);
        if (!reply.IsSuccess) throw new CloudException($"Sign-in failed: {reply.Error}");
        var user = Read(reply.Text) ?? throw new CloudException("Sign-in gave no user");
        AtomicFile.Write(m_file, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(user)), onlyForUser: true);
        return Current = user;
    }

    /// <summary>The user's documents stay.</summary>
    public async Task DeleteCurrent()
    {
        var user = Current ?? throw new CloudException("No user is signed in");
        var reply = await Http.Send(HttpMethod.Delete, $"{Address}/users/{user.Id}", null, 10, user.Headers);
        if (!reply.IsSuccess) throw new CloudException($"The user can't be deleted: {reply.Error}");
        File.Delete(m_file);
        Current = null;
    }

    private CloudUser? ReadKept() => File.Exists(m_file) ? Read(File.ReadAllText(m_file)) : null;

    private static CloudUser? Read(string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<CloudUser>(json) is { Id.Length: > 0, Secret.Length: > 0 } user && user.Id.All(char.IsAsciiLetterOrDigit) ? user : null;
        }
        catch (JsonException e)
        {
            EngineLog.Exception(e);
            return null;
        }
    }
}
