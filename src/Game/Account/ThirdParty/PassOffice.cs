using System.Security.Cryptography;
using System.Text;
using Engine.Platform;

namespace Game.Account;

/// <summary>
/// The named passes of this computer. A pass's token is derived from its name and a random key in a file that only the user
/// can read, so it lasts without being stored. The folder is "pass_folder", which all of the user's saves share.
/// </summary>
public sealed class PassOffice
{
    private const int KeyBytes = 32;

    private readonly string _folder =
        ConfigDatabase.Find("pass_folder") is { Length: > 0 } shared ? shared : Runtime.Host.Folders.Data;

    public string[] Names => File.Exists(NamesFile) ? File.ReadAllLines(NamesFile) : [];

    private string NamesFile => Path.Combine(_folder, "passes.txt");

    private string KeyFile => Path.Combine(_folder, "passes.key");

    /// <summary>Returns the token of the pass with this name, which is made if there is none yet.</summary>
    /// <exception cref="IOException">The files cannot be read or written.</exception>
    public string TokenOf(string name)
    {
        // A new key would silently turn every pass into another, and so is made only for the first.
        if (Names is [] && !File.Exists(KeyFile))
            AtomicFile.WriteDurably(KeyFile, RandomNumberGenerator.GetBytes(KeyBytes));
        if (File.ReadAllBytes(KeyFile) is not { Length: KeyBytes } key)
            throw new IOException($"{KeyFile} is damaged.");

        if (!Names.Contains(name, StringComparer.OrdinalIgnoreCase))
            AtomicFile.WriteDurably(NamesFile, Encoding.UTF8.GetBytes(string.Join('\n', [.. Names, name])));
        return Convert.ToHexString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(name.ToUpperInvariant())));
    }
}
