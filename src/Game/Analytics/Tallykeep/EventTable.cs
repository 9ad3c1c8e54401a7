using System.Collections;
using System.Globalization;
using Game.Analytics.Core;
using Game.Serialization;

namespace Game.Analytics.Tallykeep;

/// <summary>The data of an event. A value is a text, a number, a boolean, a table or a list of tables.</summary>
public sealed class EventTable : Dictionary<string, object?>
{
    public EventTable() { }

    /// <summary>A shallow copy.</summary>
    public EventTable(IEnumerable<KeyValuePair<string, object?>> entries) : base(entries) { }

    /// <summary>A value as it is both signed and sent.</summary>
    public static string TextOf(object? value) => value switch
    {
        bool flag => flag ? "1" : "0",
        IDictionary or IList => Json.Serialize(value),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    /// <summary>A copy in which every value is text.</summary>
    public EventTable AsTexts() => new(this.Select(entry => new KeyValuePair<string, object?>(entry.Key, TextOf(entry.Value))));

    /// <summary>Adds the application, its version and the present time.</summary>
    internal EventTable Stamp(TallykeepConfig config)
    {
        var (seconds, milliseconds) = Math.DivRem(TimeUtils.GetUnixTimeStampInMilliseconds(), 1000);
        this["appId"] = config.appId;
        this["platform"] = config.platform;
        this["appVersion"] = config.clientVersion;
        this["timestamp"] = TextOf(seconds);
        this["milliseconds"] = milliseconds.ToString("D3", CultureInfo.InvariantCulture);
        return this;
    }
}
