using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Backend;

/// <summary>
/// A number for a text that is the same on every machine and in every run, unlike <see cref="string.GetHashCode()"/>. Texts that
/// are nearly alike have numbers that are far apart.
/// </summary>
internal static class TextHash
{
    public static int Of(string text) => BinaryPrimitives.ReadInt32BigEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
