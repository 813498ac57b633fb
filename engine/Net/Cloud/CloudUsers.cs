using System.Text;
using Newtonsoft.Json;
using Quarry.Engine.Files;

namespace Quarry.Engine.Net.Cloud;

/// <summary>Who plays on this machine: signed in without a form, kept across starts.</summary>
public sealed class CloudUsers(string folder)
{
    public const string Address = "https://cloud.quarry.test";

    private readonly string m_file = Path.Combine(folder, "user.json");

    /// <summary>A second copy of the user's record. If both were lost, nothing could tell which save belongs to the player.</summary>
    private readonly string m_spareFile = Path.Combine(folder, "user.json.spare");

    public static CloudUsers Default { get => field ??= new CloudUsers(Path.Combine(Application.DataPath, "Cloud")); set; }

    public CloudUser? Current { get => field ??= ReadKept(); private set; }

    /// <exception cref="CloudException">The service didn't sign anybody in.</exception>
    public async Task<CloudUser> SignInAnonymously(CancellationToken token = default)
    {
        var reply = await Http.Post(Address + "/users", "", token: token);
        if (!reply.IsSuccess) throw new CloudException($"Sign-in failed: {reply.Error}");
        var user = Read(reply.Text) ?? throw new CloudException("Sign-in gave no user");
        Keep(user);
        return Current = user;
    }

    /// <summary>Deletes the user's account at the service, but not his documents.</summary>
    public async Task DeleteCurrent()
    {
        var user = Current ?? throw new CloudException("No user is signed in");
        var reply = await Http.Send(HttpMethod.Delete, $"{Address}/users/{user.Id}", null, 10, user.Headers);
        if (!reply.IsSuccess) throw new CloudException($"The user can't be deleted: {reply.Error}");
        Forget();
    }

    /// <summary>Deletes this machine's record of the user, so that the next sign-in makes a new player.</summary>
    public void Forget()
    {
        File.Delete(m_file);
        File.Delete(m_spareFile);
        Current = null;
    }

    /// <summary>Signs in the player whom the service names, after this machine has lost its own record of him.</summary>
    public void Readmit(string id, string secret) => Keep(Current = new CloudUser(id, secret));

    private void Keep(CloudUser user)
    {
        var text = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(user));
        AtomicFile.TryWrite(m_file, text, onlyForUser: true);
        AtomicFile.TryWrite(m_spareFile, text, onlyForUser: true);
    }

    private CloudUser? ReadKept()
    {
        var (kept, spare) = (ReadFile(m_file), ReadFile(m_spareFile));
        var user = kept ?? spare;
        if (user != null && (kept == null || spare == null)) Keep(user);
        return user;
    }

    private static CloudUser? ReadFile(string file) => FileReader.ReadText(file) is { } text ? Read(text) : null;

    private static CloudUser? Read(string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<CloudUser>(json) is { Id.Length: > 0, Secret.Length: > 0 } user
                && user.Id.All(char.IsAsciiLetterOrDigit) ? user : null;
        }
        catch (JsonException e)
        {
            EngineLog.Exception(e);
            return null;
        }
    }
}
