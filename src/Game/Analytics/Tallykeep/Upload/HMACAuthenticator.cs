using System.Security.Cryptography;
using System.Text;

namespace Game.Analytics.Tallykeep;

/// <summary>Signs a table as the event server expects: HMAC-SHA1 over its canonical query followed by the key.</summary>
public static class HMACAuthenticator
{
    public const string SignatureKey = "signature";

    public static void SignData(EventTable data, string secret)
    {
        data.Remove(SignatureKey);
        data[SignatureKey] = CreateSignature(data, secret);
    }

    public static string CreateSignature(EventTable data, string secret) => Convert.ToBase64String(
        HMACSHA1.HashData(Encoding.ASCII.GetBytes(secret), Encoding.ASCII.GetBytes(QueryWriter.WriteData(data) + secret)));
}
