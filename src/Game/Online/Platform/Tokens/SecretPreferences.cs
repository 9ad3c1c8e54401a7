using System.Security.Cryptography;
using System.Text;
using Engine.Platform;

namespace Game.Online.Platform;

/// <summary>
/// Preferences whose values are enciphered, under a key in a file that only the user can read. The preferences file alone,
/// attached to a bug report or listed in the console, opens no account.
/// </summary>
internal static class SecretPreferences
{
    private const int KeyBytes = 32;
    private const int NonceBytes = 12;
    private const int TagBytes = 16;
    private const int HeaderBytes = NonceBytes + TagBytes;

    /// <summary>Empty if there is no such value, or it is damaged.</summary>
    public static string Get(string name)
    {
        if (Runtime.Preferences.GetString(name) is not { Length: > 0 } stored)
            return "";

        using var cipher = OpenCipher();
        try
        {
            var box = Convert.FromBase64String(stored).AsSpan();
            var ciphertext = box[HeaderBytes..];
            var plain = new byte[ciphertext.Length];
            cipher.Decrypt(box[..NonceBytes], ciphertext, box[NonceBytes..HeaderBytes], plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception problem) when (problem is FormatException or ArgumentOutOfRangeException or CryptographicException)
        {
            Log.Warning($"The preference \"{name}\" is damaged, or was stored under another key.");
            return "";
        }
    }

    public static void Set(string name, string value)
    {
        var plain = Encoding.UTF8.GetBytes(value);
        var box = new byte[HeaderBytes + plain.Length].AsSpan();
        RandomNumberGenerator.Fill(box[..NonceBytes]);
        using var cipher = OpenCipher();
        cipher.Encrypt(box[..NonceBytes], plain, box[HeaderBytes..], box[NonceBytes..HeaderBytes]);
        Runtime.Preferences.SetString(name, Convert.ToBase64String(box));
    }

    private static AesGcm OpenCipher()
    {
        var path = Path.Combine(Runtime.Host.Folders.Data, "tokens.key");
        if (new FileInfo(path) is not { Exists: true, Length: KeyBytes })
            AtomicFile.Write(path, RandomNumberGenerator.GetBytes(KeyBytes), isPrivate: true);
        return new AesGcm(File.ReadAllBytes(path), TagBytes);
    }
}
