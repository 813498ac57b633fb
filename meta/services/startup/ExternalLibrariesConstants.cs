namespace Ambervale.Lodestar;

/// <summary>The two programs of the maker in which the hub behaves differently from a guest in a game.</summary>
public static class ExternalLibrariesConstants
{
    public const string TEST_APP_BUNDLE = "test.lodestar.trial";
    public const string META_APP_BUNDLE = "test.lodestar.hub";
    public const string TEST_APP_GAME_ID = "testApp";
    public const string STANDALONE_GAME_ID = "avMetaGame";

    public static bool isTestApp => LodestarAPI.appIdentifier == TEST_APP_BUNDLE;

    /// <summary>The hub as an app of its own: no host game around it.</summary>
    public static bool isMetaApp => LodestarAPI.appIdentifier == META_APP_BUNDLE;
}
