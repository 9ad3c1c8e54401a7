/*
 * Hashes new passwords and checks given ones against the stored text, with the slow derivation run
 * through the call's SlowWork. Salt and rounds stand beside each hash and a check derives with
 * those, so raising the rounds affects new hashes and leaves the stored ones valid.
 */
using System.Globalization;
using System.Security.Cryptography;
using Backend.Http;

namespace Backend.Platform.Accounts;

/// <summary>Passwords as they are stored: "rounds.salt.hash", by PBKDF2.</summary>
internal static class Passwords
{
    private const int Rounds = 210_000;
    private const int MinLength = 8;
    private const int MaxLength = 200;

    public static string Hash(PlatformCall call, string password) => password.Length is < MinLength or > MaxLength
        ? throw new Refusal(400, "InvalidPasswordError", $"A password has {MinLength} to {MaxLength} characters.")
        : call.SlowWork.Result(password, () => Hash(password));

    /// <summary>Whether it is the account's password. After a few wrong ones it refuses for a while.</summary>
    public static bool Match(PlatformCall call, Account account, string password) =>
        call.SlowWork.Result((password, account.PasswordHash), () =>
        {
            // Counted before the derivation and cleared only by a right password: after five wrong
            // ones the sixth is refused here, unless more than 300 seconds have passed since the
            // last.
            call.Realm.PasswordAttempts.Begin(account.Id, call.Realm.Now);
            var isRight = Match(password, account.PasswordHash);
            if (isRight)
                call.Realm.PasswordAttempts.Forgive(account.Id);
            return isRight;
        });

    private static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}.{Convert.ToHexString(salt)}.{Convert.ToHexString(Derive(password, salt, Rounds))}";
    }

    /// <summary>
    /// A guest has no stored password; null fails the pattern, so no password matches it.
    /// </summary>
    private static bool Match(string password, string? stored) =>
        stored?.Split('.') is [var rounds, var salt, var hash]
        && CryptographicOperations.FixedTimeEquals(
            Derive(password, Convert.FromHexString(salt), int.Parse(rounds, CultureInfo.InvariantCulture)),
            Convert.FromHexString(hash));

    private static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, 32);
}
