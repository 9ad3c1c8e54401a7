/*
 * Holds the data that chat exchanges with the platform: a message that lists its own fields by
 * key, and plain records for the room and message requests and their replies. ChatService sends
 * the requests and unpacks the replies, while RealtimeRoom fills a Message from a realtime
 * payload.
 */
using System.Text.Json.Serialization;
using Game.Serialization;

namespace Game.Online.Platform.Chat;

public enum MessageType
{
    Admin = 0,
    User = 1,
}

/// <summary>One chat message. Its texts are a player's own words: show them without markup.</summary>
public sealed class Message : ISerializable
{
    public string messageId = "";
    public string roomId = "";

    /// <summary>The sender; 0 for the game's administrators.</summary>
    public long gamerTag;

    public string content = "";
    public string censoredContent = "";
    public long timestampMillis;

    /// <summary>
    /// Worked out from gamerTag on every read and kept out of the JSON, so the two cannot disagree:
    /// 0 gives Admin, 42 gives User.
    /// </summary>
    [JsonIgnore]
    public MessageType Type => gamerTag == 0 ? MessageType.Admin : MessageType.User;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("messageId", ref messageId);
        s.Serialize("roomId", ref roomId);
        s.Serialize("gamerTag", ref gamerTag);
        s.Serialize("content", ref content);
        s.Serialize("censoredContent", ref censoredContent);
        s.Serialize("timestampMillis", ref timestampMillis);
    }
}

public sealed record RoomInfo(string id, string name, bool keepSubscribed, List<long> players);

public sealed record SendChatRequest(string roomId, string content);

public sealed record SendChatResponse(Message message);

public sealed record GetMyRoomsResponse(List<RoomInfo> rooms);

public sealed record CreateRoomRequest(string roomName, bool keepSubscribed, List<long> players);

public sealed record CreateRoomResponse(RoomInfo room);
