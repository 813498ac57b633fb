/*
 * Names the files and folders of the hub's local data. Changing a value makes data already stored
 * under the old name unreachable by the new one.
 */
namespace Ambervale.Lodestar.Constants;

public static class FileNames
{
    public const string COMMANDS_FILE_NAME = "___meta_commands";
    public const string MODEL_SETUP_FILE_NAME = "___meta_model_setup";
    /// <summary>
    /// The constant says CASH, the name on disk says Cache; only the value matters to stored data.
    /// </summary>
    public const string SPRITE_CASH_METADATA = "SpriteCacheData";
    public const string LAST_LOGS_FILE_NAME = "___meta_last_logs";
}

public static class FolderNames
{
    public const string DATA_FOLDER_NAME = "MetaLocalData";
    public const string SPRITE_CASH_FOLDER = "SpriteCache";
}
