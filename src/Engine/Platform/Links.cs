namespace Engine.Platform;

public static class Links
{
    /// <summary>
    /// Shows a web page in the user's browser. Anything but http and https is refused: other addresses can start programs.
    /// </summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Warning($"Only http and https addresses are opened, not \"{address}\".");
            return false;
        }

        Runtime.Host.OpenInBrowser(uri);
        return true;
    }
}
