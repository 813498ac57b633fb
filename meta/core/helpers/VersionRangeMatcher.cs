/*
 * Tells whether a version of four numbers lies within at least one range. IsVersionInRange wraps
 * its range in a list for IsVersionInAnyRange, which parses the version once and lets Contains
 * test the ranges until one fits. Parse turns malformed text into null, and null means no match,
 * so one bad range doesn't keep the others from being tried.
 */
using System.Globalization;

namespace Ambervale.Lodestar.Helpers;

/// <summary>Ranges of versions in configs, both ends included: "1.2.0.0-1.3.x.x" leaves the end's last parts open.</summary>
public static class VersionRangeMatcher
{
    public static bool IsVersionInRange(string? version, string? range) => IsVersionInAnyRange(version, [range]);

    public static bool IsVersionInAnyRange(string? version, IReadOnlyCollection<string?>? ranges) =>
        Parse(version, mayBeOpen: false) is { } current && ranges?.Any(range => Contains(range, current)) == true;

    private static bool Contains(string? range, Version4 version)
    {
        // A dash at the very start leaves no lower end, so it counts as no range.
        if (range?.IndexOf('-') is not (> 0 and var dash)) return false;
        return Parse(range[..dash], mayBeOpen: false) is { } min && Parse(range[(dash + 1)..], mayBeOpen: true) is { } max &&
            min.CompareTo(version) <= 0 && version.CompareTo(max) <= 0;
    }

    private static Version4? Parse(string? text, bool mayBeOpen)
    {
        if (text?.Split('.') is not { Length: 4 } parts) return null;
        var numbers = new int[4];
        for (var i = 0; i < numbers.Length; i++)
        {
            var part = parts[i].Trim();
            if (mayBeOpen && part is "x" or "X" or "*")
            {
                Array.Fill(numbers, int.MaxValue, i, numbers.Length - i);
                break;
            }
            // NumberStyles.None admits digits alone, so a sign makes the text invalid.
            if (!int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out numbers[i])) return null;
        }
        return new Version4(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    public readonly record struct Version4(int Major, int Minor, int Build, int Revision) : IComparable<Version4>
    {
        public int CompareTo(Version4 other) =>
            (Major, Minor, Build, Revision).CompareTo((other.Major, other.Minor, other.Build, other.Revision));

        public override string ToString() => $"{Major}.{Minor}.{Build}.{Revision}";
    }
}
