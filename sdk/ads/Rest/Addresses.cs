/*
 * Builds the URLs of the ad server's requests, with useSsp choosing the host and the game's id as
 * the key. The hosts are read at each call, so a changed one counts from the next address on.
 */
namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>Where the ad server is. Its two hosts take the same requests.</summary>
public static class Addresses
{
    public static string DSP_HOST { get; set; } = "ads.quarry.test";

    public static string SSP_HOST { get; set; } = "ssp.quarry.test";

    /// <summary>
    /// Here the path depends on the host too: "bid/app" with useSsp, "rtb" without.
    /// </summary>
    public static string Rtb(string gameId, bool useSsp) => $"https://{Host(useSsp)}/{(useSsp ? "bid/app" : "rtb")}?key={gameId}";

    public static string Options(string gameId, bool useSsp) => $"https://{Host(useSsp)}/options?key={gameId}";

    public static string UserInfo(string gameId, bool useSsp) => $"https://{Host(useSsp)}/user?key={gameId}";

    public static string CheckAppKey(string gameId, bool useSsp) => $"https://{Host(useSsp)}/chk_app?key={gameId}";

    private static string Host(bool useSsp) => useSsp ? SSP_HOST : DSP_HOST;
}
