namespace Game.Online.Platform.Chat;

/// <summary>The chat provider whose rooms are <see cref="RealtimeRoom"/>s.</summary>
public sealed class RealtimeChatProvider : ChatProvider
{
    public override Promise<Room> CreatePrivateRoom(List<long> gamerTags)
    {
        List<long> members = [Platform.User.id, .. gamerTags];
        return Platform.Chat.CreateRoom(CreateRoomNameFromGamerTags(members), keepSubscribed: true, members)
            .Map(ToRoom)
            .Then(AddRoom);
    }

    /// <summary>The platform has opened the realtime channel already.</summary>
    protected override Promise<Unit> Connect() => Promise.Done;

    protected override Promise<List<Room>> FetchMyRooms() => Platform.Chat.GetMyRooms().Map(rooms => rooms.ConvertAll(ToRoom));

    private Room ToRoom(RoomInfo info) => new RealtimeRoom(Platform, info);
}
