namespace Game.Model;

/// <summary>How patient the loaders are, and where the repository asks when it isn't told.</summary>
public static class ConnectionSettings
{
    public static int m_TimeoutMillisecond = 3000;
    public static int m_AttemptsConnection = 3;
    public static string m_DefaultManifestUrl = "https://configs.quarry.test/get-settings-manifest";

    public static string m_DefaultManifestBody =
        "{\r\n  \"accessToken\": \"string\",\r\n  \"data\": {\r\n    \"consumer\": \"common\",\r\n    \"compression\": \"json\"\r\n  }\r\n}";

    internal static double timeoutSeconds => m_TimeoutMillisecond / 1000.0;
}
