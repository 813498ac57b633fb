namespace Ambervale.AdNetworkSDK;

/// <summary>Pictures and scripts that come inside the SDK, so that it needs nothing of the game's.</summary>
internal static class Resources
{
    /// <summary>The script that answers the calls of a bought page.</summary>
    public static string mraid => Text("mraid.js");

    /// <summary>The button that closes a page.</summary>
    public static string closeSrc => Text("closeSrc.js");

    /// <summary>A page that tries out everything.</summary>
    public static string testMraid => Text("testMraid.html");

    public static byte[] closeMraidButton => Bytes("closeMraidButton.png");

    public static byte[] Bytes(string file)
    {
        using var stream = typeof(Resources).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException("The SDK lacks a file.", file);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    private static string Text(string file) => System.Text.Encoding.UTF8.GetString(Bytes(file));
}
