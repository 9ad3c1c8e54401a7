using Backend.Storage;

namespace Backend.Platform.Accounts;

/// <summary>What the backend has in place of a mail server: a file beside the database, with one letter on each line.</summary>
internal static class Letters
{
    public static string PathOf(Realm realm) => Path.GetFullPath(Path.Combine(realm.Options.DataFolder, "letters.txt"));

    public static void SendCode(Realm realm, long account, string email, string purpose, string code)
    {
        using var letters = new StreamWriter(PrivateFile.Open(PathOf(realm), FileMode.Append));
        letters.WriteLine($"To {email} {Addressee(account)}: within an hour, {purpose} with the code {code}");
    }

    /// <summary>Removes the letters to a player, whichever of their addresses they went to.</summary>
    public static void Erase(Realm realm, Account account)
    {
        var path = PathOf(realm);
        if (!File.Exists(path))
            return;

        var others = File.ReadAllLines(path).Where(letter =>
            !letter.Contains(Addressee(account.Id)) && !letter.StartsWith($"To {account.Email}:", StringComparison.Ordinal));
        File.WriteAllLines(path, others);
    }

    private static string Addressee(long account) => $"(player {account})";
}
