using System.Runtime.InteropServices;

namespace Quarry.Engine;

/// <summary>
/// The language and country that the player's system is set to. The program's own culture is always the invariant one,
/// and only some systems tell by variables.
/// </summary>
internal static partial class SystemLocale
{
    private const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    private const int Utf8 = 0x08000100;
    private const int Longest = 85;

    private static readonly string[] s_parts = Read().Split('.', '@')[0].Split('-', '_');

    /// <summary>Two or three small letters.</summary>
    public static string Language => s_parts[0].ToLowerInvariant();

    /// <summary>Two capital letters, or nothing where the system doesn't tell. A script may stand before it, as in "zh-Hans-CN".</summary>
    public static string Country => s_parts.Skip(1).FirstOrDefault(p => p.Length == 2)?.ToUpperInvariant() ?? "";

    private static string Read()
    {
        string[] variables = ["LC_ALL", "LC_MESSAGES", "LANG"];
        if (variables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(v => !string.IsNullOrEmpty(v)) is { } set) return set;
        if (OperatingSystem.IsWindows()) return ReadWindows();
        return OperatingSystem.IsMacOS() ? ReadMac() : "";
    }

    private static string ReadWindows()
    {
        var name = new char[Longest];
        var length = GetUserDefaultLocaleName(name, Longest);
        return length > 1 ? new string(name, 0, length - 1) : "";
    }

    private static string ReadMac()
    {
        var locale = CFLocaleCopyCurrent();
        var name = new byte[Longest];
        var isRead = CFStringGetCString(CFLocaleGetIdentifier(locale), name, Longest, Utf8) != 0;
        CFRelease(locale);
        return isRead ? System.Text.Encoding.UTF8.GetString(name).TrimEnd('\0') : "";
    }

    [LibraryImport("kernel32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName([Out] char[] name, int size);

    [LibraryImport(Foundation)]
    private static partial nint CFLocaleCopyCurrent();

    [LibraryImport(Foundation)]
    private static partial nint CFLocaleGetIdentifier(nint locale);

    [LibraryImport(Foundation)]
    private static partial byte CFStringGetCString(nint text, [Out] byte[] buffer, nint size, int encoding);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint thing);
}
