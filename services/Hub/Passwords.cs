using System.Security.Cryptography;
using System.Text;

namespace Quarry.Services.Hub;

/// <summary>Keeps a slow, salted hash of what clients send, which is a hash already.</summary>
internal static class Passwords
{
    private const int Rounds = 100_000;
    private const int SaltLength = 16;

    /// <param name="known">A kept hash: the same password gives the same one again.</param>
    public static string Hash(string password, string? known = null)
    {
        var salt = known == null ? RandomNumberGenerator.GetBytes(SaltLength) : Convert.FromBase64String(known)[..SaltLength];
        return Convert.ToBase64String([.. salt,
            .. Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, Rounds, HashAlgorithmName.SHA256, 32)]);
    }

    public static bool AreSame(string? hash, string? other) =>
        hash != null && other != null && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(hash), Encoding.ASCII.GetBytes(other));
}
