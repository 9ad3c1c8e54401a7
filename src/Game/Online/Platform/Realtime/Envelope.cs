using System.Net;
using Game.Serialization;

namespace Game.Online.Platform.Realtime;

/// <summary>What every realtime message is wrapped in: its topic, and its payload as a JSON text.</summary>
internal readonly record struct Envelope(string? Topic, object? MessageFull)
{
    /// <summary>Null if there is no JSON to read.</summary>
    public object? Payload => Json.Deserialize(MessageFull as string);

    /// <param name="message">A JSON object, or the URL-encoded text of one.</param>
    /// <param name="reader">Who is named in the log if it is neither.</param>
    public static Envelope? Open(object? message, string reader)
    {
        var node = message is string text ? Json.Deserialize(WebUtility.UrlDecode(text)) : message;
        if (node is IDictionary<string, object?>)
            return new Envelope(node.Member("context") as string, node.Member("messageFull"));

        Log.Error($"{reader}: ERROR {(message is string ? "deserializing json" : "unexpected value type")}");
        return null;
    }
}
