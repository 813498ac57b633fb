namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>The two halves of the start-up: without and with the hub's own screens. They are retried differently.</summary>
public enum InitialisationState
{
    NONE,
    PRE_INITIALISATION,
    INITIALISATION,
}

public static class InitialisationExtensions
{
    /// <summary>The config bundle belongs to neither: a failed download is retried with waits.</summary>
    public static InitialisationState GetInitialisationStateById(string handlerId) => handlerId switch
    {
        "CREATE_MAIN_TREAD_DISPATCHER" or "SETUP_MAIN_VARIABLES" or "SETUP_JSON_PROXY" or "CREATE_SERVICE_LOCATOR"
            or "CREATE_PRE_INIT_SERVICES" or "H_CREATE_INIT_ERROR_UI" or "GET_DEEPLINK_INFO" or "SORT_HOSTS"
            or "LOGIN_PLAYER" or "UPDATE_MANIFEST" or "UPDATE_PRE_INIT_CONFIGS" or "LOAD_ADDRESSABLE_FOR_PRE_INIT"
            or "CREATE_UI" or "COMPLETE_PRE_INIT" => InitialisationState.PRE_INITIALISATION,
        "FILL_SERVICE_LOCATOR" or "CREATE_APPLICATION_VIEW" or "UPDATE_ALL_CONFIGS" or "ENABLE_SCENE_OBJECTS"
            or "GET_PLAYER_INFO" or "LOAD_ADDRESSABLE" or "FETCH_RESOURCES" or "INIT_DMP" or "INIT_AD"
            or "TUTOR_CHECKPOINTS" or "COMPLETE_INIT" => InitialisationState.INITIALISATION,
        _ => InitialisationState.NONE,
    };
}
