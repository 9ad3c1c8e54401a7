using Backend.Platform.Realtime;
using Backend.Platform.Social;
using Backend.Storage;

namespace Backend.Platform.Chat;

/// <summary>
/// A chat room. Everybody is in the general room, a group's members are in its room, and any other room has a list of players.
/// </summary>
internal sealed record ChatRoom(long Id, string Name, bool KeepSubscribed, long? Group)
{
    private const long GeneralId = 1;
    private const int KeptMessages = 50;
    private const string Topic = "CHAT.RECEIVED";

    /// <summary>Its realtime channel, which is also the id that clients know it by.</summary>
    public string Channel => $"chat.{Id}";

    public bool HasOwnList => Id != GeneralId && Group is null;

    public static ChatRoom Create(Transaction db, string name, bool keepSubscribed, long? group = null) => new(
        db.Value<long>($"""
            INSERT INTO chat_rooms (name, keep_subscribed, group_id) VALUES ({name}, {keepSubscribed}, {group}) RETURNING id
            """),
        name, keepSubscribed, group);

    public static List<ChatRoom> Of(Transaction db, long account) => Read(db, $"""
        SELECT * FROM chat_rooms
        WHERE id = {GeneralId}
            OR group_id IN (SELECT group_id FROM group_members WHERE account = {account})
            OR id IN (SELECT room FROM chat_members WHERE account = {account})
        ORDER BY id
        """);

    /// <summary>The room of that channel, or null if there is none that the player is in.</summary>
    public static ChatRoom? Find(Transaction db, string channel, long account) =>
        Of(db, account).Find(room => room.Channel == channel);

    public static ChatRoom OfGroup(Transaction db, long group) =>
        Read(db, $"SELECT * FROM chat_rooms WHERE group_id = {group}").Single();

    public static ChatRoom? Named(Transaction db, string name) =>
        Read(db, $"SELECT * FROM chat_rooms WHERE name = {name}").FirstOrDefault();

    /// <summary>Deletes the rooms whose list of players has become empty.</summary>
    public static void RemoveDeserted(Transaction db) => db.Execute($"""
        DELETE FROM chat_rooms WHERE id <> {GeneralId} AND group_id IS NULL AND id NOT IN (SELECT room FROM chat_members)
        """);

    public object Record(Transaction db) => new
    {
        id = Channel,
        name = Name,
        keepSubscribed = KeepSubscribed,
        players = db.Query($"""
            SELECT account FROM chat_members WHERE room = {Id} UNION SELECT account FROM group_members WHERE group_id = {Group}
            """, row => row.GetInt64(0)),
    };

    /// <summary>Stores a message, sends it to those who listen, and returns its record.</summary>
    public object Post(PlatformCall call, string content)
    {
        // Censoring is slow, so it is done once and not for every reader of the history.
        var censored = PublicText.Censor(content);
        var id = call.Db.Value<long>($"""
            INSERT INTO chat_messages (room, sender, content, censored, sent)
            VALUES ({Id}, {call.Account}, {content}, {censored}, {call.NowMilliseconds}) RETURNING id
            """);
        call.Db.Execute($"""
            DELETE FROM chat_messages WHERE id IN (
                SELECT id FROM chat_messages WHERE room = {Id} ORDER BY id DESC LIMIT -1 OFFSET {KeptMessages})
            """);

        var message = MessageRecord(id, call.Account, content, censored, call.NowMilliseconds);
        call.Db.Committed += () => call.Realm.Realtime.Publish(Channel, Topic, message);
        return message;
    }

    /// <summary>The newest messages, the oldest first, as the realtime channel sends a history.</summary>
    public object[] History(Transaction db, int count) =>
    [
        .. db.Query($"SELECT id, sender, content, censored, sent FROM chat_messages WHERE room = {Id} ORDER BY id", row => new
        {
            timetoken = row.GetInt64(0),
            message = RealtimeHub.Envelope(
                Topic, MessageRecord(row.GetInt64(0), row.GetInt64(1), row.GetString(2), row.GetString(3), row.GetInt64(4))),
        }).TakeLast(count),
    ];

    /// <summary>Ends the subscriptions of a player who is no longer in the room.</summary>
    public void Evict(Realm realm, Transaction db, long account) => db.Committed += () => realm.Realtime.Evict(Channel, account);

    private static List<ChatRoom> Read(Transaction db, FormattableString sql) =>
        db.Query(sql, row => new ChatRoom(row.GetInt64(0), row.GetString(1), row.GetBoolean(2), row[3] as long?));

    private object MessageRecord(long id, long sender, string content, string censored, long sent) => new
    {
        messageId = $"{Channel}.{id}",
        roomId = Channel,
        gamerTag = sender,
        content,
        censoredContent = censored,
        timestampMillis = sent,
    };
}
