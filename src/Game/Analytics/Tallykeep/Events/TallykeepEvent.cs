namespace Game.Analytics.Tallykeep;

/// <summary>
/// Base class of the publisher's events. An event writes its name, the player's data, any currency that moved, and its own
/// fields. The server limits the length of most texts, so longer ones are cut.
/// </summary>
public class TallykeepEvent(string eventName)
{
    public const int CURRENCY_SOURCE_SIZE = 64, CURRENCY_SUBSOURCE_SIZE = 64;
    public const int CURRENCY_ITEM_TYPE_SIZE = 64, CURRENCY_ITEM_NAME_SIZE = 64;

    private readonly List<EventTable> _currencyIn = [];
    private readonly List<EventTable> _currencyOut = [];

    /// <summary>Set by the service as the event is sent.</summary>
    public ITallykeepUserData? userData { get; set; }

    /// <summary>Cuts a text to a length, but not through an emoji: no server would read the half. Null becomes empty.</summary>
    public static string FormatString(string? input, int fieldSize)
    {
        if (input is null || input.Length <= fieldSize)
            return input ?? "";
        return input[..(fieldSize > 0 && char.IsHighSurrogate(input[fieldSize - 1]) ? fieldSize - 1 : fieldSize)];
    }

    /// <exception cref="InvalidOperationException">The player's data lacks "id" or "level".</exception>
    public EventTable GetEventData()
    {
        var data = new EventTable();
        AddEventData(data);
        return data;
    }

    public void AddCurrencyIn(
        string? currencyName, int amount, string? source, string? subsource, string? itemType, string? itemSubType,
        string? itemName, int numPurchases, int itemCountPerPurchase, string? displayName) =>
        _currencyIn.Add(Movement(currencyName, amount, source, subsource, itemType, itemSubType,
            itemName, numPurchases, itemCountPerPurchase, displayName));

    public void AddCurrencyOut(
        string? currencyName, int amount, string? source, string? subsource, string? itemType, string? itemSubType,
        string? itemName, int numPurchases, int itemCountPerPurchase, string? displayName) =>
        _currencyOut.Add(Movement(currencyName, amount, source, subsource, itemType, itemSubType,
            itemName, numPurchases, itemCountPerPurchase, displayName));

    /// <summary>The table about the player, inside the data that <see cref="AddEventData"/> has begun.</summary>
    protected static EventTable UserOf(EventTable data) => (EventTable)data["user"]!;

    /// <summary>An override calls the base first.</summary>
    protected virtual void AddEventData(EventTable data)
    {
        data["event"] = eventName;
        data["user"] = CopyUserStats();
        if (_currencyIn.Count > 0)
            data["currencyIn"] = _currencyIn.ToList();
        if (_currencyOut.Count > 0)
            data["currencyOut"] = _currencyOut.ToList();
    }

    private static EventTable Movement(
        string? currencyName, int amount, string? source, string? subsource, string? itemType, string? itemSubType,
        string? itemName, int numPurchases, int itemCountPerPurchase, string? displayName) => new()
        {
            ["currencyName"] = currencyName ?? "",
            ["amount"] = amount,
            ["source"] = FormatString(source, CURRENCY_SOURCE_SIZE),
            ["subsource"] = FormatString(subsource, CURRENCY_SUBSOURCE_SIZE),
            ["itemType"] = FormatString(itemType, CURRENCY_ITEM_TYPE_SIZE),
            ["itemSubType"] = itemSubType ?? "",
            ["itemName"] = FormatString(itemName, CURRENCY_ITEM_NAME_SIZE),
            ["itemAmount"] = numPurchases,
            ["itemCount"] = itemCountPerPurchase,
            ["itemDisplayName"] = displayName ?? "",
        };

    private EventTable CopyUserStats()
    {
        var stats = userData?.GetUserStats() ?? [];
        foreach (var key in (string[])["id", "level"])
        {
            if (stats.GetValueOrDefault(key) is null)
                throw new InvalidOperationException($"User stats are missing required key: {key}");
        }

        return new(stats.ToDictionary(stat => stat.Key, stat => Widen(stat.Value)));

        static object? Widen(object? value) => value is float single ? (double)single : value;
    }
}
