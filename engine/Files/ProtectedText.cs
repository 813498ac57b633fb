using System.Security.Cryptography;
using System.Text;

namespace Quarry.Engine.Files;

/// <summary>Credentials at rest: encrypted with a key of this machine that only the user can read and that no other file holds.</summary>
public static class ProtectedText
{
    private const string Prefix = "protected:";
    private const int KeySize = 32;
    private const int NonceSize = 12;
    private const int TagSize = 16;

    private static string KeyFile => Path.Combine(Application.DataPath, "key");

    /// <summary>Without the key every account on this machine is lost, so one damaged file must not take it away.</summary>
    private static string SpareKeyFile => KeyFile + ".spare";

    public static string Protect(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var box = new byte[NonceSize + TagSize + plain.Length];
        RandomNumberGenerator.Fill(box.AsSpan(0, NonceSize));
        using var aes = new AesGcm(GetKey(), TagSize);
        aes.Encrypt(box.AsSpan(0, NonceSize), plain, box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize));
        return Prefix + Convert.ToBase64String(box);
    }

    /// <summary>Passes on text that was never protected. Gives an empty text when the key is gone.</summary>
    public static string Reveal(string text)
    {
        if (!text.StartsWith(Prefix, StringComparison.Ordinal)) return text;
        try
        {
            var box = Convert.FromBase64String(text[Prefix.Length..]);
            var plain = new byte[box.Length - NonceSize - TagSize];
            using var aes = new AesGcm(GetKey(), TagSize);
            aes.Decrypt(box.AsSpan(0, NonceSize), box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is CryptographicException or FormatException or ArgumentException or OverflowException)
        {
            EngineLog.Error("A protected value can't be read: " + e.Message);
            return "";
        }
    }

    private static byte[] GetKey()
    {
        var (kept, spare) = (ReadKey(KeyFile), ReadKey(SpareKeyFile));
        var key = kept ?? spare ?? RandomNumberGenerator.GetBytes(KeySize);
        if (kept == null) AtomicFile.Write(KeyFile, key, onlyForUser: true);
        if (spare == null) AtomicFile.Write(SpareKeyFile, key, onlyForUser: true);
        return key;
    }

    private static byte[]? ReadKey(string file) => File.Exists(file) && File.ReadAllBytes(file) is { Length: KeySize } key ? key : null;
}
