namespace Ambervale.Lodestar.Helpers;

/// <summary>What a config says about one of the maker's libraries: which version it must have at least, and the key of each game.</summary>
internal static class LibrarySettings
{
    /// <summary>The keys of this game.</summary>
    /// <param name="library">The library's name in the errors about the version.</param>
    public static ExternalLibraryKeys Find(Services.IConfigService configs, string configName, string shortName,
        string library, string gameId, Version version)
    {
        if (ExternalLibrariesConstants.isTestApp) gameId = ExternalLibrariesConstants.TEST_APP_GAME_ID;
        var settings = configs.GetConfig<ExternalLibrarySettingsConfig>(configName)
            ?? throw new InvalidOperationException("Cant find config " + configName);
        if (settings.keys?.GetValueOrDefault(gameId) is not { } keys)
            throw new InvalidOperationException($"Cant find game with id {gameId} in {shortName} settings config");
        var required = Version.Parse(settings.supportedVersion);
        Log($"Current {shortName} version: {version}");
        Log($"Config {shortName} version: {required}");
        return version >= required ? keys : throw new InvalidOperationException(
            $"Version of {library} library in project {version} is less then min required version {required}");

        void Log(string message) => Services.Logger.LogService.LogMessage(message, library);
    }
}
