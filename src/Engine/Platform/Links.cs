namespace Engine.Platform;

public static class Links
{
    /// <summary>
    /// Shows a web page in the user's browser. Anything but http and https is refused: other addresses can start programs.
    /// False if the page was refused, or there is no browser.
    /// </summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Warning($"Only http and https addresses are opened, not \"{address}\".");
            return false;
        }

        return Runtime.Host.OpenInBrowser(uri);
    }
}
