using System.Buffers;

namespace Game.Framework;

/// <summary>The test for a name from outside (a link, the console, a server) that is about to become part of a path.</summary>
internal static class PlainName
{
    private static readonly SearchValues<char> Allowed =
        SearchValues.Create("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789._-");

    public static bool IsValid(string name) =>
        name is not ("" or ".") && !name.AsSpan().ContainsAnyExcept(Allowed) && !name.Contains("..");
}
