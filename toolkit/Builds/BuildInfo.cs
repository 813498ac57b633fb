/*
 * Holds facts about the build in static fields that are filled once, before the first use of the
 * class. Load fetches the text asset if there is one, Read splits it into keys and values, and
 * ReflectionUtils writes these into the private fields by name. Without the asset the fields keep
 * their empty or zero values, and AsString shows "N/A" for a missing version or time.
 */
using System.Globalization;
using System.Reflection;
using Quarry.Engine;

namespace AV.BuildUtils;

/// <summary>
/// Version, date and other facts about this build, read from the text "BuildInfo" in the content: lines of "key = value".
/// </summary>
public class BuildInfo
{
    private const string BUILD_INFO_PATH = "BuildInfo";
    /// <summary>
    /// The quotes make the colon literal, so no culture can put its own time separator there.
    /// </summary>
    private const string TIMESTAMP_FORMAT = "d-MMM-yyyy HH':'mm";
    private const string Missing = "N/A";

    // The names below are the keys of the text.
    private static string m_bundleIdentifier = "";
    private static string m_bundleVersion = "";
    private static string m_sourceCodeVersion = "";
    /// <summary>
    /// Renaming one of these fields breaks the link to its key: the line "m_buildNumber = 12" is
    /// matched by exactly this name.
    /// </summary>
    private static int m_buildNumber;
    private static long m_buildTimestamp;
    private static string m_buildJob = "";
    private static string m_buildDefines = "";
    private static string m_milestoneCodename = "";
    private static string m_iOsAppId = "";

    static BuildInfo() => Load();

    protected BuildInfo() { }

    public static string bundleIdentifier { get => m_bundleIdentifier; protected set => m_bundleIdentifier = value; }

    public static string bundleVersion { get => m_bundleVersion; protected set => m_bundleVersion = value; }

    public static string sourceCodeVersion { get => m_sourceCodeVersion; protected set => m_sourceCodeVersion = value; }

    public static string buildJob { get => m_buildJob; protected set => m_buildJob = value; }

    public static int buildNumber { get => m_buildNumber; protected set => m_buildNumber = value; }

    public static DateTime buildTimestamp
    {
        // The number is a Windows file time, counted in UTC; the getter returns it as local time.
        get => DateTime.FromFileTime(m_buildTimestamp);
        set => m_buildTimestamp = value.ToFileTime();
    }

    public static IEnumerable<string> buildDefines
    {
        // An empty text still yields one element, an empty string, so the sequence is never empty.
        // AsString therefore tests the joined text for blanks.
        get => m_buildDefines.Split('|');
        set => m_buildDefines = value == null ? "" : string.Join('|', value);
    }

    public static string milestoneCodename { get => m_milestoneCodename; set => m_milestoneCodename = value; }

    public static string iosAppID { get => m_iOsAppId; set => m_iOsAppId = value; }

    /// <summary>One line for people.</summary>
    /// <param name="alwaysFullInfo">Has no effect.</param>
    public static string AsString(bool alwaysFullInfo = false)
    {
        var version = m_bundleVersion.Length > 0 ? m_bundleVersion : Missing;
        var time = m_buildTimestamp < 1 ? Missing : buildTimestamp.ToString(TIMESTAMP_FORMAT, CultureInfo.InvariantCulture);
        var defines = string.Join(", ", buildDefines);
        return $"{version} #{m_buildNumber} {time}{(string.IsNullOrWhiteSpace(defines) ? "" : "  |  ")}{defines}";
    }

    private static void Load()
    {
        if (Assets.Exists(BUILD_INFO_PATH) && Assets.Load<TextAsset>(BUILD_INFO_PATH) is { } asset) Read(asset.Text);
    }

    internal static void Read(string text)
    {
        var values = new Dictionary<string, string>();
        foreach (var line in text.Split('\n'))
        {
            var equals = line.IndexOf('=');
            // Only the first "=" separates, so "a = b=c" gives "b=c" for "a". Trim also removes
            // the "\r" of Windows line ends, lines without "=" are skipped, and the last of
            // several equal keys wins.
            if (equals >= 0) values[line[..equals].Trim()] = line[(equals + 1)..].Trim();
        }
        // These flags select the private static fields; the public properties are left out, and
        // constants are skipped by ReflectionUtils.
        ReflectionUtils.InitObjectFromDictionary(typeof(BuildInfo), null, values, BindingFlags.Static | BindingFlags.NonPublic);
    }
}
