/*
 * Supplies the constant messages that are passed to listeners beside an error or warning type. The
 * type is what code should test, and the text is for people. As constants they are copied into the
 * assemblies that use them, so those must be rebuilt when a text changes.
 */
namespace Ambervale.AdNetworkSDK;

/// <summary>The texts that go with the error types.</summary>
public static class ErrorDescription
{
    public const string NOT_INITIALIZED = "You must initialize SDK before using other methods";
    public const string GAME_ID_IS_NULL_OR_EMPTY = "Game id can`t be null or empty";
    public const string SDK_ALREADY_INITIALIZED = "SDK already initialized";
    public const string INITIALIZE_PROCESS_ALREADY_STARTED = "Initialize process already started";
    public const string INITIALIZE_PROCESS_NOT_FINISHED = "Initialize process not finished";
    /// <summary>
    /// FailInitializing sends the cause's own message with its UNKNOWN type, not this text.
    /// </summary>
    public const string UNKNOWN = "Error occured on video play";
    public const string TO_MANY_VIDEOS_LOADED = "Too many videos of this type have already been loaded. Wait load complete callback please";
    public const string AVAILABLE_VIDEO_NOT_FOUND = "Ads provider not found video for you";
    public const string NO_LOADED_CONTENT = "No creatives was loaded";
    public const string NO_CONTENT = "No content";
    public const string NO_BANNER_DISPLAYED = "No banner displayed!";
    public const string NOT_SUPPORTED_AD_TYPE = "Not supported ad type";
    public const string REQUEST_NOT_CREATED = "Request not created";
    public const string AVAD_CONNECTOR_DOESNT_EXIST = "AVAD connector does not exist";
    /// <summary>
    /// For a key that the server refused; an empty one is caught before any request.
    /// </summary>
    public const string INVALID_GAME_ID = "Invalid game id";
    public const string NO_CONNECTORS_RECEIVED = "No connectors received";
    public const string WEBVIEW_CONTENT_NOT_LOADED = "Webview can not load content";
}

public static class WarningDescription
{
    public const string NOT_ALL_CONNECTORS_WAS_INITIALIZED = "Not all connectors was initialized with success";
}
