using System.Security.Cryptography;
using System.Text;
using Engine.Platform;

namespace Game.Online.Platform;

/// <summary>
/// Preferences whose values are encrypted, under a key in a file that only the user can read. The preferences file alone,
/// attached to a bug report or listed in the console, opens no account.
/// </summary>
internal static class SecretPreferences
{
    private const int KeyBytes = 32;
    private const int NonceBytes = 12;
    private const int TagBytes = 16;
    private const int HeaderBytes = NonceBytes + TagBytes;

    /// <summary>Whether a secret has ever been stored in this folder.</summary>
    public static bool HasKeyFile => File.Exists(KeyPath);

    private static string KeyPath => Path.Combine(Runtime.Host.Folders.Data, "tokens.key");

    /// <summary>Empty if there is no such value, or it cannot be read. Reading never changes a file.</summary>
    public static string Get(string name) => Decrypt(name) ?? "";

    public static bool IsUnreadable(string name) => Decrypt(name) is null;

    public static void Set(string name, string value)
    {
        var plain = Encoding.UTF8.GetBytes(value);
        var box = new byte[HeaderBytes + plain.Length].AsSpan();
        RandomNumberGenerator.Fill(box[..NonceBytes]);
        using var cipher = new AesGcm(KeyForWriting(), TagBytes);
        cipher.Encrypt(box[..NonceBytes], plain, box[HeaderBytes..], box[NonceBytes..HeaderBytes]);
        Runtime.Preferences.SetString(name, Convert.ToBase64String(box));
    }

    private static string? Decrypt(string name)
    {
        if (Runtime.Preferences.GetString(name) is not { Length: > 0 } stored)
            return "";

        try
        {
            using var cipher = new AesGcm(File.ReadAllBytes(KeyPath), TagBytes);
            var box = Convert.FromBase64String(stored).AsSpan();
            var ciphertext = box[HeaderBytes..];
            var plain = new byte[ciphertext.Length];
            cipher.Decrypt(box[..NonceBytes], ciphertext, box[NonceBytes..HeaderBytes], plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception problem) when (problem is FormatException or ArgumentException or CryptographicException
            or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The preference \"{name}\" is damaged, or the key that it was stored under is missing.");
            return null;
        }
    }

    private static byte[] KeyForWriting()
    {
        if (new FileInfo(KeyPath) is { Exists: true, Length: KeyBytes })
            return File.ReadAllBytes(KeyPath);

        var key = RandomNumberGenerator.GetBytes(KeyBytes);
        AtomicFile.SetAside(KeyPath);
        AtomicFile.WriteDurably(KeyPath, key);
        return key;
    }
}
