/*
 * Carries the outcomes of the storage to subscribers: sign-in, loading, a lost save and upload
 * have their own delegate types, events and raising methods. A raising method hands the event's
 * name and a closure to Raise, which runs the handlers at once on the calling thread and logs what
 * they throw. AvCloudStorage creates the instance in TryInit, so subscribers attach after that
 * call and before they start the operation whose answer they want.
 */
using Ambervale.CloudStorage.Logger;
using Quarry.Engine.Net.Cloud;

namespace Ambervale.CloudStorage.Model;

public delegate void AuthoriseCompleteDelegate(bool isNewUser);

public delegate void AuthoriseErrorDelegate(string error);

public delegate void DataLoadedDelegate(IDictionary<string, object> data);

public delegate void DataLoadErrorDelegate(string error);

public delegate void DataLostDelegate(CloudLostException loss);

public delegate void DataUploadedDelegate();

public delegate void DataUploadErrorDelegate(string error);

/// <summary>What the storage answers. A handler that throws is logged and stops nothing.</summary>
public sealed class ApiEvents
{
    public event AuthoriseCompleteDelegate? AuthoriseCompleteEvent;
    public event AuthoriseErrorDelegate? AuthoriseErrorEvent;
    public event DataLoadedDelegate? DataLoadedEvent;
    public event DataLoadErrorDelegate? DataLoadErrorEvent;
    public event DataLostDelegate? DataLostEvent;
    public event DataUploadedDelegate? DataUploadedEvent;
    public event DataUploadErrorDelegate? DataUploadErrorEvent;

    public void OnAuthoriseComplete(bool isNewUser) => Raise(nameof(AuthoriseCompleteEvent), () => AuthoriseCompleteEvent?.Invoke(isNewUser));

    public void OnAuthoriseError(string error) => Raise(nameof(AuthoriseErrorEvent), () => AuthoriseErrorEvent?.Invoke(error));

    public void OnDataLoaded(IDictionary<string, object> data) => Raise(nameof(DataLoadedEvent), () => DataLoadedEvent?.Invoke(data));

    public void OnDataLoadError(string error) => Raise(nameof(DataLoadErrorEvent), () => DataLoadErrorEvent?.Invoke(error));

    public void OnDataLost(CloudLostException loss) => Raise(nameof(DataLostEvent), () => DataLostEvent?.Invoke(loss));

    public void OnDataUploaded() => Raise(nameof(DataUploadedEvent), () => DataUploadedEvent?.Invoke());

    public void OnDataUploadError(string error) => Raise(nameof(DataUploadErrorEvent), () => DataUploadErrorEvent?.Invoke(error));

    /// <summary>
    /// The try spans the whole handler list, so a throw ends this raise there and the caller goes
    /// on as after a normal return. The closure reads the event when it runs; without subscribers
    /// the event is null and nothing happens.
    /// </summary>
    private static void Raise(string name, Action invoke)
    {
        try
        {
            invoke();
        }
        catch (Exception e)
        {
            LogService.LogError($"{name} invoked with exception: {e.Message}", nameof(ApiEvents));
        }
    }
}
