/*
 * Wraps the engine's cloud users and documents in a static session: who is signed in, and that
 * player's key-value document. TryInit comes first, then Authorise, and after its success LoadData
 * and the uploads. Calls made out of order are logged and answered through an error event instead
 * of an exception, except in DeleteCurrentUser, which throws. Work that takes time runs in the
 * background and reports through the ApiEvents instance, while UploadDataAsync is awaited by its
 * caller.
 */
using Ambervale.CloudStorage.Logger;
using Ambervale.CloudStorage.Model;
using Quarry.Engine;
using Quarry.Engine.Logs;
using Quarry.Engine.Net.Cloud;

namespace Ambervale.CloudStorage;

/// <summary>Signs the player in without asking and keeps one document for each player.</summary>
public static class AvCloudStorage
{
    private const string CLOUD_STORAGE_COLLECTION_NAME = "users";
    private const string NOT_INITIALISED = "Sdk not initialised";
    private const string NOT_AUTHORISED = "User not authorised";

    private static bool m_isInitialised;
    private static bool m_isAuthorised;
    private static ApiEvents? m_apiEvents;
    /// <summary>
    /// Null until TryInit has run, so code that uses the two clients checks obstacle or
    /// m_isInitialised first, or needs a caller that did.
    /// </summary>
    private static CloudUsers m_auth = null!;
    private static CloudDocuments m_cloudDb = null!;
    private static string m_userId = "";

    public static ApiEvents? apiEvents => m_apiEvents;

    public static bool isInitialised => m_isInitialised;

    public static bool isAuthorised => m_isAuthorised;

    public static string authId => m_userId;

    /// <summary>
    /// The first unmet condition, or null when the documents may be used. Initialisation is tested
    /// first, so before TryInit the reason is NOT_INITIALISED although the player isn't authorised
    /// either.
    /// </summary>
    private static string? obstacle => !m_isInitialised ? NOT_INITIALISED : !m_isAuthorised ? NOT_AUTHORISED : null;

    /// <summary>Once per process; false when that was done before.</summary>
    public static bool TryInit(bool isLoggingEnabled)
    {
        if (m_isInitialised)
        {
            LogService.LogError("Sdk already initialised", nameof(TryInit));
            return false;
        }
        LogService.SetLogger(new EngineConsoleLogger(), isLoggingEnabled);
        m_apiEvents = new ApiEvents();
        m_auth = CloudUsers.Default;
        m_cloudDb = CloudDocuments.Default;
        // Set last: if one of the steps above throws, the flag stays false and TryInit can be
        // called again, as SetLogger replaces the logger instead of adding a second one.
        m_isInitialised = true;
        return true;
    }

    /// <summary>Somebody who played here before is signed in when this returns; a new player gets an answer later.</summary>
    public static void Authorise()
    {
        // Two refusals share this branch and the flag picks the message: initialised here means
        // already authorised. Before TryInit there is no ApiEvents instance yet, so that refusal
        // reaches the log but no subscriber.
        if (!m_isInitialised || m_isAuthorised)
        {
            Refuse(m_isInitialised ? "User already authorised" : NOT_INITIALISED, nameof(Authorise), AuthoriseError);
        }
        else if (m_auth.Current is { } user)
        {
            // The event is raised before Authorise returns, so handlers must be attached before
            // the call.
            SetUser(user, isNew: false);
        }
        else
        {
            SignIn().Forget();
        }
    }

    public static void LoadData()
    {
        if (obstacle is { } reason) Refuse(reason, nameof(LoadData), LoadError);
        else Load().Forget();
    }

    /// <summary>Tells the end through the events, from another thread.</summary>
    public static void UploadData(IReadOnlyDictionary<string, string> data)
    {
        if (obstacle is { } reason)
        {
            Refuse(reason, nameof(UploadData), UploadError);
            return;
        }
        // Naming the default scheduler keeps the continuation off the scheduler of the calling
        // thread, so handlers run on the thread pool. A refusal above is different: it is raised
        // on the caller's thread before this method returns.
        m_cloudDb.Get(CLOUD_STORAGE_COLLECTION_NAME).Write(data).ContinueWith(write =>
        {
            if (write.IsCompletedSuccessfully)
            {
                LogService.LogMessage("Data was successful uploaded", nameof(UploadData));
                m_apiEvents?.OnDataUploaded();
            }
            else
            {
                // A faulted task wraps its cause in an AggregateException, hence InnerException. A
                // cancelled task has no exception at all, which gives "Unknown exception".
                Refuse("Failed to upload data: " + (write.Exception?.InnerException?.Message ?? "Unknown exception"),
                    nameof(UploadData), UploadError);
            }
        }, TaskScheduler.Default);
    }

    public static async Task UploadDataAsync(IReadOnlyDictionary<string, string> data)
    {
        if (obstacle is { } reason)
        {
            Refuse(reason, nameof(UploadDataAsync), UploadError);
            return;
        }
        // A failed write throws to the awaiting caller, and success raises no event. A refusal
        // above raises the upload error event and returns normally, so a finished task alone
        // doesn't prove that the data was written.
        await m_cloudDb.Get(CLOUD_STORAGE_COLLECTION_NAME).Write(data);
        LogService.LogMessage("Data was successful uploaded", nameof(UploadDataAsync));
    }

    /// <summary>The next sign-in makes a new player. For one whose save is lost.</summary>
    public static void ForgetCurrentUser()
    {
        m_auth.Forget();
        m_userId = "";
        m_isAuthorised = false;
    }

    /// <summary>The player's document stays.</summary>
    public static async Task DeleteCurrentUser()
    {
        if (!m_isInitialised) throw new InvalidOperationException(NOT_INITIALISED);
        // The local session is cleared only after the deletion has succeeded; if it throws, the
        // player stays signed in here.
        await m_auth.DeleteCurrent();
        ForgetCurrentUser();
        LogService.LogMessage("User was deleted", nameof(DeleteCurrentUser));
    }

    /// <summary>As in a new process.</summary>
    internal static void Reset()
    {
        m_isInitialised = m_isAuthorised = false;
        // Subscribers go with the old instance. The next TryInit creates a new one, to which they
        // must attach again.
        m_apiEvents = null;
        m_userId = "";
    }

    private static async Task SignIn()
    {
        try
        {
            // An exception ends in one of the catches below and becomes an error event, since
            // Authorise has already returned and nobody awaits this task.
            SetUser(await m_auth.SignInAnonymously(), isNew: true);
        }
        catch (OperationCanceledException)
        {
            Refuse("Anonymous sign-in was canceled.", nameof(Authorise), AuthoriseError);
        }
        catch (Exception e)
        {
            Refuse($"Anonymous sign-in encountered an error: {e}", nameof(Authorise), AuthoriseError);
        }
    }

    private static void SetUser(CloudUser user, bool isNew)
    {
        m_userId = user.Id;
        LogService.LogMessage(isNew ? $"User {m_userId} was registered and authorised" : $"User {m_userId} was authorised", nameof(Authorise));
        // Id and flag are set before the event is raised, so a handler can call LoadData or read
        // authId straight away.
        m_isAuthorised = true;
        m_apiEvents?.OnAuthoriseComplete(isNew);
    }

    /// <summary>
    /// A failed read raises no event: told as "no data", it would make the game start anew over the player's save.
    /// </summary>
    private static async Task Load()
    {
        // Three outcomes raise events: a lost save raises DataLost, a null document raises the
        // load error, and a document raises DataLoaded. Other exceptions leave through the task
        // that LoadData passes to Forget.
        IReadOnlyDictionary<string, string>? data;
        try
        {
            data = await m_cloudDb.Get(CLOUD_STORAGE_COLLECTION_NAME).Read();
        }
        catch (CloudLostException e)
        {
            LogService.LogError(e.Message, nameof(LoadData));
            m_apiEvents?.OnDataLost(e);
            return;
        }
        if (data == null)
        {
            Refuse($"Cant find user {m_userId} data in db", nameof(LoadData), LoadError);
            return;
        }
        var lines = data.Select(field => $"{field.Key} = {field.Value}");
        LogService.LogMessage($"User data was loaded:{Environment.NewLine}{string.Join(Environment.NewLine, lines)}", nameof(LoadData));
        // Copied into a new dictionary because the event's type has object values; the handlers
        // get a dictionary of their own to change.
        m_apiEvents?.OnDataLoaded(data.ToDictionary(field => field.Key, field => (object)field.Value));
    }

    private static void Refuse(string message, string sender, Action<string> raise)
    {
        LogService.LogError(message, sender);
        raise(message);
    }

    private static void AuthoriseError(string error) => m_apiEvents?.OnAuthoriseError(error);

    private static void LoadError(string error) => m_apiEvents?.OnDataLoadError(error);

    private static void UploadError(string error) => m_apiEvents?.OnDataUploadError(error);
}
