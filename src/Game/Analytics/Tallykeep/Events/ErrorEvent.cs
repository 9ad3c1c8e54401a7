/*
 * Describes an error as a Tallykeep event, built either from plain texts or from an exception. The
 * constructor fixes the type, subtype and function, and AddEventData later writes them to the
 * table with the remaining texts and the device model.
 */
using Engine.Platform;

namespace Game.Analytics.Tallykeep;

/// <summary>Something has gone wrong.</summary>
public sealed class ErrorEvent(string? stackTrace, string? type, string? reason, string? url, string? source, string? subSource)
    : TallykeepEvent("error")
{
    public const int SOURCE_SIZE = 64, SUBSOURCE_SIZE = 64, TYPE_SIZE = 64, SUBTYPE_SIZE = 64, FUNCTION_SIZE = 64;
    public const int REASON_SIZE = 1024, URL_SIZE = 1024, STACK_TRACE_SIZE = 8192, DEVICE_MODEL_SIZE = 64;

    /// <summary>
    /// Without an exception, type and subtype hold the same text.
    /// </summary>
    private readonly string? _type = type;
    private readonly string? _subtype = type;
    private readonly string? _function;

    /// <summary>The exception's message is the type, and <paramref name="type"/> the subtype.</summary>
    public ErrorEvent(Exception? exception, string? type, string? reason, string? url, string? source, string? subSource)
        : this(exception?.StackTrace, type, reason, url, source, subSource)
    {
        // These run after the chained constructor and replace its values. An exception "Timeout"
        // with type "Network" gives type "Timeout" and subtype "Network", and a null exception
        // leaves type and function null.
        _type = exception?.Message;
        _function = exception?.Source;
    }

    protected override void AddEventData(EventTable data)
    {
        // The base goes first, so on an equal key the values below win.
        base.AddEventData(data);
        data["source"] = FormatString(source, SOURCE_SIZE);
        data["subsource"] = FormatString(subSource, SUBSOURCE_SIZE);
        data["type"] = FormatString(_type, TYPE_SIZE);
        data["subtype"] = FormatString(_subtype, SUBTYPE_SIZE);
        data["reason"] = FormatString(reason, REASON_SIZE);
        data["url"] = FormatString(url, URL_SIZE);
        data["function"] = FormatString(_function, FUNCTION_SIZE);
        data["trace"] = FormatString(stackTrace, STACK_TRACE_SIZE);
        data["deviceModel"] = FormatString(Device.Model, DEVICE_MODEL_SIZE);
    }
}
