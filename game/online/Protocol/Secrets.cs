using System.Text.RegularExpressions;

namespace Ambervale.Net.Utils;

/// <summary>Keeps credentials out of the log.</summary>
public static partial class Secrets
{
    public const string MASK = "***";

    /// <summary>Hides the values of all tokens in a JSON text.</summary>
    public static string MaskTokens(string json) => TokenMember().Replace(json, $"$1\"{MASK}\"");

    [GeneratedRegex("""("(?:main|access|api|gpgs|apple)?token"\s*:\s*)"(?:[^"\\]|\\.)*"?""", RegexOptions.IgnoreCase)]
    private static partial Regex TokenMember();
}
