using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>What a build of the program decides for every instance.</summary>
public sealed class AnalyticsBuildSettings : DataAsset
{
    private const string ADDRESS = "Network/Analytics";

    private static AnalyticsBuildSettings? s_current;

    [Authored(Meaning = "The server's address for events, ending in /events")] private string m_apiUri = "";
    [Authored(Meaning = "1 to 255; hides the device's properties from a casual look")] private int m_scrambling;

    public static AnalyticsBuildSettings Current =>
        s_current ??= (Assets.Exists(ADDRESS) ? Assets.Load<AnalyticsBuildSettings>(ADDRESS) : null) ?? new AnalyticsBuildSettings();

    public string ApiUri => m_apiUri;

    public byte Scrambling => (byte)m_scrambling;
}
