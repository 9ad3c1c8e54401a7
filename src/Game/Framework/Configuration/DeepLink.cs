namespace Game.Framework;

/// <summary>The query of the link that the program was opened with, such as <c>varrow://play?server=ci</c>.</summary>
public static class DeepLink
{
    private const string Scheme = "varrow:";

    private static bool _hasFetchedUrl;
    private static string? _fetchedUrl;

    /// <summary>The value of a parameter as it stands in the link, not decoded. Names ignore letter case.</summary>
    public static string GetParameter(string name, string defaultValue)
    {
        EnsureInitialUrl();
        if (_fetchedUrl?.Split('?') is not [_, var query])
            return defaultValue;

        foreach (var parameter in query.Split('&'))
        {
            if (parameter.Split('=') is [var key, var value, ..] && key.Equals(name, StringComparison.OrdinalIgnoreCase))
                return value;
        }
        return defaultValue;
    }

    public static void EnsureInitialUrl()
    {
        if (!_hasFetchedUrl)
            SetInitialUrl(FetchUrl());
    }

    /// <summary>A desktop hands a link to its program as a command-line argument.</summary>
    public static string? FetchUrl() =>
        Array.Find(Environment.GetCommandLineArgs(), word => word.StartsWith(Scheme, StringComparison.OrdinalIgnoreCase));

    internal static void SetInitialUrl(string? url) => (_hasFetchedUrl, _fetchedUrl) = (true, url);
}
