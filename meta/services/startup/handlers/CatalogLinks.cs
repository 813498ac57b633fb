/*
 * Picks, from links keyed by version intervals, the one whose interval holds the running engine's
 * version. FindCurrentCatalogLink parses that version once, then Contains parses both ends of each
 * key with the same TryParseVersion and compares. Only the first two parts of a version count.
 * Text that does not parse is logged and gives no link, or rules out its interval.
 */
using System.Globalization;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Finds the content that fits the running engine among links by intervals such as "2021.3-2022.x".</summary>
internal static class CatalogLinks
{
    public static string? FindCurrentCatalogLink(Dictionary<string, string> linksByInterval, string engineVersion)
    {
        if (!TryParseVersion(engineVersion, null, out var current))
        {
            LogError("Can`t parse current engine version");
            return null;
        }
        // With no match the default pair has a null Value, so the caller gets null and no further
        // log line. Where intervals overlap, the first one enumerated wins.
        return linksByInterval.FirstOrDefault(pair => Contains(pair.Key, current)).Value;
    }

    /// <param name="anyMajor">What "x" stands for in the place of the release; nothing where there must be a number.</param>
    internal static bool TryParseVersion(string text, int? anyMajor, out (int Year, int Major) version)
    {
        version = default;
        // Parts after the second are ignored: "2021.3.16f1" becomes (2021, 3).
        var parts = text.Split('.');
        if (parts.Length < 2)
        {
            LogError("Can`t parse current engine version " + text);
            return false;
        }
        if (!TryParse(parts[0], out version.Year))
        {
            LogError("Can`t parse engine version year part " + text);
            return false;
        }
        // An "x" counts only for interval ends. The engine's own version is parsed with a null
        // anyMajor, so "2021.x" fails there.
        if (parts[1] == "x" && anyMajor is { } major)
        {
            version.Major = major;
            return true;
        }
        if (TryParse(parts[1], out version.Major)) return true;
        LogError("Can`t parse engine version major part " + text);
        return false;
    }

    private static bool Contains(string interval, (int, int) current)
    {
        var ends = interval.Split('-');
        if (ends.Length < 2)
        {
            LogWarning("Can`t parse versions interval " + interval);
            return false;
        }
        if (!TryParseVersion(ends[0], int.MinValue, out var start))
        {
            LogWarning("Can`t parse start interval version");
            return false;
        }
        if (!TryParseVersion(ends[1], int.MaxValue, out var end))
        {
            LogWarning("Can`t parse end interval version");
            return false;
        }
        // Tuples compare the year first, and both ends belong to the interval. "2021.3-2022.x"
        // becomes (2021, 3) to (2022, int.MaxValue): (2022, 1) fits, (2021, 2) does not.
        return start.CompareTo(current) <= 0 && current.CompareTo(end) <= 0;
    }

    private static bool TryParse(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    private static void LogError(string message) => LogService.LogError(message, nameof(HLoadAddressableForPreInit));

    private static void LogWarning(string message) => LogService.LogWarning(message, nameof(HLoadAddressableForPreInit));
}
