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

    /// <summary>A second copy of the key: if both were lost, so would be every account on this machine.</summary>
    private static string SpareKeyFile => KeyFile + ".spare";

    /// <summary>The key of a run that couldn't write it to a file. It is lost when the program ends.</summary>
    private static (string File, byte[] Key)? s_unstored;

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
        var box = new byte[text.Length];
        if (Convert.TryFromBase64String(text[Prefix.Length..], box, out var size) && size >= NonceSize + TagSize)
        {
            // A damaged key file can still have the right length, so each key is tried until one opens the text.
            foreach (var key in FindKeys())
            {
                if (Open(box.AsSpan(0, size), key) is not { } plain) continue;
                Keep(key);
                return plain;
            }
        }
        EngineLog.Error("A protected value can't be read.");
        return "";
    }

    private static string? Open(ReadOnlySpan<byte> box, byte[] key)
    {
        var plain = new byte[box.Length - NonceSize - TagSize];
        using var aes = new AesGcm(key, TagSize);
        try
        {
            aes.Decrypt(box[..NonceSize], box[(NonceSize + TagSize)..], box.Slice(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    private static byte[] GetKey()
    {
        if (FindKeys() is [var known, ..])
        {
            if (ReadKey(KeyFile) == null || ReadKey(SpareKeyFile) == null) Keep(known);
            return known;
        }
        // Key files that are locked or belong to another user may still be the right ones, so they are renamed, not deleted.
        FileReader.SetAside(KeyFile);
        FileReader.SetAside(SpareKeyFile);
        var key = RandomNumberGenerator.GetBytes(KeySize);
        Keep(key);
        return key;
    }

    private static byte[][] FindKeys() =>
        [.. ((byte[]?[])[ReadKey(KeyFile), ReadKey(SpareKeyFile), s_unstored?.File == KeyFile ? s_unstored?.Key : null]).OfType<byte[]>()];

    private static void Keep(byte[] key)
    {
        s_unstored = Store(KeyFile, key) | Store(SpareKeyFile, key) ? null : (KeyFile, key);

        static bool Store(string file, byte[] key) => ReadKey(file)?.SequenceEqual(key) == true || AtomicFile.TryWrite(file, key, onlyForUser: true);
    }

    /// <summary>A file of zeros was damaged by a power cut and is no key.</summary>
    private static byte[]? ReadKey(string file) => FileReader.ReadBytes(file) is { Length: KeySize } key && key.Any(b => b != 0) ? key : null;
}
