namespace Game.Analytics.Tallykeep;

/// <summary>Writes the canonical query of a table: the text that is signed.</summary>
public static class QueryWriter
{
    public static string WriteData(EventTable data) => string.Join('&', data
        .OrderBy(entry => entry.Key, StringComparer.Ordinal)
        .Select(entry => $"{entry.Key}={EncodeForPHP(EventTable.TextOf(entry.Value))}"));

    /// <summary>Percent-encodes all but letters, digits, "-", "_" and "."; a space becomes "+".</summary>
    public static string EncodeForPHP(string text) => Uri.EscapeDataString(text).Replace("%20", "+").Replace("~", "%7E");
}
