using System.Globalization;

namespace Game.Online.Platform.Chat;

public delegate void OnRoomAddedDelegate(Room room);

/// <summary>
/// Keeps the player's list of chat rooms in step with the platform, and joins those that are always open. Every fetch replaces
/// all room objects.
/// </summary>
public abstract class ChatProvider : Component
{
    private static readonly string[] RoomTopics = ["GROUP.MEMBERSHIP", "CHAT.ROOM_CREATED", "SOCIAL.UPDATE"];

    private OnRoomAddedDelegate? _onRoomAdded;

    public List<Room> MyRooms { get; } = [];

    public Room? GeneralRoom => RoomsCalled("general").FirstOrDefault();

    public Room? GuildRoom => RoomsCalled("group").FirstOrDefault();

    public List<Room> DirectMessageRooms => RoomsCalled("direct");

    public List<Room> AlwaysSubscribedRooms => MyRooms.FindAll(room => room.KeepSubscribed);

    protected PlatformService Platform { get; private set; } = null!;

    public static Promise<List<Room>> JoinRooms(List<Room> rooms) => Promise.Sequence(rooms.ConvertAll(room => room.Join()));

    /// <summary>The name of these players' direct room, which is the same whoever of them asks.</summary>
    public static string CreateRoomNameFromGamerTags(IEnumerable<long> gamerTags) => "direct-" + string.Join(
        '-', gamerTags.Select(tag => tag.ToString(CultureInfo.InvariantCulture)).Order(StringComparer.Ordinal));

    /// <summary>Opens a direct room with these other players. The room is not joined.</summary>
    public abstract Promise<Room> CreatePrivateRoom(List<long> gamerTags);

    public void Initialize(PlatformService platform)
    {
        Platform = platform;
        Connect().FlatMap(_ => FetchAndUpdateRooms()).Then(_ => FollowRoomChanges()).Error(error => Log.Error(error.ToString()));
    }

    /// <returns>The rooms that were joined.</returns>
    public Promise<List<Room>> FetchAndUpdateRooms() => FetchMyRooms().FlatMap(fetched =>
    {
        if (!this.IsAlive())
            return Promise<List<Room>>.Successful([]);

        ReplaceRooms(fetched);
        return JoinRooms(AlwaysSubscribedRooms);
    });

    /// <summary>Replaces the one callback that hears of <see cref="AddRoom"/>.</summary>
    public void AddOnRoomAdded(OnRoomAddedDelegate? callback) => _onRoomAdded = callback;

    public void AddRoom(Room room)
    {
        if (MyRooms.Exists(listed => listed.Id == room.Id))
            return;

        MyRooms.Add(room);
        _onRoomAdded?.Invoke(room);
    }

    /// <summary>Returns the text as it is: there are no emoji codes.</summary>
    public string SubstituteEmoji(string text) => text;

    protected abstract Promise<Unit> Connect();

    protected abstract Promise<List<Room>> FetchMyRooms();

    protected override void OnDestroyed()
    {
        foreach (var topic in RoomTopics)
            Platform?.Notification.Unsubscribe(topic, OnRoomsChanged);
        ReplaceRooms([]);
    }

    private void FollowRoomChanges()
    {
        foreach (var topic in RoomTopics)
            Platform.Notification.SubscribeToHints(topic, OnRoomsChanged);
    }

    /// <param name="payload">Null if the realtime channel has returned after a break.</param>
    private void OnRoomsChanged(object? payload) => FetchAndUpdateRooms().Then(joined =>
    {
        // Messages are no hints: those that were sent during the break do not come again by themselves.
        if (payload is null)
            joined.ForEach(room => room.Sync());
    });

    private void ReplaceRooms(List<Room> rooms)
    {
        foreach (var old in MyRooms)
            old.Retire(isStillListed: rooms.Exists(room => room.Id == old.Id));
        MyRooms.Clear();
        MyRooms.AddRange(rooms);
    }

    private List<Room> RoomsCalled(string prefix) =>
        MyRooms.FindAll(room => room.Name.StartsWith(prefix, StringComparison.Ordinal));
}
