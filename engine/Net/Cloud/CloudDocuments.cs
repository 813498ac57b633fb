using System.Collections.Concurrent;

namespace Quarry.Engine.Net.Cloud;

/// <summary>The documents of the signed-in user: maps of texts, read and replaced whole.</summary>
public sealed class CloudDocuments(string folder, CloudUsers users)
{
    private readonly ConcurrentDictionary<string, CloudDocument> m_documents = new();

    public static CloudDocuments Default
    {
        get => field ??= new CloudDocuments(Path.Combine(Application.DataPath, "Cloud"), CloudUsers.Default);
        set;
    }

    /// <summary>The document of the current user in a collection.</summary>
    public CloudDocument Get(string collection)
    {
        var user = users.Current ?? throw new CloudException("No user is signed in");
        return m_documents.GetOrAdd($"{collection}-{user.Id}", name => new CloudDocument(
            $"{CloudUsers.Address}/documents/{collection}/{user.Id}", user, Path.Combine(folder, name + ".json")));
    }
}
