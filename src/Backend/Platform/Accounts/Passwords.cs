using System.Globalization;
using System.Security.Cryptography;
using Backend.Http;

namespace Backend.Platform.Accounts;

/// <summary>Passwords as they are stored: "rounds.salt.hash", by PBKDF2.</summary>
internal static class Passwords
{
    private const int Rounds = 210_000;
    private const int MaxLength = 200;

    public static string Hash(string password)
    {
        if (password.Length is 0 or > MaxLength)
            throw Refusal.Malformed($"A password has 1 to {MaxLength} characters.");

        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}.{Convert.ToHexString(salt)}.{Convert.ToHexString(Derive(password, salt, Rounds))}";
    }

    public static bool Match(string password, string? stored) =>
        stored?.Split('.') is [var rounds, var salt, var hash]
        && CryptographicOperations.FixedTimeEquals(
            Derive(password, Convert.FromHexString(salt), int.Parse(rounds, CultureInfo.InvariantCulture)),
            Convert.FromHexString(hash));

    private static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, 32);
}
