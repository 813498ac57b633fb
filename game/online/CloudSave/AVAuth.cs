using Ambervale.CloudStorage;
using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Engine.Net.Cloud;

namespace AV.Q4.Client.AVMeta;

/// <summary>Signs the player in, loads the cloud document once and keeps it up to date.</summary>
public sealed class AVAuth : ICloudSave
{
    private const float WAIT_LIMIT = 7.5f;

    private static readonly ILog m_log = new Log<AVAuth>();

    private TaskCompletionSource m_auth = new();
    private TaskCompletionSource m_loadData = new();
    private IDictionary<string, object> m_loadedData = new Dictionary<string, object>();
    private bool m_isNewUser;
    private bool m_canSignInAgain;
    private bool m_hasBegunAnew;
    private (string Key, string Json)? m_restored;

    public bool isInitialised => AvCloudStorage.isInitialised;

    /// <summary>After a failure it may be called again.</summary>
    /// <exception cref="TimeoutException">Nobody can tell whether this player has a save: the game must not go on.</exception>
    /// <exception cref="CloudLostException">The player had a save, and it is lost.</exception>
    public async Task AuthAsync()
    {
        if (!m_canSignInAgain && !TryBegin()) return;
        m_canSignInAgain = true;
        if (!AvCloudStorage.isAuthorised) AvCloudStorage.Authorise();
        await m_auth.Task.WithTimeLimit(WAIT_LIMIT);
        if (!m_isNewUser)
        {
            AvCloudStorage.LoadData();
            await m_loadData.Task.WithTimeLimit(WAIT_LIMIT);
        }
        m_canSignInAgain = false;
        if (m_restored is not var (key, json)) return;
        m_restored = null;
        UploadData(key, json).Forget();
    }

    /// <summary>
    /// For a player whose save is lost: the next sign-in is a new one's, who begins with the newest that this machine has of it. False
    /// when there is nothing.
    /// </summary>
    public bool TryBeginWithCopy(string key)
    {
        var copy = m_loadedData.TryGetValue(key, out var unsent) ? (string)unsent : FindCopy(key);
        if (copy is not { Length: > 0 }) return false;
        BeginAnew();
        m_restored = (key, copy);
        return true;
    }

    /// <summary>For a player whose save is lost or can't be read: the next sign-in is a new one's.</summary>
    public void BeginAnew()
    {
        AvCloudStorage.ForgetCurrentUser();
        (m_auth, m_loadData) = (new(), new());
        m_loadedData = new Dictionary<string, object>();
        m_canSignInAgain = m_hasBegunAnew = true;
        m_restored = null;
    }

    private bool TryBegin()
    {
        if (!AvCloudStorage.TryInit(true))
        {
            m_log.Error("SDK initialization failed! For more information see logs before");
            return false;
        }
        var events = AvCloudStorage.apiEvents!;
        events.AuthoriseCompleteEvent += OnAuthoriseCompleted;
        events.AuthoriseErrorEvent += OnAuthoriseFailed;
        events.DataLoadedEvent += OnDataLoaded;
        events.DataLoadErrorEvent += OnDataLoadFailed;
        events.DataUploadedEvent += OnDataUploaded;
        events.DataUploadErrorEvent += OnDataUploadFailed;
        events.DataLostEvent += OnDataLost;
        return true;
    }

    public bool TryGetData(string key, out string json)
    {
        if (m_loadedData.TryGetValue(key, out var value))
        {
            json = (string)value;
            return json.Length > 0;
        }
        // A new player has no save yet.
        if (!m_isNewUser) m_log.Error($"Can't find data with key {key} in m_loadedData");
        // Whoever played on this machine before gets a new game only if he asks for it.
        json = (m_hasBegunAnew ? null : FindCopy(key)) ?? "";
        if (json.Length == 0) return false;
        UploadData(key, json).Forget();
        return true;
    }

    public Task UploadData(string key, string json)
    {
        m_loadedData[key] = json;
        return Upload(m_loadedData.ToDictionary(pair => pair.Key, pair => (string)pair.Value));
    }

    public void KeepCopy(string key, string json) => AtomicFile.TryWrite(GetCopyFile(key), json, isLasting: false);

    public string? FindCopy(string key) => FileReader.ReadText(GetCopyFile(key));

    private static string GetCopyFile(string key) => Path.Combine(Application.DataPath, "Cloud", key + ".copy");

    private static async Task Upload(Dictionary<string, string> data)
    {
        try
        {
            await AvCloudStorage.UploadDataAsync(data);
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    }

    private void OnAuthoriseCompleted(bool isNewUser)
    {
        m_isNewUser = isNewUser;
        m_auth.TrySetResult();
    }

    private void OnAuthoriseFailed(string error) => m_log.Error("Error while authorisation: " + error);

    private void OnDataLoaded(IDictionary<string, object> data)
    {
        m_loadedData = data;
        m_loadData.TrySetResult();
    }

    private void OnDataLost(CloudLostException loss)
    {
        m_loadedData = loss.Unsent.ToDictionary(field => field.Key, field => (object)field.Value);
        m_loadData.TrySetException(loss);
    }

    private void OnDataLoadFailed(string error)
    {
        m_log.Error("Error while loading data: " + error);
        m_loadData.TrySetResult();
    }

    private void OnDataUploaded() => m_log.Info("Data uploaded");

    private void OnDataUploadFailed(string error) => m_log.Error("Error while uploading data: " + error);
}
