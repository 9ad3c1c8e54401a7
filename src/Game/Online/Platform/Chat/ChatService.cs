/*
 * Sends the chat requests under the player's own path and unpacks each reply to the message, room
 * or list inside it. It stores neither rooms nor messages, so callers such as RealtimeRoom and
 * RealtimeChatProvider keep what they need.
 */
namespace Game.Online.Platform.Chat;

/// <summary>The platform's chat requests. To follow the rooms and their messages, use a <see cref="ChatProvider"/>.</summary>
public sealed class ChatService(PlatformService platform, PlatformRequester requester)
{
    private const string BaseUri = "/object/chatV2";

    /// <summary>
    /// Built anew for each request, so it takes the player's id as it is at that moment.
    /// </summary>
    private string OwnUrl => BaseUri + Wire.Url($"/{platform.User.id}");

    public Promise<Message> SendMessage(string roomId, string message) => requester
        .Request<SendChatResponse>(Method.POST, OwnUrl + "/messages", new SendChatRequest(roomId, message))
        .Map(reply => reply.message);

    public Promise<List<RoomInfo>> GetMyRooms() =>
        requester.Request<GetMyRoomsResponse>(Method.GET, OwnUrl + "/rooms").Map(reply => reply.rooms);

    /// <summary>
    /// The member list is sent as given; RealtimeChatProvider puts the player's own tag in before
    /// it calls.
    /// </summary>
    public Promise<RoomInfo> CreateRoom(string roomName, bool keepSubscribed, List<long> players) => requester
        .Request<CreateRoomResponse>(Method.POST, OwnUrl + "/rooms", new CreateRoomRequest(roomName, keepSubscribed, players))
        .Map(reply => reply.room);

    public Promise<EmptyResponse> LeaveRoom(string roomId) =>
        requester.Request<EmptyResponse>(Method.DELETE, OwnUrl + Wire.Url($"/rooms?roomId={roomId}"));
}
