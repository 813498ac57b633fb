namespace Ambervale.Lodestar.DataModel;

/// <summary>Why a call failed, as far as the player has to know.</summary>
public enum ErrorType
{
    UNKNOWN = 0,
    SERVER_ERROR = 1,
    CONNECTION_PROBLEMS = 2,
    VERSION_MISMATCH = 3,
    MAINTENANCE = 4,
    DOCUMENT_WAS_DELETED = 5,
}
