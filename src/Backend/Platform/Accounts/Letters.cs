using Backend.Definitions;
using Backend.Storage;

namespace Backend.Platform.Accounts;

/// <summary>What the backend has in place of a mail server: a file beside the database, with one letter on each line.</summary>
internal static class Letters
{
    public static string PathOf(Realm realm) => Path.GetFullPath(Path.Combine(realm.Options.DataFolder, "letters.txt"));

    /// <param name="definition">The key of the <see cref="LetterDefinition"/>.</param>
    public static void SendCode(Realm realm, Account account, string email, string definition, string code)
    {
        var text = realm.Catalog.Named<LetterDefinition>(definition)!.Text[Localized.Closest(account.Language)];
        try
        {
            using var letters = new StreamWriter(PrivateFile.Open(PathOf(realm), FileMode.Append));
            letters.WriteLine($"{email} {Addressee(account.Id)}: {text} {code}");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            throw new StorageException(realm.Options.DataFolder, problem.Message, isDamage: false);
        }
    }

    /// <summary>Removes the letters to a player, whichever of their addresses they went to.</summary>
    public static void Erase(Realm realm, Account account)
    {
        var path = PathOf(realm);
        if (!File.Exists(path))
            return;

        // The last two are how earlier versions addressed them.
        string[] marks = [$"{Addressee(account.Id)}:", $"(player {account.Id}):", $"To {account.Email}:"];
        File.WriteAllLines(path, File.ReadAllLines(path).Where(letter => !Array.Exists(marks, letter.Contains)));
    }

    private static string Addressee(long account) => $"({account})";
}
