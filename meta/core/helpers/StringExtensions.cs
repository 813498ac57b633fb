using System.Security.Cryptography;
using System.Text;

namespace Ambervale.Lodestar.Helpers;

/// <summary>Digests that the servers compare. Passwords leave the device only as the digest of the salted text.</summary>
public static class StringExtensions
{
    // The servers know both halves: changing them locks every player out.
    private const string PrefixSalt = "mvoK~58!)%+r-631";
    private const string SuffixSalt = "73ruk%!48be5";

    public static string Salt(this string? text) => PrefixSalt + text + SuffixSalt;

    /// <summary>What the digest of sent clicks is made from. It keeps nobody from cheating, but shows what got lost.</summary>
    public static string Salt(this string? playerId, int clicks, int totalClicks) => $"{totalClicks}.{playerId}.{clicks}";

    public static string GetHash(this string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
