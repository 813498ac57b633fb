using System.Security.Cryptography;
using System.Text;

namespace Quarry.Services.Hub;

/// <summary>Keeps a slow, salted hash of what clients send, which is a hash already.</summary>
internal static class Passwords
{
    private const int Rounds = 100_000;
    private const int SaltLength = 16;

    private static readonly string s_nobody = Hash("");

    public static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return Convert.ToBase64String([.. salt, .. Stretch(password, salt)]);
    }

    /// <param name="hash">Null takes as long as a wrong one.</param>
    public static bool IsRight(string password, string? hash)
    {
        var kept = Convert.FromBase64String(hash ?? s_nobody);
        return CryptographicOperations.FixedTimeEquals(Stretch(password, kept[..SaltLength]), kept.AsSpan(SaltLength)) && hash != null;
    }

    private static byte[] Stretch(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, Rounds, HashAlgorithmName.SHA256, 32);
}
