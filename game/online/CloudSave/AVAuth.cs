using Ambervale.CloudStorage;
using Quarry.Engine;

namespace AV.Q4.Client.AVMeta;

/// <summary>Signs the player in, loads the cloud document once and keeps it up to date.</summary>
public sealed class AVAuth : ICloudSave
{
    private const float WAIT_LIMIT = 7.5f;

    private static readonly ILog m_log = new Log<AVAuth>();

    private readonly TaskCompletionSource m_auth = new();
    private readonly TaskCompletionSource m_loadData = new();
    private IDictionary<string, object> m_loadedData = new Dictionary<string, object>();
    private bool m_isNewUser;

    public bool isInitialised => AvCloudStorage.isInitialised;

    /// <exception cref="TimeoutException">Nobody can tell whether this player has a save: the game must not go on.</exception>
    public async Task AuthAsync()
    {
        if (!AvCloudStorage.TryInit(true))
        {
            m_log.Error("SDK initialization failed! For more information see logs before");
            return;
        }
        var events = AvCloudStorage.apiEvents!;
        events.AuthoriseCompleteEvent += OnAuthoriseCompleted;
        events.AuthoriseErrorEvent += OnAuthoriseFailed;
        events.DataLoadedEvent += OnDataLoaded;
        events.DataLoadErrorEvent += OnDataLoadFailed;
        events.DataUploadedEvent += OnDataUploaded;
        events.DataUploadErrorEvent += OnDataUploadFailed;

        AvCloudStorage.Authorise();
        await m_auth.Task.WithTimeLimit(WAIT_LIMIT);
        if (m_isNewUser) return;
        AvCloudStorage.LoadData();
        await m_loadData.Task.WithTimeLimit(WAIT_LIMIT);
    }

    public bool TryGetData(string key, out string json)
    {
        json = "";
        if (!m_loadedData.TryGetValue(key, out var value))
        {
            // New players have none yet.
            if (!m_isNewUser) m_log.Error($"Can't find data with key {key} in m_loadedData");
            return false;
        }
        json = (string)value;
        return json.Length > 0;
    }

    public Task UploadData(string key, string json)
    {
        m_loadedData[key] = json;
        return Upload(m_loadedData.ToDictionary(pair => pair.Key, pair => (string)pair.Value));
    }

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

    private void OnDataLoadFailed(string error)
    {
        m_log.Error("Error while loading data: " + error);
        m_loadData.TrySetResult();
    }

    private void OnDataUploaded() => m_log.Info("Data uploaded");

    private void OnDataUploadFailed(string error) => m_log.Error("Error while uploading data: " + error);
}
